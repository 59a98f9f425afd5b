#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// The short message at the top of the screen, over all panels.
class ToastPanel : public Engine::Component
{
public:
    Engine::Node Layout();

    void Show(bool isPositive); ///< pops in after half a second; one that is shown only changes its look
    void Hide();
    bool Covers(const Engine::Widget& widget) const; ///< or will, when it has popped in; it counts as wide as the screen

    Engine::Ref<Engine::Text> ToastText;

protected:
    void LateUpdate() override;

private:
    Engine::Ref<Engine::Widget> _container;
    Engine::Ref<Engine::Image> _toastIconImage;
    bool _isShown = false;
};
}
