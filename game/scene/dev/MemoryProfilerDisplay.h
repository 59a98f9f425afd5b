#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// The memory that the program uses and that it has taken from the system, read every two seconds.
class MemoryProfilerDisplay : public Engine::Component
{
public:
    Engine::Node Layout();

protected:
    void OnEnable() override;

private:
    Engine::Routine Follow();

    Engine::Ref<Engine::Text> _myText;
};
}
