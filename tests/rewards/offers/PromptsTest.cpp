/*
 * Plays the store day after day and notes which panels open by themselves: the gift path, the chat
 * prompt or the rating prompt. One fixture runs on the shipped tables and the one derived from it
 * on tables of its own, so that exact days and amounts can be expected. Both start at the intro
 * level of the record. Addresses the game wants to open are collected in a list, while time passes
 * just as far as the helpers advance it.
 */
#include "game/rewards/offers/OfferPanel.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/SettingsPrefs.h"
#include "tests/rewards/offers/Offers.h"
#include "tests/texts/Words.h"
#include "tests/world/OwnTables.h"
#include "tests/world/RemoteRecord.h"

namespace Marrowby
{
namespace
{
using testing::ElementsAre;
using testing::Pair;

class ShippedPromptsTest : public OffersTest
{
protected:
    ShippedPromptsTest()
    {
        // Has to come before StartAt, because the start derives the level from the stored
        // experience.
        SetLevel(RemoteRecord<RollingOffersAbTest>().introLevel);
        StartAt("2026-06-01 10:00");
    }
    /// Each with its day, up to day 16.
    std::vector<std::pair<int, std::string>> Hear()
    {
        std::vector<std::pair<int, std::string>> heard;
        for (int day = 1; day <= 16; ++day)
        {
            // Day 1 is already running after the start in the constructor.
            if (day > 1) BeginDay(day);
            for (const char* title : {"GiftPath"_text, "ChatPromptTitle"_text, "RatePromptTitle"_text})
                if (Shows(title)) heard.emplace_back(day, title);
            // One Escape has to be enough: a second panel behind the first would fail the check
            // below.
            if (UIManager::Get().IsAnyPanelActive()) world.Strike(Engine::Key::Escape, 2);
            EXPECT_FALSE(UIManager::Get().IsAnyPanelActive()) << day;
        }
        return heard;
    }
};

// OwnTables stands first because bases are built in that order: the tables are replaced before the
// other base reads the intro level and starts the game.
class PromptsTest : OwnTables, public ShippedPromptsTest
{
protected:
    PromptsTest()
        : OwnTables{{"prompts.json", "", {{"chatServer", {{"startingFromDay", 6}, {"afterEveryNDay", 5}, {"endingOnDay", 100000}}},
                                          {"rateUs", {{"startingFromDay", 8}, {"endingOnDay", 8}}},
                                          {"rewardEnergyCount", 10}, {"validApplicationPauseDuration", 10}}},
                    {"json_tests/RollingOffers.json", "",
                     {{"introLevel", 4}, {"offerDuration", 24}, {"offerRespawn", 48}, {"dayInterval", 5}, {"levelInterval", 0}}}}
    {
        Engine::Services::ThisDevice().browser = [this](const std::string& url) { opened.push_back(url); };
    }
    void StayAway(double seconds)
    {
        world.App().SetPaused(Engine::Application::kHidden, true);
        world.Advance(seconds);
        world.App().SetPaused(Engine::Application::kHidden, false);
        world.Advance(1);
    }
    // Clears the mark of an earlier rating, so that day 8 asks again. Buttons count from 0: five
    // stars press number 4.
    void Rate(int stars)
    {
        Prefs::SetUserRatedUs(false);
        BeginDay(8);
        Press("Star", stars - 1);
        Press("SendRating");
    }

    std::vector<std::string> opened;
};

TEST(OfferScheduleTest, NamesTheDaysOfAPrompt)
{
    // From day 3 in steps of 4 come 3, 7 and 11; the last day counts, so an end of 11 keeps it and
    // 10 drops it. A step of 0 leaves the first and the last day, an end before the start none,
    // and the leading flag overrules the numbers.
    const std::pair<OfferSchedule, std::vector<int>> cases[] = {
        {{false, 3, 4, 10}, {3, 7}},
        {{false, 3, 4, 11}, {3, 7, 11}},
        {{false, 3, 0, 10}, {3, 10}},
        {{false, 3, 0, 0}, {}},
        {{true, 3, 4, 5}, {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12}},
    };
    for (const auto& [schedule, expected] : cases)
    {
        std::vector<int> days;
        for (int day = 1; day <= 12; ++day)
            if (schedule.VisibilityEligibilityOnDay(day)) days.push_back(day);
        EXPECT_EQ(days, expected);
    }
}

TEST_F(ShippedPromptsTest, NothingSpeaksUpBeforeDay5AndThenAtMostOneOfferADay)
{
    // Each day must exceed the one before it, so two titles on one day fail as well as a day below
    // 5. If nothing was heard, 4 remains and the last check fails.
    int before = 4;
    for (const auto& [day, title] : Hear())
        EXPECT_GT(day, std::exchange(before, day)) << title << ": a player is asked too early or too often";
    EXPECT_GT(before, 4);
}

TEST_F(PromptsTest, EachSpeaksUpOnItsOwnDaysFromItsLevelOn)
{
    const char *path = "GiftPath"_text, *chat = "ChatPromptTitle"_text;
    EXPECT_THAT(Hear(), ElementsAre(Pair(5, path), Pair(6, chat), Pair(8, "RatePromptTitle"_text), Pair(10, path), Pair(11, chat),
                                   Pair(15, path), Pair(16, chat)));
    // Day 21 = 6 + 3 × 5 belongs to the chat, so the silence can only come from the level, which
    // is below the intro level of 4.
    SetLevel(2);
    BeginDay(21);
    EXPECT_FALSE(UIManager::Get().IsAnyPanelActive());
}

TEST_F(PromptsTest, TheChatPays10EnergyOnceToWhoJoinsAndStaysFor10Seconds)
{
    const int energy = Prefs::UserEnergy();
    BeginDay(6);
    StayAway(11); // without the button
    Press("JoinChat");
    StayAway(9);
    StayAway(11); // the button counts once
    EXPECT_EQ(Prefs::UserEnergy(), energy);
    EXPECT_THAT(opened, ElementsAre("https://chat.example/marrowby"));

    // An absence may also be reported as a lost focus. Its 11 seconds pay the 10 energy, and the
    // absence after it adds nothing.
    Press("JoinChat");
    Engine::Services::ThisDevice().onFocusChanged.Raise(false);
    world.Advance(11);
    Engine::Services::ThisDevice().onFocusChanged.Raise(true);
    StayAway(11);
    EXPECT_EQ(Prefs::UserEnergy(), energy + 10);
    BeginDay(11);
    EXPECT_FALSE(UIManager::Get().IsAnyPanelActive());
}

TEST_F(PromptsTest, FiveStarsLeadToTheReviewAndFewerToTheSupportAndEitherEndsTheAsking)
{
    Rate(5);
    EXPECT_EQ(services.review.launched, 1);
    // A review that can't be launched neither counts nor sends the player to the support instead.
    services.review.script.works = false;
    Rate(5);
    EXPECT_THAT(opened, testing::IsEmpty());
    services.review.script.works = true;
    Rate(4);
    EXPECT_THAT(opened, ElementsAre("https://support.example/marrowby"));
    EXPECT_EQ(services.review.launched, 1);
    // Begun without Rate, which would clear the mark: the rating of 4 stars has to keep day 8
    // silent.
    BeginDay(8);
    EXPECT_FALSE(UIManager::Get().IsAnyPanelActive());
}
}
}
