/*
 * Plays a stocking day through walking, looking and key presses, then restarts the game and
 * compares it with copies taken just before. The helpers build on each other: a box is spawned,
 * the newest one is fetched, and it is then either unpacked as furniture or brought to a shelf.
 * They pass on what the player holds, so each relies on empty hands or a held box left by the step
 * before. The storage folder is opened before the world begins, and the restart reads from it
 * again.
 */
#include "engine/physics/Collider.h"
#include "engine/storage/Storage.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/saves/RackFile.h"
#include "game/store/racks/StorageRack.h"
#include "game/store/racks/StorageShelf.h"
#include "game/store/trolley/BatteryHandler.h"
#include "game/store/trolley/Trolley.h"
#include "tests/store/IsTheLayout.h"
#include "tests/store/Shopkeeper.h"
#include "tests/store/Stock.h"

using namespace Marrowby;
using Engine::Key;

namespace
{
// Must come first among the bases of a fixture: bases are built in order, so the storage is open
// before the world starts, and they end in reverse, so the folder outlasts the world.
struct OnDisk
{
    OnDisk() { Engine::Storage::Open(folder.path); }
    const TestFolder folder;
};

/// Everything by feet and keys, and saved in real files.
struct StockingDayTest : OnDisk, StockTest
{
    // Takes the last box of the list, so call it straight after spawning one, before anything else
    // can add a box.
    void FetchTheNewestBox()
    {
        world.Advance(3); // it falls
        Take(*Boxes().boxesWeHave().back());
        ASSERT_TRUE(Hub().interactionPicked); // some boxes open as they are taken
    }

    void UnpackAt(const glm::vec3& standing)
    {
        ASSERT_TRUE(world.WalkTo(standing));
        world.LookAt(standing + glm::vec3(0, 1, 3));
        // A box that opened as it was taken is no longer held as a box, so the key is pressed only
        // for one that is still closed.
        if (Hub().IsBoxInHold()) world.Strike(Key::F);
        world.Advance(1);
        world.Strike(Key::E);
        world.Advance(1);
        // Empty hands show that the piece was really put down, and the next box can be taken.
        ASSERT_FALSE(Hub().interactionPicked);
    }

    void Build(RackType type, VariationType variation, const glm::vec3& standing)
    {
        Boxes().SpawnRackBox(ShopDataManager::Get().GetRackIndex(type, variation, DesignType::Default), 1, -1);
        FetchTheNewestBox();
        UnpackAt(standing);
    }

    void Bring(ItemType type, const Shelf& shelf)
    {
        Boxes().SpawnProductBox(type, 1, -1);
        FetchTheNewestBox();
        const Engine::Object& rack = *shelf.GetRack()->Owner();
        // The side from which a rack is used lies against its forward direction, hence the minus.
        ASSERT_TRUE(world.WalkTo(rack.Position() - 1.5f * rack.Forward()));
        // Aims at the middle of this one shelf, so that the key acts on it and not on its
        // neighbours. The box stays in the player's hands.
        world.LookAt(shelf.Get<Engine::Collider>()->WorldBounds().Centre());
    }

    /// Stocks some units, and throws the box with the rest to the back wall, at that x. Boxes that land on one spot fall asleep leaning on
    /// each other, and slide on when a start wakes them.
    void Stock(ItemType type, RackType rackType, float x)
    {
        const ProductShelf& shelf = *RackOf(rackType)->GetShelves()[2];
        ASSERT_NO_FATAL_FAILURE(Bring(type, shelf));
        // Held long enough for several units but not for the whole box, so that a partly filled
        // box is saved too.
        world.Strike(Key::E, 0.6);
        ASSERT_GT(shelf.ItemCount(), 1);
        ASSERT_TRUE(world.WalkTo({x, 0, 14}));
        world.LookAt({x, 1, 18});
        world.Advance(0.5);
        world.Strike(Key::Q);
        ASSERT_FALSE(Hub().IsBoxInHold());
    }
};
}

