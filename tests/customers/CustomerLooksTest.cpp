/*
 * Checks how customers look and what their bubbles say at given moments of simulated time. A test
 * puts up a Mannequin, starts a popup or an animation on it, advances the world and then reads the
 * bubble, the mood, the models or the animation events it has noted. Tests of where a remark or
 * thought is drawn also turn the player's view and put objects in front of it. The face, product
 * and remark of a popup follow one another, so the seconds passed to Advance place a check before
 * or after such a change.
 */
#include "engine/animation/Animator.h"
#include "engine/text/Icons.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Screen.h"
#include "engine/visual/Stage.h"
#include "engine/visual/WorldText.h"
#include "game/customers/CustomerAnimationHandler.h"
#include "game/customers/CustomerFigure.h"
#include "game/customers/CustomerOutline.h"
#include "game/customers/CustomerPopupHandler.h"
#include "game/economy/ShopDataManager.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/models/people/InFrontOfPeople.h"
#include "game/models/people/ReactionBubble.h"
#include "game/models/people/ThoughtBubble.h"
#include "tests/customers/Shoppers.h"

namespace Marrowby
{
using testing::AnyOf;
using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
/// Stands where it is put, and only notes what its clips tell it.
struct Mannequin : NormalCustomer
{
    // The event goes no further than the list. Walk switches are left out because they would mix
    // with the events that tests compare in exact order.
    void OnAnimationEventTriggered(CustomerAnimationEventType eventType, float) override
    {
        if (eventType != CustomerAnimationEventType::WalkAnimSwitch) heard.push_back(eventType);
    }
    std::vector<CustomerAnimationEventType> heard;
};

class CustomerLooksTest : public ShoppersTest
{
protected:
    using Mood = PersonLook::Mood;

    // Each call adds another customer at the same spot, two metres along z and unturned; earlier
    // ones stay until they are destroyed. Movement is switched off after Initialize, so that the
    // test alone decides where they stand.
    static Mannequin& Stand(const CustomerSkinData& skin = {})
    {
        auto* mannequin = Engine::World::Current().Create("Mannequin")->Add<Mannequin>();
        mannequin->Initialize(CustomerStateType::Roaming, skin, {});
        mannequin->SetMovementStatus(false);
        mannequin->Owner()->SetPose({0, 0, 2}, {1, 0, 0, 0});
        mannequin->Animation().SwitchToAnimation(CustomerAnimationType::Idle);
        return *mannequin;
    }
    /// Until there is something to say about the wait.
    Mannequin& StandInLine()
    {
        Mannequin& customer = Stand();
        customer.Owner()->SetPosition({0, 0, 4});
        customer.Popups().ShowPopUp(CustomerPopupType::WaitingForCashCounter, 30, true);
        world.Advance(6);
        return customer;
    }
    static ReactionBubble& BubbleOf(const CustomerBase& customer) { return *customer.Owner()->GetInChildren<ReactionBubble>(true); }
    // Finds a model by its owner's name and gives null if none is shown, so a test can use the
    // result as a yes or no. A model faded to opacity 0 is still found.
    static Engine::Object* Shown(const CustomerBase& customer, std::string_view name)
    {
        for (const auto* model : customer.Owner()->GetAllInChildren<Engine::Model>())
            if (model->Owner()->name == name) return model->Owner();
        return nullptr;
    }
};
}

TEST(CustomerSkinTest, EveryFaceThatACouponMayShowExistsAndLooksLikeNoOther)
{
    // A head is reduced to the height and the green of each of its solids, in order. Two faces
    // with the same list would collide in the set, where insert reports false for the second.
    std::set<std::vector<float>> heads;
    for (const GenderType gender : {GenderType::Female, GenderType::Male})
        for (int type = 0; type < Engine::kCountOf<CustomerSkinType>; ++type)
        {
            std::vector<float> head;
            for (const Solid& s : HeadOf(LookOf(gender, CustomerSkinType(type)))) head.insert(head.end(), {s.position.y, s.colour.g});
            EXPECT_TRUE(heads.insert(head).second) << int(gender) << " " << type;
            EXPECT_TRUE(Engine::Icons::Find(FaceSprite(gender, CustomerSkinType(type))));
        }
}

