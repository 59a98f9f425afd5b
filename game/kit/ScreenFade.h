#pragma once
#include "engine/ui/Panel.h"
#include <functional>

namespace Marrowby
{
/// A dark picture over everything, behind which the scene changes.
class ScreenFade : public Engine::Component
{
public:
    Engine::Node FadeLayout(); ///< belongs above everything else

    // Fade the whole screen to dark and back. A call while another fade runs takes over from it.
    void FadePanel(float duration, std::function<void()> onFullFade = {});
    void FadePanelIn(std::function<void()> onComplete = {});
    void FadePanelOut(std::function<void()> onComplete = {});
    Engine::Image* GetFade() const { return _fadeImage.Get(); }

private:
    void Fade(float alpha, float seconds, std::function<void()> onComplete);

    Engine::Ref<Engine::Image> _fadeImage;
};
}
