// What a press does for every kind of thing in the hands at every kind of thing in the store.
#include "engine/visual/Outline.h"
#include "game/arcade/ArcadeMachineAsset.h"
#include "game/arcade/yard/Basketball.h"
#include "game/customers/CustomerAIManager.h"
#include "game/customers/CustomerFigure.h"
#include "game/customers/CustomerOutline.h"
#include "game/customers/NormalCustomer.h"
#include "game/customers/counters/PlayerCashCounter.h"
#include "game/customers/tips/TipJar.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/customers/vip/VipCustomer.h"
#include "game/customers/vip/VipCustomerInteraction.h"
#include "game/customers/vip/VipCustomerManager.h"
#include "game/economy/StoreDay.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/foundation/types/ArcadeMachineType.h"
#include "game/foundation/types/Places.h"
#include "game/kit/Panels.h"
#include "game/play/Gate.h"
#include "game/play/Kitten.h"
#include "game/rewards/RewardTreeGift.h"
#include "game/rewards/passes/RewardsTreeManager.h"
#include "game/rewards/presents/FreeGoodsManager.h"
#include "game/rewards/presents/FreeGoodsRewardHandler.h"
#include "game/rewards/presents/LocationedRewardPropBase.h"
#include "game/rewards/presents/RVManager.h"
#include "game/services/cleaning/Litter.h"
#include "game/services/cleaning/Spillage.h"
#include "game/services/cleaning/TrashBin.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/services/cleaning/tools/CleaningToolManager.h"
#include "game/services/cleaning/tools/Mop.h"
#include "game/services/cleaning/tools/ToolShelfInteractable.h"
#include "game/services/cleaning/tools/TrashBag.h"
#include "game/services/delivery/courier/DeliveryBoy.h"
#include "game/staff/EmployeeInteraction.h"
#include "game/store/ShopLaptop.h"
#include "game/store/boxes/FixtureBoxes.h"
#include "game/store/fixtures/DecorAsset.h"
#include "game/store/fixtures/WallDecor.h"
#include "game/store/racks/PriceTag.h"
#include "game/store/racks/StorageRack.h"
#include "game/store/racks/StorageShelf.h"
#include "game/store/trolley/BatteryHandler.h"
#include "game/store/trolley/Trolley.h"
#include "game/store/trolley/TrolleyStand.h"
#include "tests/customers/Shoppers.h"
#include "tests/services/delivery/Courier.h"
#include "tests/texts/Words.h"

using namespace Marrowby;
using Engine::Key;

namespace
{
/// A bag that isn't full at once, and free goods from level 10 on.
struct OwnThings
{
    // This is the first base class of the test, so the changed tables are in place before the
    // other base builds the world that reads them. Level 10 keeps the free goods away from the
    // first test. The second one raises the player to that level.
    const OwnTables tables{{"cleaning_tools.json", "cleaningTool/TrashBag/perMaxCharges/0", 3},
                           {"json_tests/FreeGoods.json", "introLevel", 10}};
};

/// The columns are the hands below. 'd': a press does something. 'r': it says why not. '.': nothing, and nothing had lit up.
/// '!': it lights up, and nothing happens. 'R': it says why not, after its hint has offered it.
/// '*': any but '!' and 'R': the trolley may not get near enough, and a held box may be aimed at the shelf behind another.
struct EveryPairTest : OwnThings, CourierTest
{
    struct Hand { const char* name; std::function<void()> take; };
    struct Thing
    {
        const char* name;
        // This runs again for each kind of hand, so it must either return the same object or put a
        // fresh one in place of what the last press used up.
        std::function<Interactable*()> make; // or find
        bool isTemporary;
        // One character for each entry of KindsOfHands, in the same order. A space stands where
        // the thing is part of what is held, such as the trolley aimed at by somebody who pushes
        // it.
        const char* answers;
        // Such a thing is made once before the hands are filled and then asked for again. The
        // second call has to find the first result.
        bool needsFreeHands = false; // to be made
    };
    static constexpr glm::vec3 kAhead = kOpenPlace + glm::vec3(0, 0, 1.6f);

