/*
 * Leads a player through the lessons on litter and spills and checks when each step is asked,
 * completed or passed over. The constructor clears the lesson marks, then Asks waits for a step,
 * Press does what it wants, and ShowsCard waits for the explaining card and closes it.
 * PickFirstLitter strings these together and leaves the player with a piece in hold and the bin as
 * the next step. Later tests disturb the same steps with a restart, an early trip to the bin, a
 * cleaner or the clean-up service.
 */
#include "game/foundation/types/AlertName.h"
#include "game/foundation/prefs/TaskPrefs.h"
#include "game/kit/TutorialPanelManager.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/play/UIManager.h"
#include "game/services/cleaning/CleaningTutorial.h"
#include "tests/guide/Tasks.h"
#include "tests/services/cleaning/DirtyStore.h"
#include "tests/texts/Words.h"

namespace Marrowby
{
namespace
{
using Engine::Key;

struct CleaningTutorialTest : DirtyStoreTest
{
    CleaningTutorialTest() { for (const char* mark : kLessonMarks) Engine::Preferences::Delete(mark); }

    bool Asks(AlertName step)
    {
        return world.AdvanceUntil([step] { return AlertSystem::Get().IsActiveAndNotCompleted(step); }, 5);
    }
    void Press(const glm::vec3& point)
    {
        Aim(point);
        world.Strike(Key::E);
        world.Advance(1);
    }
    /// And closes it.
    bool ShowsCard()
    {
        // Any panel ends the wait, so the text is checked apart. When none opens, the 3 seconds
        // have passed in the store as well.
        if (!world.AdvanceUntil([] { return UIManager::Get().IsAnyPanelActive(); }, 3)) return false;
        world.Advance(1);
        EXPECT_THAT(Engine::ShownTexts(), testing::Contains("Tutorial_Cleaning"_text));
        TutorialPanelManager::Get().CloseTutorialPanel();
        world.Advance(1);
        return true;
    }
    void PickFirstLitter()
    {
        const Litter& litter = Drop(0, 2);
        ASSERT_TRUE(Asks(AlertName::LitterPick));
        Aim(litter.Owner()->Position());
        EXPECT_TRUE(ShowsCard());
        Press(litter.Owner()->Position());
        ASSERT_TRUE(Asks(AlertName::LitterDump));
    }
};

TEST_F(CleaningTutorialTest, ACardExplainsTheFirstLitterWhichThenLeadsToTheGreenBin)
{
    PickFirstLitter();
    StandAt(Places::kRecycleBin + glm::vec3(0, 0, 1.6f));
    // At this step the press on kBin leaves the litter in hold, and the one on kRecycleBin
    // completes the lesson.
    Press(Places::kBin + glm::vec3(0, 0.6f, 0));
    EXPECT_TRUE(Hub().IsLitterInHold());
    Press(Places::kRecycleBin + glm::vec3(0, 0.6f, 0));
    EXPECT_TRUE(AlertSystem::Get().IsLitterAlertsCompleted());
    EXPECT_FALSE(ShowsCard());
}

TEST_F(CleaningTutorialTest, TheCardWaitsForAPanelThatWasOpenedMeanwhile)
{
    world.Strike(Key::M, 0.5);
    Aim(Drop(0, 2).Owner()->Position());
    world.Advance(3);
    // ShowsCard would take the open panel for the card, so its absence is read from the shown
    // texts.
    EXPECT_THAT(Engine::ShownTexts(), testing::Not(testing::Contains("Tutorial_Cleaning"_text)));
    world.Strike(Key::Escape, 0.5);
    EXPECT_TRUE(ShowsCard());
}

TEST_F(CleaningTutorialTest, ARestartOnTheWayToTheBinEndsTheLesson)
{
    PickFirstLitter();
    Restart();
    EXPECT_FALSE(ShowsCard());
    EXPECT_TRUE(AlertSystem::Get().IsLitterAlertsCompleted());
}

TEST_F(CleaningTutorialTest, WhoBinsTheFirstLitterBeforeItsLessonIsNotSentToAnEmptyFloor)
{
    // Puts the guide back on an earlier step, so the piece is picked and binned before its lesson
    // begins.
    Engine::Preferences::Delete("Complete10Checkouts");
    AlertSystem::Get().ResumeActiveAlert();
    Press(Drop(0, 2).Owner()->Position());
    StandAt(Places::kBin + glm::vec3(0, 0, 1.6f));
    Press(Places::kBin + glm::vec3(0, 0.6f, 0));
    ASSERT_TRUE(Cleaning().ShopIsCleaned() && !Hub().IsLitterInHold());
    // True only if that step was still the active one. Nothing follows it, as there is no litter
    // left to teach with.
    ASSERT_TRUE(AlertSystem::Get().CompleteIfActive(AlertName::Complete10Checkouts));
    world.Advance(1);
    EXPECT_FALSE(AlertSystem::Get().activeAlert);
}

TEST_F(CleaningTutorialTest, TheFirstSpillAsksForTheMopAndOnlyThePlayersOwnWorkEndsTheLesson)
{
    ProductRack& fridge = Build(RackType::Fridge);
    // Cleaned with true, as by a cleaner, the spill leaves the lesson open, so the step is still
    // asked for.
    Spills().GenerateSpill(fridge).CleanTheSpillage(true);
    ASSERT_TRUE(Asks(AlertName::Spillage_spill));
    const glm::vec3 middle = Spills().GenerateSpill(fridge).Owner()->Position();
    world.Advance(2);
    Press(middle + glm::vec3(0, 0, 0.1f));
    ASSERT_TRUE(Asks(AlertName::Spillage_clean));
    EXPECT_FALSE(CleaningTutorial::IsSpillClean());
    // The tool tests allow the first mop 5.7 seconds, so 6 are enough.
    world.Strike(Key::E, 6);
    EXPECT_TRUE(AlertSystem::Get().IsSpillAlertsCompleted() && CleaningTutorial::IsSpillClean());
}

TEST_F(CleaningTutorialTest, TheCleanUpServiceEndsBothLessonsBecauseTheirDirtIsGone)
{
    Drop(0, 2);
    ASSERT_TRUE(Asks(AlertName::LitterPick));
    Spills().GenerateSpill(Build(RackType::Fridge));
    world.Advance(3);
    Cleaning().DiscardAllLitterAndSpill();
    world.Advance(3);
    using enum AlertName;
    for (const AlertName step : {LitterPick, LitterDump, Spillage_spill, Spillage_clean})
        EXPECT_TRUE(AlertSystem::Get().IsStepCompleted(step) && !AlertSystem::Get().IsActive(step)) << Engine::NameOf(step);
}

TEST_F(CleaningTutorialTest, TheGoalOfTheFirstSpillIsReachedWithTheNextWhenTheCleanUpServiceTookThat)
{
    ReachLevel(world, 10);
    ProductRack& fridge = Build(RackType::Fridge);
    for (const bool isCleaner : {false, true})
    {
        // Takes back marks and goal, or the second round would start with the goal already done.
        for (const char* mark : {"Spillage_spill", "Spillage_clean", "SpillClean"}) Engine::Preferences::Delete(mark);
        Prefs::SetKeyTaskEnum(KeyTaskType::Mechanic, "CleaningSpills", KeyTaskStatus::Locked);
        Prefs::SetKeyTaskProgressInt(KeyTaskType::Mechanic, 0, "CleaningSpills");
        // The service takes this spill and the goal stays at 0/1. The next one reaches it whether
        // the player or a cleaner wipes it.
        Spills().GenerateSpill(fridge);
        Cleaning().DiscardAllLitterAndSpill();
        world.Advance(2);
        ASSERT_THAT(CardsOf(Goals()), testing::Contains("CleaningSpills 0/1"));

        if (isCleaner) CleaningTutorial::OnCleanerMops();
        Spills().GenerateSpill(fridge).CleanTheSpillage(isCleaner);
        EXPECT_THAT(CardsOf(Goals()), testing::Contains("CleaningSpills done")) << isCleaner;
    }
}
}
}
