/*
 * Follows boxes through the player's hands: taking, carrying, throwing, previewing, setting down
 * and stacking them. The tests drive the game with keys, touches and aim, then compare what the
 * interaction hub holds with the box's own position, owner and parent. Time has to advance between
 * the steps, because boxes move into the hands, fall and settle over many frames. Tests that go
 * through several rows in one world clear or leave behind the boxes of a row, since whatever is
 * still held or lying near would change the next one.
 */
#include "engine/tween/Tween.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/types/ActionVerb.h"
#include "game/foundation/types/ItemType.h"
#include "game/foundation/types/Places.h"
#include "game/play/ActionPanelManager.h"
#include "game/play/Kitten.h"
#include "game/play/UIManager.h"
#include "game/services/cleaning/TrashBin.h"
#include "game/store/boxes/FixtureBoxes.h"
#include "game/store/boxes/PlayerBoxHoldingStack.h"
#include "game/store/racks/StorageRack.h"
#include "game/store/racks/StorageShelf.h"
#include "tests/play/hands/HandsWorld.h"
#include "tests/texts/Words.h"

using namespace Marrowby;
using Engine::Key;
using testing::AllOf;
using testing::Contains;
using testing::IsSupersetOf;
using testing::Not;

namespace
{
// The base class sets up the world before the members are initialised, so the reference to the
// stack can be taken from the player here.
struct CarryingTest : HandsWorld
{
    CarryingTest() { world.Player()->SetPosition(kOpenPlace); }

    // Positive degrees look down and negative ones up. The aim is a point 10 m from the eyes along
    // the player's present heading, so the heading has to be right before the call.
    void LookDown(float degrees)
    {
        const glm::vec3 eye = world.Player()->ToWorld({0, 1.68f, 0});
        world.LookAt(eye + world.Player()->Rotation() * Engine::FromEuler({degrees, 0, 0}) * glm::vec3(0, 0, 10));
        world.Advance(0.6);
    }
    /// Inside the store, with the nose at it.
    void FaceTheBackWall()
    {
        world.Player()->SetPosition({1, 0, 17});
        world.LookAt({1, 0, 19});
        world.WalkStraight({1, 0, 19});
        LookDown(0);
    }
    static bool IsOutlined(const Box& box) { return box.Get<Engine::Outline>()->IsEnabled(); }

    PlayerBoxHoldingStack& stack = *world.Player()->Get<PlayerBoxHoldingStack>();
};
}

TEST_F(CarryingTest, ABoxThatIsTakenOpensAndAThrownOneTumblesAwayAndLandsWithAThud)
{
    ProductBox* box = Hold(ItemType::Flour);
    EXPECT_TRUE(box->IsOpen());
    EXPECT_TRUE(box->hasOwner);
    LookDown(0);
    world.Strike(Key::Q, 0.05);
    EXPECT_FALSE(Hub().IsBoxInHold());
    EXPECT_FALSE(box->hasOwner);
    const glm::quat thrown = box->Owner()->Rotation();
    world.Advance(0.2);
    // Multiplying by the conjugate leaves the rotation since the throw. More than 0.3 radians,
    // about 17 degrees, within 0.2 s is a tumble.
    EXPECT_GT(glm::angle(box->Owner()->Rotation() * glm::conjugate(thrown)), 0.3f);
    world.Advance(4);
    EXPECT_GT(world.Player()->ToLocal(box->Owner()->Position()).z, 2);
    EXPECT_THAT(heard, Contains("Box_Drop"));
}