TEST_F(CustomerLooksTest, AComplaintIsRefusedAfterAnEarlierOneUnlessThatIsIgnoredAndOnlyAShownOneDecidesSatisfaction)
{
    // The second case has reacted before and does not ignore it, so nothing is shown and
    // satisfaction stays. The third ignores it and is shown, which costs the satisfaction; the
    // fourth does the same with keepSatisfied and loses nothing.
    struct Case { bool isReacted, ignorePrevReact, keepSatisfied, isShown, isSatisfied; };
    for (const Case& c : {Case{false, false, false, true, false}, Case{true, false, false, false, true},
                          Case{true, true, false, true, false}, Case{true, true, true, true, true}})
    {
        Mannequin& customer = Stand();
        customer.ShoppingData().isReacted = c.isReacted;
        EXPECT_EQ(customer.Popups().ShowPopUp(CustomerPopupType::UncleanedStore, 10, c.ignorePrevReact, c.keepSatisfied), c.isShown);
        EXPECT_EQ(BubbleOf(customer).IsOpen(), c.isShown);
        customer.Popups().HidePopup();
        // The mood is read after the bubble has gone, because an open complaint makes even a
        // satisfied customer look sad.
        world.Advance(6);
        EXPECT_EQ(customer.ShoppingData().isSatisfied, c.isSatisfied);
        EXPECT_EQ(customer.Figure().Mood(), c.isSatisfied ? Mood::Content : Mood::Sad);
    }
}

TEST_F(CustomerLooksTest, WhoMissesAProductShowsAFaceThenAfter2SecondsTheProductAndFrom5To25SecondsARemark)
{
    Mannequin& customer = Stand();
    const ReactionBubble& bubble = BubbleOf(customer);
    customer.ShoppingData().itemToFound = ItemType::Apple;
    customer.Popups().ShowPopUp(CustomerPopupType::ProductNotFound, 90);
    // The checks fall at 1.9, 4.9, 5.1 and 45 seconds: just before the product replaces the face,
    // just before and just after the remark begins, and long after it has ended.
    world.Advance(1.9);
    EXPECT_THAT(bubble.Icon(), AnyOf("😠", "😕", "😞", "😱", "😢"));
    EXPECT_EQ(customer.Owner()->GetInChildren<Engine::Animator>()->State(), "NotFoundReaction");
    world.Advance(3);
    EXPECT_EQ(bubble.Icon(), ShopDataManager::Get().GetItemIcon(ItemType::Apple));
    EXPECT_THAT(bubble.Remark(), IsEmpty());
    world.Advance(0.2);
    EXPECT_THAT(bubble.Remark(), testing::HasSubstr(" ")) << "a sentence, not the name of a term";
    world.Advance(39.9);
    EXPECT_THAT(bubble.Remark(), IsEmpty());
    EXPECT_NEAR(bubble.Fill(), 0.555f, 0.005f);
}

TEST_F(CustomerLooksTest, WhoComplainsDoesNotSmileEvenIfStillSatisfied)
{
    Mannequin& customer = Stand();
    // The last argument keeps the customer satisfied, so the sad face comes from the open
    // complaint alone, and not even ShowLiking changes it before the popup is hidden.
    customer.Popups().ShowPopUp(CustomerPopupType::WaitingForCashCounter, 30, true, true);
    world.Advance(8);
    EXPECT_EQ(customer.Figure().Mood(), Mood::Sad);
    customer.Popups().ShowLiking();
    EXPECT_EQ(customer.Figure().Mood(), Mood::Sad);
    customer.Popups().HidePopup();
    world.Advance(3);
    EXPECT_EQ(customer.Figure().Mood(), Mood::Content);
}

