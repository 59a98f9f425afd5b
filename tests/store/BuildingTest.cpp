/*
 * Plays build mode from the player's side: a fixture is lifted or unpacked, carried about, and
 * then set down, sold, packed or given up. Lift and Unpack end with a fixture in the hands, which
 * Held and Refusal read; CarryTo and LookAtWall move it by moving the player and his view, and
 * Press taps a button and waits for its effect. That order matters, because Refusal goes through
 * Held without asking whether there is anything. After a restart the tests look their fixtures up
 * again, as earlier pointers belong to the scene that has gone.
 */
#include "engine/ui/Image.h"
#include "engine/visual/Mesh.h"
#include "engine/visual/Model.h"
#include "game/arcade/ArcadeMachineAsset.h"
#include "game/customers/counters/SelfCashCounter.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/ArcadeMachineType.h"
#include "game/foundation/types/ItemType.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/hands/FirstPersonController.h"
#include "game/models/goods/BuildPreview.h"
#include "game/play/BuildPanel.h"
#include "game/play/UIManager.h"
#include "game/store/ShopManager.h"
#include "game/store/boxes/FixtureBoxes.h"
#include "game/store/fixtures/AssetInteractArea.h"
#include "game/store/fixtures/WallDecor.h"
#include "game/store/racks/StorageRack.h"
#include "tests/store/Stock.h"
#include "tests/texts/Words.h"
#include "tests/world/OwnTables.h"

namespace Marrowby
{
namespace
{
using Engine::Key;
using Engine::ShownTexts;
using Engine::Tap;
using testing::Contains;
using testing::Not;

// Two centimetres of tolerance, for positions that come out of a moving hand or a file.
MATCHER_P(StandsAt, place, "") { return glm::distance(arg, place) < 0.02f; }

// WideLevels comes first among the bases, so it is constructed before StockTest and destroyed
// after it.
class BuildingTest : WideLevels, public StockTest
{
protected:
    // Null with empty hands and also with a box in them, since a box is no ShopAsset.
    static ShopAsset* Held() { return dynamic_cast<ShopAsset*>(Hub().interactionPicked.Get()); }
    static LocalizationType Refusal() { return Held()->assetInteractArea->Refusal(); }
    // Counts interact areas, one for a fixture; what is still packed in a box doesn't count.
    static size_t Fixtures() { return Engine::World::Current().FindAll<AssetInteractArea>().size(); }
    static size_t Marks()
    {
        return size_t(std::ranges::count_if(Engine::World::Current().FindAll<AssetInteractArea>(),
                                            [](const AssetInteractArea* zone) { return zone->Owner()->FindChild("Safe area"); }));
    }
    // Null if no such poster hangs anywhere, which one test relies on.
    static WallDecor* Poster(DecorType type)
    {
        for (WallDecor* poster : Engine::World::Current().FindAll<WallDecor>()) if (poster->decorType == type) return poster;
        return nullptr;
    }

    void StandAt(float x, float z)
    {
        world.Player()->SetPosition({x, 0, z});
        world.Frame();
    }

    void Lift(const ShopAsset& fixture)
    {
        world.WalkUpTo(*fixture.Owner());
        // Held a little longer than the 1.25 seconds that the ring needs.
        world.Strike(Key::E, 1.4);
        world.Advance(0.5);
        // A failure here leaves just this helper. The calling test goes on, so it can still run
        // into an empty Held.
        ASSERT_TRUE(Held());
    }

    /// Looks along +z and 45 degrees down, which holds it 1.5 m ahead.
    void CarryTo(float x, float z)
    {
        StandAt(x, z - 1.5f);
        world.LookAt({x, -1, z});
        // The fixture follows the view with a delay; a check made at once would see it on its way.
        world.Advance(0.6);
    }

    void LookAtWall(const glm::vec3& point)
    {
        world.LookAt(point);
        world.Advance(0.6);
    }

