/*
 * Announces a paid interstitial with a card, then hides the screen behind a growing circle and
 * asks for the advertisement. Layout fills the references that Show and its routine use, so it
 * must come first. The routine switches the owner off again at its end.
 */
#include "game/kit/ads/SimpleAdBreak.h"
#include "engine/tween/Tween.h"
#include "game/kit/ads/AdsManager.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kBreakCardSeconds = 0.5f, kBreakReadSeconds = 1.5f, kBreakCircleSeconds = 0.75f, kBreakAfterSeconds = 0.25f;
constexpr float kCircleSize = 40, kCircleCovers = 80; // canvas units, and the scale at which it covers the widest screen
}

Node SimpleAdBreak::Layout()
{
    Node layout = Overlay{}(
        Card{.title = "AdBreak", .icon = "☕", .width = 760, .as = &_card}(
            Row{.gap = 20}(Icon{.icon = "💵", .size = 110},
                           Label{.term = "", .role = TextRole::FigureBig, .tint = Tint::Good, .as = &_amount}),
            Label{.term = "AdBreakPays"}),
        Overlay{.shown = false, .as = &_blackCircle}(
            Patch{.look = Surface::Fill, .colour = Colour(0x000000), .width = kCircleSize, .height = kCircleSize}));
    layout->SetTakesTouches(false);
    return layout;
}

void SimpleAdBreak::Show(AdCallLocation location, int cash)
{
    // Without an interstitial at hand the card stays away, so no cash is announced for nothing.
    if (!AdsManager::Get().InterstitialAdAvailable()) return;
    _amount->SetText(fmt::format("+ {}", cash));
    Owner()->SetActive(true);
    // A call during a running break starts the sequence afresh instead of running two at once.
    StopAllRoutines();
    StartRoutine(ShowAdBreak(location));
}

Routine SimpleAdBreak::ShowAdBreak(AdCallLocation location)
{
    _card->SetLocalScale(0);
    Tween::Scale(_card.Get(), 1, kBreakCardSeconds);
    // The card's growth isn't awaited, so it stands at full size for about 1.5 - 0.5 = 1 second.
    co_await Seconds(kBreakReadSeconds);

    _blackCircle->SetActive(true);
    _blackCircle->SetLocalScale(0);
    // Ends at 40 * 80 = 3200 canvas units across.
    co_await Tween::Scale(_blackCircle.Get(), kCircleCovers, kBreakCircleSeconds, {.ease = Ease::InQuad});
    AdsManager::Get().PlayInterstitialAd(location);
    co_await Seconds(kBreakAfterSeconds);

    _blackCircle->SetActive(false);
    co_await Tween::Scale(_card.Get(), 0, kBreakCardSeconds);
    Owner()->SetActive(false);
}
}
