/*
 * Checks what the green and the plain bin do with boxes, furniture, films and litter bags: what
 * they pay, what they refuse and what stays in the player's hands. A test puts something in the
 * hands with HoldBox or Hold, turns to a bin with Face, presses E or drops, and lets time pass
 * before it compares. Things are kept as Ref, which turns false once the object is destroyed; that
 * is how a test sees that a bin has swallowed something. Waits at the end of a loop keep the
 * messages of one case out of the next.
 */
#include "engine/physics/RigidBody.h"
#include "engine/services/Services.h"
#include "engine/storage/Storage.h"
#include "engine/text/Texts.h"
#include "engine/ui/Tap.h"
#include "engine/visual/Stage.h"
#include "engine/visual/WorldText.h"
#include "game/customers/vip/VipCustomer.h"
#include "game/customers/vip/VipCustomerManager.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/ItemType.h"
#include "game/foundation/types/Places.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/models/services/BinModel.h"
#include "game/play/UIManager.h"
#include "game/services/cleaning/TrashBin.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/services/cleaning/tools/TrashBag.h"
#include "game/store/trolley/Trolley.h"
#include "game/store/trolley/TrolleyStand.h"
#include "tests/store/Stock.h"
#include "tests/texts/Words.h"
#include "tests/world/OwnTables.h"

using namespace Marrowby;
using Engine::Key;
using Engine::Ref;
using testing::Contains;

namespace
{
std::string Warning() { return "ItemsLeftInBox"_text; }

struct TrashBinTest : OwnTables, StockTest
{
    // The payouts expected below rest on these two numbers: 0.5 for a box in the green bin and 1
    // for each piece of litter.
    TrashBinTest() : OwnTables{{"json_tests/CleaningGameplay.json", "", {{"boxRecyclingBonus", 0.5}, {"trashRecyclingBonus", 1}}}}
    {
        Enter();
    }

    void Enter() { world.Player()->SetPosition(Places::kRecycleBin + glm::vec3(0, 0, 2)); }
    static TrashBin& Green() { return *TrashManager::Get().recycleBin; }
    static TrashBin& Plain() { return *TrashManager::Get().trashBin; }
    // The position is local, so it can be compared with kLidOpen and kLidShut wherever the bin
    // stands.
    static float Lid() { return Green().Owner()->Child(0)->FindChild("Rails")->Child(0)->LocalPosition().x; }
    static std::string CashText()
    {
        // Without a text object under the bin the result is empty, so a vanished amount and a
        // blank one look the same to the caller.
        const auto* text = Green().Owner()->GetInChildren<Engine::WorldText>();
        return text ? Engine::Worded(text->Text()) : "";
    }

