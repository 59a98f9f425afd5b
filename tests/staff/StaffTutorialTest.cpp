/*
 * Follows a new owner through the lessons about staff, from buying the hiring service to the first
 * cashier and her first upgrade. StaffLesson clears away the lessons that would come first and
 * buys the service; Follow then waits for the guide's hand and does what it points at, while
 * HireAndLeave strings the steps together for either way of hiring. The later tests leave the path
 * on purpose, by hiring, firing or paying early, and check that no lesson is left hanging.
 */
#include "engine/storage/Storage.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/ItemType.h"
#include "game/guide/GuideHand.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/play/Gate.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/ShopManager.h"
#include "tests/computer/Computer.h"
#include "tests/staff/Staff.h"
#include "tests/texts/Words.h"

namespace Marrowby
{
using Engine::Tap;

namespace
{
/// A player of level 5 who has just bought the hiring service.
struct StaffLesson : Staff
{
    explicit StaffLesson(EMSExperienceType hiring = EMSExperienceType::CentralWithUpgrades) : Staff(hiring)
    {
        Prefs::SetUserXp(ShopDataManager::Get().GetShopLevelWiseMinXp(4));
        Prefs::SetCustomerSleepingInteractionTutorial(true); // learning to wake customers comes before everything else
        Prefs::SetCustomerCallingInteractionTutorial(true);
        Computer::Give(100, 40, 5);
        ShopAssetManager::Get().FillRackProduction(ItemType::None, false);
        ShopManager::Get().shopGate->ShopOpenClose(true, true); // otherwise the assistant has something more urgent to say
        // Buying comes last, when nothing more urgent is left, so that the lesson about staff can
        // start at once.
        Open(ShopPanelType::Services);
        Tap("Buy HiringEmployeeOrCashier");
    }

    void Open(ShopPanelType tab)
    {
        Computer::Frame().OpenShopPanel(tab);
        world.Advance(0.5);
    }

    /// Waits for the hand, which has to tap on that control, and presses it.
    void Follow(const char* control)
    {
        // The hand may still be moving or may point at nothing, so both are asked again until the
        // name fits, for four seconds at most. Tapping without this wait would pass even if the
        // hand pointed elsewhere.
        const auto* hand = Engine::World::Current().Find<GuideHand>();
        EXPECT_TRUE(world.AdvanceUntil([&] { return hand->Pressed() && hand->Pressed()->name == control; }, 4)) << control;
        Tap(control);
        world.Advance(0.5);
    }

    void ReadCard()
    {
        world.Advance(1);
        EXPECT_THAT(Engine::ShownTexts(), testing::Contains("Tutorial_EMSIntro"_text));
        world.Strike(Engine::Key::Enter, 1);
    }