    void Press(const char* button)
    {
        Tap(button);
        world.Advance(0.8);
    }

    /// Takes the newest box in the middle of the store, and opens it.
    void Unpack()
    {
        Box* box = Boxes().boxesWeHave().back().Get();
        box->Owner()->SetPosition({7, 0.05f, 11});
        StandAt(7, 9.5f);
        world.Advance(0.5);
        Take(*box);
        ASSERT_TRUE(Hub().interactionPicked);
        // A stand unpacks as soon as its box is taken, so there is nothing left to open.
        if (!Held()) Press("Open");
        ASSERT_TRUE(Held());
    }

    static void OrderRack(RackType type, VariationType variation = VariationType::Single)
    {
        Boxes().SpawnRackBox(ShopDataManager::Get().GetRackIndex(type, variation), 1, -1);
    }
};

TEST_F(BuildingTest, TheRingLiftsARackAfterASecondAndAQuarterUnlessTheFingerLeavesOrTheRackIsInUse)
{
    ProductRack* rack = RackOf(RackType::VegetableRack);
    world.WalkUpTo(*rack->Owner());
    // disturb(true) brings the obstacle about and disturb(false) takes it away, so that one rack
    // can serve for all cases.
    const struct { const char* what; std::function<void(bool)> disturb; } kCases[] = {
        {"finger lifted", [](bool on) { if (on) Engine::Input::Current().Release(Key::E); }},
        {"customer", [&](bool on) { rack->customersOnRack = on; }},
        {"shelver", [&](bool on) { rack->isShelverPlacing = on; }},
        {"spill", [&](bool on) { rack->isAccessible = !on; }},
        {"looked away", [&](bool on) { world.LookAt(on ? world.At() : rack->Owner()->Position() + glm::vec3(0, 0.5f, 0)); }}};
    for (const auto& c : kCases)
    {
        Engine::Input::Current().Press(Key::E);
        world.Advance(1.15);
        // 1.15 of 1.25 seconds is 0.92 of the ring, so the hold is interrupted shortly before its
        // end.
        EXPECT_NEAR(UIManager::Get().holdFill->Fill(), 0.9f, 0.05f) << c.what;
        c.disturb(true);
        // Together 1.65 seconds, more than a full ring: without the disturbance the rack would be
        // in the hands by now.
        world.Advance(0.5);
        EXPECT_FALSE(Held()) << c.what;
        EXPECT_EQ(UIManager::Get().holdFill->Fill(), 0) << c.what;
        // Needed even in the cases where the finger stayed down, or the next round would start
        // with the key already pressed.
        Engine::Input::Current().Release(Key::E);
        c.disturb(false);
        world.Advance(0.1);
    }
    world.Touch(rack->Owner()->Position() + glm::vec3(0, 0.5f, 0), 1.35);
    EXPECT_EQ(Held(), rack);
    EXPECT_EQ(UIManager::Get().holdFill->Fill(), 0);
}

TEST_F(BuildingTest, ARackStandsWhereAndAsItWasSetDownAlsoInTheMiddleOfATurnAndAfterARestart)
{
    Lift(*RackOf(RackType::VegetableRack));
    const float yaw = Held()->Owner()->Euler().y;
    CarryTo(7, 12);
    EXPECT_EQ(Held()->Owner()->GetInChildren<Engine::Model>()->Tint(), kFitsTint);
    EXPECT_GE(Marks(), 4u); // its own, the storage rack's, the counter's, the table's
    Tap("TurnLeft");
    // Sets it down while the turn is still being shown. What counts is the angle it was heading
    // for, 90 degrees on, and not the one it had reached.
    world.Advance(0.05);
    world.Strike(Key::E);
    world.Advance(1);

    EXPECT_FALSE(Held());
    EXPECT_EQ(Marks(), 0u);
    EXPECT_EQ(RackOf(RackType::VegetableRack)->Owner()->GetInChildren<Engine::Model>()->Tint(), Engine::kNoTint);
    EXPECT_GT(glm::distance(*Engine::WalkingGround::Current()->Nearest({7, 0, 12}, 2), glm::vec3(7, 0, 12)), 0.4f); // people walk around it
    world.Restart();
    world.WaitForSplash();
    // Looked up anew, since the restart has built the store again from its files.
    const Engine::Object* rack = RackOf(RackType::VegetableRack)->MainTransform();
    EXPECT_THAT(rack->Position(), StandsAt(glm::vec3(7, 0, 12)));
    // remainder folds the difference into -180 to 180: from a yaw of 270 the rack may report 0 or
    // 360, and both give 0.
    EXPECT_NEAR(std::remainder(rack->Euler().y - yaw - 90, 360.0f), 0, 0.01f);
}

TEST_F(BuildingTest, WhileItIsRedTheReasonShowsAndNothingSetsItDown)
{
    Lift(*RackOf(RackType::VegetableRack));
    // This box is what blocks the third place in the table, which is otherwise free floor.
    BoxAt(ItemType::Milk, {7, 0.05f, 12});
    const struct { float x, z; const char* text; } kCases[] = {
        {1.5f, 11.5f, "CannotPlace"_text},
        {7, 3, "PlaceInStore"_text},
        {7, 12, "CannotPlace"_text},
        {5, 17.3f, "PlaceInDoorway"_text},
        {-3, 18.9f, "PlaceOnPlayer"_text}}; // the wall pushes it onto him
    for (const auto& c : kCases)
    {
        CarryTo(c.x, c.z);
        EXPECT_EQ(Toast(), c.text);
        EXPECT_EQ(Held()->Owner()->GetInChildren<Engine::Model>()->Tint(), kBlockedTint) << c.text;
        // The button has to be disabled as well as the key, which is tried below.
        EXPECT_EQ(Engine::WhyNotTap(UIManager::Get().buildPanel.Get(), "PlaceHere"), "switched off") << c.text;
        // Long enough for the toast to vanish, so that the text found after the key must be a new
        // one.
        world.Advance(4);
        world.Strike(Key::E);
        ASSERT_TRUE(Held()) << c.text;
        EXPECT_EQ(Toast(), c.text) << "once more, after the toast has gone";
    }
    // Closes with a place that is allowed, which shows that the refusals came from the places and
    // left nothing behind.
    CarryTo(7, 14);
    EXPECT_EQ(Toast(), "");
    Press("PlaceHere");
    EXPECT_FALSE(Held());
}

TEST_F(BuildingTest, APlayerWhoStandsInTheHeldRackSeesThroughItUntilHeStepsBack)
{
    const ShopAsset& rack = *RackOf(RackType::VegetableRack);
    Lift(rack);
    const auto* model = rack.Owner()->GetInChildren<Engine::Model>();
    CarryTo(-3, 18.9f); // the wall pushes it onto him
    EXPECT_LT(model->Opacity(), 0.5f);
    CarryTo(7, 14);
    EXPECT_EQ(model->Opacity(), 1);
    CarryTo(-3, 18.9f);
    world.Strike(Key::X);
    world.Advance(1);
    EXPECT_EQ(model->Opacity(), 1);
}

TEST_F(BuildingTest, ASecondRackJoinsTheFirstAtTheWallWithoutCarefulAiming)
{
    std::vector<Engine::Bounds> row;
    for (const float miss : {0.0f, 0.2f})
    {
        OrderRack(RackType::Fridge);
        Unpack();
        // The first rack goes to x = 0. The second is aimed one width further plus the miss: with
        // a width of 1 that is 1.2, and the rack has to slide back to 1.0 to close the gap.
        const float x = row.empty() ? 0 : row[0].Size().x + miss;
        StandAt(x, 15);
        LookAtWall({x, 1.68f, 18});
        // Kept before the button is pressed, as Held is null once the rack stands.
        const ShopAsset* rack = Held();
        Press("PlaceHere");
        row.push_back(rack->assetInteractArea->BoundsAt(rack->SavedPose()));
    }
    EXPECT_NEAR(row[1].low.x, row[0].high.x, 0.01f);
    // Both backs must end at the same distance from the wall, although nobody aimed for that.
    EXPECT_NEAR(row[0].high.z, 17.93f, 0.001f);
    EXPECT_NEAR(row[1].high.z, 17.93f, 0.001f);
}

TEST_F(BuildingTest, WhateverEndsBuildingPutsALiftedRackBack)
{
    // Hides the application and shows it again, as when the player switches to another one and
    // back.
    const auto pause = [&] { for (const bool isHidden : {true, false}) world.App().SetPaused(Engine::Application::kHidden, isHidden); };
    const struct { const char* what; std::function<void()> end; } kCases[] = {
        {"cancel", [&] { Press("Cancel"); }},
        {"settings", [&] { Press("Settings"); world.Strike(Key::Escape); }},
        {"pause", [&] { pause(); }},
        {"pause while asked about selling", [&] { Press("Sell"); pause(); }},
        {"closed", [&] { world.Restart(); world.WaitForSplash(); }}};
    const Engine::Pose home = RackOf(RackType::VegetableRack)->SavedPose();
    for (const auto& c : kCases)
    {
        SCOPED_TRACE(c.what);
        Lift(*RackOf(RackType::VegetableRack));
        CarryTo(7, 12);
        Press("TurnRight");
        // The saved pose stays at home while the rack is carried and turned, so a save at this
        // moment doesn't record a place it was never set down in.
        EXPECT_EQ(Held()->SavedPose().position, home.position);
        c.end();
        world.Advance(1);
        // The last case restarts the world, so a pointer from before c.end() could be stale.
        const ProductRack* rack = RackOf(RackType::VegetableRack);
        EXPECT_FALSE(Hub().IsBuildAssetInHold() || rack->IsHeld());
        EXPECT_THAT(rack->Owner()->Position(), StandsAt(home.position));
        // A quaternion and its negative are the same rotation, so the dot product may be 1 or -1.
        EXPECT_NEAR(std::abs(glm::dot(rack->Owner()->Rotation(), home.rotation)), 1, 1e-5f);
        EXPECT_EQ(rack->Owner()->Layer(), Engine::kLayerPlaced);
        EXPECT_THAT(ShownTexts(), Not(Contains("PlaceHere"_text)));
        EXPECT_EQ(Marks(), 0u);
    }
}

TEST_F(BuildingTest, ARackThatReturnsOntoThePlayerDoesNotTrapHim)
{
    Lift(*RackOf(RackType::VegetableRack));
    const glm::vec3 home = Held()->SavedPose().position;
    // He stands exactly where the rack will return to, so it closes around him.
    StandAt(home.x, home.z);
    Press("Cancel");
    EXPECT_LT(world.WalkStraight({-3, 0, 11}), 0.3f);
    // He has to get out along the floor; being lifted on top of the rack would show as height.
    EXPECT_LT(world.At().y, 0.1f);
}

TEST_F(BuildingTest, EveryKindGoesBackIntoItsBoxWhenGivenUpAndIsKeptOnceItStands)
{
    const struct { const char* what; std::function<void()> deliver; glm::vec2 place; } kCases[] = {
        {"compound rack", [] { OrderRack(RackType::DryRack, VariationType::Double); }, {-2, 11.5f}},
        {"stand", [] { Boxes().SpawnElectronicStandBox(ElectronicEquipmentType::Trolley, 1); }, {9, 14.5f}},
        {"arcade machine", [] { Boxes().SpawnArcadeMachineBox(ArcadeMachineType::LovePop, 1); }, {-5, 3}},
        {"tree", [] { Boxes().SpawnDecorBox(DecorType::Tree_Xmas, 1); }, {7, 3}},
        {"wreath", [] { Boxes().SpawnDecorBox(DecorType::Wreath_Xmas, 1); }, {-0.8f, 17}},
        {"self checkout", [] { Boxes().SpawnCashCounterBox(CashCounterType::Self, 1, -1); }, {4, 11}}}; // last: it brings a new level
    // Counts along with the loop: unchanged after giving up, one more after setting down. The
    // final number is then compared with what a restart loads.
    size_t standing = Fixtures();
    for (const auto& c : kCases)
    {
        SCOPED_TRACE(c.what);
        c.deliver();
        Unpack();
        Press("Cancel");
        // Given up before it ever stood, so it goes back into a box, and that box is in the hands
        // ready to be opened again.
        EXPECT_TRUE(dynamic_cast<FixtureBox*>(Hub().interactionPicked.Get()));
        EXPECT_EQ(Boxes().boxesWeHave().size(), 1u);
        EXPECT_EQ(Fixtures(), standing);

        Press("Open");
        CarryTo(c.place.x, c.place.y);
        // Things that hang need a look at the wall; the downward view of CarryTo is for those that
        // stand.
        if (Held()->assetBuildType == AssetBuildType::Levitate) LookAtWall({c.place.x, 1.7f, 18});
        // Checked before the button, so that a bad place is reported with its reason and not
        // merely as a wrong count.
        ASSERT_EQ(Refusal(), LocalizationType::None);
        Press("PlaceHere");
        EXPECT_EQ(Fixtures(), ++standing);
    }
    world.Restart();
    world.WaitForSplash();
    EXPECT_EQ(Fixtures(), standing);
    EXPECT_THAT(Boxes().boxesWeHave(), testing::IsEmpty());
}

TEST_F(BuildingTest, ANewTrolleyTurnsItsHandleToThePlayer)
{
    Boxes().SpawnElectronicStandBox(ElectronicEquipmentType::Trolley, 1);
    Unpack();
    CarryTo(7, 12);
    // Compares two points on the trolley's long axis, 0.6 before and behind its middle. The one at
    // -0.6, the handle's end, must be nearer to the player.
    const auto distanceTo = [&](float z) { return glm::distance(world.At(), Held()->Owner()->ToWorld({0, 0, z})); };
    EXPECT_LT(distanceTo(-0.6f), distanceTo(0.6f));
}

TEST_F(BuildingTest, ARackBringsItsExperienceOnlyWhenItIsFirstSetDown)
{
    const int xp = Prefs::UserXp(), gain = ShopDataManager::Get().GetRack(RackType::Fridge, VariationType::Single).xp;
    // With a gain of 0 the comparison below would hold whatever the rack did.
    ASSERT_GT(gain, 0);
    OrderRack(RackType::Fridge);
    Unpack();
    for (const float z : {12.0f, 14.0f})
    {
        // In the first round the rack is in the hands from unpacking. In the second it is lifted
        // from where it stands, and setting it down again must add nothing.
        if (!Held()) Lift(*RackOf(RackType::Fridge));
        CarryTo(7, z);
        Press("PlaceHere");
        EXPECT_EQ(Prefs::UserXp(), xp + gain);
    }
}

TEST_F(BuildingTest, ACounterBringsTheExperienceThatItsCardPromises)
{
    const struct { CashCounterType type; glm::vec2 place; } kCases[] = {{CashCounterType::Moveable, {7, 12}}, {CashCounterType::Self, {4, 11}}};
    for (const auto& c : kCases)
    {
        // Read in each round, because the first counter has already raised it.
        const int xp = Prefs::UserXp();
        Boxes().SpawnCashCounterBox(c.type, 1, -1);
        Unpack();
        CarryTo(c.place.x, c.place.y);
        Press("PlaceHere");
        EXPECT_EQ(Prefs::UserXp() - xp, ShopDataManager::Get().GetCashCounter(c.type).xp) << int(c.type);
    }
}

TEST_F(BuildingTest, SellingPays40PercentOfAFixtureAndAllOfADecorationAndIsFinal)
{
    ShopDataManager& economy = ShopDataManager::Get();
    // take leaves the fixture in the hands, whether it stood in the store or comes fresh from a
    // box. pay is 40 percent of the price, except for the poster, which brings all of it.
    const struct { const char* what; std::function<void()> take; float pay; } kCases[] = {
        {"standing rack", [&] { Lift(*RackOf<StorageRack>(RackType::Storage)); },
         0.4f * economy.GetRack(RackType::Storage, VariationType::Double).unitPrice},
        {"new checkout", [&] { Boxes().SpawnCashCounterBox(CashCounterType::Self, 1, -1); Unpack(); },
         0.4f * economy.GetCashCounter(CashCounterType::Self).unitPrice},
        {"poster", [&] { Lift(*Poster(DecorType::Poster2)); }, economy.GetDecor(DecorType::Poster2).unitPrice}};
    const size_t standing = Fixtures();
    for (const auto& c : kCases)
    {
        const float cash = Prefs::UserCash();
        c.take();
        Press("Sell");
        // Closing the question must leave the fixture held and the hands usable, or the second
        // attempt couldn't start.
        world.Strike(Key::Escape); // thinks better of it
        world.Advance(0.5);
        ASSERT_TRUE(Held() && Hub().CanInteract()) << c.what;
        Press("Sell");
        Hub().OnRackInteractionDeleteClicked();
        // A second confirmation, as from a double tap, must not pay again; the cash below allows
        // for one sale.
        Hub().OnRackInteractionDeleteClicked();
        world.Advance(1);
        EXPECT_NEAR(Prefs::UserCash() - cash, c.pay, 0.01f) << c.what;
        EXPECT_TRUE(Hub().CanInteract() && !Hub().IsBuildAssetInHold() && !Hub().isSticked) << c.what;
    }
    // Two fewer and not three: the rack and the poster were standing before, while the checkout
    // was bought and sold within the test.
    EXPECT_EQ(Fixtures(), standing - 2);
    world.Restart();
    world.WaitForSplash();
    EXPECT_EQ(Fixtures(), standing - 2);
    EXPECT_THAT(Boxes().boxesWeHave(), testing::IsEmpty());
}

TEST_F(BuildingTest, AStorageRackMayStayOnTheSalesFloorButOnceInTheStorageRoomBelongsThere)
{
    ShopDataManager::Get().SetServiceLicensePurchased(ServicesType::Storage, true);
    // The licence alone isn't enough for the test: the room has to be opened as well before a rack
    // can be put at z = 24.
    ShopManager::Get().ShopStorageRoomAreaUnlock();
    // First the sales floor, then the storage room. Once it has been set down there, the way back
    // to the very same first place is refused.
    for (const glm::vec2 place : {glm::vec2(7, 12), glm::vec2(5, 24)})
    {
        Lift(*RackOf<StorageRack>(RackType::Storage));
        CarryTo(place.x, place.y);
        Press("PlaceHere");
    }
    Lift(*RackOf<StorageRack>(RackType::Storage));
    CarryTo(7, 12);
    EXPECT_EQ(Refusal(), LocalizationType::PlaceInStorage);
}

TEST_F(BuildingTest, ACounterMovesOnlyWhileTheStoreIsClosed)
{
    Boxes().SpawnCashCounterBox(CashCounterType::Self, 1, -1);
    Unpack();
    CarryTo(7, 12);
    Press("PlaceHere");
    for (const bool isOpen : {true, false})
    {
        // Open comes first: there the long press must do nothing. In the other order the counter
        // would be in the hands already when the open store is tried.
        Prefs::SetShopIsOpened(isOpen);
        world.WalkUpTo<SelfCashCounter>();
        world.Strike(Key::E, 1.4);
        EXPECT_EQ(Held() == nullptr, isOpen);
    }
}

TEST_F(BuildingTest, APosterHangsWhereThePlayerLooksButWithinItsWall)
{
    using enum LocalizationType;
    Lift(*Poster(DecorType::Poster2));
    const Engine::Object* poster = Held()->Owner();
    // Half the poster's size, since its position is its middle: to keep an edge at 3.94 the middle
    // has to stay at 3.94 - half.x.
    const glm::vec3 half = poster->Get<Engine::BoxCollider>()->Size() / 2.0f;
    // An empty place means that there is no wall to hang on. Another poster in the way is
    // different: the poster is shown at that spot, but refused.
    const struct { const char* what; glm::vec3 aim; LocalizationType refusal; std::optional<glm::vec3> place; float yaw; } kCases[] = {
        {"back wall", {-0.5f, 1.7f, 18}, None, glm::vec3(-0.5f, 1.7f, 17.98f), 0},
        {"the frieze above it", {0.3f, 3, 17.98f}, None, glm::vec3(0.3f, 1.7f, 17.98f), 0},
        {"next to the door", {3.9f, 2.4f, 18}, None, glm::vec3(3.94f - half.x, 2.39f - half.y, 17.98f), 0},
        {"another poster", {2.2f, 1.7f, 18}, CannotPlace, glm::vec3(2.2f, 1.7f, 17.98f), 0},
        {"left wall", {-5.2f, 1.7f, 15}, None, glm::vec3(-5.18f, 1.7f, 15), 270},
        {"the door", {5, 1.5f, 18}, PlaceOnWall, {}, 0},
        {"the windows", {0, 1.7f, 6}, PlaceOnWall, {}, 0},
        {"the floor", {0, 0, 15}, PlaceOnWall, {}, 0}};
    StandAt(0.5f, 14);
    for (const auto& c : kCases)
    {
        LookAtWall(c.aim);
        EXPECT_EQ(Refusal(), c.refusal) << c.what;
        if (!c.place)
        {
            // Height is taken out of the comparison, because the player's position is at his feet.
            EXPECT_LT(glm::distance(poster->Position() * glm::vec3(1, 0, 1), world.At()), 2.1f) << c.what; // it floats in front of him
            continue;
        }
        EXPECT_THAT(poster->Position(), StandsAt(*c.place)) << c.what;
        EXPECT_NEAR(std::remainder(poster->Euler().y - c.yaw, 360.0f), 0, 0.5f) << c.what;
    }
    StandAt(7, 15);
    LookAtWall({10.4f, 1.7f, 15.2f});
    // This wall has its own refusal, although it is a wall like the others.
    EXPECT_EQ(Refusal(), PlaceOnLeavingWall);

    const auto* view = world.Player()->Get<FirstPersonController>();
    // With a poster in the hands he can't look as far along this limit; giving it up has to
    // restore the old value.
    EXPECT_EQ(view->topClamp, -65);
    Press("Cancel");
    EXPECT_EQ(view->topClamp, -90);
    EXPECT_THAT(poster->Position(), StandsAt(glm::vec3(0.9f, 1.75f, 17.98f)));
}

TEST_F(BuildingTest, APosterInTheHandsIsTintedButItsPictureCanBeSeen)
{
    Lift(*Poster(DecorType::Poster2));
    const auto* poster = Held()->Owner()->GetInChildren<Engine::Model>();
    // Builds the mesh as for drawing, tint included, and asks whether anything landed in the
    // painted pass. A check of the tint alone wouldn't show that the picture had dropped out.
    const auto painted = [poster] {
        Engine::Mesh mesh;
        Engine::Mesher mesher(mesh, 100);
        for (const Engine::Solid& solid : poster->Solids()) mesher.Add(solid, {}, poster->Tint());
        return !mesh.indices[size_t(Engine::Pass::Painted)].empty(); };
    for (const auto& [aim, tint] : {std::pair(glm::vec3(-0.5f, 1.7f, 18), kFitsTint), {{2.2f, 1.7f, 18}, kBlockedTint}})
    {
        StandAt(0.5f, 14);
        LookAtWall(aim);
        // Alpha is set to 1 on both sides, so just the colour is compared; how strong the tint is
        // comes next.
        EXPECT_EQ(poster->Tint().WithAlpha(1), tint.WithAlpha(1));
        EXPECT_GT(poster->Tint().a, 0.3f);
        EXPECT_TRUE(painted());
    }
}

TEST_F(BuildingTest, APackedPosterIsABoxInTheHandsAndNoLongerOnTheWall)
{
    Lift(*Poster(DecorType::Poster2));
    Press("Pack");
    const auto* box = dynamic_cast<DecorBox*>(Hub().interactionPicked.Get());
    ASSERT_TRUE(box);
    EXPECT_EQ(box->decorType, DecorType::Poster2);
    // The restart happens with the box still in the hands. The poster must come back as that box,
    // neither lost nor on the wall as well.
    world.Restart();
    world.WaitForSplash();
    EXPECT_FALSE(Poster(DecorType::Poster2));
    EXPECT_EQ(Boxes().boxesWeHave().size(), 1u);
}

TEST_F(BuildingTest, WhenItsWallGoesAPosterMovesToTheNextOne)
{
    ShopManager::Get().ExpandShopArea(2);
    // Raised by hand, because the area was expanded directly and not through a purchase.
    Hub().onExpansionPurchased.Raise();
    EXPECT_THAT(Poster(DecorType::Poster5)->Owner()->Position(), StandsAt(glm::vec3(12.1f, 1.75f, 10.4f)));
    EXPECT_THAT(Poster(DecorType::Poster6)->Owner()->Position(), StandsAt(glm::vec3(-7.01f, 1.75f, 10.2f)));
    // The wall of this one stays, so it mustn't move: it is at the same place as in the test about
    // hanging.
    EXPECT_THAT(Poster(DecorType::Poster2)->Owner()->Position(), StandsAt(glm::vec3(0.9f, 1.75f, 17.98f)));
}

TEST_F(BuildingTest, EveryDecorationFindsAPlaceInANewStore)
{
    for (const Decor& record : ShopDataManager::Get().mainShopDataSo.shop.decors)
    {
        DecorAsset* decor = Layout().CreateDecor(record.decorType);
        Hub().TriggerInteractionInView(decor);
        Hub().PickUpClicked();
        const bool hangs = decor->assetBuildType == AssetBuildType::Levitate;
        // Hanging things are tried at the back wall, the others on free floor, both from a short
        // distance.
        StandAt(hangs ? -1.1f : 7, hangs ? 16 : 10.5f);
        world.LookAt(hangs ? glm::vec3(-1.1f, 1.7f, 18) : glm::vec3(7, 0, 13.5f));
        EXPECT_EQ(Refusal(), LocalizationType::None) << Engine::NameOf(record.decorType);
        Hub().RackCancelPlaceClicked();
        // Removed after it was given up, so that it doesn't stand in the way of the next
        // decoration.
        decor->Owner()->Destroy();
    }
}

TEST_F(BuildingTest, ThePlayerWalksOverACarpetAndCanLiftItAgain)
{
    Boxes().SpawnDecorBox(DecorType::HeartCarpetLove25, 1);
    Unpack();
    CarryTo(7, 12);
    const ShopAsset* carpet = Held();
    Press("PlaceHere");
    // The straight way to z = 14 leads across the carpet at z = 12, so he would be stopped before
    // the end if it blocked him.
    EXPECT_LT(world.WalkStraight({7, 0, 14}), 0.3f);
    Lift(*carpet);
}
}
}
