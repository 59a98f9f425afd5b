/*
 * Fills a new store up to its tenth rack and checks that the things shown until then have no
 * colliders and lose their models afterwards.
 */
#include "engine/visual/Model.h"
#include "game/models/street/StoreParts.h"
#include "tests/store/Stock.h"

namespace Marrowby
{
namespace
{
using OpeningSoonTest = StockTest;
}

TEST_F(OpeningSoonTest, WhatANewStoreHasInPlaceOfRacksLeavesWithTheTenthAndIsNeverInTheWay)
{
    const Engine::Object* things = Engine::World::Current().Find<StoreParts>()->openingSoon.Get();
    EXPECT_NE(things->GetInChildren<Engine::Model>(), nullptr);
    EXPECT_EQ(things->GetInChildren<Engine::Collider>(true), nullptr);
    // Goes by the layout's count, so racks that already stand there are included; x only sets them
    // 1 apart.
    for (float x = -17; Layout().GetRackCount() < 10; ++x)
    {
        Rack* rack = Layout().CreateRack(RackType::DryRack, VariationType::Single, DesignType::Default);
        rack->MainTransform()->SetPosition({x, 0, 12});
        rack->AddData();
    }
    world.Advance(1.1);
    EXPECT_EQ(things->GetInChildren<Engine::Model>(), nullptr);
}
}
