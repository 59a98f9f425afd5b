#pragma once
#include "game/scene/Solids.h"
#include "game/store_world/FixtureTypes.h"

namespace Marrowby
{
/// A till. The cashier stands at its +x side, customers at its -x side; goods travel from +z to -z. Customers serve themselves at
/// `CashCounterType::Self`.
///
/// The objects "Belt", "Screen" and "Lamp" are its own, so that rules can move and switch them.
Engine::Tree BuildCashCounter(CashCounterType type, std::string number = "1", Colour colour = 0xF5712C);

constexpr float kCounterHeight = 0.88f;
}
