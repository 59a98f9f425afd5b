/*
 * Shows the double-experience badge in the HUD's vertical grid. Awake subscribes to CupidBuff's
 * events, one to show or hide the badge and one for its time text.
 */
#include "game/rewards/season/CupidBuffUI.h"
#include "game/kit/HUDButtonHolder.h"
#include "game/rewards/season/CupidBuff.h"

namespace Marrowby
{
using namespace Engine;

Node CupidBuffUI::Layout()
{
    Node badge = Column{.look = Surface::Pill, .width = 140, .height = 116, .shown = false, .as = &_cupidMainUI}(
        Row{.gap = 4}(Icon{.icon = "⭐", .size = 50}, Label{.term = "×2", .role = TextRole::Hud}),
        Label{.term = "", .role = TextRole::HudSmall, .as = &_cupidTimeText});
    badge->SetCatchesTouches(false);
    return badge;
}

void CupidBuffUI::Awake()
{
    CupidBuff::ShowCupidBuffUI.Add(this, &CupidBuffUI::ShowCupidBuffUI);
    CupidBuff::CupidBuffTimeUI.Add(this, &CupidBuffUI::UpdateCupidTimeText);
}

void CupidBuffUI::ShowCupidBuffUI(bool show)
{
    _isActive = show;
    ShowCupidBuffPanel(show);
}

void CupidBuffUI::TurnOffCupidBuffUI(bool turnOff)
{
    // _isActive follows the buff itself, not the badge's visibility, so ending a temporary hide
    // can't bring back a badge whose buff has run out.
    if (_isActive) ShowCupidBuffPanel(!turnOff);
}

void CupidBuffUI::ShowCupidBuffPanel(bool show)
{
    HUDButtonHolder& holder = *HUDButtonHolder::Instance();
    // Extending a running buff raises the show event again; only a real change may touch the grid.
    if (show == holder.IsButtonInVeriticalGrid(_cupidMainUI.Get())) return;
    if (show) holder.AddButtonToVerticalGrid(_cupidMainUI.Get());
    else holder.RemoveButtonFromVerticalGrid(_cupidMainUI.Get());
}
}
