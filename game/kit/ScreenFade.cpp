/*
 * Darkens the screen with one picture and clears it again by moving the picture's alpha between 0
 * and 1. FadeLayout has to run before any fade, because Fade uses the picture without checking
 * that it exists.
 */
#include "game/kit/ScreenFade.h"
#include "engine/tween/Sequence.h"
#include "engine/tween/Tween.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kFadeSeconds = 0.25f;
}

Node ScreenFade::FadeLayout()
{
    auto image = std::make_unique<Image>();
    image->SetLook(Surface::Cover);
    image->SetSize({kFill, kFill});
    // Keeps the colour that the look gives and changes only the alpha, so the picture starts out
    // invisible.
    image->SetColour(Colour().WithAlpha(0));
    image->SetCatchesTouches(false);
    image->SetActive(false);
    _fadeImage = image.get();
    return image;
}

void ScreenFade::Fade(float alpha, float seconds, std::function<void()> onComplete)
{
    Tween::StopAll(_fadeImage.Get());
    _fadeImage->SetActive(true);
    _fadeImage->MoveToFront();
    const Tween fade = Tween::Tint(_fadeImage.Get(), _fadeImage->Colour().WithAlpha(alpha), seconds);
    // Tied to this tween, so that a fade to dark which takes over, and stops it, isn't switched
    // off halfway by the old one.
    if (alpha == 0) fade.Then([this] { _fadeImage->SetActive(false); });
    // Separate from the picture: what waits for the dark must happen even if another fade takes over.
    if (onComplete) Sequence(this).Wait(seconds).Then(std::move(onComplete));
}

void ScreenFade::FadePanel(float duration, std::function<void()> onFullFade)
{
    // A duration of 1 gives half a second to dark, then onFullFade, then half a second back. The
    // scene should change in onFullFade, when nothing of it can be seen.
    Fade(1, duration / 2, [this, duration, onFullFade = std::move(onFullFade)] {
        if (onFullFade) onFullFade();
        Fade(0, duration / 2, {}); });
}

void ScreenFade::FadePanelIn(std::function<void()> onComplete) { Fade(1, kFadeSeconds, std::move(onComplete)); }

void ScreenFade::FadePanelOut(std::function<void()> onComplete) { Fade(0, kFadeSeconds, std::move(onComplete)); }
}