TEST_F(CustomerLooksTest, ARemarkKeepsBelowTheHudAndWaitsWhileAnEarlierOneIsInItsPlace)
{
    const Engine::Stage stage;
    Mannequin &first = Stand(), &second = Stand();
    // The two stand 0.3 metres apart, so their remarks want the same part of the screen. The first
    // complains six seconds earlier and so has the place.
    first.Owner()->SetPosition({0.3f, 0, 4});
    second.Owner()->SetPosition({0.6f, 0, 3.8f});
    for (Mannequin* customer : {&first, &second})
    {
        customer->Popups().ShowPopUp(CustomerPopupType::WaitingForCashCounter, 30, true);
        world.Advance(6);
    }
    // Looking down at 0.4 moves the heads up in the view, where the remark would run into the HUD
    // if its height were not limited.
    for (const float height : {1.68f, 0.4f}) // of what the player looks at
    {
        world.LookAt({0, height, 4});
        world.Advance(0.5);
        ASSERT_TRUE(BubbleOf(first).RemarkArea());
        EXPECT_LT(BubbleOf(first).RemarkArea()->high.y, 830);
        EXPECT_FALSE(BubbleOf(second).RemarkArea());
    }
    first.Popups().HidePopup();
    world.Frame();
    EXPECT_TRUE(BubbleOf(second).RemarkArea());
}

TEST_F(CustomerLooksTest, AtTheSidesOfTheViewARemarkStaysWholeAboveTheHead)
{
    const Engine::Stage stage;
    AlertSystem::Get().EnableAssistant(false); // he would be in front of it
    Mannequin& customer = StandInLine();
    const Engine::Camera& camera = *Engine::Camera::Live();
    // Looking to one side moves the customer towards the opposite edge of the view, where a remark
    // centred on the head would be cut off.
    for (const float aside : {-3.7f, 0.0f, 3.7f}) // metres from the customer to what the player looks at
    {
        world.LookAt({aside, 1.68f, 4});
        world.Advance(0.5);
        ASSERT_TRUE(BubbleOf(customer).RemarkArea()) << aside;
        const Engine::Rect area = *BubbleOf(customer).RemarkArea();
        EXPECT_GT(area.low.x, -1) << aside;
        EXPECT_LT(area.high.x, Engine::Screen::Units().x + 1) << aside;
        const auto bars = BubbleOf(customer).Owner()->GetAllInChildren<Engine::WorldText>();
        const auto bar = std::ranges::find(bars, "Remark", [](const Engine::WorldText* text) { return text->Owner()->name; });
        EXPECT_NEAR(camera.WorldToScreen((*bar)->Owner()->Position()).x, area.Centre().x, 2) << aside;
    }
}

TEST_F(CustomerLooksTest, ARemarkMovesAsideForWhatStandsInFrontOfItAndWaitsWhereItHasNoRoom)
{
    const Engine::Stage stage;
    Mannequin& customer = StandInLine();
    BubbleOf(customer).ShowRemark("Hello? Anybody?"); // a long one has no room beside the board
    world.LookAt({0, 1.68f, 4});
    world.Advance(0.5);
    ASSERT_TRUE(BubbleOf(customer).RemarkArea());
    const Engine::Rect before = *BubbleOf(customer).RemarkArea();

    const Engine::Object& eye = *Engine::Camera::Live()->Owner();
    Engine::Object* board = Engine::World::Current().Create("Board");
    board->Add<InFrontOfPeople>(glm::vec2(0.1f, 2));
    // One metre ahead of the eye and a little to the left, so the board covers the remark's place
    // but leaves room on the right.
    board->SetPose(eye.ToWorld({-0.12f, 0, 1}), eye.Rotation());
    ASSERT_TRUE(InFrontOfPeople::Areas().back().Overlaps(before));
    world.Frame();
    ASSERT_TRUE(BubbleOf(customer).RemarkArea());
    EXPECT_GT(BubbleOf(customer).RemarkArea()->low.x, before.low.x);
    EXPECT_FALSE(BubbleOf(customer).RemarkArea()->Overlaps(InFrontOfPeople::Areas().back()));

    // In the middle of the view the board leaves too little room on either side, so the remark
    // waits.
    board->SetPose(eye.ToWorld({0, 0, 1}), eye.Rotation());
    world.Frame();
    EXPECT_FALSE(BubbleOf(customer).RemarkArea());
}

