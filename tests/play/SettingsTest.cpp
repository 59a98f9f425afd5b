/*
 * Operates the settings panel by taps and direct calls and compares the result with the stored
 * preferences and with the engine's audio, screen and clock. There is no common SetUp: each test
 * calls Begin itself, because what the start reads, such as the device's memory, has to be set
 * before it. Open then taps the button and waits until the panel has come in. Picture scale and
 * frame rate belong to the whole process and are put back after each test.
 */
#include "engine/audio/Audio.h"
#include "engine/services/Services.h"
#include "engine/time/Time.h"
#include "engine/ui/Tap.h"
#include "engine/visual/Screen.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/SettingsPrefs.h"
#include "game/kit/SoundManager.h"
#include "game/kit/ads/EventsTracker.h"
#include "game/play/SettingsPanel.h"
#include "tests/kit/GameUi.h"

using namespace Marrowby;
using Engine::Screen;
using Engine::Tap;
using testing::Contains;

namespace
{
struct SettingsTest : testing::Test, GameUi
{
    std::vector<std::string> visited;

    // The tests change both values for the whole process, and without this the next test would
    // inherit a reduced picture or a limited rate.
    ~SettingsTest() override
    {
        Screen::SetResolutionScale(1);
        Screen::SetFrameRate(0);
    }
    void Open()
    {
        Tap("Settings");
        // Play is blocked from the tap on, not only when the panel has finished opening.
        EXPECT_FALSE(CanInteract());
        app.Advance(0.3);
    }
};
}

TEST_F(SettingsTest, ValuesActAtOnceAndAreKeptWhenThePanelCloses)
{
    Begin();
    Open();
    EXPECT_EQ(Engine::WhyNotTap(SettingsPanel::Instance(), "Vibration"), "not shown"); // nothing here can
    Tap("Close");
    app.Advance(0.3);
    // Changed while the panel is closed, because the switch is shown or left out when the panel
    // opens.
    Engine::Audio::Current().canVibrate = true;
    Open();
    SettingsPanel* settings = SettingsPanel::Instance();
    settings->SoundSliderChanged(0.25f);
    float volume = 0;
    const Engine::Subscription listening = Engine::Audio::Current().onPlayed.Add([&](const Engine::Sound&, float v) { volume = v; });
    // Tapping the switch makes a sound of its own, and its volume shows that the slider already
    // works while the panel is open.
    Tap("Vibration");
    EXPECT_EQ(volume, 0.25f);
    EXPECT_FALSE(settings->hapticsEnabled);
    EXPECT_EQ(Prefs::SoundVolLevel(), 0.25f);
    Tap("Close");
    app.Advance(0.3);
    EXPECT_FALSE(Prefs::HapticsEnabled());
    EXPECT_TRUE(CanInteract());
    EXPECT_EQ(Engine::WhyNotTap(settings, "Vibration"), "not shown");
}

TEST_F(SettingsTest, TheStoreStandsStillWhileTheyAreOpenAndTheyLeadOutOfTheGame)
{
    Begin();
    Open();
    const double stopped = Engine::Time::Now();
    app.Advance(5);
    // The app goes on for five seconds while the game's time does not move at all.
    EXPECT_EQ(Engine::Time::Now(), stopped);
    Tap("Close");
    app.Advance(1);
    // One second after closing, a tenth may be lost until the time runs again.
    EXPECT_GT(Engine::Time::Now(), stopped + 0.9);
    Open();
    EXPECT_FALSE(app.HasQuit());
    Tap("Quit");
    EXPECT_TRUE(app.HasQuit());
}

TEST_F(SettingsTest, TheTabsKeepTheirNamesAndPlacesWhenOneIsChosen)
{
    Begin();
    Open();
    const auto places = [&] {
        // Collects the areas of shown widgets whose names begin with Settings, in the order of the
        // visit, so a tab that moves, vanishes or changes places makes the lists differ.
        std::vector<Engine::Rect> areas;
        canvases.panels->VisitShown([&](const Engine::Widget& w) { if (w.name.starts_with("Settings")) areas.push_back(w.Area()); });
        return areas; };
    const std::vector<Engine::Rect> before = places();
    // Two empty lists would be equal too, so the comparison only means something once the tabs are
    // found.
    ASSERT_GE(before.size(), 3u);
    Tap("SettingsContact");
    EXPECT_EQ(places(), before);
}

