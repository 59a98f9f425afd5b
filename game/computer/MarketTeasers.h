// Cards among the market's goods. Those that can't be bought yet get one faded card per reason, so that they don't drown out the others.
#pragma once
#include "engine/ui/Widget.h"
#include "game/foundation/types/FixtureTypes.h"
#include "game/ordering/MarketGoods.h"

namespace Marrowby
{
/// The goods of the next licence, or of the next one with goods for that kind of rack; none when all are owned.
Engine::Node NextLicenceCard(std::optional<RackType> filter);
Engine::Node LockedFixtureCard(const OrderItem& fixture, const MarketLock& lock);
/// Heads the products of the current season and shows the time that is left; none without a season.
Engine::Node SeasonCard();
}