TEST_F(CustomerLooksTest, ARemarkMovesOutFromBehindFurnitureThatHidesAPartOfIt)
{
    const Engine::Stage stage;
    Mannequin& customer = StandInLine();
    BubbleOf(customer).ShowRemark("Hello? Anybody?");
    world.LookAt({0, 1.68f, 4});
    const Engine::Object& eye = *Engine::Camera::Live()->Owner();
    Engine::Object* rack = Engine::World::Current().Create("Rack");
    rack->SetLayer(Engine::kLayerShelf);
    rack->Add<Engine::BoxCollider>(glm::vec3(0.6f, 2, 0.1f));
    // The rack is 0.6 metres wide, so around -0.4 it reaches from -0.7 to -0.1. The remark has to
    // begin to the right of that last edge, which is the rack's local point 0.3 used below.
    rack->SetPose(eye.ToWorld({-0.4f, 0, 1}), eye.Rotation());
    world.Advance(0.5);
    ASSERT_TRUE(BubbleOf(customer).RemarkArea());
    EXPECT_GT(BubbleOf(customer).RemarkArea()->low.x, Engine::Camera::Live()->WorldToScreen(rack->ToWorld({0.3f, 0, 0})).x);

    // Now it reaches from -0.3 to 0.3 and covers the middle, so the remark waits instead of
    // showing in part.
    rack->SetPosition(eye.ToWorld({0, 0, 1}));
    world.Advance(0.5);
    EXPECT_FALSE(BubbleOf(customer).RemarkArea());
}

TEST_F(CustomerLooksTest, AThoughtWaitsWhileWordsOfTheHudWouldHideAPartOfIt)
{
    const Engine::Stage stage;
    auto* thought = Engine::World::Current().Create("Thinker")->Add<ThoughtBubble>();
    thought->Owner()->SetPosition({0, 1.84f, 4});
    thought->Show({"🔍", "🍎"});
    world.LookAt({0, 1.68f, 4});
    world.Advance(0.5);
    EXPECT_TRUE(thought->IsSeen());

    const Engine::Object& eye = *Engine::Camera::Live()->Owner();
    Engine::Object* words = Engine::World::Current().Create("Words");
    words->Add<InFrontOfPeople>(glm::vec2(0.2f, 0.5f));
    for (const float aside : {-0.15f, 0.15f}) // metres, of those a metre away: they reach over one end of the bubble
    {
        words->SetPose(eye.ToWorld({aside, 0, 1}), eye.Rotation());
        world.Advance(0.3);
        EXPECT_FALSE(thought->IsSeen()) << aside;
    }
    words->SetActive(false);
    world.Advance(0.3);
    EXPECT_TRUE(thought->IsSeen());
}

TEST_F(CustomerLooksTest, NothingOfAnEarlierPopupSpoilsTheNextOneOrTheNextVisit)
{
    Mannequin& customer = Stand();
    const ReactionBubble& bubble = BubbleOf(customer);
    customer.ShoppingData().itemToFound = ItemType::Apple;
    for (const double after : {1.0, 2.05}) // before the product comes, and while it does
    {
        customer.Popups().ShowAndHidePopup(CustomerPopupType::ProductNotFound, 8);
        world.Advance(after);
        customer.Popups().ShowSimplePopup(CustomerPopupType::Stuck);
        // Ten seconds are longer than the 8 after which the first popup would hide itself and the
        // 5 after which it would make a remark, so a leftover timer of it would show here.
        world.Advance(10);
        EXPECT_TRUE(bubble.IsOpen());
        EXPECT_EQ(bubble.Icon(), "😵");
        EXPECT_THAT(bubble.Remark(), IsEmpty());
    }
    customer.Popups().ShowAndHidePopup(CustomerPopupType::UncleanedStore, 8);
    world.Advance(8.1);
    EXPECT_FALSE(bubble.IsOpen());

    customer.Popups().ShowAndHidePopup(CustomerPopupType::UncleanedStore, 120);
    customer.DisableCustomer();
    customer.EnableCustomer();
    EXPECT_FALSE(bubble.IsOpen());
}