TEST_F(CarryingTest, TheBoxLagsAndTiltsInATurnSwaysOnTheWayAndComesToRest)
{
    const Engine::Object& box = *Hold(ItemType::Flour)->Owner();
    const auto sideways = [&] { return world.Player()->ToLocal(box.Position()).x; };
    LookDown(0);
    for (int frame = 1; frame <= 30; ++frame)
    {
        // The player turns by 3 degrees a frame, 90 in all, towards positive x. A box that lags
        // behind is then found at negative x in the player's own space, and its right side leaves
        // the horizontal if it tilts.
        world.Player()->SetEuler({0, 3 * frame, 0});
        world.Frame();
    }
    EXPECT_LT(sideways(), -0.05f);
    EXPECT_GT(std::abs(box.Right().y), 0.05f);
    world.Advance(1.5);
    EXPECT_NEAR(sideways(), 0, 0.001f);

    Engine::Input::Current().Press(Key::S);
    // Both sides have to be reached one after the other, so a box that merely drifts to one side
    // doesn't pass as swaying.
    EXPECT_TRUE(world.AdvanceUntil([&] { return sideways() > 0.008f; }, 2));
    EXPECT_TRUE(world.AdvanceUntil([&] { return sideways() < -0.008f; }, 1));
}

TEST_F(CarryingTest, AFingerOnTheBoxInViewTakesIt)
{
    ProductBox* box = BoxAt(ItemType::Flour, {});
    Offer(*box);
    world.Touch(box->Collider()->WorldBounds().Centre());
    EXPECT_EQ(Hub().interactionPicked, box);
}

TEST_F(CarryingTest, AFingerOnAStoredBoxInViewTakesItToo)
{
    StorageRack& rack = *RackOf<StorageRack>(RackType::Storage);
    rack.MainTransform()->SetPosition(kOpenPlace + glm::vec3(-5, 0, 0));
    StorageShelf& shelf = *rack.GetShelves()[1];
    ProductBox* box = BoxAt(ItemType::Flour, {});
    shelf.PlaceItem(*box);
    world.Advance(1);
    StandBefore(shelf);
    AimAt(*box->Owner());
    world.Touch(box->Collider()->WorldBounds().Centre());
    EXPECT_EQ(Hub().interactionPicked, box);
}

TEST_F(CarryingTest, AFingerOnTheBinInViewThrowsAwayOnlyAnEmptyBox)
{
    const TrashBin& bin = *Engine::World::Current().Find<TrashBin>();
    for (const bool isEmpty : {false, true})
    {
        world.Player()->SetPosition(kOpenPlace);
        world.Advance(3);
        ProductBox* box = Hold(ItemType::Flour, isEmpty ? 0 : 99);
        world.WalkUpTo<TrashBin>();
        world.Advance(0.1);
        // The verb is offered for a full box too. What differs is the outcome of the touch: the
        // full box stays in the hands.
        ASSERT_EQ(Hub().CurrentVerb(), ActionVerb::ThrowAway);
        world.Touch(bin.Get<Engine::Collider>()->WorldBounds().Centre());
        EXPECT_EQ(Hub().IsBoxInHold(), !isEmpty);
        // The empty box went into the bin, so its pointer must not be used any more. The full one
        // has to go before the next round can fill the hands again.
        if (!isEmpty) Clear(*box);
    }
}

TEST_F(CarryingTest, ABoxThatIsSeenIsTakenAlsoBelowTheClosedGateAndBehindALamp)
{
    // In the first two rows the gate stands between the player and a box 2 m away. The last row
    // has them less than a metre apart, with the lamp in the way.
    const struct { const char* what; glm::vec3 player, box; } rows[] = {
        {"gate from outside", {-0.25f, 0, 4.8f}, {-0.25f, 0, 6.8f}},
        {"gate from inside", {-0.25f, 0, 7.8f}, {-0.25f, 0, 5.8f}},
        {"lamp", {-3.9f, 0, -2.67f}, {-3.17f, 0, -2.1f}}};
    for (const auto& row : rows)
    {
        ProductBox* box = BoxAt(ItemType::Flour, row.box);
        world.Player()->SetPosition(row.player);
        world.Advance(0.3);
        AimAt(*box->Owner());
        Press();
        EXPECT_EQ(Hub().interactionPicked, box) << row.what;
        // A press that reached the gate instead of the box would have opened the store.
        EXPECT_FALSE(Prefs::ShopIsOpened());
        Clear(*box);
        world.Advance(0.3);
    }
}