    // With upgrades the card has to be read before the hand moves; with the slider one comes up
    // only after the computer is closed. The order of the steps therefore depends on the
    // experience.
    void HireAndLeave()
    {
        if (EMS::Get().experienceType == EMSExperienceType::CentralWithUpgrades) ReadCard();
        Follow("TabStaff");
        Follow("Hire");
        // While the lesson runs the new cashier cannot be sent away again.
        EXPECT_EQ(Engine::WhyNotTap(static_cast<const Engine::Widget*>(nullptr), "Fire"), "switched off");
        Follow("Close");
        world.Advance(3);
        if (EMS::Get().experienceType == EMSExperienceType::CentralWithSlider) ReadCard(); // that of the service
        EXPECT_FALSE(UIManager::Get().IsAnyPanelActive());
    }
};
}

TEST(StaffTutorialTest, TheHandLeadsToTheFirstCashierAndAfterHerFirstCustomerToAFreeUpgrade)
{
    StaffLesson lesson;
    lesson.HireAndLeave();
    // 100 less her first day of 18, so the service was not paid for in cash.
    EXPECT_EQ(Prefs::UserCash(), 82);
    lesson.Open(ShopPanelType::Employee);
    // The upgrade still has its price: it becomes free only with the lesson that follows her first
    // customer.
    EXPECT_THAT(Engine::ShownTexts(), testing::Contains("$50"));
    Tap("Close");

    ASSERT_TRUE(lesson.world.AdvanceUntil([] { return !AlertSystem::Get().pauseEmsUpgradeAlert; }, 240));
    lesson.world.Advance(2);
    // Opens another tab on purpose, so that the hand has to lead to the staff first.
    lesson.Open(ShopPanelType::Market);
    lesson.Follow("TabStaff");
    // With an empty purse the upgrade can only go through as a gift.
    Prefs::SetUserCash(0);
    lesson.Follow("UpgradeForCash");
    EXPECT_EQ(RecordOf(EmployeeType::Cashier)->statsLevel, 1);
    EXPECT_THAT(Engine::ShownTexts(), testing::Contains("$80")); // only one is free
    lesson.Follow("Close");
    EXPECT_FALSE(AlertSystem::Get().IsActive(AlertName::EmsTutorialUpgrade));
}

TEST(StaffTutorialTest, WithTheSliderHiringIsAllThereIsToLearn)
{
    StaffLesson lesson(EMSExperienceType::CentralWithSlider);
    lesson.HireAndLeave();
    // No lesson about an upgrade may follow here, and the Fire button works again.
    EXPECT_TRUE(AlertSystem::Get().IsEMSAlertsCompleted());
    lesson.Open(ShopPanelType::Employee);
    Tap("Fire");
    EXPECT_FALSE(EMS::Get().IsAnyEmployeeHired());
}

TEST(StaffTutorialTest, WhoHiresDuringAnotherLessonIsNotAskedToHireAgain)
{
    for (const EMSExperienceType hiring : {EMSExperienceType::CentralWithSlider, EMSExperienceType::CentralWithUpgrades})
    {
        SCOPED_TRACE(Engine::NameOf(hiring));
        // A lesson finished in the first round would otherwise count as done in the second.
        Engine::Storage::OpenInMemory();
        StaffLesson lesson(hiring);
        // Makes an earlier lesson open again, and resuming brings it up. The player then hires
        // while that one is still running.
        Engine::Preferences::Delete("Complete10Checkouts");
        AlertSystem::Get().ResumeActiveAlert();
        lesson.Open(ShopPanelType::Employee);
        Tap("Hire");
        // Stops the test if the other lesson was not running, since the check after it would then
        // prove nothing.
        ASSERT_TRUE(AlertSystem::Get().CompleteIfActive(AlertName::Complete10Checkouts));
        EXPECT_FALSE(AlertSystem::Get().IsActive(AlertName::EmsTutorialHire));
    }
}

TEST(StaffTutorialTest, WhoLetsTheFirstCashierGoAtOnceIsNotKeptFromLaterLessons)
{
    StaffLesson lesson;
    lesson.HireAndLeave();
    lesson.Open(ShopPanelType::Employee);
    Tap("Fire");
    lesson.world.Advance(1);
    // The lesson about the upgrade has nobody left to train; were it still active, it would hold
    // up those after it.
    EXPECT_FALSE(AlertSystem::Get().activeAlert);
}

TEST(StaffTutorialTest, WhoPaysForAnUpgradeBeforeBeingAskedIsNotAskedAnyMore)
{
    for (const EmployeeType type : {EmployeeType::Cashier, EmployeeType::ShopShelver})
    {
        SCOPED_TRACE(Engine::NameOf(type));
        Engine::Storage::OpenInMemory();
        StaffLesson lesson;
        lesson.HireAndLeave();
        // A second person at level 0, so that the upgrade can go to either of the two.
        Hire(EmployeeType::ShopShelver);
        lesson.Open(ShopPanelType::Employee);
        // 10 pays for neither upgrade, so the lesson has to be active still when the second round
        // begins. 90 covers the cashier's 50 and is exactly the shelver's price.
        for (const float cash : {10, 90})
        {
            EXPECT_TRUE(AlertSystem::Get().IsActiveAndNotCompleted(AlertName::EmsTutorialUpgrade));
            Prefs::SetUserCash(cash);
            // The number of the kind tells the buttons of the two cards apart.
            Tap("UpgradeForCash", int(type));
        }
        EXPECT_EQ(RecordOf(type)->statsLevel, 1);
        // Training either of them ends the lesson, not just training the cashier.
        EXPECT_FALSE(AlertSystem::Get().IsActive(AlertName::EmsTutorialUpgrade));
    }
}
}
