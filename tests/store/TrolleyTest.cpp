/*
 * Plays through the life of the trolley with the player's own keys: taking it from its stand,
 * pushing, loading, throwing off, letting go, parking, and changing its battery. The fixture
 * builds and saves a stand with its cart, and its helpers place the player, aim and strike a key,
 * then let time pass so that movements can finish. Tests that need a certain load or charge set it
 * directly and use the keys for what they check. Positions are in metres; the lane at z = 1,
 * walked in the direction of growing x, serves for most measurements.
 */
#include "engine/physics/Physics.h"
#include "engine/storage/Preferences.h"
#include "engine/tween/Tween.h"
#include "engine/walking/WalkingGround.h"
#include "game/customers/AIManager.h"
#include "game/foundation/types/ActionVerb.h"
#include "game/foundation/types/ItemType.h"
#include "game/foundation/types/Places.h"
#include "game/kit/hands/FirstPersonController.h"
#include "game/kit/hands/ScreenArrowHandler.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/models/street/Solids.h"
#include "game/play/UIManager.h"
#include "game/services/cleaning/TrashBin.h"
#include "game/store/boxes/BatteryBox.h"
#include "game/store/boxes/FixtureBoxes.h"
#include "game/store/trolley/BatteryConsumer.h"
#include "game/store/trolley/BatteryHandler.h"
#include "game/store/trolley/Trolley.h"
#include "game/store/trolley/TrolleyBatteryTutorial.h"
#include "game/store/trolley/TrolleyStand.h"
#include "tests/store/Stock.h"
#include "tests/texts/Words.h"
#include <random>

namespace Marrowby
{
namespace
{
using Engine::Key;
using testing::Contains;
using testing::ElementsAre;
using Step = TrolleyBatteryTutStep;

/// A stand in the open part of the store, with the player in front of it.
class TrolleyTest : public StockTest
{
protected:
    static constexpr glm::vec3 kStandAt{6.5f, 0, 14}, kBeforeStand{6.5f, 0, 11.8f};

    // The stand gets its place before its data are added and saved, because tests that restart the
    // game expect it there again.
    TrolleyTest()
    {
        ElectronicStand* built = Layout().CreateElectronicStand(ElectronicEquipmentType::Trolley);
        built->Owner()->SetPosition(kStandAt);
        built->AddData();
        Layout().SaveDataToLocal();
        StandAt(kBeforeStand, 0);
    }

    // This and the accessors that build on it look the stand up anew at each call, so they can
    // still be used after a restart. A reference kept from before can't.
    static TrolleyStand& Stand() { return *static_cast<TrolleyStand*>(Layout().GetElectronicStand(ElectronicEquipmentType::Trolley)); }
    static Trolley& Cart() { return *Stand().GetTrolley(); }
    static BatteryHandler& Battery() { return *Cart().GetBatteryHandler(); }
    static TrolleyBatteryTutorial& Tutorial() { return TrolleyBatteryTutorial::Get(); }
    static const glm::vec3& CartAt() { return Cart().Owner()->Position(); }

    void StandAt(const glm::vec3& place, float yaw)
    {
        world.Player()->SetPosition(place);
        world.Player()->SetEuler({0, yaw, 0});
        world.Advance(1);
    }
    // The key is down for 0.05 seconds, which counts as a tap. Tests that want to lift the stand
    // hold the same key for 2 seconds instead. The default wait outlasts the half second that
    // taking the trolley or letting it go needs.
    void Press(const glm::vec3& aim, double wait = 0.7)
    {
        world.LookAt(aim);
        world.Strike(Key::E, 0.05);
        world.Advance(wait);
    }
    // The box lies 2 m before the usual spot and the player stands another 1.5 m behind it. The
    // assertion leaves just this helper when it fails, so the calling test goes on.
    void FetchBoxOf(ItemType type) // and come back to the stand with it
    {
        ProductBox* box = BoxAt(type, kBeforeStand + glm::vec3(0, 0, -2));
        StandAt(kBeforeStand + glm::vec3(0, 0, -3.5f), 0);
        Press(box->Collider()->WorldBounds().Centre());
        ASSERT_TRUE(Hub().IsBoxInHold());
        StandAt(kBeforeStand, 0);
    }
    // Aims at the end of the cart that faces the player while he pushes.
    void Push(double wait = 0.7) { Press(Cart().Owner()->ToWorld({0, 0.9f, -0.57f}), wait); }
    void Park() { Press(Stand().Owner()->ToWorld({0, 1.6f, 0.74f})); }
    void LetGo(double wait = 0.7)
    {
        world.Strike(Key::X, 0.05);
        world.Advance(wait);
    }
    void Restart()
    {
        world.Restart();
        world.WaitForSplash();
        world.Advance(2);
    }

