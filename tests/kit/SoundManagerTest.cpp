/*
 * Checks what the player hears and feels by listening to the audio's own signals: onPlayed fills
 * played and volumes, onVibrated fills buzzes. Begin loads the managers, sets the evening and
 * clears what the start itself played, so it has to come before a test uses sounds. Single sounds
 * are then judged by those records and tracks by whether they are muted, while one test mixes
 * samples and compares the two ears.
 */
#include "engine/Application.h"
#include "engine/audio/Mixer.h"
#include "engine/audio/Sound.h"
#include "engine/ui/Tap.h"
#include "engine/visual/Camera.h"
#include "game/foundation/prefs/SettingsPrefs.h"
#include "game/kit/HapticsManager.h"
#include "game/kit/SoundManager.h"
#include "game/kit/SplashScreenManager.h"
#include "game/play/SettingsPanel.h"
#include "game/play/UIManager.h"
#include "game/play/hands/InteractionSystem.h"
#include "tests/world/Managers.h"

using namespace Marrowby;
using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
struct SoundManagerTest : testing::Test
{
    // Declared first, because the subscriptions below ask for the current audio while they are
    // initialised. Members are destroyed in reverse order, so they also end before the application
    // does.
    Engine::Application app;
    std::vector<std::string> played;
    std::vector<float> volumes;
    std::vector<int64_t> buzzes;
    Engine::Subscription listening = Engine::Audio::Current().onPlayed.Add([this](const Engine::Sound& sound, float volume) {
        played.push_back(sound.name);
        volumes.push_back(volume); });
    Engine::Subscription feeling = Engine::Audio::Current().onVibrated.Add([this](int64_t milliseconds) { buzzes.push_back(milliseconds); });
    SoundManager* sounds = nullptr;

    // The body runs before the members are destroyed, so the statics are reset while the
    // application still exists.
    ~SoundManagerTest() override { ResetStatics(); }

    void Begin()
    {
        Engine::World& world = Engine::World::Current();
        world.LoadScene(BuildManagers);
        world.Create()->Add<SettingsPanel>();
        sounds = &SoundManager::Get();
        app.Advance(0.6); // the day is restored
        // 18 * 60 = 1080 minutes is later than 17:00, which is 1020, so the birds are silent. It
        // is set after the day is restored, which could otherwise overwrite it.
        UIManager::Get().spendTimeOfTheDay = 18 * 60;
        app.Advance(0.3);
        played.clear();
        volumes.clear();
    }
    bool IsHeard(ContinuesSoundType type) { return !sounds->GetContinuesSoundDatum(type).IsMuted(); }
};
}

TEST_F(SoundManagerTest, EverySoundAndTrackThatTheGameNamesExists)
{
    // A sound is found by the name of its enum value, so a value added without a sound of the same
    // name fails here. Tracks must be endless as well.
    for (const SoundType type : Engine::ValuesOf<SoundType>()) EXPECT_TRUE(Engine::SoundLibrary::Game().Find(Engine::NameOf(type))) << Engine::NameOf(type);
    for (const ContinuesSoundType type : Engine::ValuesOf<ContinuesSoundType>())
    {
        const Engine::Sound* track = Engine::SoundLibrary::Game().Find(Engine::NameOf(type));
        ASSERT_TRUE(track) << Engine::NameOf(type);
        EXPECT_TRUE(track->IsEndless()) << track->name;
    }
}

TEST_F(SoundManagerTest, StoredVolumesCountFromTheStart)
{
    // Stored before Begin, so that the manager has to pick the level up when it starts.
    Prefs::SetSoundVolLevel(0.5f);
    Begin();
    sounds->PlaySound(SoundType::Tap);
    EXPECT_THAT(played, ElementsAre("Tap"));
    EXPECT_THAT(volumes, ElementsAre(0.5f));
}

