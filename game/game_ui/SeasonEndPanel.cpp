/*
 * Pops up a card with the season's sum and takes it away again. Full screen is entered and left
 * only when the animation accepts the call, which keeps the two in pairs.
 */
#include "game/game_ui/SeasonEndPanel.h"
#include "engine/core/Numbers.h"
#include "game/game_ui/UIAnimation.h"
#include "game/game_ui/UIManager.h"

namespace Marrowby
{
using namespace Engine;

Node SeasonEndPanel::Layout()
{
    return Card{.title = "SeasonOver", .icon = "🎉", .width = 900, .as = &_card}(
        Label{.term = "SeasonGoodsSold", .wrap = true},
        Label{.term = "", .role = TextRole::FigureBig, .tint = Tint::Good, .as = &_amount},
        PushButton{.term = "Great", .press = {this, &SeasonEndPanel::Hide}, .leaves = true});
}

void SeasonEndPanel::Show(float amount)
{
    // Set before the check, so the sum is renewed even if the card doesn't pop in again.
    _amount->SetText("$" + NumberText::Grouped(amount));
    if (!UIAnimation::Show({.fade = WidgetOf(this), .panel = _card})) return;
    UIManager::Get().SetFullScreen(true, FullScreenType::AllUIDisable);
}

void SeasonEndPanel::Hide()
{
    if (!UIAnimation::Hide({.fade = WidgetOf(this), .panel = _card})) return; // it still pops in
    UIManager::Get().LeaveFullScreen();
}
}
