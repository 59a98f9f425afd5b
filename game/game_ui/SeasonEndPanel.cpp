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
        PushButton{.term = "Great", .press = {this, &SeasonEndPanel::Hide}});
}

void SeasonEndPanel::Show(float amount)
{
    _amount->SetText("$" + NumberText::Grouped(amount));
    UIManager::Instance()->SetFullScreen(true, FullScreenType::AllUIDisable);
    UIAnimation::Show({.fade = WidgetOf(this), .panel = _card});
}

void SeasonEndPanel::Hide()
{
    UIManager::Instance()->SetFullScreen(false, FullScreenType::AllUIDisable);
    UIAnimation::Hide({.fade = WidgetOf(this), .panel = _card});
}
}