    EveryPairTest()
    {
        CustomerAIManager::Get().maxPopulation = 0; // a checkout where somebody pays answers otherwise
        // The order must be there before the delivery box is spawned for it. Its purchased amounts
        // are also the first value in State, which shows whether a press has packed something into
        // the bag.
        DeliveryDataManager::SetDeliveryData(DeliveryData{.hasCourier = true, .deliveryOrder = {{ItemType::Bread, 3}, {ItemType::Sugar, 2}}});
        Boxes().SpawnDeliveryBox();
        world.Advance(5);
        stand = Layout().CreateElectronicStand(ElectronicEquipmentType::Trolley);
        stand->MainTransform()->SetPosition({7, 0, 10});
    }

    std::vector<Hand> KindsOfHands();
    void ExpectAnswers(const std::vector<Thing>& things);

    /// With a solid body in front of the player, where nothing else is.
    template <class T, class... A> T* Before(A&&... arguments)
    {
        // The layer and the collider are set before the part is added, and the object is handed to
        // the world last, so the part can find them from the beginning. The world owns the object
        // afterwards, and the returned pointer holds until somebody destroys it.
        auto thing = std::make_unique<Engine::Object>("Thing");
        thing->SetLocalPosition(kAhead + glm::vec3(0, 0.6f, 0));
        thing->SetLayer(Engine::kLayerInteraction);
        thing->Add<Engine::BoxCollider>(glm::vec3(0.5f))->SetTrigger(true);
        T* part = thing->Add<T>(std::forward<A>(arguments)...);
        Engine::World::Current().Attach(std::move(thing));
        return part;
    }
    // The pointer is looked up where the row is written, not when the row runs. The thing must
    // exist by then and outlast all the hands.
    static std::function<Interactable*()> Only(Interactable* thing) { return [thing] { return thing; }; }
    Box* Laid(const BoxData& contents)
    {
        // The box has to be registered as well as created, because ClearBoxes in TidyUp is what
        // removes boxes left lying around.
        Box* box = Boxes().CreateBox(contents);
        Boxes().AddProductionBox(box);
        box->Owner()->SetPosition(kAhead);
        return box;
    }
    /// Somebody who sleeps or phones, and does it again until a press ends it.
    Interactable* Dreamer(CustomerStateType state)
    {
        // Somebody who is still in the wanted state is used again, which saves the eight seconds
        // below for most hands. If the state has changed or the customer is gone, a new one is
        // spawned.
        if (!_dreamer || _dreamer->StateType() != state)
        {
            if (_dreamer) _dreamer->DisableCustomer();
            _dreamer = &CustomerAIManager::Get().SpawnCustomer(state, {.skinIndex = 0}, kOpenPlace + glm::vec3(3, 0, 1.6f));
            Prefs::SetCustomerCallingInteractionTutorial(true);
            Prefs::SetCustomerSleepingInteractionTutorial(true);
            // The exchange clears the flag and keeps its old value, so the customer can settle
            // into the state by day and the evening comes back afterwards.
            const bool isEvening = std::exchange(StoreDay::dayEnded, false); // when dreamers wake up
            world.Advance(8);
            StoreDay::dayEnded = isEvening;
            Prefs::SetCustomerCallingInteractionTutorial(false); // it goes on until the player has learnt to end it
            Prefs::SetCustomerSleepingInteractionTutorial(false);
        }
        return &_dreamer->Figure().Outline();
    }
    /// One who waits to be welcomed.
    Interactable* Vip()
    {
        VipCustomerManager& vips = VipCustomerManager::Get();
        // A press may have welcomed the last one already. Each hand therefore meets a new VIP,
        // whose timer starts only after the state has been set.
        if (vips.vipCustomer) vips.DestroyVipCustomer();
        Engine::Object* object = vips.Owner()->AddChild("VIP");
        object->SetPosition(kAhead);
        vips.vipCustomer = object->Add<VipCustomer>();
        vips.vipCustomer->Initialize(CustomerStateType::VipInteracted, {.skinIndex = 0});
        vips.StartTimer();
        return &vips.vipCustomer->Interaction();
    }
    Interactable* Present()
    {
        RVsOfferDatum& offer = RVManager::Get().GetOfferDatum(RVsOfferType::Cash);
        // The last present is withdrawn before a new one is spawned at the same place, so that two
        // never lie there together.
        offer.Withdraw();
        offer.Spawn(RemoteRecord<LocationBasedRVsAbTest>(), kAhead, false);
        return &offer.Prop();
    }
    void TakeAtOnce(Interactable& thing)
    {
        // The thing is named as the one in view without walking up or aiming. Filling the hands
        // this way doesn't depend on the lines of sight that the tests are about.
        Hub().TriggerInteractionInView(&thing);
        Hub().PickUpClicked();
        world.Advance(0.8);
    }
    /// Where nothing stands between the eyes and the thing.
    void StandNear(const Engine::Object& thing)
    {
        const float eye = 1.68f;
        // The aim is the centre of the first collider that is switched on. The assertion leaves
        // just this helper when there is none, and the caller goes on from wherever the player
        // stands.
        const std::vector<Engine::Collider*> bodies = thing.GetAllInChildren<Engine::Collider>();
        const auto body = std::ranges::find_if(bodies, &Engine::Collider::IsActiveAndEnabled);
        ASSERT_TRUE(body != bodies.end()) << thing.name << " has no body";
        const glm::vec3 aim = (*body)->WorldBounds().Centre();
        // Places are tried on rings from 1.2 m outwards in steps of 0.3 m, with 18 directions on
        // each, so the nearest free place wins. The first direction is the one behind the thing,
        // counted from its own heading.
        for (float distance = 1.2f; distance < 3.5f; distance += 0.3f)
            for (float turn = 180; turn < 540; turn += 20)
            {
                const glm::vec3 side = Engine::FromEuler({0, thing.Euler().y + turn, 0}) * glm::vec3(0, 0, distance);
                const glm::vec3 place(aim.x + side.x, 0, aim.z + side.z), from(place.x, eye, place.z);
                // A sphere at waist height stands in for the player's body. Where it touches
                // something, the player would be pushed away and lose the aim.
                if (Engine::Physics::CheckSphere({place.x, 0.9f, place.z}, 0.4f)) continue;
                // The ray uses the same layers as the player's own look and has to meet the thing
                // first. A place from which something else covers it would test that other thing
                // instead.
                const Engine::Hit hit =
                    Engine::Physics::Raycast(from, glm::normalize(aim - from), 4, PlayerInteractionController::_shelfIntractLayerMask);
                const bool isOnTop = hit && thing.Get<Box>() && thing.IsIn(hit.collider->Owner()); // of a trolley, or in a storage rack
                if (!hit || !(hit.collider->Owner()->IsIn(&thing) || isOnTop)) continue;
                world.Player()->SetPosition(place);
                world.Frame();
                for (int i = 0; i < 2; ++i) // the trolley may still push the player back
                {
                    world.LookAt(aim);
                    world.Advance(0.3);
                }
                return;
            }
        // The test is marked as failed but goes on, so a single run names all the things that
        // can't be seen.
        ADD_FAILURE() << thing.name << " can't be seen";
    }

