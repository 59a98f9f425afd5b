/*
 * Builds the bonus panel, fills in the current bonus each time it is shown and passes the player's
 * claim on. It pays nothing itself: Show keeps the caller's action, and the claim button closes
 * the panel and then runs it.
 */
#include "game/guide/tasks/panels/DailyTasksBonusPanel.h"
#include "engine/tween/Tween.h"
#include "game/guide/DailyTasksManager.h"
#include "game/kit/Burst.h"

namespace Marrowby
{
using namespace Engine;

Node DailyTasksBonusPanel::Layout()
{
    constexpr float kPresent = 460, kBeyondPresent = 2.6f;
    Node shine = Rays(kPresent, {0xFFE9A8, 0.6f});
    shine->SetLocalScale(kBeyondPresent);
    return Column{.gap = 30}(
        Overlay{.as = &_present}(std::move(shine), Floating(Icon{.icon = "🎁", .size = kPresent}, 14)),
        Row{.look = Surface::Ribbon, .height = 116, .padX = 64}(Label{.term = "DailyBonusUnlocked", .role = TextRole::Title}),
        Label{.term = "DailyBonusReward", .role = TextRole::Floating, .as = &_rewardTxt},
        PushButton{.term = "ClaimDailyBonus", .press = {this, &DailyTasksBonusPanel::ClaimClicked}, .width = 420, .leaves = true});
}

void DailyTasksBonusPanel::Show(Action onClaimClicked)
{
    _onClaimClicked = std::move(onClaimClicked);
    _rewardTxt->SetParameter("VALUE", "<sprite index=\"0\">" + DailyTasksManager::Get().Bonus().Text());
    OpenPanel();
    // Starting small again on each showing lets the present pop up anew; OutBack carries it a
    // little past full size before it settles.
    _present->SetLocalScale(0.3f);
    Tween::Scale(_present.Get(), 1, 0.5f, {.ease = Ease::OutBack});
}

void DailyTasksBonusPanel::ClaimClicked()
{
    ClosePanel();
    _onClaimClicked();
}
}