TEST_F(CustomerLooksTest, TheHandTakesAUnitAtTheHeightOfItsShelfAndThenDropsIt)
{
    const Engine::Stage stage;
    struct Case { ShelfLevelType level; float height; };
    for (const Case& c : {Case{ShelfLevelType::Level1, 0.35f}, Case{ShelfLevelType::Level2, 0.75f}, Case{ShelfLevelType::Level3, 1.15f},
                          Case{ShelfLevelType::Level4, 1.5f}, Case{ShelfLevelType::Freezer, 0.8f}})
    {
        Mannequin& customer = Stand();
        customer.Animation().SwitchPickType(c.level);
        // Stops in the frame in which the clip reports the pick, so the hand is measured at that
        // very moment. The 0.17 allowed below still keeps the numbered levels apart: 1.15 + 0.17 =
        // 1.32 stays under 1.5 - 0.17 = 1.33.
        ASSERT_TRUE(world.AdvanceUntil([&] { return !customer.heard.empty(); }, 1));
        EXPECT_NEAR(customer.Figure().rightHandPoint->Position().y, c.height, 0.17f) << int(c.level);
        world.Advance(5);
        EXPECT_THAT(customer.heard, ElementsAre(CustomerAnimationEventType::PickItemInHand, CustomerAnimationEventType::DropItemInBag));
    }
}

TEST_F(CustomerLooksTest, AtASelfCheckoutTheCardComesOutAndIsScannedOnceEvenStraightAfterTheLastUnit)
{
    using enum CustomerAnimationEventType;
    Mannequin& customer = Stand();
    const Engine::Object& card = *customer.paymentMethodWiseProps[size_t(PaymentMethods::CreditCard)]->Owner();
    customer.Animation().SwitchToAnimation(CustomerAnimationType::SelfCheckout);
    // Three events make up one unit: picked, scanned and dropped. ScanCard then follows in the
    // same frame as the drop, the earliest moment after the last unit.
    world.AdvanceUntil([&] { return customer.heard.size() == 3; }, 3);
    customer.Animation().ScanCard();
    world.AdvanceUntil([&] { return customer.heard.size() == 4; }, 3);
    EXPECT_TRUE(card.IsActive() && card.IsIn(customer.Figure().rightHandPoint.Get()));
    world.Advance(10);
    EXPECT_FALSE(card.IsActive());
    EXPECT_THAT(customer.heard, ElementsAre(PickCheckoutItemInHand, ScanCheckoutItemInHand, DropCheckoutItemInBag, ScanCheckoutCardInHand));
}

TEST_F(CustomerLooksTest, InEveryGaitAndAtEverySpeedTheFootOnTheGroundStaysBehindAndWhoIsHeldUpStands)
{
    const Engine::Stage stage;
    for (const std::string_view gait : {"", "Skip", "Hurry", "Swagger", "Plod"})
        for (const float speed : {0.7f, 2.0f})
        {
            Mannequin& customer = Stand({.animator = gait});
            const Engine::Object& shin = *customer.Owner()->GetInChildren<PersonJoints>()->knees[PersonJoints::kLeft];
            customer.Animation().SwitchToAnimation(CustomerAnimationType::Walk);
            // While the foot moves back below the body, it should do so as fast as the body moves forward.
            float wentBack = 0, wentOn = 0, before = 0;
            for (int frame = 0; frame < 240; ++frame)
            {
                const float step = speed * float(TestWorld::kFrame);
                customer.Owner()->SetPosition(customer.Owner()->Position() + glm::vec3(0, 0, step));
                world.Frame();
                // A point 0.37 metres below the knee joint stands for the foot. In the customer's
                // own space it moves back while it is on the ground and forward while it swings.
                const float ahead = customer.Owner()->ToLocal(shin.ToWorld({0, -0.37f, 0})).z;
                // The first frames are left out while the walk gets going. On the ground the foot
                // should fall back as far as the body gets ahead: at 2 metres a second, half a
                // second of contact adds 1 metre to both sums, which makes the ratio 1.
                if (frame > 30 && ahead < before) wentBack += before - ahead, wentOn += step;
                before = ahead;
            }
            EXPECT_NEAR(wentBack / wentOn, 1, 0.15f) << "feet slide over the ground: " << gait << " " << speed;
            // Nothing sets the animation back to Idle here; standing still for 0.3 seconds has to
            // do that.
            world.Advance(0.3);
            EXPECT_EQ(customer.Owner()->GetInChildren<Engine::Animator>()->State(), "Idle");
            customer.Owner()->DestroyImmediate();
        }
}

