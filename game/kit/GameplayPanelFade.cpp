/*
 * Fades a widget's alpha over 0.3 s of real time, first stopping the tweens already on it so that
 * two fades don't compete.
 */
#include "game/kit/GameplayPanelFade.h"
#include "engine/tween/Tween.h"

namespace Marrowby
{
void FadeGameplayPanel(Engine::Widget& panel, bool shown)
{
    constexpr float kSeconds = 0.3f;
    panel.SetTakesTouches(shown);
    if (shown) panel.SetActive(true);
    Engine::Tween::StopAll(&panel);
    const Engine::Tween fade = Engine::Tween::Alpha(&panel, shown ? 1 : 0, kSeconds, {.realTime = true});
    if (!shown) fade.Then([&panel] { panel.SetActive(false); });
}
}