    // Everything that a press can visibly change is put into one line of text, and two such lines
    // are compared. An effect that touches none of these values would be taken for no effect, so a
    // new kind of interaction may need a value here. The held thing goes in by its address, so
    // that swapping one box for another counts as a change.
    std::string State() const
    {
        const Interactable* held = Hub().interactionPicked.Get();
        const auto* units = dynamic_cast<const UnitBox*>(held);
        const auto* trolley = dynamic_cast<const Trolley*>(held);
        int packed = 0;
        for (const DeliveryOrder& line : Order()) packed += line.purchased;
        return fmt::format("{} {} {} {} {} {} {} {} {} {} {} {}", packed, fmt::ptr(held), units ? units->ItemsCount() : 0, units && units->IsOpen(),
                           trolley ? trolley->BoxCount() : 0, Boxes().boxesWeHave().size(), Prefs::ShopIsOpened(), Prefs::LitterCount(),
                           bool(Hands::anyCounterActivatedByUser), Panels::IsAnyPanelActive() || Panels::FullScreenVisible(),
                           Hub().CurrentVerb(), Hub().IsCleaningSpillage());
    }
    // The scale tells whether the toast is up, because the label can still be found after the
    // toast has shrunk away.
    bool IsToastUp() const { return ToastLabel().Parent()->LocalScale().x > 0.5f; }