TEST_F(StockingDayTest, AfterStockingSellingBuildingStoringAndWheelingTheTrolleyARestartFindsAllAsItWas)
{
    // A fatal failure inside a helper ends only that helper; this wrapper ends the test as well,
    // before later steps run on a wrong state.
    ASSERT_NO_FATAL_FAILURE(Build(RackType::Fridge, VariationType::Single, {5, 0, 12}));
    // The three boxes are thrown at x = 3.2, 2 and 0.8, so they land 1.2 apart.
    ASSERT_NO_FATAL_FAILURE(Stock(ItemType::Milk, RackType::Fridge, 3.2f));
    ASSERT_NO_FATAL_FAILURE(Stock(ItemType::Apple, RackType::VegetableRack, 2));
    ASSERT_NO_FATAL_FAILURE(Stock(ItemType::Bread, RackType::DryRack, 0.8f));

    world.WalkUpTo(*RackOf(RackType::DryRack)->Owner());
    world.Strike(Key::E, 2.5); // the ring closes
    world.Strike(Key::V);
    world.Advance(1);
    EXPECT_THAT(Engine::ShownTexts(), testing::Contains(testing::HasSubstr("goods on it are lost")));
    Engine::Tap("Sell");
    world.Advance(1);
    const float cash = Prefs::UserCash();
    const Furniture shelf = ShopDataManager::Get().GetRack(RackType::DryRack, VariationType::Single, DesignType::Default);
    // The 40 of a new player plus 0.4 of the rack's price: neither the spawned boxes nor the bread
    // lost with the rack change the sum.
    EXPECT_FLOAT_EQ(cash, 40 + 0.4f * shelf.unitPrice);
    ASSERT_NO_FATAL_FAILURE(Build(RackType::DryRack, VariationType::Double, {-3, 0, 13}));

    const StorageShelf& stored = *RackOf<StorageRack>(RackType::Storage)->GetShelves()[1];
    ASSERT_NO_FATAL_FAILURE(Bring(ItemType::Sugar, stored));
    world.Strike(Key::E);
    world.Advance(1);
    ASSERT_TRUE(stored.HaveItems());

    Boxes().SpawnElectronicStandBox(ElectronicEquipmentType::Trolley, 1);
    FetchTheNewestBox();
    ASSERT_NO_FATAL_FAILURE(UnpackAt({8.5f, 0, 9.5f}));
    Boxes().SpawnProductBox(ItemType::Orange, 1, -1);
    FetchTheNewestBox();
    const Trolley* trolley = world.WalkUpTo<Trolley>();
    world.Strike(Key::E); // loads it
    world.Advance(1);
    // The first press only put the box on the trolley. With empty hands, the second takes hold of
    // the trolley itself.
    world.WalkUpTo<Trolley>();
    world.Strike(Key::E);
    world.Advance(1);
    ASSERT_TRUE(Hub().IsTrolleyInHold());
    for (const Key key : {Key::S, Key::A, Key::W}) world.Strike(key, 0.8);
    world.Strike(Key::X);
    world.Advance(3);
    ASSERT_EQ(trolley->BoxCount(), 1);
    ASSERT_GT(trolley->GetBatteryHandler()->GetAvailableTimer(), 0);

    // Held by value, since the objects of this run don't outlive the restart. Taken after the last
    // action, so that nothing changes between them and the restart.
    const Belongings belongings = Belongings::InWorld();
    const RackData layout = Layout().GetRackDataToSave();
    const std::vector<BoxData> boxes = Boxes().GetBoxDataArrayToSave(false);
    world.Restart();
    world.WaitForSplash();
    world.Advance(3);

    EXPECT_EQ(Belongings::InWorld(), belongings);
    EXPECT_EQ(Prefs::UserCash(), cash);
    EXPECT_THAT(Layout().GetDataJsonStringToSave(), IsTheLayout(WriteRackFile(layout)));
    const std::vector<BoxData> restored = Boxes().GetBoxDataArrayToSave(false);
    // Fatal, because the loop reads both lists by the same index. It also expects the boxes back
    // in the same order.
    ASSERT_EQ(restored.size(), boxes.size());
    for (size_t i = 0; i < boxes.size(); ++i)
    {
        EXPECT_EQ(restored[i].isOpen, boxes[i].isOpen);
        EXPECT_EQ(restored[i].isOnTrolley, boxes[i].isOnTrolley);
        if (!boxes[i].isOnTrolley) EXPECT_LT(glm::distance(restored[i].position, boxes[i].position), 0.005f); // the trolley goes home
    }
    EXPECT_EQ(world.log.Count(Engine::LogLevel::Error), 0);
}