TEST_F(SoundManagerTest, EachPressOfAControlIsHeardOnceByWhatItDoesOrElseByATap)
{
    using namespace Engine;
    Begin();
    auto* canvas = World::Current().Attach(std::make_unique<Canvas>(9));
    const auto pay = [this] { sounds->PlaySound(SoundType::CashTrayOpen); };
    const auto idle = [] {};
    const auto flip = [](bool) {};
    Ref<Button> more;
    canvas->Put(Column{}(PushButton{.term = "Look", .press = idle}, PushButton{.term = "Pay", .press = pay},
                         PushButton{.term = "More", .press = idle, .repeats = true, .as = &more}, Switch{.name = "Shadows", .changed = flip},
                         Tabs{}(Tab{.term = "News", .changed = flip, .on = true}, Tab{.term = "Help", .changed = flip})));
    // Clearing first makes each answer hold the sounds of a single tap. Pay shows the rule: the
    // sound its action plays replaces the tap instead of joining it.
    const auto heardFor = [&](const char* control) {
        played.clear();
        Tap(canvas, control);
        return played; };
    EXPECT_THAT(heardFor("Look"), ElementsAre("Tap"));
    EXPECT_THAT(heardFor("Pay"), ElementsAre("CashTrayOpen"));
    EXPECT_THAT(heardFor("Shadows"), ElementsAre("Tap"));
    EXPECT_THAT(heardFor("Help"), ElementsAre("Tap"));
    EXPECT_THAT(heardFor("Help"), IsEmpty()); // it is chosen already

    played.clear();
    Input::Current().PointerDown(0, more->Centre());
    app.Advance(1.5);
    Input::Current().PointerUp(0);
    app.Advance(0.1);
    EXPECT_THAT(played, ElementsAre("Tap")); // however often it repeats
}

TEST_F(SoundManagerTest, WithoutVolumeItOnlyBuzzesAndDuringTheSplashNotEvenThat)
{
    Begin();
    sounds->SetSfxVolume(0);
    sounds->PlaySound(SoundType::Tap, hapticForce::Medium);
    EXPECT_THAT(buzzes, ElementsAre(50));
    SplashScreenManager::isLoading = true;
    sounds->SetSfxVolume(1);
    // A second is well over the 200 ms kept between buzzes, so it must be the splash that prevents
    // the next one.
    app.Advance(1);
    sounds->PlaySound(SoundType::Tap, hapticForce::Heavy);
    EXPECT_THAT(buzzes, ElementsAre(50));
    EXPECT_THAT(played, IsEmpty());
}

TEST_F(SoundManagerTest, BuzzesAtMostEvery200MillisecondsAndOnlyIfWanted)
{
    Begin();
    HapticsManager* haptics = &HapticsManager::Get();
    haptics->PlayHaptics(hapticForce::Light);
    app.Advance(0.1);
    haptics->PlayHaptics(hapticForce::Light);
    EXPECT_EQ(buzzes.size(), 1u);
    // This makes 0.25 s since the first buzz but only 0.15 s since the refused one. The heavy one
    // is felt, so a refusal doesn't start the wait anew.
    app.Advance(0.15);
    haptics->PlayHaptics(hapticForce::Heavy);
    EXPECT_THAT(buzzes, ElementsAre(30, 70));
    app.Advance(0.3);
    SettingsPanel::Instance()->hapticsEnabled = false;
    haptics->PlayHaptics(hapticForce::Heavy);
    EXPECT_EQ(buzzes.size(), 2u);
}

TEST_F(SoundManagerTest, OneTooManyAtATimeIsDropped)
{
    Begin();
    // 16 may sound at a time, so 4 of the 20 are lost, not put off: after 5 s one more brings the
    // count to 17, not 21.
    for (int i = 0; i < 20; ++i) sounds->PlaySound(SoundType::LevelUp);
    EXPECT_EQ(played.size(), 16u);
    app.Advance(5);
    sounds->PlaySound(SoundType::LevelUp);
    EXPECT_EQ(played.size(), 17u);
}