TEST_F(CustomerLooksTest, TheManWithTheCoffeePutsItAwayForABasketAndAPhoneGoesWithTheCall)
{
    Mannequin& man = Stand({GenderType::Male, CustomerSkinType::SkinB});
    EXPECT_TRUE(Shown(man, "Coffee"));
    man.Animation().SwitchWalkType(CustomerWalkType::WithBasket);
    EXPECT_FALSE(Shown(man, "Coffee"));
    man.Animation().SwitchWalkType(CustomerWalkType::Simple);
    EXPECT_TRUE(Shown(man, "Coffee"));

    man.Animation().SwitchToAnimation(CustomerInteractionType::Calling);
    world.Advance(0.1);
    EXPECT_TRUE(Shown(man, "Phone"));
    man.Animation().SwitchToAnimation(CustomerAnimationType::Walk);
    EXPECT_FALSE(Shown(man, "Phone"));
}

TEST_F(CustomerLooksTest, WhoStandsCloserThanAnArmsLengthIsGoneWithAllTheyCarryUntilTheyHandItOn)
{
    const Engine::Stage stage;
    Mannequin& customer = Stand();
    Engine::Object* unit = ShopDataManager::Get().GetItemTransform(ItemType::Apple);
    // Hung below the figure, the apple counts as carried and has to fade with the customer, though
    // it is no part of the figure itself.
    unit->SetParent(customer.Figure().cartArt.Get());
    customer.Figure().ShowBasket(true);
    const auto opacityOf = [](const Engine::Object* thing) { return thing->GetInChildren<Engine::Model>()->Opacity(); };
    customer.Owner()->SetPosition(world.At() + glm::vec3(0, 0, 0.8f));
    world.Advance(0.5);
    EXPECT_EQ(opacityOf(Shown(customer, "Head")), 1);
    customer.Owner()->SetPosition(world.At() + glm::vec3(0, 0, 0.6f));
    world.Advance(0.5);
    EXPECT_EQ(opacityOf(Shown(customer, "Head")), 0);
    EXPECT_EQ(opacityOf(unit), 0);
    EXPECT_THAT(Shown(customer, "Goods")->Get<Engine::Model>()->Solids(), testing::Not(IsEmpty()));
    // The customer is still too close at this point, so the apple can reappear only because it no
    // longer hangs on them.
    unit->SetParent(nullptr);
    world.Advance(0.1);
    EXPECT_EQ(opacityOf(unit), 1);
}

TEST_F(CustomerLooksTest, ACustomerCanBeTappedOnlyWhileOutlinedAndKeepsTheOutlineWhenThePlayerLooksAway)
{
    Mannequin& customer = Stand();
    CustomerOutline& outline = customer.Figure().Outline();
    const glm::vec3 chest = customer.Owner()->Position() + glm::vec3(0, 1, 0);
    world.LookAt(chest);
    world.Touch(chest);
    EXPECT_FALSE(world.log.Contains("Customer clicked"));

    outline.EnableOutline(true);
    world.Advance(0.2);
    world.Touch(chest);
    EXPECT_TRUE(world.log.Contains("Customer clicked"));
    for (const float distance : {2.0f, 5.0f})
    {
        // Drops the height of the chest and steps back along z: with the chest at (0, 1, 2), a
        // distance of 2 puts the player at (0, 0, 0) and 5 at (0, 0, -3).
        world.Player()->SetPosition(chest * glm::vec3(1, 0, 1) - glm::vec3(0, 0, distance));
        for (const glm::vec3& point : {chest, glm::vec3(9, 1, 0)})
        {
            world.LookAt(point);
            world.Advance(0.2);
        }
        EXPECT_TRUE(outline.OutlineIsHighlighted()) << distance;
    }
}
}
