/*
 * Plays the animators of customers, shelvers and cleaners and counts the events that they raise in
 * a given time. A test sets the parameters or triggers that choose a movement, and Count then
 * subscribes its counters, runs the application's clock and returns the totals in the order of the
 * event names.
 */
#include "engine/Application.h"
#include "engine/animation/AnimationLibrary.h"
#include "engine/animation/Animator.h"

using namespace Engine;
using testing::ElementsAre;

namespace
{
struct Counter : Component
{
    int count = 0;
    void Hear() { ++count; }
};

struct PeopleAnimationTest : testing::Test
{
    Application app;
    Object* person = World::Current().Create("Person");

    /// How often each event comes within that many seconds.
    std::vector<int> Count(Animator& animator, std::initializer_list<std::string_view> events, double seconds)
    {
        std::vector<Counter*> counters;
        for (const std::string_view event : events)
        {
            // A counter of its own for each event keeps the totals apart, and new ones in each
            // call make them start at 0. They subscribe before the clock runs, so that nothing
            // raised in the first frame is missed.
            counters.push_back(person->Add<Counter>());
            animator.On(event, counters.back(), &Counter::Hear);
        }
        app.Advance(seconds);
        std::vector<int> counts;
        for (const Counter* c : counters) counts.push_back(c->count);
        return counts;
    }
};
}

TEST_F(PeopleAnimationTest, ACustomerTakesOneItemFromEveryKindOfShelfAndPutsItAway)
{
    for (const float shelf : {0.0f, 0.25f, 0.5f, 0.75f, 1.0f})
    {
        auto* animator = person->Add<Animator>("Customer");
        animator->Set("MainState", 0);
        animator->Set("PickType", shelf);
        animator->SetTrigger("PickBlend_Trigger");
        EXPECT_THAT(Count(*animator, {"PickItemInHand", "DropItemInBag"}, 4), ElementsAre(1, 1)) << shelf;
    }
}

TEST_F(PeopleAnimationTest, ShelversLiftOneBoxForEachOrderAndCleanersPickOn)
{
    for (const std::string_view kind : {"ShopShelver", "StorageShelver"})
    {
        auto* animator = person->Add<Animator>(kind);
        animator->Set("IsWorking", true);
        // IsWorking stays true for all five seconds, and still only one box may be lifted.
        EXPECT_THAT(Count(*animator, {"PickBoxInHand"}, 5), ElementsAre(1)) << kind;
    }
    auto* cleaner = person->Add<Animator>("Cleaner");
    cleaner->Set("IsWorking", true);
    cleaner->Set("WorkType", 1);
    // The time comes from the clip itself, so two full rounds are measured even if its length
    // changes. The clip has to exist, since the result is used unchecked.
    const double twice = 2 * AnimationLibrary::Game().FindClip("PickTrash")->seconds;
    EXPECT_THAT(Count(*cleaner, {"PickTrash", "HideTrash"}, twice), ElementsAre(2, 2));
}

TEST_F(PeopleAnimationTest, AtTheSelfCheckoutEveryItemIsTakenScannedAndPacked)
{
    auto* animator = person->Add<Animator>("Customer");
    animator->Set("MainState", 8);
    animator->SetTrigger("SelfCheckout_Trigger");
    EXPECT_THAT(Count(*animator, {"PickCheckoutItemInHand", "ScanCheckoutItemInHand", "DropCheckoutItemInBag"}, 4), ElementsAre(1, 1, 1));
    // The same animator goes on from packing to paying, so this also checks that the card can
    // follow the items.
    animator->SetTrigger("ScanCard_Trigger");
    EXPECT_THAT(Count(*animator, {"ScanCheckoutCardInHand"}, 4), ElementsAre(1));
}
