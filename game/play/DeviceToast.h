#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// Shows the short messages that a phone's system would show by itself, at the bottom of the screen. The latest replaces the others.
class DeviceToast : public Engine::Component
{
public:
    Engine::Node Layout();

protected:
    void Awake() override;

private:
    void Show(const std::string& message);

    Engine::Subscription _asked;
    Engine::Ref<Engine::Widget> _pill;
    Engine::Ref<Engine::Text> _text;
};
}