    char AnswerToPress(double seconds)
    {
        // An old toast would be taken for the answer to this press. The pause lets it disappear
        // and gives the thing in view time to settle.
        Toasts::CancelToast();
        world.Advance(0.4);
        const Interactable* inView = Hub().interactionInView.Get();
        const bool isLit = (inView && inView->canHighlight) || Hub().CurrentVerb() != ActionVerb::None;
        const std::string before = State();
        // The verb is read before the press, because the press may change it. It decides between
        // 'R', a refusal after an offer, and 'r', a refusal without one.
        const ActionVerb verb = Hub().CurrentVerb();
        Engine::Input::Current().Press(Key::E);
        world.Advance(seconds);
        // The state is taken while the key is still down and again after its release. The first
        // catches what lasts only as long as the key is held, the second what happens on letting
        // go.
        const std::string during = State();
        Engine::Input::Current().Release(Key::E);
        world.Advance(0.5);
        // A change outweighs a toast: a press that does something and also says something still
        // counts as 'd'.
        if (during != before || State() != before) return 'd';
        if (IsToastUp()) return verb != ActionVerb::None ? 'R' : 'r';
        return isLit ? '!' : '.';
    }

    // The order matters: the till is left and the panels are closed before the hands are emptied,
    // and what is held goes before the remaining boxes are cleared. Whatever stayed behind would
    // end up in the answers of the next hand.
    void TidyUp()
    {
        if (Prefs::ShopIsOpened()) Engine::World::Current().Find<Gate>()->ShopOpenClose(false, true); // or the day would end
        if (Hands::anyCounterActivatedByUser)
        {
            world.Advance(1.2);
            for (PlayerCashCounter* till : scene.FindAll<PlayerCashCounter>()) if (till->IsActivatedByUser()) till->LeaveCounter();
            world.Advance(1);
        }
        // Closing one panel can bring up another, so this is repeated. The limit of four keeps a
        // panel that won't close from holding up the test forever.
        for (int i = 0; i < 4 && (Panels::IsAnyPanelActive() || Panels::FullScreenVisible()); ++i)
        {
            world.LeavePanel();
            world.Advance(0.6);
        }
        // Cancelling puts the furniture back into its box. That box is then what the hands hold,
        // and it is cleared with the other boxes below.
        if (Hub().IsBuildAssetInHold())
        {
            Hub().RackCancelPlaceClicked();
            world.Advance(0.6);
        }
        if (Hub().IsMopInHold()) Hub().LeaveMop();
        else if (auto* trolley = dynamic_cast<Trolley*>(Hub().interactionPicked.Get()))
        {
            // The trolley belongs to the scene and is needed again by later rows and hands, so it
            // is parked and not destroyed.
            Hub().ExitTrolley();
            trolley->Park(0.1f);
        }
        else if (Interactable* held = Hub().interactionPicked.Get())
        {
            // The one bag of the order is looked up again for each thing, so it is set down out of
            // the way instead of being cleared.
            if (dynamic_cast<DeliveryBag*>(held)) Controller().SetBoxesDown(kOpenPlace + glm::vec3(3, 0, -3));
            else if (auto* box = dynamic_cast<Box*>(held)) Clear(*box);
            else
            {
                world.Player()->SetPosition(kOpenPlace);
                Hub().DropClicked();
                // The ball is the one from the yard, and its row aims at it with the remaining
                // hands too. Other things that were dropped here, such as litter, were made for a
                // single press.
                if (!dynamic_cast<Basketball*>(held)) held->Owner()->Destroy();
            }
        }
        Boxes().ClearBoxes();
        Prefs::SetLitterCount(0);
        world.Advance(0.6);
    }

