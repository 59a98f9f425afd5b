/*
 * Plays a first start of the game: consent, then the choice of language, then a story that can be
 * skipped, then the first steps of the tutorial. Each test launches a world on empty storage and
 * checks that no stage begins before the one ahead of it is settled. A restart keeps the storage,
 * which is how the tests tell what is remembered.
 */
#include "engine/audio/Audio.h"
#include "engine/audio/Sound.h"
#include "engine/services/Services.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/Storage.h"
#include "engine/text/Texts.h"
#include "engine/visual/Camera.h"
#include "game/foundation/prefs/SettingsPrefs.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/SettingsTypes.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/play/UIManager.h"
#include "game/store/BoxDataManager.h"
#include "tests/texts/Words.h"
#include "tests/world/TestWorld.h"

namespace Marrowby
{
namespace
{
/// Somebody starts the game for the first time.
class OpeningTest : public testing::Test
{
protected:
    // One test loads an extra language into the shared texts; reloading keeps it from reaching
    // later tests.
    ~OpeningTest() override { Engine::Texts::Reload(); }

    static bool CanTap(const char* button) { return Engine::WhyNotTap(static_cast<Engine::Widget*>(nullptr), button).empty(); }
    // A failed ASSERT leaves just this function, so the calling test runs on after the failure is
    // recorded.
    void Await(const char* button) { ASSERT_TRUE(world->AdvanceUntil([button] { return CanTap(button); }, 15)) << button; }
    void Launch()
    {
        // The old world has to go before its storage is replaced, and the new one must find that
        // storage empty.
        world.reset();
        Engine::Storage::OpenInMemory();
        world.emplace(TestWorld::NewPlayer{});
        Await("PrivacyAgree");
        world->Advance(1);
    }
    void ConfirmLanguage()
    {
        Await("LanguageUse");
        world->Strike(Engine::Key::Enter);
    }
    static float CameraFromPlayer(const TestWorld& world) { return glm::distance(Engine::Camera::Live()->Owner()->Position(), world.At()); }

    std::optional<TestWorld> world;
};
}

TEST_F(OpeningTest, NothingBeginsWithoutConsentAndItIsAskedForOnce)
{
    Launch();
    std::vector<std::string> opened;
    Engine::Services::ThisDevice().browser = [&](const std::string& address) { opened.push_back(address); };
    for (const char* link : {"PrivacyNotice", "UserAgreement"}) Engine::Tap(link);
    EXPECT_THAT(opened, testing::ElementsAre(testing::EndsWith("/privacy"), testing::EndsWith("/agreement")));
    for (const Engine::Key key : {Engine::Key::Escape, Engine::Key::M, Engine::Key::Tab}) world->Strike(key);
    world->Advance(10);
    EXPECT_TRUE(CanTap("PrivacyAgree"));
    EXPECT_FALSE(AlertSystem::Get().IsStepCompleted(AlertName::Welcome3));

    // No consent has been stored yet, so the question must come back after the restart.
    world->Restart();
    Await("PrivacyAgree");
    world->Strike(Engine::Key::Enter);
    ConfirmLanguage();
    Await("IntroSkip");
    EXPECT_EQ(Engine::Preferences::GetInt("PrivacyPolicy"), 1);

    world->Restart(); // in the middle of the story: neither consent nor news come before it
    Await("IntroSkip");
    EXPECT_THAT(Engine::ShownTexts(), testing::Not(testing::Contains("WhatIsNew"_text)));
}

TEST_F(OpeningTest, HoweverTheStoryEndsThePlayerHasTheirOwnEyesAndOneCrate)
{
    // 0, 2 and 5.9 skip during the story, 6.2 presses just after its end, and 7 stands for never
    // pressing, as the loop below excludes it.
    for (const double skippedAfter : {0.0, 2.0, 5.9, 6.2, 7.0}) // it lasts 6 s
    {
        SCOPED_TRACE(skippedAfter);
        Launch();
        std::vector<std::string> heard;
        const auto listening = Engine::Audio::Current().onPlayed.Add([&](const Engine::Sound& sound, float) { heard.push_back(sound.name); });
        Engine::Tap("PrivacyAgree");
        EXPECT_TRUE(UIManager::Get().FullScreenVisible());
        ConfirmLanguage();
        Await("IntroSkip");
        EXPECT_GT(CameraFromPlayer(*world), 8);
        world->Advance(skippedAfter);
        // Escape is struck twice so that a skip which ran twice would show, as a lost tutorial
        // step or a sound heard again.
        for (int press = 0; press < 2 && skippedAfter < 7; ++press) world->Strike(Engine::Key::Escape);
        world->Advance(0.6);
        EXPECT_EQ(AlertSystem::Get().activeAlert, AlertName::Instruction);
        EXPECT_LT(CameraFromPlayer(*world), 2);
        EXPECT_FALSE(UIManager::Get().FullScreenVisible());
        world->Advance(8);
        EXPECT_EQ(AlertSystem::Get().activeAlert, AlertName::LookAround);
        EXPECT_EQ(BoxDataManager::Get().boxesWeHave().size(), 1u);
        EXPECT_THAT(Engine::ShownTexts(), testing::Not(testing::Contains(testing::HasSubstr("Off to the beach"))));
        for (const char* sound : {"Story_Sound", "Zadoz_Intro"}) EXPECT_THAT(heard, testing::Contains(sound).Times(1));
    }
}

TEST_F(OpeningTest, TheDevicesLanguageAsksForConsentAndIsConfirmedBeforeTheStory)
{
    // This gives Elvish a column of texts although LanguageType doesn't know it, unlike Welsh,
    // which the test gives no texts.
    Engine::Texts::Load("Term,Elvish\n", "test");
    // French is taken as it is. Welsh and Elvish both end as English, but just Elvish, which has
    // texts and no enum value, is reported in the log.
    const struct { const char* device; LanguageType stored; bool isReported; } kCases[] = {
        {"French", LanguageType::French, false}, {"Welsh", LanguageType::English, false}, {"Elvish", LanguageType::English, true}};
    for (const auto& c : kCases)
    {
        SCOPED_TRACE(c.device);
        // The device's language must be set before Launch, because the consent page already
        // appears in the language chosen from it.
        Engine::Services::ThisDevice().language = c.device;
        Launch();
        EXPECT_EQ(Engine::Texts::Language(), Engine::NameOf(c.stored));
        Engine::Tap("PrivacyAgree");
        world->Advance(3);
        EXPECT_FALSE(CanTap("IntroSkip"));
        EXPECT_FALSE(CanTap("LanguageBack")) << "there is nothing to go back to";
        Engine::Tap("LanguageUse");
        Await("IntroSkip");
        EXPECT_EQ(Prefs::SelectedLanguage(), c.stored);
        EXPECT_EQ(Engine::Texts::Language(), Engine::NameOf(c.stored));
        EXPECT_EQ(world->log.Contains("Failed to convert string to enum: Elvish"), c.isReported);
    }
}
}
