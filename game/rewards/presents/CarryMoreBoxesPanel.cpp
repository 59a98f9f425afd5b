/*
 * Offers the carrying booster and fills in its figures from PresentRules each time it opens.
 * Saying yes goes straight to the handler, which asks for the advertisement.
 */
#include "game/rewards/presents/CarryMoreBoxesPanel.h"
#include "game/kit/hands/Hands.h"
#include "game/rewards/presents/CarryMoreBoxesHandler.h"
#include "game/rewards/presents/PresentParts.h"

namespace Marrowby
{
using namespace Engine;

CarryMoreBoxesPanel::CarryMoreBoxesPanel(CarryMoreBoxesHandler* handler) : _handler(handler) {}

Node CarryMoreBoxesPanel::Layout()
{
    return Ask{.title = "BoxBooster", .icon = "💪", .no = {"NoThanks", {this, &CarryMoreBoxesPanel::Close}},
               .yes = {ForAd({_handler.Get(), &CarryMoreBoxesHandler::SetupCarryMoreBoxes})}}(
        Showcase{.picture = GiftIcon(Gift::Carry)}(Column{.width = kFill, .gap = 16, .as = &_gains}));
}

void CarryMoreBoxesPanel::Open()
{
    if (IsPanelActive()) return;
    Hands::Get().RackCancelPlaceClicked();
    const PresentRules& rules = PresentRules::Get();
    // Without this, each opening would add two more rows to those of the last one.
    _gains->Clear();
    _gains->Put(Gain{"📦", std::to_string(rules.carryMoreBoxes), "BoosterBoxes"});
    // While the booster still runs, the other wording is chosen, since the minutes then extend it.
    _gains->Put(Gain{"⏳", Countdown(float(rules.carryMoreSeconds)), _handler->IsRunning() ? "BoosterMinutesMore" : "BoosterMinutes"});
    OpenPanel();
}

void CarryMoreBoxesPanel::Close()
{
    if (!IsPanelActive()) return;
    ClosePanel();
}
}