    Engine::World& scene = Engine::World::Current();
    ElectronicStand* stand = nullptr;

private:
    // The reference outlasts a single hand and is checked before use, because the customer may
    // have left the store in the meantime.
    Engine::Ref<CustomerBase> _dreamer;
};

std::vector<EveryPairTest::Hand> EveryPairTest::KindsOfHands()
{
    // The order here is the order of the characters in the answers. A new hand needs a character
    // at the same place in all the rows of both tests.
    return {
        {"nothing", [] {}},
        {"box", [&] { Hold(ItemType::Flour); }},
        {"empty box", [&] { Hold(ItemType::Flour, 0); }},
        {"crate", [&] { Hold(ItemType::Apple); }},
        {"batteries", [&] { TakeAtOnce(*Laid({.orderType = OrderType::Battery, .quantity = 3})); }},
        {"wraps", [&] { TakeAtOnce(*Laid({.itemIndex = 2, .orderType = OrderType::Film, .quantity = 2, .subCategoryIndex = 3})); }},
        {"rack", [&] { TakeAtOnce(*Laid({.itemIndex = 2, .orderType = OrderType::Furniture})); }},
        {"till", [&] { TakeAtOnce(*Laid({.itemIndex = 2, .orderType = OrderType::CashCounter, .subCategoryIndex = 2})); }},
        {"decoration", [&] { TakeAtOnce(*Laid({.orderType = OrderType::Decor, .subCategoryIndex = int(DecorType::Snowman_Xmas)})); }},
        {"machine", [&] { TakeAtOnce(*Laid({.orderType = OrderType::ArcadeMachine, .subCategoryIndex = 1})); }},
        {"trolley's stand", [&] { TakeAtOnce(*Laid({.orderType = OrderType::ElectronicEquipments})); }},
        {"bag", [&] { TakeAtOnce(*Bag()); }},
        {"litter", [&] { TakeAtOnce(*Before<Litter>(LitterType::CanLitter)); }},
        {"litter tool", [&] {
             // The bag is given one piece of litter after it has been taken, so that the bins have
             // something to empty out of it.
             TakeAtOnce(CleaningToolManager::Get().UseTrashBag());
             Prefs::SetLitterCount(1); }},
        {"mop", [&] { TakeAtOnce(CleaningToolManager::Get().UseMop()); }},
        {"trolley", [&] {
             auto* trolley = Engine::World::Current().Find<Trolley>();
             trolley->GetBatteryHandler()->SetBatteryRefill(0); // it is out for long
             TakeAtOnce(*trolley); }}};
}

// Things are the outer loop and hands the inner one, with a clean-up after each press, so all
// pairs run in one world. The answers are collected into one string, and a failure shows the whole
// row at once instead of stopping at the first wrong pair.
void EveryPairTest::ExpectAnswers(const std::vector<Thing>& things)
{
    const std::vector<Hand> hands = KindsOfHands();
    for (const Thing& thing : things)
    {
        std::string answers;
        for (const Hand& hand : hands)
        {
            world.Player()->SetPosition(kOpenPlace);
            world.Advance(0.1);
            if (thing.needsFreeHands) thing.make();
            // The hands are filled before the thing is made. Both often start out at kAhead, and a
            // box that is still lying there would cover the thing to be aimed at.
            hand.take();
            const Engine::Ref<Interactable> aimedAt = thing.make();
            world.Advance(0.1);
            // What is carried along can't be walked up to. This covers the trolley itself, a box
            // on it and the bag while it is in the hands.
            if (const Interactable* held = Hub().interactionPicked.Get(); held && aimedAt->Owner()->IsIn(held->Owner())) answers += ' ';
            else
            {
                StandNear(*aimedAt->Owner());
                // Empty hands hold the key for 1.5 s, since lifting furniture takes a long press.
                // Full hands press for 0.1 s.
                const char answer = AnswerToPress(&hand == &hands.front() ? 1.5 : 0.1);
                // The character is looked up by the number of answers so far. A star accepts 'd',
                // 'r' and '.', while '!' and 'R' still come through and fail the row.
                answers += thing.answers[answers.size()] == '*' && answer != '!' && answer != 'R' ? '*' : answer;
            }
            TidyUp();
            // The press or the clean-up may have destroyed the thing already, so the reference is
            // asked first.
            if (thing.isTemporary && aimedAt) aimedAt->Owner()->DestroyImmediate();
        }
        EXPECT_EQ(answers, thing.answers) << thing.name;
    }
}
}

