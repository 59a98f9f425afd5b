/*
 * Gathers two independent pieces of news, a sale amount and a list of gifts, in one card and opens
 * it when the player may be interrupted. Show and ShowRewards fill and reveal their own column,
 * then both go through OpenSoon, which keeps looking until the panel opens. The button closes it
 * through Forget, which hides both columns again, so the next news doesn't appear beside the old.
 */
#include "game/store/SeasonEndPanel.h"
#include "game/foundation/Amounts.h"
#include "game/kit/Panels.h"
#include "game/kit/SplashScreenManager.h"
#include "game/kit/UIAnimation.h"

namespace Marrowby
{
using namespace Engine;

Node SeasonEndPanel::Layout()
{
    return Card{.title = "SeasonOver", .icon = "🎉", .width = 900}(
        Column{.gap = 16, .shown = false, .as = &_sale}(
            Label{.term = "SeasonGoodsSold", .wrap = true},
            Label{.term = "", .role = TextRole::FigureBig, .tint = Tint::Good, .as = &_amount}),
        Column{.width = kFill, .gap = 16, .shown = false, .as = &_rewards}(
            Label{.term = "SeasonRewardsPaid", .wrap = true},
            ScrollRow{.align = Align::Start, .pack = Align::Center, .as = &_gifts}),
        PushButton{.term = "Great", .press = [this] { ClosePanel({this, &SeasonEndPanel::Forget}); }, .leaves = true});
}

void SeasonEndPanel::Show(float amount)
{
    _amount->SetText(Money(amount));
    _sale->SetActive(true);
    OpenSoon();
}

void SeasonEndPanel::ShowRewards(const std::vector<Gift>& gifts)
{
    _gifts->Put(Each(gifts, [](const Gift& gift) -> Node {
        return Column{.width = 210, .gap = 8}(
            Column{.look = Surface::Well, .width = 132, .height = 132}(Icon{.icon = gift.icon, .size = 92}),
            gift.amount.empty() ? Node() : Label{.term = gift.amount, .role = TextRole::Label, .tint = Tint::Ink},
            gift.name.empty() ? Node() : Label{.term = gift.name, .role = TextRole::Small, .wrap = true}); }));
    _rewards->SetActive(true);
    OpenSoon();
}

void SeasonEndPanel::Forget()
{
    _gifts->Clear();
    for (const auto& part : {_sale, _rewards}) part->SetActive(false);
}

void SeasonEndPanel::OpenSoon()
{
    constexpr double kLookAgain = 0.5; // seconds
    Repeat("Open", kLookAgain, kLookAgain, [this] { OpenWhenPlayerIsFree(); });
}

void SeasonEndPanel::OpenWhenPlayerIsFree()
{
    // Returning leaves the repeat running, so a busy moment just postpones the panel to the next
    // look, half a second later.
    if (SplashScreenManager::isLoading || !Panels::MayInterrupt()) return;
    // Without this the repeat would go on and interrupt the player again while the panel is up.
    CancelDelayed("Open");
    Interrupt();
    UIAnimation::Show({.fade = {}, .panel = _amount.Get(), .panelObjects = {}, .delayed = {}});
}
}
