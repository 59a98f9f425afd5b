#include "game/store/trolley/BatteryUIHandler.h"
#include "engine/objects/Object.h"
#include "engine/time/Time.h"
#include "game/models/goods/TrolleyModel.h"

namespace Marrowby
{
namespace
{
struct CellRule { float drainedAt; Colour lit; }; // the used share at which it goes out; the colour of all while it is the last one lit
constexpr CellRule kCellRules[kBatteryCells] = {
    {.drainedAt = 1.00f, .lit = 0xF5483C},
    {.drainedAt = 0.75f, .lit = 0xFFA52E},
    {.drainedAt = 0.50f, .lit = 0xC4E538},
    {.drainedAt = 0.25f, .lit = 0x6BE04F},
};
constexpr Colour kDrainedCell = 0x454A58;
constexpr double kBlinkSpeed = 3; // changes between lit and drained, a second
}

void BatteryUIHandler::Show(float used, bool blinks)
{
    const auto lit = size_t(std::ranges::count_if(kCellRules, [used](const CellRule& rule) { return used < rule.drainedAt; }));
    const auto faded = float(std::abs(std::remainder(Engine::Time::Now() * kBlinkSpeed, 2)));
    for (size_t i = 0; i < kBatteryCells; ++i)
    {
        Colour colour = i < lit ? kCellRules[lit - 1].lit : kDrainedCell;
        if (blinks && lit == 0 && i == 0) colour = Engine::Mix(kCellRules[0].lit, kDrainedCell, faded);
        if (_cells->Solids()[i].colour != colour) _cells->SetColour(i, colour);
    }
}

void BatteryUIHandler::SetShown(bool shown) { _cells->Owner()->SetActive(shown); }
}