TEST_F(EveryPairTest, WhatLightsUpAnswersToAPress)
{
    // The extra furniture stands in a line, 3 m apart, so that one piece neither covers another
    // nor blocks the places to stand.
    Rack* storage = Layout().CreateRack(RackType::Storage, VariationType::Single, DesignType::Default);
    storage->MainTransform()->SetPosition({-12, 0, 1.5f});
    ShopAsset* snowman = Layout().CreateDecor(DecorType::Snowman_Xmas);
    snowman->MainTransform()->SetPosition({-15, 0, 1.5f});
    ArcadeMachineAsset* machine = Layout().CreateArcadeMachine(ArcadeMachineType::SantaFlight);
    machine->MainTransform()->SetPosition({-18, 0, 1.5f});
    CashCounterBase* selfCheckout = Layout().CreateCashCounter(CashCounterType::Self);
    selfCheckout->MainTransform()->SetPosition({-21, 0, 1.5f});
    // The jars and the present must exist before the table below is written, because Only takes
    // its pointers at that moment.
    TipJarManager::Get().UnlockTipJars(9);
    scene.Find<RewardsTreeManager>()->Begin();
    // The two shelf rows show how to read the answers. On the dry rack the box of flour does
    // something in the second column, and the crate of apples in the fourth is refused. On the
    // vegetable rack it is the other way round.
    ExpectAnswers({
        {"shelf", [&] { return &ShelfOf(RackType::DryRack, 3); }, false, "ddrrrdrrrrrrrrr*"},
        {"wrong shelf", [&] { return &ShelfOf(RackType::VegetableRack, 1); }, false, "drrdrrrrrrrrrrr*"},
        {"storage", Only(dynamic_cast<StorageRack*>(storage)->GetShelves()[1].Get()), false, "dddrrrrrrrrrrrr*"},
        {"price tag", [&] { return ShelfOf(RackType::DryRack, 2).GetPriceTag(); }, false, "drrrrrrrrrrdrrr*"},
        {"till", Only(scene.Find<PlayerCashCounter>()), false, "drrrrrrrrrrrrrr*"},
        {"courier", [&] {
             // The courier may have left since the last hand, so he is called again if he isn't
             // there.
             if (!Courier()) CallCourier();
             return scene.Find<DeliveryBoy>(); }, false, "r..........r...*"},
        {"gate", Only(scene.Find<Gate>()), false, "drrrrrrrrrrrrrr*"},
        {"computer", Only(scene.Find<ShopLaptop>()), false, "drrrrrrrrrrrrrr*"},
        {"bin", Only(TrashManager::Get().trashBin.Get()), false, ".ddddrdddrrrdd.*"},
        {"green bin", Only(TrashManager::Get().recycleBin.Get()), false, ".ddddrdddrrrdd.*"},
        {"tools", Only(scene.Find<ToolShelfInteractable>()), false, "r..............*"},
        {"kitten", Only(scene.Find<Kitten>()), false, "drrrrrrrrrrrrrr*"},
        {"trolley", Only(static_cast<TrolleyStand*>(stand)->GetTrolley()), false, "ddddddrrrrrrrrr "},
        {"trolley stand", Only(stand), false, "ddddddrrrrrrrrrd"},
        {"snowman", Only(snowman), false, "drrrrrrrrrrrrrr*"},
        {"machine", Only(machine), false, "drrrrrrrrrrrrrr*"},
        {"ball", Only(scene.Find<Basketball>()), false, "drrrrrrrrrrrrrr*"},
        {"self checkout", Only(selfCheckout), false, "drrrrrrrrrrrrrr*"},
        {"tip jar", Only(scene.Find<TipJar>()), false, "drrrrrrrrrrrrrr*"},
        {"poster", Only(scene.Find<WallDecor>()), false, "drrrrrrrrrrrrrr*"},
        {"present of the day", Only(scene.Find<RewardTreeGift>()), false, "...............*"},
        {"sleeper", [&] { return Dreamer(CustomerStateType::Sleeping); }, false, "drrrrrrrrrrrrrr*", true},
        {"litter", [&] { return Before<Litter>(LitterType::CanLitter); }, true, "drrrrrrrrrrrrdr*"},
        {"spill", [&] { return Before<Spillage>(SpillageType::Spillage01); }, true, "drrrrrrrrrrrrrd*"},
        {"employee", [&] { return Before<EmployeeInteraction>(std::make_shared<EmployeePlayerData>()); }, true, "drrrrrrrrrrrrrr*"},
        {"box", [&] { return Laid({.itemIndex = int(ItemType::Bread), .quantity = 5}); }, true, "drrrrrrrrrrrrrr*"},
        {"rack's box", [&] { return Laid({.itemIndex = 2, .orderType = OrderType::Furniture}); }, true, "drrrrrrrrrrrrrr*"},
    });
}

