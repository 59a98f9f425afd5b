#pragma once
#include "game/rewards/presents/OutOffResourceHandler.h"
#include "game/store/ShopManager.h"
#include "tests/world/TestWorld.h"

namespace Marrowby
{
/// Declines the energy that is offered to a player who was short of it. Throws when none is offered.
inline void DeclineMissingEnergy(TestWorld& world)
{
    world.Advance(0.3); // it opens
    Engine::Tap(ShopManager::Get().outOfEnergyPanel.Get(), "NoThanks");
}
}
