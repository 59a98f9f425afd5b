/*
 * Keeps a countdown on the screen that repeated calls to Show bring up to date. Each call renews
 * the text, the reward and the ring, but only the first one after a Hide plays the sound and pops
 * the prompt in. _isShown tells the two cases apart.
 */
#include "game/kit/ads/AdBreakPrompt.h"
#include "engine/tween/Tween.h"
#include "game/kit/HudPlaces.h"
#include "game/kit/SoundManager.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kPromptPopSeconds = 0.2f;
}

Node AdBreakPrompt::Layout()
{
    Node prompt = Row{.look = Surface::Pill, .height = 100, .gap = 18, .padX = 14, .shown = false, .as = &_promptRt}(
        Overlay{.width = 80, .height = 80}(Dial{.size = 80, .fill = 1, .as = &_ring}, Icon{.icon = "☕", .size = 40}),
        Label{.term = "AdBreakIn", .role = TextRole::HudSmall, .as = &_promptText},
        Row{.look = Surface::Offer, .height = 70, .padX = 18, .as = &_reward}(
            Label{.term = "", .role = TextRole::Price, .tint = Tint::Ink, .as = &_rewardValue}),
        Space{2});
    // Show only tweens towards 1, so the prompt has to start from 0.
    prompt->SetLocalScale(0);
    prompt->SetTakesTouches(false);
    return AtBottomCentre(BottomMessage::AdBreak, std::move(prompt));
}

void AdBreakPrompt::Show(int secondsLeft, int seconds, const std::string& reward)
{
    _promptText->SetParameter("VALUE", std::to_string(secondsLeft));
    _reward->SetActive(!reward.empty());
    _rewardValue->SetText(reward);
    if (secondsLeft > 0)
    {
        Tween::StopAll(_ring.Get());
        // Each call covers one second of the ring: with 3 of 5 seconds left it goes from 0.6 to
        // 0.4, where the next call takes over. Without the casts the division would be cut to 0.
        _ring->SetFill(float(secondsLeft) / float(seconds));
        Tween::Fill(_ring.Get(), float(secondsLeft - 1) / float(seconds), 1, {.ease = Ease::Linear});
    }
    if (std::exchange(_isShown, true)) return;
    SoundManager::Get().PlaySound(SoundType::Prompt_Negative, hapticForce::Light);
    _promptRt->SetActive(true);
    Tween::StopAll(_promptRt.Get());
    Tween::Scale(_promptRt.Get(), 1, kPromptPopSeconds);
}

void AdBreakPrompt::Hide(bool atOnce)
{
    // With `atOnce` it goes on even if the prompt already counts as hidden, to cut short a
    // shrinking that is still under way.
    if (!std::exchange(_isShown, false) && !atOnce) return;
    Tween::StopAll(_promptRt.Get());
    const auto vanish = [this] {
        _promptRt->SetLocalScale(0);
        _promptRt->SetActive(false); };
    if (atOnce) vanish();
    else Tween::Scale(_promptRt.Get(), 0, kPromptPopSeconds).Then(vanish);
}
}