    void TakeAtOnce(Interactable& thing)
    {
        // The hub is told what is in view, so the player needn't aim and may be looking anywhere.
        // The wait afterwards lets the thing arrive in his hands.
        Hub().TriggerInteractionInView(&thing);
        Hub().PickUpClicked();
        world.Advance(0.6);
    }
    Ref<Box> HoldBox(int units)
    {
        ProductBox* box = BoxAt(ItemType::Bread, world.At() + glm::vec3(0, 0, 1));
        // Filled before it is taken. With 0 units the box is empty and a bin has no goods to warn
        // about.
        box->SetBox(ItemType::Bread, units, false);
        TakeAtOnce(*box);
        return box;
    }
    template <class T, class... A> Ref<T> Hold(A... arguments)
    {
        T* thing = Engine::World::Current().Attach(std::make_unique<Engine::Object>("Rubbish"))->template Add<T>(arguments...);
        TakeAtOnce(*thing);
        return thing;
    }
    void Face(const TrashBin& bin, float distance = 1.5f)
    {
        world.Player()->SetPosition(bin.Owner()->Position() + glm::vec3(0, 0, distance));
        // The new position gets a frame of its own before the view is turned, because the
        // direction to the bin depends on where the player stands.
        world.Frame();
        world.LookAt(bin.Owner()->Position() + glm::vec3(0, 0.6f, 0));
        world.Advance(0.1);
    }
    void Bin(const TrashBin& bin)
    {
        Face(bin);
        world.Strike(Key::E);
    }
};

TEST_F(TrashBinTest, ABoxGoesInByButtonOrByThrowTheGreenBinPays50CentsAndLostGoodsAreNamed)
{
    // A throwFrom of 0 means the E key, pressed at 1.5; a larger number is the distance of a
    // throw. So {true, 2.5, 3, 0.5} throws three loaves from 2.5 into the green bin, which pays
    // 0.5 and shows the warning once.
    const struct { bool isGreen; float throwFrom; int units; float paid; } cases[] = {
        {true, 0, 0, 0.5f}, {true, 0, 3, 0.5f}, {false, 0, 0, 0},   {false, 0, 3, 0},
        {true, 1.5f, 0, 0.5f}, {true, 2.5f, 3, 0.5f}, {true, 3.5f, 0, 0.5f}, {false, 2, 0, 0}};
    for (const auto& c : cases)
    {
        SCOPED_TRACE(testing::Message() << c.isGreen << " from " << c.throwFrom << " with " << c.units);
        const float cash = Prefs::UserCash();
        // Counted before HoldBox makes the box, so the comparison below shows that the binned box
        // leaves no entry behind.
        const size_t listed = Boxes().boxesWeHave().size();
        const Ref<Box> box = HoldBox(c.units);
        Face(c.isGreen ? Green() : Plain(), c.throwFrom > 0 ? c.throwFrom : 1.5f);
        if (c.throwFrom > 0) Hub().DropClicked();
        else world.Strike(Key::E);
        EXPECT_TRUE(world.AdvanceUntil([&] { return !box; }, 3));
        world.Advance(0.8);
        EXPECT_FLOAT_EQ(Prefs::UserCash() - cash, c.paid);
        EXPECT_EQ(Boxes().boxesWeHave().size(), listed);
        EXPECT_FALSE(Hub().interactionPicked || Hub().IsBoxInHold());
        // Times gets 1 for a box with goods and 0 for an empty one, so a warning over an empty box
        // fails too.
        EXPECT_THAT(Engine::ShownTexts(), Contains(Warning()).Times(c.units > 0));
        // The warning has to be gone by the next case, which may expect none.
        world.Advance(4);
    }
}

TEST_F(TrashBinTest, AVipWhoIsTooNearToBeSeenDoesNotStandBetweenFullHandsAndTheBin)
{
    Engine::Stage stage; // people fade only where somebody sees them
    VipCustomerManager& vips = VipCustomerManager::Get();
    // The manager gets its VIP by hand, so the test decides where he stands.
    vips.vipCustomer = vips.Owner()->AddChild("VIP")->Add<VipCustomer>();
    vips.vipCustomer->Initialize(CustomerStateType::VipInteracted, {.skinIndex = 0});
    vips.StartTimer();
    HoldBox(0);
    // The player stands 1.5 from the bin. At 1.0 from him the VIP hides it; at 0.5 he is so near
    // that the bin counts as in view again.
    for (const auto& [away, isBinInView] : {std::pair{1.0f, false}, {0.5f, true}})
    {
        vips.vipCustomer->Owner()->SetPosition(Green().Owner()->Position() + glm::vec3(0, 0, 1.5f - away));
        Face(Green());
        EXPECT_EQ(Hub().interactionInView == &Green(), isBinInView) << away;
    }
}

TEST_F(TrashBinTest, TheAirInFrontOfTheToolsDoesNotHideTheBinBesideThem)
{
    Hold<TrashBag>();
    world.Player()->SetPosition(Places::kToolShelf + glm::vec3(-0.3f, 0, 0.5f));
    world.Frame();
    // Aims at the top of the bin instead of its middle, from a place close to the tool shelf.
    world.LookAt(Places::kBin + glm::vec3(0, kBinSize.y, 0));
    world.Advance(0.1);
    EXPECT_EQ(Hub().interactionInView, &Plain());
}

TEST_F(TrashBinTest, AnyBinBuysFurnitureAndTakesNothingThatCouldntBeGotAgain)
{
    using enum OrderType;
    const std::string unique = "KeepWhatIsUnique"_text;
    const ShopDataManager& economy = ShopDataManager::Get();
    // An empty reason means that the bin takes the box without a word, even when it pays nothing.
    // Racks and counters bring 0.4 of their price, the Christmas tree its whole price. A film box
    // is refused with one film in it and accepted with none.
    const struct { BoxData contents; float paid; std::string reason; } rows[] = {
        {{.itemIndex = 2, .orderType = Furniture}, 0.4f * economy.GetRackPrice(2), ""},
        {{.itemIndex = 2, .orderType = CashCounter, .subCategoryIndex = 2}, 0.4f * economy.GetCashCounterPrice(2), ""},
        {{.orderType = ArcadeMachine, .subCategoryIndex = 1}, 0, unique},
        {{.orderType = Decor, .subCategoryIndex = int(DecorType::Tree_Xmas)}, economy.GetDecor(DecorType::Tree_Xmas).unitPrice, ""},
        {{.orderType = Decor, .subCategoryIndex = int(DecorType::MSP_Wavy_Man)}, 0, ""},
        {{.itemIndex = 2, .orderType = Film, .quantity = 1, .subCategoryIndex = 3}, 0, "FilmsLeftInBox"_text},
        {{.itemIndex = 2, .orderType = Film, .quantity = 0, .subCategoryIndex = 3}, 0, ""}};
    for (const auto& row : rows)
        for (const bool isThrown : {false, true})
        {
            SCOPED_TRACE(fmt::format("{} {} {}", row.contents.orderType, row.contents.quantity, isThrown));
            const float cash = Prefs::UserCash();
            const Ref<Box> box = Boxes().CreateBox(row.contents);
            Boxes().AddProductionBox(box.Get());
            TakeAtOnce(*box);
            Face(Plain());
            if (isThrown) Hub().DropClicked();
            else world.Strike(Key::E);
            // After a throw no time has passed yet, so a refusal has to be told at the click and
            // not when the box lands.
            EXPECT_EQ(Toast(), row.reason);
            world.Advance(2);
            EXPECT_FLOAT_EQ(Prefs::UserCash() - cash, row.paid);
            // The box must survive exactly when a reason was given.
            EXPECT_EQ(bool(box), !row.reason.empty());
            // A refused box may still be in the hands, and they have to be empty for the next
            // round.
            if (box && Hub().interactionPicked == box.Get()) Hub().DropClicked();
            Boxes().ClearBoxes();
            world.Advance(3.5);
        }
}

TEST_F(TrashBinTest, FromTheTrolleyEachPressBinsTheTopBox)
{
    ElectronicStand* stand = Layout().CreateElectronicStand(ElectronicEquipmentType::Trolley);
    stand->MainTransform()->SetPosition({-2, 0, 15});
    Trolley& trolley = *static_cast<TrolleyStand*>(stand)->GetTrolley();
    const Ref<Box> lower = BoxAt(ItemType::Bread, {0, 0, 12}), upper = BoxAt(ItemType::Bread, {0, 0, 13});
    // The lower box is loaded first, so the upper one lies on top and has to go first.
    for (const auto& box : {lower, upper}) ASSERT_TRUE(trolley.AddBoxes(*box, 0.1f));
    world.Advance(0.5);
    TakeAtOnce(trolley);
    world.Advance(1);

    Face(Green(), 2.5f);
    world.Strike(Key::E);
    world.Advance(0.5);
    EXPECT_TRUE(lower && !upper);
    // The first of these presses bins the lower box. The second finds an empty trolley and must
    // neither pay nor swallow the trolley itself.
    for (int press = 0; press < 2; ++press, world.Advance(0.5)) world.Strike(Key::E);
    EXPECT_FALSE(lower);
    EXPECT_EQ(Hub().interactionPicked, &trolley);
    // The player starts with 40, and two boxes bring 0.5 each.
    EXPECT_FLOAT_EQ(Prefs::UserCash(), 41);
}

TEST_F(TrashBinTest, APowerCutInTheFrameOfThePayoutKeepsTheMoneyAndNotTheBox)
{
    for (const bool isThrown : {false, true})
    {
        // A new folder for each pass, so that the second doesn't load what the first has saved.
        const TestFolder folder;
        Engine::Storage::Open(folder.path);
        world.Restart();
        world.WaitForSplash();
        Enter();
        const float cash = Prefs::UserCash();
        const size_t listed = Boxes().boxesWeHave().size();
        HoldBox(0);
        Face(Green());
        // Saves the state with the box still in the hands. If the payout were saved without the
        // removal, or the other way round, the restart would show it.
        Engine::Storage::Commit();
        if (isThrown) Hub().DropClicked();
        else Hub().ActionClicked();
        // Stops at the frame in which the box leaves the list. Waiting longer would let a payout
        // that comes late slip through.
        ASSERT_TRUE(world.AdvanceUntil([&] { return Boxes().boxesWeHave().size() == listed; }, 3));
        Engine::Storage::Commit();
        // From here on nothing more is written, so the restart finds just what the commit above
        // has stored.
        Engine::Storage::StopSaving();

        world.Restart();
        world.WaitForSplash();
        EXPECT_FLOAT_EQ(Prefs::UserCash() - cash, 0.5f);
        EXPECT_EQ(Boxes().boxesWeHave().size(), listed);
        // The storage leaves the folder before the folder object goes out of scope.
        Engine::Storage::OpenInMemory();
    }
}

TEST_F(TrashBinTest, TheLidOpensAndShutsAndTheAmountStaysFor5SecondsAfterTheLastPayout)
{
    HoldBox(0);
    Bin(Green());
    world.Advance(0.2);
    EXPECT_FLOAT_EQ(Lid(), kLidOpen);
    EXPECT_EQ(CashText(), "$0.50");
    world.Advance(2);
    EXPECT_FLOAT_EQ(Lid(), kLidShut);

    HoldBox(0);
    Bin(Green());
    // More than 5 seconds have passed since the first payout, so the amount is still there only
    // because the second one started the time anew. It reads $0.50 and not $1.00: payouts aren't
    // added up.
    world.Advance(4.7);
    EXPECT_EQ(CashText(), "$0.50");
    world.Advance(0.3);
    EXPECT_EQ(CashText(), "");
}

TEST_F(TrashBinTest, OnlyTheBoxThatWasJustThrownAtABinIsCaught)
{
    // Lets a box fall into the green bin from just above it, without turn or speed, so that only
    // the rules for catching decide and not the aim of a throw.
    const auto dropOnGreen = [&](Box& box) {
        box.Owner()->SetPose(Places::kRecycleBin + glm::vec3(0, 1.1f, 0), {1, 0, 0, 0});
        box.Rigidbody()->SetVelocity(glm::vec3(0));
        world.Advance(1); };
    const Ref<Box> other = BoxAt(ItemType::Bread, {0, 0, 12}), thrown = HoldBox(3);
    // The bin lies towards negative z from here, so this turns the player's back to it.
    world.LookAt(world.At() + glm::vec3(0, 1.5f, 5));
    Hub().DropClicked();
    dropOnGreen(*thrown);
    ASSERT_TRUE(thrown) << "the player looks elsewhere";

    thrown->Owner()->SetPosition({0, 0, 13});
    Face(Green());
    dropOnGreen(*other);
    ASSERT_TRUE(other) << "it wasn't thrown";

    other->Owner()->SetPosition({0, 0, 12});
    TakeAtOnce(*thrown);
    Face(Green(), 0.6f);
    world.Advance(1);
    EXPECT_EQ(Hub().interactionPicked, thrown.Get()) << "it was taken again and carried against the bin";

    // The same throw as the first one, but now the player turns to the bin before the box falls
    // in.
    Face(Green(), 3);
    world.LookAt(world.At() + glm::vec3(0, 1.5f, 5));
    Hub().DropClicked();
    Face(Green());
    dropOnGreen(*thrown);
    EXPECT_FALSE(thrown) << "the player follows it to the bin with his eyes";
    EXPECT_FLOAT_EQ(Prefs::UserCash(), 40.5f);
}

TEST_F(TrashBinTest, NothingGoesInWhileTheTutorialWantsTheFirstBoxOnTheShelf)
{
    const Ref<Box> box = HoldBox(3);
    // The step is set by hand; the tutorial doesn't have to be played up to it.
    AlertSystem::Get().activeAlert = AlertName::ProductPlace;
    Bin(Green());
    world.Advance(1);
    EXPECT_TRUE(box && Hub().interactionPicked == box.Get());
    EXPECT_THAT(Engine::ShownTexts(), Contains("KeepWhatIsUnique"_text));
}

TEST_F(TrashBinTest, WhatStaffThrowsInBringsNothingAndLeavesThePlayersHandsAlone)
{
    const Ref<Box> held = HoldBox(3), box = BoxAt(ItemType::Bread, {0, 0, 12});
    // The box is taken off the list first, since the bin is handed only the bare object.
    Boxes().RemoveBox(box.Get());
    Green().ShelverDumpItem(box->Owner());
    world.Advance(1);
    EXPECT_FALSE(box);
    EXPECT_FALSE(Green().isInTransition);
    EXPECT_FLOAT_EQ(Prefs::UserCash(), 40);
    EXPECT_TRUE(held && Hub().interactionPicked == held.Get());
}

TEST_F(TrashBinTest, TheLitterToolPaysForEachPieceOnceAndItsFirstRecyclingEndsTheLessonWithoutACard)
{
    // Twelve pieces at 1 each bring 12 in the green bin and nothing in the plain one, though both
    // empty the count. The mark is set by the first recycling and stays at 1.
    const struct { bool isGreen; float paid; int marked; } cases[] = {{false, 0, 0}, {true, 12, 1}, {true, 12, 1}};
    for (const auto& c : cases)
    {
        const float cash = Prefs::UserCash();
        const Ref<TrashBag> tool = Hold<TrashBag>();
        Prefs::SetLitterCount(12);
        Bin(c.isGreen ? Green() : Plain());
        // A second press while the bag is on its way must not pay another 12.
        world.Strike(Key::E); // impatiently
        world.Advance(2.5);
        EXPECT_FALSE(tool || Hub().IsLitterInHold());
        EXPECT_FLOAT_EQ(Prefs::UserCash() - cash, c.paid);
        EXPECT_EQ(Prefs::LitterCount(), 0);
        EXPECT_EQ(Prefs::LitterPick(), c.marked);
        EXPECT_FALSE(UIManager::Get().IsAnyPanelActive());
    }
}

TEST_F(TrashBinTest, WithoutRecyclingThereIsNoGreenBin)
{
    Engine::LocalServices::Current().remote.values = Engine::LocalRemoteConfig::Values{
        {"json_CleaningGameplay", R"({"experienceType": "newGameplay", "recyclingBinEnabled": false})"}};
    // The values are changed before the restart, so the store is built with recycling already
    // switched off.
    world.Restart();
    world.WaitForSplash();
    EXPECT_FALSE(Green().Owner()->IsActive());
    EXPECT_TRUE(Plain().Owner()->IsActive());
}
}