TEST_F(SettingsTest, EachLevelDiffersAndAWeakDeviceStaysWithinItsReach)
{
    Begin();
    constexpr int kScreensOwnRate = 0;
    // Chosen is what the player asks for and kept what the device allows: a Mid device asked for 2
    // keeps 1, which gives a scale of 0.85 and 60 frames. The same level must give the same values
    // on a stronger device.
    const struct { DeviceTier tier; int chosen, kept; float scale; int rate; } rows[] = {
        {DeviceTier::Low, 2, 0, 0.75f, 30},   {DeviceTier::Mid, 2, 1, 0.85f, 60}, {DeviceTier::High, 2, 2, 1, kScreensOwnRate},
        {DeviceTier::High, 1, 1, 0.85f, 60}, {DeviceTier::High, 0, 0, 0.75f, 30}};
    for (const auto& row : rows)
    {
        Prefs::SetDeviceTier(row.tier);
        SettingsPanel::Instance()->ResolutionLevelChanged(row.chosen);
        SettingsPanel::Instance()->FPS_LimitLevelChanged(row.chosen);
        EXPECT_EQ(Prefs::ResolutionLevel(), row.kept) << Engine::NameOf(row.tier);
        EXPECT_EQ(Screen::ResolutionScale(), row.scale) << Engine::NameOf(row.tier);
        EXPECT_EQ(Screen::FrameRate(), row.rate) << Engine::NameOf(row.tier);
    }
}

TEST_F(SettingsTest, ALevelOutOfReachIsLoweredAtTheStartAndWhenItIsPressed)
{
    // The start is interrupted after a tenth of a second, so that the weaker tier is known before
    // the rest of it lowers the level.
    Begin(0.1);
    Prefs::SetDeviceTier(DeviceTier::Mid);
    app.Advance(2);
    EXPECT_EQ(Prefs::ResolutionLevel(), 1);
    Open();
    Tap("SettingsPicture");
    Tap("High");
    std::vector<std::string> chosen;
    Engine::WidgetOf(SettingsPanel::Instance())->VisitShown([&](const Engine::Widget& widget) {
        const auto* toggle = dynamic_cast<const Engine::Toggle*>(&widget);
        if (toggle && toggle->IsOn()) chosen.push_back(toggle->name); });
    // The first entry is the chosen tab, the other two come from separate rows of levels. Pressing
    // High left neither of them on High.
    EXPECT_THAT(chosen, testing::ElementsAre("SettingsPicture", "Medium", "Medium"));
}

TEST_F(SettingsTest, TheFirstStartWithLessThan2GigabytesChoosesTheLowestLevels)
{
    // 1945 divided by 1024 is 1.8994 and 1946 gives 1.9004, so the limit lies between the two.
    Engine::Services::ThisDevice().memoryMegabytes = 1945; // 1.9 GB; one more reads as 2
    // Switched on beforehand, so that finding them off is the work of the first start.
    Prefs::SetShadowsEnabled(true);
    Begin();
    EXPECT_EQ(Prefs::ResolutionLevel(), 0);
    EXPECT_EQ(Prefs::FPS_LimitLevel(), 0);
    EXPECT_FALSE(Prefs::ShadowsEnabled());
    EXPECT_EQ(Screen::ResolutionScale(), 0.75f);
    EXPECT_EQ(Screen::FrameRate(), 30);
}

TEST_F(SettingsTest, OnlyTheFirstVisitOfAPageIsRewarded)
{
    // The browser is replaced by a list, which records the visits without opening anything.
    Engine::Services::ThisDevice().browser = [this](const std::string& url) { visited.push_back(url); };
    Begin();
    Open();
    Tap("SettingsContact");
    const int energy = Prefs::UserEnergy();
    for (int visit = 0; visit < 2; ++visit) Tap("ChatServer");
    EXPECT_EQ(visited.size(), 2u);
    // Both taps open the page, but the 10 energy are added once.
    EXPECT_EQ(Prefs::UserEnergy(), energy + 10);
}