    // Loads without the hands, so the player's position and what he holds don't matter.
    static ProductBox* Loaded(ItemType type)
    {
        ProductBox* box = BoxAt(type, CartAt() + glm::vec3(1, 0, 0));
        EXPECT_TRUE(Cart().AddBoxes(*box, 0));
        return box;
    }
    // Lists the load by its index in the stack, the bottom first. A box that holds no products
    // leaves `ItemType::None` in its place, and an index outside the stack makes `at` throw.
    static std::vector<ItemType> Load()
    {
        std::vector<ItemType> load(size_t(Cart().BoxCount()));
        for (ProductBox* box : Cart().Owner()->GetAllInChildren<ProductBox>(true))
            load.at(size_t(Cart().GetTrolleyBoxIndex(box))) = box->GetItemType();
        return load;
    }
    BatteryBox* DeliveredBatteries()
    {
        Boxes().SpawnBatteryBox(1, -1);
        world.Advance(4);
        return Engine::World::Current().Find<BatteryBox>();
    }
    void TakeFromPavement(const Box& box)
    {
        StandAt(box.Owner()->Position() + glm::vec3(0, 0, 1.5f), 180);
        Press(box.Collider()->WorldBounds().Centre(), 1);
    }
    void InsertBattery()
    {
        StandAt(Cart().Owner()->ToWorld({0, 0, -2}), 0);
        Press(Battery().slot->Owner()->Position() + glm::vec3(0, 0.1f, 0));
    }

