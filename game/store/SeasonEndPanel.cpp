#include "game/store/SeasonEndPanel.h"
#include "engine/core/Numbers.h"
#include "game/kit/Panels.h"
#include "game/kit/SplashScreenManager.h"
#include "game/kit/UIAnimation.h"
#include "game/kit/hands/Hands.h"

namespace Marrowby
{
using namespace Engine;

Node SeasonEndPanel::Layout()
{
    return Card{.title = "SeasonOver", .icon = "🎉", .width = 900}(
        Label{.term = "SeasonGoodsSold", .wrap = true},
        Label{.term = "", .role = TextRole::FigureBig, .tint = Tint::Good, .as = &_amount},
        PushButton{.term = "Great", .press = [this] { ClosePanel(); }, .leaves = true});
}

void SeasonEndPanel::Show(float amount)
{
    constexpr double kLookAgain = 0.5; // seconds
    _amount->SetText("$" + NumberText::Amount(amount));
    Repeat("Open", kLookAgain, kLookAgain, [this] { OpenWhenPlayerIsFree(); });
}

void SeasonEndPanel::OpenWhenPlayerIsFree()
{
    if (SplashScreenManager::isLoading || Hands::anyCounterActivatedByUser || Panels::IsAnyPanelActive()) return;
    CancelDelayed("Open");
    OpenPanel();
    UIAnimation::Show({.fade = {}, .panel = _amount.Get(), .panelObjects = {}, .delayed = {}});
}
}