TEST_F(CarryingTest, APressFromAStepTooFarAsksToComeCloser)
{
    const Engine::Object& kitten = *Engine::World::Current().Find<Kitten>()->Owner();
    world.Player()->SetPosition({kitten.Position().x, 0, kitten.Position().z + 5});
    AimAt(kitten);
    EXPECT_THAT(Engine::ShownTexts(), Not(Contains("ActionCloser"_text)));
    Press();
    EXPECT_THAT(Engine::ShownTexts(), Contains("ActionCloser"_text));
    world.Advance(2.5);
    EXPECT_THAT(Engine::ShownTexts(), Not(Contains("ActionCloser"_text)));
}

TEST_F(CarryingTest, AtAWallTheBoxStaysOnThePlayersSideAndIsNotThrown)
{
    ProductBox* box = Hold(ItemType::Flour);
    FaceTheBackWall();
    // The farthest edge of the box is compared, not its centre, so no part of it may stick out
    // through the wall.
    EXPECT_LT(box->Collider()->WorldBounds().high.z, Places::kSalesFloor.back);
    world.Strike(Key::Q);
    EXPECT_EQ(Hub().interactionPicked, box);
    EXPECT_EQ(Toast(), "NoRoomToThrow"_text);

    world.Player()->SetPosition({1, 0, 17.1f});
    world.Advance(0.5);
    world.Strike(Key::Q);
    world.Advance(3);
    EXPECT_FALSE(Hub().interactionPicked);
    EXPECT_LT(box->Owner()->Position().z, Places::kSalesFloor.back);
    // A thrown box has to be back at its full size, whatever its scale was in the hands.
    EXPECT_EQ(box->Owner()->Scale(), glm::vec3(1));
}

TEST_F(CarryingTest, ThePreviewComesFromFiveMetresToOneAndAHalfAsThePlayerLooksDownAndTheBoxStaysWhereItShowed)
{
    ProductBox* box = Hold(ItemType::Flour);
    world.LookAt(kOpenPlace + glm::vec3(-10, 0, 0));
    PressForKey(Key::R);
    // The distance is 5 m for a level or raised look and 1.5 m from 45 degrees down. In between it
    // falls evenly: at 22.5 degrees, halfway, it is 5 - 3.5 / 2 = 3.25.
    for (const auto& [pitch, distance] : {std::pair{-20.0f, 5.0f}, {0, 5}, {22.5f, 3.25f}, {45, 1.5f}, {70, 1.5f}})
    {
        LookDown(pitch);
        // The distance is measured to the far side of the box, so half its depth is added to the
        // position of its centre.
        const float farSide = world.Player()->ToLocal(box->Owner()->Position()).z + box->Collider()->Size().z / 2;
        EXPECT_NEAR(farSide, distance, 0.05f) << pitch;
    }
    const glm::vec3 shown = box->Owner()->Position();
    EXPECT_EQ(Hub().CurrentVerb(), ActionVerb::Place);
    Press();
    world.Advance(2);
    EXPECT_FALSE(Hub().IsBoxInHold());
    EXPECT_FALSE(UIManager::Get().IsBoxBeingPlaced());
    EXPECT_LT(glm::distance(box->Owner()->Position(), shown), 0.1f);
    EXPECT_EQ(box->Owner()->Layer(), Engine::kLayerProductBox);
    EXPECT_THAT(heard, Contains("Box_Drop"));
}

