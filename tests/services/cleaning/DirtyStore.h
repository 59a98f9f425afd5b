/*
 * Prepares a store for the cleaning tests, with fixed cleaning rules, the lessons marked as taken
 * and the player on a free spot. OwnTables is the first base, so its tables are in place before
 * ShoppersTest is constructed. Drop and Build measure from kOpenFloor, where the player also
 * starts, so a test gives only offsets.
 */
#pragma once
#include "game/economy/ShopDataManager.h"
#include "game/services/cleaning/TrashManager.h"
#include "tests/customers/Shoppers.h"
#include "tests/world/OwnTables.h"
#include <gmock/gmock.h>

namespace Marrowby
{
/// A store whose owner has had the lessons about cleaning, and who stands on its open floor.
class DirtyStoreTest : OwnTables, public ShoppersTest
{
protected:
    static constexpr glm::vec3 kOpenFloor{6.5f, 0, 11};
    static constexpr const char* kLessonMarks[] = {"LitterPick", "LitterDump", "Spillage_spill", "Spillage_clean", "CleaningTutorialShown"};

    DirtyStoreTest()
        : OwnTables{{"json_tests/CleaningGameplay.json", "", {{"trashRecyclingBonus", 1}, {"xpPerLitter", 1}, {"xpPerSpill", 5},
                                                              {"litterUnlockLevel", 3}, {"spillUnlockLevel", 5}}},
                    {"cleaning_tools.json", "cleaningTool/TrashBag/perMaxCharges", {3, 5, 10, 20}}}
    {
        for (const char* mark : kLessonMarks) Engine::Preferences::SetInt(mark, 1);
        StandAt(kOpenFloor);
    }

    static TrashManager& Cleaning() { return TrashManager::Get(); }
    static CleaningGameplayAbTest& Rules() { return *Cleaning().cleaningGameplayAbTest; }
    static LitterEmitter& Litters() { return Cleaning().litterEmitter; }
    static SpillageEmitter& Spills() { return Cleaning().spillageEmitter; }
    static void Upgrade(ServicesType tool, int times)
    {
        for (int i = 0; i < times; ++i) ShopDataManager::Get().UpgradeServiceUpgradeLevel(tool);
    }

    void StandAt(const glm::vec3& place)
    {
        // Time passes after the jump, so that what depends on the player's place is up to date
        // when the test goes on.
        world.Player()->SetPosition(place);
        world.Advance(0.1);
    }
    void Aim(const glm::vec3& point)
    {
        world.LookAt(point);
        world.Advance(0.1);
    }
    /// That far from the middle of the open floor.
    static Litter& Drop(float right, float ahead) { return Litters().GenerateLitter(kOpenFloor + glm::vec3(right, 0, ahead)); }
    /// Its front faces the player, from that far to the right.
    static ProductRack& Build(RackType type, VariationType variation = VariationType::Single, float right = 0)
    {
        Rack* rack = Layout().CreateRack(type, variation, DesignType::Default);
        // With right = 0 the rack stands at (6.5, 0, 13.6).
        rack->MainTransform()->SetPosition(kOpenFloor + glm::vec3(right, 0, 2.6f));
        rack->AddData();
        // The cast is to a reference, so a type that makes no ProductRack throws here instead of
        // giving null.
        return dynamic_cast<ProductRack&>(*rack);
    }
    void Restart()
    {
        // Nothing here calls StandAt, so a test that needs the player on a certain spot has to put
        // him there again.
        world.Restart();
        world.WaitForSplash();
        EmptyTheStreet();
    }
};
}
