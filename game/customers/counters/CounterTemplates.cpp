/*
 * Registers one named template for each kind of counter, whose builder puts together the body, the
 * component that serves customers, the tip jar and the shop interaction area.
 */
#include "game/customers/counters/CounterTemplates.h"
#include "engine/objects/Template.h"
#include "game/customers/counters/PlayerCashCounter.h"
#include "game/customers/counters/SelfCashCounter.h"
#include "game/customers/tips/TipJar.h"
#include "game/store/fixtures/AssetInteractArea.h"

namespace Marrowby
{
namespace
{
Engine::Tree BuildCounterFixture(CashCounterType type)
{
    // The last branch takes every kind but Fixed and Moveable, while the checks below test for
    // Self. A new kind would therefore get the card body with a PlayerCashCounter.
    Engine::Tree counter = type == CashCounterType::Fixed      ? BuildCashCounter(type)
                         : type == CashCounterType::Moveable ? BuildCashCounter(type, "2", Palette::kTeal)
                                                               : BuildCashCounter(type, "💳", 0x2F9BEF);
    if (type == CashCounterType::Self) counter->Add<SelfCashCounter>();
    else counter->Add<PlayerCashCounter>(type);
    if (type == CashCounterType::Self) Place(*counter, TipJar::Build(), SelfCheckoutPlaces::kTipJar, -90);
    else Place(*counter, TipJar::Build(), TillPlaces::kTipJar, 90);
    AssetInteractArea::AddTo(*counter, AssetInteractAreaTypes::Shop);
    return counter;
}
}

void AddCounterTemplates()
{
    for (const CashCounterType type : Engine::ValuesOf<CashCounterType>())
        Engine::Template::Add(fmt::format("CashCounter_{}", type), std::bind_front(BuildCounterFixture, type));
}
}