TEST_F(CarryingTest, ABoxIsSetDownOnAnotherButNeitherInOrBehindARackNorInAWall)
{
    ProductBox* box = Hold(ItemType::Flour);
    PressForKey(Key::R);
    LookDown(45);
    // The second box is put exactly where the preview is, which forces the preview up onto it. The
    // previewed box then stands at the height of the one below.
    const ProductBox* below = BoxAt(ItemType::Bread, box->Owner()->Position());
    world.Advance(1);
    EXPECT_TRUE(Controller().CanWePlaceBox());
    EXPECT_NEAR(box->Owner()->Position().y, below->Collider()->Size().y, 0.1f);

    StandBefore(ShelfOf(RackType::DryRack));
    LookDown(45);
    Press();
    EXPECT_EQ(Toast(), "CannotPlace"_text);
    // A level look moves the preview out to 5 m, past the rack in front of the player, where it
    // must be refused just like inside the rack.
    LookDown(0);
    EXPECT_FALSE(Controller().CanWePlaceBox());
    FaceTheBackWall();
    Press();
    EXPECT_TRUE(Hub().boxInPlacement);

    PressForKey(Key::X);
    EXPECT_FALSE(Hub().boxInPlacement);
    EXPECT_EQ(box->Owner()->Parent(), Controller().boxHolder.Get());
    EXPECT_EQ(Engine::WhyNotTap(UIManager::Get().actionPanelManager.Get(), "SetDown"), "");
}

TEST_F(CarryingTest, WhateverHappensToTheHeldBoxTheNextOneCanBeTakenAndThrown)
{
    // The rows share one world and run the same steps after their own mishap. The box may no
    // longer exist once its function has run, so it isn't touched again. The last row leaves the
    // preview by way of the settings and then cancels it.
    const struct { const char* what; std::function<void(ProductBox&)> happen; } rows[] = {
        {"destroyed", [](ProductBox& box) { Clear(box); }},
        {"its motion is stopped", [](ProductBox& box) { Engine::Tween::StopAll(box.Owner()); }},
        {"destroyed in the preview", [](ProductBox& box) { Hub().BoxPlaceClicked(), Clear(box); }},
        {"the settings open over the preview", [&](ProductBox&) {
             PressForKey(Key::R);
             PressForKey(Key::M);
             PressForKey(Key::Escape);
             PressForKey(Key::X); }}};
    for (const auto& row : rows)
    {
        ProductBox* box = BoxAt(ItemType::Flour, {});
        Offer(*box);
        Press();
        row.happen(*box);
        world.Advance(2);
        LookDown(0);
        world.Strike(Key::Q);
        world.Advance(2);
        const ProductBox* next = Hold(ItemType::Bread);
        EXPECT_EQ(Hub().interactionPicked, next) << row.what;
        world.Strike(Key::Q);
        ASSERT_FALSE(Hub().IsBoxInHold() || stack.HasItem()) << row.what;
        // The next row starts 2 m further on, away from the boxes that this one has thrown.
        world.Player()->SetPosition(world.At() + glm::vec3(-2, 0, 0));
    }
}

TEST_F(CarryingTest, AStandsBoxUnpacksWhenItIsTakenButNotWhenTheStandGoesBackIntoIt)
{
    Hold(*Boxes().CreateAndReturnImmediateBox(ElectronicEquipmentType::Trolley, {}, {}));
    EXPECT_TRUE(Hub().IsBuildAssetInHold());
    // Putting the stand back gives the player its box again. If holding that box were enough to
    // unpack it, the stand would be out again at once.
    PressForKey(Key::X);
    EXPECT_FALSE(Hub().IsBuildAssetInHold());
    EXPECT_TRUE(dynamic_cast<ElectronicEquipmentsBox*>(Hub().interactionPicked.Get()));
}

TEST_F(CarryingTest, ASecondBoxIsOutlinedOnlyWhileThereIsRoomForItAlsoUnderASteadyAim)
{
    Hold(ItemType::Flour);
    ProductBox* second = BoxAt(ItemType::Bread, {});
    Offer(*second);
    // The rows build on one another. A maximum of 2 makes room and 0 is refused, so 2 still holds.
    // A maximum of 1 takes the room away, and a least size of 4 outweighs it.
    const struct { const char* what; std::function<void()> happen; bool hasRoom; } rows[] = {
        {"at first", [] {}, false},
        {"a booster", [&] { stack.SetMaxStackSize(2); }, true},
        {"a size that is refused", [&] { stack.SetMaxStackSize(0); }, true},
        {"the booster's end", [&] { stack.SetMaxStackSize(1); }, false},
        {"the offer after that", [&] { stack.SetLeastStackSize(4); }, true}};
    for (const auto& row : rows)
    {
        row.happen();
        // One frame passes and the aim doesn't move, so the outline has to follow the change of
        // size and can't wait for a new look at the box.
        world.Frame();
        EXPECT_EQ(IsOutlined(*second), row.hasRoom) << row.what;
        EXPECT_EQ(Hub().CurrentVerb(), row.hasRoom ? ActionVerb::Take : ActionVerb::None) << row.what;
    }
}