TEST_F(EveryPairTest, SoDoesWhatIsThereOnlyNowAndThen)
{
    // This is the level from which the changed table offers free goods. Without it the handler's
    // row would have nothing to press.
    Prefs::SetUserLevel(10);
    Rack* storage = Layout().CreateRack(RackType::Storage, VariationType::Single, DesignType::Default);
    storage->MainTransform()->SetPosition({-12, 0, 1.5f});
    CashCounterBase* secondTill = Layout().CreateCashCounter(CashCounterType::Moveable);
    secondTill->MainTransform()->SetPosition({-15, 0, 1.5f});
    auto* staffedTill = dynamic_cast<PlayerCashCounter*>(Layout().CreateCashCounter(CashCounterType::Moveable));
    staffedTill->MainTransform()->SetPosition({-19, 0, 1.5f});
    // With a cashier at work the till refuses empty hands and stays dark for full ones, unlike the
    // second till, which lets the player in.
    staffedTill->SetCashier(CashierSkills{.scanningDuration = 0.5f, .tipsPercentage = 1});
    staffedTill->SetCashierWorking(true);
    world.Advance(1);
    // The contents are copied into the inner function, because it runs long after the temporary in
    // the row is gone.
    const auto laid = [&](const BoxData& contents) { return std::function<Interactable*()>([this, contents] { return Laid(contents); }); };
    ExpectAnswers({
        {"present on the floor", [&] { return Present(); }, false, "drrrrrrrrrrrrrr*"},
        {"free goods", Only(FreeGoodsManager::Get().freeGoodsRewardHandler.Get()), false, "drrrrrrrrrrrrrr*"},
        {"caller", [&] { return Dreamer(CustomerStateType::Calling); }, false, "drrrrrrrrrrrrrr*", true},
        {"courier with a reward", [&] {
             if (!Courier()) CallCourier();
             Prefs::SetHasOnlineDeliveryTutorialPlayed(true);
             // A press collects the reward, so it is set anew for each hand. It is what turns the
             // refusal for empty hands in the first test into an action here.
             Prefs::SetOnlineDeliveryReward(5);
             return scene.Find<DeliveryBoy>(); }, false, "drrrrrrrrrrrrrr*"},
        {"bag", [&] {
             Bag()->Owner()->SetPosition(kAhead);
             return Bag(); }, false, "drrrrrrrrrr rrr*"},
        {"stored box", [&] {
             ProductBox* box = Boxes().SpawnProductBox(ItemType::Flour);
             dynamic_cast<StorageRack*>(storage)->GetShelves()[1]->PlaceItem(*box);
             // The box needs the time to reach its place in the rack. Until then the look for a
             // place to stand would go by where it was on the way.
             world.Advance(1);
             return box; }, true, "d***rrrrrrrrrrr*"},
        {"box on the trolley", [&] {
             ProductBox* box = Boxes().SpawnProductBox(ItemType::Flour);
             static_cast<TrolleyStand*>(stand)->GetTrolley()->AddBoxes(*box, 0.1f);
             world.Advance(0.3);
             return box; }, true, "ddddddrrrrrrrrr "},
        {"batteries", laid({.orderType = OrderType::Battery, .quantity = 3}), true, "drrrrrrrrrrrrrr*"},
        {"wraps", laid({.itemIndex = 2, .orderType = OrderType::Film, .quantity = 2, .subCategoryIndex = 3}), true, "drrrrrrrrrrrrrr*"},
        {"till's box", laid({.itemIndex = 2, .orderType = OrderType::CashCounter, .subCategoryIndex = 2}), true, "drrrrrrrrrrrrrr*"},
        {"decoration's box", laid({.orderType = OrderType::Decor, .subCategoryIndex = int(DecorType::Snowman_Xmas)}), true, "drrrrrrrrrrrrrr*"},
        {"machine's box", laid({.orderType = OrderType::ArcadeMachine, .subCategoryIndex = 1}), true, "drrrrrrrrrrrrrr*"},
        {"second till", Only(secondTill), false, "drrrrrrrrrrrrrr*"},
        {"till with a cashier", Only(staffedTill), false, "r..............*"},
        {"open gate", [&] {
             auto* gate = scene.Find<Gate>();
             // TidyUp closes the gate after each press, so it has to be opened again here.
             gate->ShopOpenClose(true, true);
             return gate; }, false, "drrrrrrrrrrrrrr*"},
        {"tag of an empty shelf", [&] {
             ProductShelf& shelf = ShelfOf(RackType::DryRack, 0);
             // Emptying the shelf, assigning bread and destroying the item that comes with it
             // leaves a shelf with a product but no goods. Its tag then gives the same answers as
             // the shelf in the first test.
             shelf.ClearAllItems();
             shelf.SetData(1, ItemType::Bread, 0, 0);
             shelf.GetItem()->Destroy();
             return shelf.GetPriceTag(); }, false, "ddrrrdrrrrrrrrr*"},
        {"machine in the booth", Only(scene.Find<ArcadeMachineAsset>()), false, "drrrrrrrrrrrrrr*"},
        {"trolley without power", [&] {
             Trolley* trolley = static_cast<TrolleyStand*>(stand)->GetTrolley();
             // Empty hands are told why the trolley won't move, but the boxes in the next five
             // columns can still be loaded onto it.
             trolley->GetBatteryHandler()->Restore(1);
             return trolley; }, false, "rddddd......... "},
        {"VIP", [&] { return Vip(); }, false, "drrrrrrrrrrrrrr*"},
    });
}

