#pragma once
#include "game/game_ui/ShopManager.h"
#include "game/live_ops/presents/OutOffResourceHandler.h"
#include "tests/world/TestWorld.h"

namespace Marrowby
{
/// Says no to the energy that is offered to who was short of it. Throws when none is.
inline void DeclineMissingEnergy(TestWorld& world)
{
    world.Advance(0.3); // it opens
    Engine::Tap(ShopManager::Get().outOfEnergyPanel.Get(), "NoThanks");
}
}
