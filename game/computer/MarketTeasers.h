// Cards beside the market's goods. What can't be had yet gets one faded card for each reason, so that it doesn't drown what can.
#pragma once
#include "engine/ui/Widget.h"
#include "game/foundation/types/FixtureTypes.h"
#include "game/ordering/MarketGoods.h"

namespace Marrowby
{
/// The goods of the next licence, or of the next that has some for that kind of rack; none when all are owned.
Engine::Node NextLicenceCard(std::optional<RackType> filter);
Engine::Node LockedFixtureCard(const OrderItem& fixture, const MarketLock& lock);
/// Heads the products of a season that runs, with the time that it has left; else none.
Engine::Node SeasonCard();
}