TEST_F(CarryingTest, StackedBoxesAreCountedByProductAndComeBackIntoTheHandsLastFirst)
{
    stack.SetMaxStackSize(3);
    ProductBox* first = Hold(ItemType::Flour);
    EXPECT_THAT(Engine::ShownTexts(), Not(Contains("Box Count: 1")));
    ProductBox* second = Hold(ItemType::Flour);
    // While the boxes hold a single kind of product, the total is enough. The amounts by product
    // appear with the second kind.
    EXPECT_THAT(Engine::ShownTexts(), AllOf(Contains("Box Count: 2"), Not(Contains("X2"))));
    Hold(ItemType::Apple);
    EXPECT_THAT(Engine::ShownTexts(), IsSupersetOf({"Box Count: 3", "X2", "X1"}));
    EXPECT_FALSE(first->Owner()->IsActive() || second->Owner()->IsActive());
    // The stack is full with three, so the fourth box stays without an owner although the helper
    // tried to take it.
    EXPECT_FALSE(Hold(ItemType::Bread)->hasOwner);

    LookDown(0);
    PressForKey(Key::Q);
    EXPECT_EQ(Hub().interactionPicked, second);
    EXPECT_TRUE(second->Owner()->IsActive());
    EXPECT_EQ(second->Owner()->LocalPosition(), glm::vec3(0));
    // A stacked box that is destroyed has to leave the stack. Otherwise the count would stay at 2,
    // and the last throw would bring a destroyed box into the hands.
    Clear(*first);
    world.Advance(0.1);
    EXPECT_THAT(Engine::ShownTexts(), Not(Contains("Box Count: 2")));
    PressForKey(Key::Q);
    EXPECT_FALSE(Hub().IsBoxInHold());
}

TEST_F(CarryingTest, ABoxOnItsWayIntoTheHandsDoesNotKnockOthersAcrossThePavement)
{
    std::vector<ProductBox*> pile;
    for (const ItemType type : {ItemType::Apple, ItemType::Apple, ItemType::Apple, ItemType::Flour})
    {
        ProductBox* box = Boxes().SpawnProductBox(type);
        float height = 0.01f;
        // Each box starts at the summed heights of those below, with a gap of 5 mm, so that the
        // bodies don't overlap and push each other apart.
        for (const ProductBox* below : pile) height += below->Collider()->Size().y + 0.005f;
        box->Owner()->SetPose(world.Player()->ToWorld({0.6f, height, 1.2f}), {1, 0, 0, 0});
        pile.push_back(box);
    }
    ProductBox* behind = Boxes().SpawnProductBox(ItemType::Flour);
    // This box lies 0.8 m behind the pile and a little to the side, so its way into the hands
    // leads close past the pile.
    behind->Owner()->SetPose(world.Player()->ToWorld({0.35f, 0.01f, 2}), {1, 0, 0, 0});
    world.Advance(1);
    // The places are noted after a second of settling, so what the pile does by itself isn't
    // blamed on the moving box.
    std::vector<glm::vec3> places;
    for (ProductBox* box : pile) places.push_back(box->Owner()->Position());
    AimAt(*behind->Owner());
    Press();
    world.Advance(3);
    EXPECT_TRUE(behind->hasOwner);
    for (size_t i = 0; i < pile.size(); ++i) EXPECT_LT(glm::distance(pile[i]->Owner()->Position(), places[i]), 0.3f) << i;
}
