/*
 * Tries what the hub does for the whole game: showing toasts, sounding a refusal, and writing a
 * snapshot back to the preferences. Toasts are judged by their scale while the clock is advanced,
 * and snapshots by reading the preferences afterwards. Begin has to run before the hub is used,
 * but the fixture listens for sounds from its construction, so a test of sounds first clears what
 * the start has played.
 */
#include "engine/audio/Audio.h"
#include "engine/audio/Sound.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Texts.h"
#include "engine/ui/Tap.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/RewardPrefs.h"
#include "game/foundation/prefs/StorePrefs.h"
#include "game/foundation/saves/PrefsSnapshotData.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/foundation/types/SeasonNameType.h"
#include "game/kit/ToastPanel.h"
#include "tests/kit/GameUi.h"
#include "tests/texts/Words.h"

using namespace Marrowby;
using testing::ElementsAre;

namespace
{
struct HubTest : testing::Test, GameUi
{
    std::vector<std::string> played;
    // Declared after the list it fills, so the listening ends before the list is destroyed.
    Engine::Subscription _played = Engine::Audio::Current().onPlayed.Add([this](const Engine::Sound& sound, float) { played.push_back(sound.name); });

    float ToastSize() const
    {
        // Counts on the toast's screen being the first child of the messages. A scale of 0 is out
        // of sight, 1 is fully shown.
        const Engine::Object* screen = canvases.messages->Child(0);
        return screen->Get<ToastPanel>()->ToastText->Parent()->LocalScale().x;
    }
};
}

TEST_F(HubTest, AToastPopsInAfterHalfASecondAndGoes3SecondsAfterItWasShownLast)
{
    Begin(3);
    hub->SetToastText(LocalizationType::NotEnoughEnergy);
    hub->PopInToastMsg(false);
    // Just short of the half second, so nothing may show yet. At 0.85 seconds it must have its
    // full size.
    app.Advance(0.45);
    EXPECT_EQ(ToastSize(), 0);
    app.Advance(0.4);
    EXPECT_EQ(ToastSize(), 1);
    EXPECT_THAT(Engine::ShownTexts(canvases.messages), ElementsAre("NotEnoughEnergy"_text));
    app.Advance(1.2);
    hub->PopInToastMsg(false);
    // The second call came at 2.05 seconds, so the toast is still up at 4.95, well over 3 seconds
    // after the first call. By 5.25 it is gone.
    app.Advance(2.9);
    EXPECT_EQ(ToastSize(), 1);
    app.Advance(0.3);
    EXPECT_EQ(ToastSize(), 0);

    hub->PopInToastMsg(true);
    app.Advance(1);
    hub->CancelToast(); // as a panel does that then has something to say
    // A toast that was cancelled halfway must not keep the next one from showing.
    hub->PopInToastMsg(false);
    app.Advance(1);
    EXPECT_EQ(ToastSize(), 1);
}

TEST_F(HubTest, EveryMessageHasAText)
{
    for (const LocalizationType type : Engine::ValuesOf<LocalizationType>())
    {
        if (type != LocalizationType::None) EXPECT_TRUE(Engine::Texts::Has(Engine::NameOf(type))) << Engine::NameOf(type);
    }
}

TEST_F(HubTest, OneRefusalAfterAnotherIsHeardOnce)
{
    Begin(3);
    played.clear();
    // No time passes between the calls. The second refusal is silent, the positive message plays
    // nothing, and the refusal after it is heard anew, which makes two sounds.
    for (const bool positive : {false, false, true, false}) hub->PopInToastMsg(positive);
    EXPECT_THAT(played, ElementsAre("Prompt_Negative", "Prompt_Negative"));
}

TEST_F(HubTest, ASnapshotGoesBackToWhereItCameFrom)
{
    Begin();
    Prefs::SetDefaultCashCounterPosition({1, 2, 3});
    PrefsSnapshotData data;
    // Not all of these marks come back: the rack count and the counter's test run are expected to
    // read false below.
    data.Welcome3 = data.KeyTaskTut = data.FirstOrangeBox = data.InitialRackCount = data.SecondCashCounterTestRun = true;
    data.UserCash = 12.5f;
    data.UserLevel = 6;
    data.SHOP_NAME = "Corner";
    data.seasonData = "{}";
    data.seasonPassName = 77; // from a newer game
    hub->PopulatePrefsFromData(data);
    for (const char* mark : {"Welcome3", "KeyTaskTut", "FirstOrangeBox"}) EXPECT_EQ(Engine::Preferences::GetInt(mark), 1) << mark;
    // The 5 would be returned if nothing were stored, so a 0 proves that the value was written.
    EXPECT_EQ(Engine::Preferences::GetInt("StoreOpen", 5), 0);
    EXPECT_FALSE(Prefs::InitialRackCount());
    EXPECT_EQ(Prefs::UserCash(), 12.5f);
    EXPECT_EQ(Prefs::ServerFetchedUserLevel(), 6);
    EXPECT_EQ(Prefs::ShopName(), "Corner");
    EXPECT_EQ(Engine::Preferences::GetText("SeasonData"), "{}");
    // The unknown 77 ends up as a season that this game knows.
    EXPECT_EQ(Prefs::CurrentSeasonNameType(), SeasonNameType::Xmas24);
    EXPECT_EQ(Prefs::DefaultCashCounterPosition(), glm::vec3(1, 2, 3)); // the counter had never been moved there
    // True in the snapshot, but left out as long as it has no position for the counter. Once it
    // has one, both are taken over.
    EXPECT_FALSE(Prefs::SecondCashCounterTestRun());
    data.DefaultCashCounterPos = {4, 0, 0};
    // A level below the first is raised to 1.
    data.UserLevel = -3;
    hub->PopulatePrefsFromData(data);
    EXPECT_EQ(Prefs::DefaultCashCounterPosition(), glm::vec3(4, 0, 0));
    EXPECT_TRUE(Prefs::SecondCashCounterTestRun());
    EXPECT_EQ(Prefs::UserLevel(), 1);
}