    /// What the platform is stuck in, by more than a finger's breadth.
    static std::string InCart()
    {
        // The cart's own parts and the boxes on it are its children and are skipped, so an empty
        // string means that nothing foreign reaches into this space.
        const Engine::Object& cart = *Cart().Owner();
        for (Engine::Collider* thing : Engine::Physics::OverlapBox(
                 cart.ToWorld({0, 0.6f, 0}), {0.33f, 0.35f, 0.52f}, cart.Rotation(),
                 Engine::LayerMask(Engine::kLayerPlaced, Engine::kLayerWall, Engine::kLayerObstacle)))
            if (!thing->Owner()->IsIn(&cart)) return thing->Owner()->name;
        return "";
    }
    static Engine::Object* Wall(const glm::vec3& place, const glm::vec3& size)
    {
        Engine::Object* wall = Engine::World::Current().Create("A wall");
        wall->SetPosition(place);
        MakeSolid(*wall, Engine::kLayerWall, size);
        return wall;
    }
};

constexpr ItemType kFirst = ItemType::Cereal_Fruit_Loops, kSecond = ItemType::Milk, kThird = ItemType::Flour;

TEST_F(TrolleyTest, AParkedOneIsTakenFromEverySideAlsoThroughTheFrameOfItsStand)
{
    for (const glm::vec3 side : {glm::vec3(0, 0, -1.9f), {0, 0, 1.9f}, {1.7f, 0, 0}, {-1.7f, 0, 0}})
    {
        StandAt(kStandAt + side, 0);
        Press(CartAt() + glm::vec3(0, 0.2f, 0));
        EXPECT_TRUE(Hub().IsTrolleyInHold()) << side.x << ", " << side.z;
        // Puts the cart back by calls instead of keys, so that the next side finds it parked as
        // well.
        Hub().ExitTrolley();
        world.Advance(1);
        Cart().Park(0);
        world.Advance(1);
    }
}

TEST_F(TrolleyTest, PeopleWalkAroundItsStand)
{
    // The stand was put up by the fixture, so the ground has to be scanned again before the line
    // across it can be tested.
    AIManager::Get().ScanPath();
    constexpr glm::vec3 kAside{1.5f, 0, 0};
    EXPECT_FALSE(Engine::WalkingGround::Current()->IsClear(kStandAt - kAside, kStandAt + kAside));
}

TEST_F(TrolleyTest, PushingItIsAFifthSlowerUntilItIsLetGoWhichTakesHalfASecondEachWay)
{
    // The first second brings the player up to speed, and the distance covered in the next one is
    // his speed in metres per second.
    const auto speed = [&](float lane) {
        StandAt({-10, 0, lane}, 90);
        Engine::Input::Current().Press(Key::W);
        world.Advance(1);
        const float from = world.At().x;
        world.Strike(Key::W, 1);
        return world.At().x - from; };
    // Runs on the same target as the player's movements. It must survive them, which it wouldn't
    // if they stopped whatever runs on the hub.
    const Engine::Tween unrelated = Engine::Tween::Value(&Hub(), 0, 1, 100, [](float) {});
    Push(0.1);
    // Comes while the trolley is still being taken, so it is ignored and the cart remains pushed.
    // Further down the same is tried the other way round, where it remains standing.
    LetGo();
    EXPECT_EQ(Cart().State(), TrolleyState::Pushed);
    EXPECT_TRUE(unrelated.IsRunning());
    EXPECT_NEAR(speed(1), 3.2f, 0.1f);
    auto& feet = *world.Player()->Get<FirstPersonController>();
    // A walk of 4 m/s becomes 3.2 with the trolley, and half as much again makes 4.8. After the
    // reset and letting go it has to be exactly 4 again; a factor that wasn't undone would show
    // there.
    feet.ModifyAbilities(50, 25); // sneakers that begin and end meanwhile leave nothing behind
    EXPECT_NEAR(speed(1), 4.8f, 0.1f);
    feet.ResetAbilities();
    EXPECT_NEAR(glm::distance(CartAt(), world.At()), 1.45f, 0.02f);

    LetGo(0.1);
    Push(0);
    EXPECT_EQ(Cart().State(), TrolleyState::Standing);
    EXPECT_NEAR(speed(3), 4, 0.1f);
}

TEST_F(TrolleyTest, ItTakesBoxesFromTheGroundUpToAHeightOf120Centimetres)
{
    Push();
    StandAt({-10, 0, 1}, 90);
    ProductBox* box = nullptr;
    for (const ItemType type : {kFirst, kSecond, kThird, kFirst})
    {
        box = BoxAt(type, {-7.2f, 0, 1});
        // A fixed size makes the sum independent of the model: three boxes of 0.39 m reach 1.17 m,
        // a fourth would reach 1.56 m.
        box->Collider()->SetBox({0.5f, 0.39f, 0.4f}, {0, 0.195f, 0});
        Press({-7.2f, 0.2f, 1});
    }
    EXPECT_THAT(Load(), ElementsAre(kFirst, kSecond, kThird));
    EXPECT_THAT(Engine::ShownTexts(), Contains("NotEnoughSpaceTrolley"_text));
    EXPECT_FALSE(box->trolley);
    EXPECT_NEAR(box->Owner()->Position().x, -7.2f, 0.05f);
    EXPECT_EQ(Hub().interactionPicked, &Cart());
}

TEST_F(TrolleyTest, WhateverItHasRoomForIsOutlinedAsRight)
{
    Push();
    StandAt({-10, 0, 1}, 90);
    const Engine::Ref<Box> decoration = Boxes().CreateBox({.orderType = OrderType::Decor, .subCategoryIndex = int(DecorType::Tree_Xmas)});
    decoration->Owner()->SetPosition({-7.2f, 0.01f, 1});
    for (const bool fits : {true, false})
    {
        if (!fits) decoration->Collider()->SetBox({0.5f, 1.3f, 0.4f}, {0, 0.65f, 0});
        // Looks away first, so that the box comes into view anew with its present height. At 1.3 m
        // it is too tall even for an empty trolley.
        world.LookAt({-7.2f, 3, 1});
        world.Advance(0.1);
        world.LookAt(decoration->Collider()->WorldBounds().Centre());
        world.Advance(0.1);
        const auto* outline = decoration->Get<Engine::Outline>();
        ASSERT_TRUE(outline->IsEnabled());
        EXPECT_EQ(outline->colour, fits ? Hub().righInteractionColor : Hub().wrongInteractionColor);
        EXPECT_EQ(Hub().CurrentVerb(), fits ? ActionVerb::Load : ActionVerb::None);
    }
}

TEST_F(TrolleyTest, AFullOneDoesntOfferToTakeTheBoxInTheHandsButSaysThatItIsFull)
{
    FetchBoxOf(kFirst);
    const glm::vec3 handle = Battery().slot->Owner()->Position() + glm::vec3(0, 0.1f, 0);
    world.LookAt(handle);
    world.Advance(0.1);
    EXPECT_EQ(Hub().CurrentVerb(), ActionVerb::Load);
    // Leaves no room for any box. No frame passes before the next check, so the verb has to follow
    // from the present state and not from the last frame.
    Cart().maxHeight = 0.1f;
    EXPECT_EQ(Hub().CurrentVerb(), ActionVerb::None);
    Press(handle);
    EXPECT_THAT(Engine::ShownTexts(), Contains("NotEnoughSpaceTrolley"_text));
    EXPECT_TRUE(Hub().IsBoxInHold());
}

TEST_F(TrolleyTest, WrapsOnTopOfItArentOfferedToTheBinWhichRefusesThem)
{
    const Engine::Ref<Box> wraps = Boxes().CreateBox({.itemIndex = 2, .orderType = OrderType::Film, .quantity = 2, .subCategoryIndex = 3});
    ASSERT_TRUE(Cart().AddBoxes(*wraps, 0));
    Push();
    StandAt(Places::kBin + glm::vec3(0, 0, 2.8f), 180);
    // The same press bins a product box in the test of throwing below. Here the box on top still
    // holds two rolls, so it has to stay.
    Press(Places::kBin + glm::vec3(0, 0.6f, 0));
    EXPECT_EQ(Hub().CurrentVerb(), ActionVerb::None);
    EXPECT_THAT(Engine::ShownTexts(), Contains("FilmsLeftInBox"_text));
    EXPECT_EQ(Cart().BoxCount(), 1);
}

TEST_F(TrolleyTest, ABoxIsLoadedFromTheHandlesSideToo)
{
    FetchBoxOf(kFirst);
    Press(Battery().slot->Owner()->Position() + glm::vec3(0, 0.1f, 0));
    EXPECT_THAT(Load(), ElementsAre(kFirst));
}

TEST_F(TrolleyTest, WhoLooksAcrossItAtAShelfFillsThatRatherThanLoadsTheBox)
{
    auto* rack = RackOf(RackType::DryRack);
    ProductShelf* shelf = rack->GetShelves().at(1).Get();
    const glm::vec3 at = shelf->Get<Engine::Collider>()->WorldBounds().Centre(), front = shelf->Owner()->Forward();
    FetchBoxOf(kFirst);
    if (!static_cast<ProductBox&>(*Hub().interactionPicked).IsOpen()) Hub().OpenClicked();
    // The cart stands halfway between the player and the shelf, 1.1 of 2.2 m. The first aim passes
    // over it to the shelf, the second is low enough to meet it.
    Cart().Owner()->SetPosition(glm::vec3(at.x, 0, at.z) + front * 1.1f);
    StandAt(glm::vec3(at.x, 0, at.z) + front * 2.2f, 0);
    for (const auto& [aim, expected] : {std::pair<glm::vec3, Interactable*>{at, shelf}, {CartAt() + glm::vec3(0, 0.3f, 0), &Cart()}})
    {
        world.LookAt(aim);
        world.Advance(0.1);
        EXPECT_EQ(Hub().interactionInView, expected);
    }
}

TEST_F(TrolleyTest, ABoxTakenFromTheMiddleLeavesNoGapAndGoesBackOnTop)
{
    Loaded(kFirst);
    ProductBox *middle = Loaded(kSecond), *top = Loaded(kThird);
    // Where the middle box rests now is where the top one has to be once the middle one is out.
    const float gap = middle->Owner()->Position().y;
    StandAt(kStandAt + glm::vec3(1.6f, 0, 0), -90);
    Press(middle->Collider()->WorldBounds().Centre());
    ASSERT_EQ(Hub().interactionPicked, middle);
    EXPECT_NEAR(top->Owner()->Position().y, gap, 0.001f);

    world.LookAt(top->Owner()->Position() + glm::vec3(0, 0.55f, 0)); // the air above the stack
    EXPECT_EQ(Hub().CurrentVerb(), ActionVerb::Load);
    Press(top->Collider()->WorldBounds().Centre());
    // The box from the middle returns to the top, so the upper two have changed places.
    EXPECT_THAT(Load(), ElementsAre(kFirst, kThird, kSecond));
    EXPECT_FALSE(middle->IsOpen());
    EXPECT_FALSE(Hub().IsBoxInHold());
    Push();
    EXPECT_EQ(Cart().State(), TrolleyState::Pushed);
}

TEST_F(TrolleyTest, TheTopBoxIsThrownOffOrIntoTheBinButNotAgainstAWall)
{
    Loaded(kFirst);
    // These references turn empty when their box is destroyed, which is how the test sees that the
    // bin took one.
    const Engine::Ref<ProductBox> binned = Loaded(kSecond), thrown = Loaded(kThird);
    Push();
    StandAt({-10, 0, 1}, 90);
    // Its near face is at x = -7.6, less than a metre ahead of the cart's middle, so a thrown box
    // would have nowhere to go.
    Engine::Object* wall = Wall({-7.5f, 0, 1}, {0.2f, 3, 3});
    world.Advance(0.2);
    Hub().DropClicked();
    EXPECT_EQ(Cart().BoxCount(), 3);

    wall->Destroy();
    world.Advance(0.2);
    Hub().DropClicked();
    world.Advance(3);
    EXPECT_GT(thrown->Owner()->Position().x, CartAt().x + 1);
    EXPECT_LT(thrown->Owner()->Position().y, 0.6f);
    EXPECT_EQ(thrown->Owner()->Layer(), Engine::kLayerPlaced);

    StandAt(Places::kBin + glm::vec3(0, 0, 2.8f), 180);
    Press(Places::kBin + glm::vec3(0, 0.6f, 0), 2);
    EXPECT_FALSE(binned);
    EXPECT_THAT(Load(), ElementsAre(kFirst));
    EXPECT_TRUE(Hub().IsTrolleyInHold());
}

TEST_F(TrolleyTest, HoweverItIsPushedAboutItNeverEntersAWallOrAFixture)
{
    Push();
    // The fixed seed gives the same moves in every run, so a failure can be repeated by its move
    // number. Half of the entries in the list of keys are forwards, which keeps the player
    // travelling.
    std::mt19937 random(7);
    constexpr Key kKeys[] = {Key::W, Key::W, Key::W, Key::A, Key::D, Key::S};
    float travelled = 0;
    for (int move = 0; move < 150; ++move)
    {
        const Key key = kKeys[random() % std::size(kKeys)];
        // Every third move runs at 8 frames a second, where a step is long enough to jump across a
        // thin wall if it is checked just at its end.
        const double frame = move % 3 ? TestWorld::kFrame : 0.125; // also on a slow machine
        world.Player()->SetEuler({0, float(random() % 360), 0});
        Engine::Input::Current().Press(key);
        for (double time = 0; time < 1.2; time += frame)
        {
            const glm::vec3 before = CartAt();
            world.App().Frame(frame);
            travelled += glm::distance(before, CartAt());
            ASSERT_EQ(InCart(), "") << "move " << move;
            // A cart that has passed right through a wall is clear of it again and would satisfy
            // the check above, so the wall is also looked for between the player and the cart.
            ASSERT_FALSE(Engine::Physics::CheckLine(world.At() + glm::vec3(0, 1, 0), CartAt() + glm::vec3(0, 1, 0),
                                                    Engine::Bit(Engine::kLayerWall))) << "move " << move;
        }
        Engine::Input::Current().Release(key);
    }
    // Guards against passing by standing still: a cart that got stuck early would enter nothing
    // either. The moves last about 180 seconds together, so this asks for some 1.7 m/s on average.
    EXPECT_GT(travelled, 300);
}

TEST_F(TrolleyTest, InADeadEndTooNarrowToTurnThePlayerTurnsRoundAndPullsItOut)
{
    Push();
    // The inner faces are at z = 0.4 and 1.6, which leaves an alley 1.2 m wide, too narrow for the
    // cart to swing round.
    for (const float z : {0.3f, 1.7f}) Wall({-5, 0, z}, {4, 2, 0.2f});
    Wall({-3, 0, 1}, {0.2f, 2, 1.6f});
    StandAt({-10, 0, 1}, 90);
    world.Strike(Key::W, 3);
    EXPECT_NEAR(CartAt().x, -3.85f, 0.1f);

    world.Player()->SetEuler({0, 270, 0});
    world.Strike(Key::W, 3);
    EXPECT_LT(world.At().x, -9);
    // Out in the open the cart is ahead of him again at the usual 1.45 m, now towards falling x.
    EXPECT_NEAR(CartAt().x, world.At().x - 1.45f, 0.05f);
}

TEST_F(TrolleyTest, OnLettingGoThePlayerStepsBackOrItRollsOnAsFarAsThereIsRoom)
{
    // The player starts at -10 with the cart at -8.55. With room behind him he steps back 1 m and
    // the cart stays. With a wall at his back he stays and the cart rolls on 0.72 m, or just 0.24
    // m when a second wall is in its way.
    const struct { const char* name; std::vector<float> walls; float player, cart; } cases[] = {
        {"in the open", {}, -11, -8.55f},
        {"back to a wall", {-10.45f}, -10, -7.83f},
        {"between two walls", {-10.45f, -7.4f}, -10, -8.31f},
    };
    for (const auto& row : cases)
    {
        SCOPED_TRACE(row.name);
        Push();
        world.Player()->SetEuler({0, 90, 0});
        // Player and cart wait 20 m away while the walls go up, as one of them appears right
        // behind the place where he is to stand.
        StandAt({10, 0, 1}, 90);
        std::vector<Engine::Object*> walls;
        for (const float x : row.walls) walls.push_back(Wall({x, 0, 1}, {0.2f, 2, 3}));
        StandAt({-10, 0, 1}, 90);
        LetGo();
        EXPECT_NEAR(world.At().x, row.player, 0.05f);
        EXPECT_NEAR(CartAt().x, row.cart, 0.05f);
        for (Engine::Object* wall : walls) wall->Destroy();
    }
}

TEST_F(TrolleyTest, ItStaysWhereItIsWhileItsStandIsMovedAndIsParkedWhereThatStandsThen)
{
    Push();
    StandAt({8.8f, 0, 10.5f}, 0);
    LetGo();
    // A copy, since `CartAt` returns a reference that would follow the cart and make the
    // comparison below pass whatever happens.
    const glm::vec3 left = CartAt();
    // Cancelling comes first because it returns the stand to its old place, from which the second
    // round can lift it in the same way.
    for (const bool isCancelled : {true, false})
    {
        StandAt(kBeforeStand, 0);
        world.LookAt(Stand().Owner()->ToWorld({0, 1.6f, 0.74f}));
        world.Strike(Key::E, 2);
        ASSERT_TRUE(Stand().IsHeld());
        StandAt({5, 0, 10}, 0);
        world.LookAt({5, 0, 13});
        world.Advance(1);
        isCancelled ? Hub().RackCancelPlaceClicked() : Hub().PlaceRackClicked();
        world.Advance(1);
        ASSERT_FALSE(Stand().IsHeld());
        EXPECT_EQ(CartAt(), left);
    }
    ASSERT_NEAR(Stand().Owner()->Position().x, 5, 0.3f);

    StandAt(left - glm::vec3(0, 0, 2), 0);
    Push();
    StandAt(Stand().Owner()->ToWorld({2.6f, 0, 0}), -90);
    Press(Stand().Owner()->ToWorld({0, 1.5f, 0})); // from the side, into the air above the mat
    EXPECT_EQ(Cart().State(), TrolleyState::Parked);
    EXPECT_LT(glm::distance(CartAt(), Stand().Owner()->Position()), 0.1f);
    EXPECT_FALSE(Hub().interactionPicked);
}

TEST_F(TrolleyTest, AParkedOneIsCarriedWithItsStandAndKeepsItsLoad)
{
    ProductBox* box = Loaded(kFirst);
    world.LookAt(Stand().Owner()->ToWorld({0, 1.6f, 0.74f}));
    world.Strike(Key::E, 2);
    StandAt({5, 0, 10}, 0);
    world.LookAt({5, 0, 13});
    world.Advance(1);
    // The load is hidden while the stand is carried and has to reappear at the new place.
    EXPECT_FALSE(box->Owner()->IsActiveInHierarchy());
    Hub().PlaceRackClicked();
    world.Advance(1);
    EXPECT_NEAR(box->Owner()->Position().x, 5, 0.3f);

    StandAt(CartAt() + glm::vec3(1.6f, 0, 0), -90);
    Press(box->Collider()->WorldBounds().Centre());
    EXPECT_EQ(Hub().interactionPicked, box);
    EXPECT_FALSE(Cart().HasBoxes());
}

TEST_F(TrolleyTest, LetGoWhereSomethingHasComeToStandItReturnsToItsStand)
{
    Push();
    StandAt({-10, 0, 1}, 90);
    // Covers the cart and the player with 3 m to spare on each side of its middle, so neither
    // staying nor rolling on is possible and the stand is the way out.
    Wall({-9, 0, 1}, {6, 2, 6});
    LetGo();
    EXPECT_EQ(Cart().State(), TrolleyState::Parked);
}

TEST_F(TrolleyTest, ItsBoxesAndItsChargeAreThereAfterARestart)
{
    ProductBox* newest = BoxAt(kThird, {0, 0, 0}); // listed first, loaded last
    Loaded(kSecond);
    Boxes().SpawnRackBox(0, 1, -1);
    ASSERT_TRUE(Cart().AddBoxes(*Engine::World::Current().Find<RackBox>(), 0));
    ASSERT_TRUE(Cart().AddBoxes(*newest, 0));
    Push(0);
    // Of the 300 seconds that a battery lasts, 90 are 0.3. The timer counts the share used up, so
    // 0 is a full battery and 1 an empty one.
    world.Advance(90);

    Restart();
    EXPECT_EQ(Cart().State(), TrolleyState::Parked);
    // The order has to come from the saved places in the stack, as the list of boxes begins with
    // the one on top. The rack box in the middle shows as `None`.
    EXPECT_THAT(Load(), ElementsAre(kSecond, ItemType::None, kThird));
    for (const auto& box : Boxes().boxesWeHave()) EXPECT_NEAR(box->Owner()->Position().x, kStandAt.x, 0.01f);
    EXPECT_NEAR(Battery().GetAvailableTimer(), 0.3f, 0.005f);
}

TEST_F(TrolleyTest, TheGaugeShowsTheChargeInFourCells)
{
    const Engine::Model& cells = *Cart().Owner()->FindChild("Gauge")->FindChild("Cells")->Get<Engine::Model>();
    // A cell goes out once its whole quarter is used: at 0.25 three are left, at 0.6 the remaining
    // 0.4 still lights two, and at 0.99 one. The lit cells share one colour, so counting that
    // colour counts them.
    const struct { float used; long lit; Colour colour; } cases[] = {
        {0.1f, 4, 0x6BE04F}, {0.25f, 3, 0xC4E538}, {0.6f, 2, 0xFFA52E}, {0.99f, 1, 0xF5483C}, {1, 0, 0xF5483C}};
    for (const auto& row : cases)
    {
        Battery().SetBatteryRefill(row.used);
        EXPECT_EQ(std::ranges::count(cells.Solids(), row.colour, &Solid::colour), row.lit) << row.used;
    }
}

TEST_F(TrolleyTest, ABatteryLastsFiveMinutesOfPushingPopsOutAndIsNeededToGoOn)
{
    // Leaves 5 percent, or 15 seconds of pushing. Ten are used before parking, and the 20 seconds
    // on the stand would empty it if they counted. The next 6 seconds of pushing do.
    Battery().SetBatteryRefill(0.95f);
    Push(10);
    Park();
    world.Advance(20);
    EXPECT_TRUE(Battery().HasBatteryAvailableTimer());
    EXPECT_FALSE(Tutorial().GetStepType());

    Push(6);
    // Held from before parking, so that the battery can be followed after it leaves the slot:
    // first it is outside the cart, then it is destroyed.
    const Engine::Ref<Engine::Object> spent = Battery().slot->Inserted();
    EXPECT_EQ(Cart().State(), TrolleyState::Pushed); // it doesn't stop the player
    Park();
    EXPECT_FALSE(spent->IsIn(Cart().Owner()));
    EXPECT_EQ(Tutorial().GetStepType(), Step::Shop);
    world.Advance(6);
    EXPECT_FALSE(spent);

    Restart();
    StandAt(kBeforeStand, 0);
    Push();
    EXPECT_EQ(Cart().State(), TrolleyState::Parked);
    EXPECT_THAT(Engine::ShownTexts(), Contains("FillBattery"_text));

    BatteryBox* box = DeliveredBatteries();
    const int delivered = box->ItemsCount();
    TakeFromPavement(*box);
    InsertBattery();
    EXPECT_EQ(Hub().CurrentVerb(), ActionVerb::None);
    // The second attempt must not cost a battery, so the box has lost just one after both.
    InsertBattery(); // there is room for one
    EXPECT_EQ(box->ItemsCount(), delivered - 1);
    for (const Engine::Model* part : Battery().slot->Inserted()->GetAllInChildren<Engine::Model>(true))
        EXPECT_EQ(part->Owner()->Layer(), Engine::kLayerTrolley) << "in the hand's layer it would show through its cover";
    EXPECT_EQ(Battery().GetAvailableTimer(), 0);
    EXPECT_EQ(Tutorial().GetStepType(), Step::Complete);
}

TEST_F(TrolleyTest, TheTutorialLeadsFromTheComputerToTheBoxAndToTheSlot)
{
    const ScreenArrowHandler& arrow = *AlertSystem::Get().screenArrowHandler;
    Engine::World& scene = Engine::World::Current();
    Engine::Object *shopHand = scene.Create("Hand"), *servicesHand = scene.Create("Hand");
    Tutorial().SetHand(TrolleyBatteryTutStep::Shop, shopHand);
    Tutorial().SetHand(TrolleyBatteryTutStep::ServiceTab, servicesHand);
    // An order placed before the tutorial has begun must not start it.
    Tutorial().BatteryOrderVisualCompleted();
    EXPECT_FALSE(Tutorial().GetStepType());

    Battery().Restore(1);
    Tutorial().InitiateTutorial();
    EXPECT_TRUE(shopHand->IsActive() && !servicesHand->IsActive());
    // The shop may be opened again before the order. The repeated step has to be ignored, or the
    // hand on the services would be skipped.
    for (int opened = 0; opened < 2; ++opened) Tutorial().CompleteStepVisual(Step::Shop);
    EXPECT_TRUE(!shopHand->IsActive() && servicesHand->IsActive());
    Tutorial().BatteryOrderVisualCompleted();
    EXPECT_EQ(Engine::Preferences::GetInt("TutorialStepKey"), 3);
    EXPECT_FALSE(arrow.HasTarget());

    BatteryBox* box = DeliveredBatteries();
    EXPECT_TRUE(arrow.HasTarget());
    TakeFromPavement(*box);
    EXPECT_EQ(Tutorial().GetStepType(), Step::PlaceBattery);
    EXPECT_TRUE(arrow.HasTarget() && Battery().slot->Owner()->FindChild("Arrow"));
    StandAt(kStandAt + glm::vec3(2, 0, 0), -90);
    Press(CartAt() + glm::vec3(0, 0.2f, 0.3f)); // anywhere will do
    EXPECT_FALSE(arrow.HasTarget() || Battery().slot->Owner()->FindChild("Arrow"));
    // The tutorial is shown once, so a later empty battery leaves it complete.
    Tutorial().InitiateTutorial(); // the next empty battery
    EXPECT_EQ(Tutorial().GetStepType(), Step::Complete);
}

TEST_F(TrolleyTest, PlayersWhoHaveOrderedBatteriesAheadAreLedToTheBoxAndNotToTheComputer)
{
    // The box is there before the battery runs out, so the tutorial has to begin at picking it up
    // and pass over the steps for ordering.
    BatteryBox* box = DeliveredBatteries();
    EXPECT_FALSE(Tutorial().GetStepType());
    Battery().Restore(1);
    Tutorial().InitiateTutorial();
    EXPECT_EQ(Tutorial().GetStepType(), Step::PickBattery);
    EXPECT_TRUE(AlertSystem::Get().screenArrowHandler->HasTarget());
    TakeFromPavement(*box);
    EXPECT_EQ(Tutorial().GetStepType(), Step::PlaceBattery);
}
}
}