TEST_F(SoundManagerTest, WhatHappensInTheStoreIsHeardFromItsPlaceAndAllElseEverywhere)
{
    Begin();
    // The music would otherwise be part of each measurement, and the far sound could not come out
    // as exactly 0.
    sounds->GetContinuesSoundDatum(ContinuesSoundType::Main_BGMusic).SetMute(true);
    Engine::World::Current().Create("Eye")->Add<Engine::Camera>()->GoLive();
    Engine::SoundLibrary::Game().Find("Tap")->Make();
    Engine::Mixer& device = Engine::Audio::Current().Open();
    const auto hear = [&](const std::function<void()>& play) {
        // One second of stereo: the samples alternate between left and right, so even indices add
        // to x, the left ear, and odd ones to y, the right.
        std::vector<float> frames(2 * Engine::Sound::kRate);
        device.Mix(frames); // what the room still answers
        play();
        device.Mix(frames);
        app.Advance(1);
        glm::vec2 loudness(0);
        for (size_t i = 0; i < frames.size(); ++i) loudness[int(i % 2)] += std::abs(frames[i]);
        return loudness; };
    const glm::vec2 right = hear([&] { sounds->PlaySoundAt({8, 0, 0}, SoundType::Tap); });
    const glm::vec2 far = hear([&] { sounds->PlaySoundAt({0, 0, 30}, SoundType::Tap); });
    const glm::vec2 everywhere = hear([&] { sounds->PlaySound(SoundType::Tap); });
    Engine::Audio::Current().Close();
    EXPECT_GT(right.x, 0);
    // A sound 8 to the right must be more than half as loud again in the right ear, while one 30
    // away gives nothing at all.
    EXPECT_GT(right.y, 1.5f * right.x);
    EXPECT_EQ(far, glm::vec2(0));
    EXPECT_GT(everywhere.x, right.y);
    EXPECT_NEAR(everywhere.x / everywhere.y, 1, 0.1f);
}

TEST_F(SoundManagerTest, TracksFollowWhatHappens)
{
    using enum ContinuesSoundType;
    Begin();
    EXPECT_TRUE(IsHeard(Main_BGMusic));
    EXPECT_FALSE(IsHeard(BirdsChirping)); // they sleep from 17:00
    // 1019 minutes is 16:59, the last minute in which the birds sing.
    UIManager::Get().spendTimeOfTheDay = 1019;
    sounds->playerIsWalking = true;
    app.Advance(0.1);
    EXPECT_TRUE(IsHeard(BirdsChirping));
    EXPECT_TRUE(IsHeard(PlayerWalking));
    EXPECT_FALSE(IsHeard(PlayerTrolley));
    // The player still counts as walking, so the trolley's track has to take the place of the
    // footsteps.
    sounds->playerHasTrolley = true;
    InteractionSystem::Get().isArcadeMachineActivated = true;
    sounds->PlayArcadeBGAudioTrack(SkateRun_BGMusic, true);
    app.Advance(0.1);
    EXPECT_FALSE(IsHeard(BirdsChirping));
    EXPECT_FALSE(IsHeard(PlayerWalking));
    EXPECT_TRUE(IsHeard(PlayerTrolley));
    EXPECT_FALSE(IsHeard(Main_BGMusic));
    EXPECT_TRUE(IsHeard(SkateRun_BGMusic));
    sounds->PlayArcadeBGAudioTrack(SkateRun_BGMusic, false);
    // No frame has passed since the call, so it must bring the shop's music back by itself.
    EXPECT_TRUE(IsHeard(Main_BGMusic));
    EXPECT_FALSE(IsHeard(SkateRun_BGMusic));
}

TEST_F(SoundManagerTest, AReloadLeavesOnlyTheMusicOfTheShop)
{
    Begin();
    sounds->PlayCustomerInteractionAudioTrack(ContinuesSoundType::Customer_Sleeping, true);
    sounds->PlayArcadeBGAudioTrack(ContinuesSoundType::LovePop_BGMusic, true);
    Engine::World::Current().ReloadScene();
    app.Frame(0.01);
    UIManager::Get().spendTimeOfTheDay = 18 * 60; // the birds sleep
    app.Advance(0.1);
    // The manager outlives the reload, so it has to mute the tracks the old scene left running.
    ASSERT_EQ(SoundManager::Instance(), sounds);
    for (const ContinuesSoundType type : Engine::ValuesOf<ContinuesSoundType>()) EXPECT_EQ(IsHeard(type), type == ContinuesSoundType::Main_BGMusic);
}

TEST_F(SoundManagerTest, CustomersWhoAreStuckHaveNoVoice)
{
    Begin();
    sounds->PlayCustomerReactionSound(GenderType::Male, CustomerCashCounterReactionType::CouponRejected);
    EXPECT_THAT(played, ElementsAre("Reaction_Male_CouponRejected"));
    // The name is put together from the gender and the reaction. Stuck has no sound to name, and
    // asking for it throws instead of staying silent.
    EXPECT_THROW(sounds->PlayCustomerReactionSound(GenderType::Male, CustomerCashCounterReactionType::Stuck), std::out_of_range);
}
