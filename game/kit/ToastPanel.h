#pragma once
#include "engine/core/Event.h"
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// The short message at the top of the screen, over all panels.
class ToastPanel : public Engine::Component
{
public:
    Engine::Node Layout();

    void Show(bool isPositive); ///< pops in after half a second; if it is already shown, it only changes its look
    void Hide();
    Engine::Rect Area() const { return _isShown ? _container->Area() : Engine::Rect{}; }
    bool Covers(const Engine::Widget& widget) const; ///< now, or once it has popped in; it counts as wide as the screen

    Engine::Ref<Engine::Text> ToastText;
    Engine::Ref<Engine::Widget> balances; ///< of the HUD, beside which it stands
    bool lastWasPositive = true, outlastsAim = false;

protected:
    void Awake() override;
    void LateUpdate() override;

private:
    Engine::Ref<Engine::Widget> _container;
    Engine::Ref<Engine::Image> _toastIconImage;
    Engine::Subscription _refused;
    bool _isShown = false;
};
}
