#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// Something of the HUD that stands above the head of the person on whose object this is, and goes with that person.
class OverheadSign : public Engine::Component
{
public:
    void Put(Engine::Node sign); ///< once; it is not shown yet
    void Toggle(bool isShown);   ///< it grows or shrinks
    bool IsShown() const { return _isShown; }

protected:
    void LateUpdate() override;
    void OnDestroy() override;

private:
    Engine::Ref<Engine::WorldPin> _pin;
    Engine::Ref<Engine::Widget> _sign;
    bool _isShown = false;
};
}