namespace
{
struct FullHandsTest : ShoppersTest
{
    /// With a full box in the hands, to the till where somebody waits.
    ProductBox* ComeWithBoxToServe()
    {
        ProductBox* box = BoxAt(ItemType::Flour, {0, 0, 12});
        Take(*box);
        OneWhoCarries({{.itemType = ItemType::Bread, .price = 5}});
        // The customer must be waiting before the player walks up. With nobody in the queue, a
        // full box would be refused at the till, as the table above shows.
        EXPECT_TRUE(world.AdvanceUntil([&] { return till.HasWaitingCustomersInQueue(); }, 30));
        world.WalkUpTo(*till.Owner());
        world.Advance(0.2);
        return box;
    }
    CashCounterBase& till = *CashCounterManager::Get().GetCashCounter(CashCounterType::Fixed);
};
}

TEST_F(FullHandsTest, WhoComesToWaitingCustomersWithABoxSetsItDownOnHisSideAndServes)
{
    const ProductBox* box = ComeWithBoxToServe();
    EXPECT_EQ(Hub().CurrentVerb(), ActionVerb::Serve);
    world.Strike(Key::E);
    world.Advance(2);
    EXPECT_TRUE(Hands::anyCounterActivatedByUser);
    EXPECT_FALSE(Hub().interactionPicked || Hub().IsBoxInHold());
    // In the till's own space, x above 0.4 is the side where the box belongs, and y below 0.1
    // means that it is on the floor and not on the counter.
    const glm::vec3 place = till.Owner()->ToLocal(box->Owner()->Position());
    EXPECT_TRUE(place.x > 0.4f && place.y < 0.1f) << place.x << ", " << place.y;
}

TEST_F(FullHandsTest, ABoxThatIsSetDownToServeStaysOutOfTheRackBesideTheTill)
{
    // The rack is moved to the place beside the till that the box would otherwise take, and turned
    // with it, so the box has to go elsewhere but still within 2 m.
    constexpr glm::vec3 kWhereItWouldStand{1.35f, 0, 0.9f};
    RackOf(RackType::DryRack)->MainTransform()->SetPose(till.Owner()->ToWorld(kWhereItWouldStand), till.Owner()->Rotation());
    const ProductBox* box = ComeWithBoxToServe();
    world.Strike(Key::E);
    world.Advance(5); // what can't be reached would have been thrown out by then
    const glm::vec3 place = till.Owner()->ToLocal(box->Owner()->Position());
    EXPECT_TRUE(place.x > 0.4f && place.y < 0.1f && glm::length(place) < 2) << place.x << ", " << place.y << ", " << place.z;
}

TEST_F(FullHandsTest, FurnitureThatIsInUseSaysWhyItStays)
{
    ProductRack& rack = *RackOf(RackType::DryRack);
    world.WalkUpTo(*rack.Owner());
    // One customer at the rack is enough to keep it where it is. The count is set by hand, so
    // nobody has to walk there first.
    rack.customersOnRack = 1;
    world.Strike(Key::E, 0.5);
    EXPECT_EQ(Toast(), "FurnitureInUse"_text);
    rack.customersOnRack = 0;
    // The pause lets the first toast go. The longer press that follows lifts the rack once nobody
    // is using it.
    world.Advance(3);
    world.Strike(Key::E, 1.5);
    EXPECT_TRUE(Hub().IsBuildAssetInHold());
}
