/*
 * Exercises small interface parts: swipes, a panel that opens piece by piece, an item tied to a
 * season, a fill bar and the pulse of a bar's step. The tests build their objects in the current
 * world, move time on by hand and read back sizes, texts or events. Listeners write into one
 * shared list, so its order is the order in which the events were raised.
 */
#include "engine/Application.h"
#include "engine/physics/Collider.h"
#include "engine/ui/Tap.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Screen.h"
#include "game/foundation/prefs/RewardPrefs.h"
#include "game/kit/FillBar.h"
#include "game/kit/StatsBarUIData.h"
#include "game/kit/world/AutoDestroyItemOnCondition.h"
#include "game/kit/world/PanelManger.h"
#include "game/kit/world/SwipeWorldUI.h"
#include "game/rewards/season/SeasonPassManager.h"

using namespace Marrowby;
using testing::ElementsAre;

namespace
{
struct WorldWidgetsTest : testing::Test
{
    Engine::Application app;
    Engine::World& world = Engine::World::Current();
    std::vector<std::string> heard;
    // Declared after heard and therefore destroyed before it, since the listeners write to that
    // list.
    std::vector<Engine::Subscription> _hearing;

    void Hear(Engine::Event<>& event, const char* what) { _hearing.push_back(event.Add([this, what] { heard.push_back(what); })); }
};
}

TEST_F(WorldWidgetsTest, ASwipeHasTheDirectionOfMostOfItsWay)
{
    const auto way = [](float length, float degrees) {
        return length * glm::vec2(std::cos(glm::radians(degrees)), std::sin(glm::radians(degrees))); };
    // A way of 40 is too short and one of 60 is enough. A tie goes to the horizontal: {60, 60} is
    // Right, while 60 at 46 degrees is about (41.7, 43.2) and so Up.
    const struct { glm::vec2 way; SwipeDirection direction; } rows[] = {
        {way(40, 30), SwipeDirection::None}, {way(60, 30), SwipeDirection::Right}, {{60, 60}, SwipeDirection::Right},
        {way(60, 46), SwipeDirection::Up}, {way(60, 170), SwipeDirection::Left}, {way(60, -90), SwipeDirection::Down}};
    for (const auto& row : rows) EXPECT_EQ(DirectionOf(row.way), row.direction) << row.way.x << " " << row.way.y;
}

TEST_F(WorldWidgetsTest, AFingerTellsEachNewDirectionOnceAndPassesAButtonThatIsOff)
{
    world.Create()->Add<Engine::Camera>()->GoLive();
    Engine::Object* screen = world.Create();
    // Puts the box on the camera's axis, so that a press in the middle of the screen lands on it.
    screen->SetPosition({0, 0, 5});
    screen->Add<Engine::BoxCollider>();
    auto* button = screen->Add<SwipeWorldUI>();
    Hear(button->onClick, "pressed");
    Hear(button->onSwipeRight, "right");
    Hear(button->onSwipeUp, "up");
    Engine::Input& input = Engine::Input::Current();
    const glm::vec2 middle = Engine::Screen::Units() * 0.5f;
    const auto play = [&] {
        input.PointerDown(0, middle);
        app.Advance(0.1);
        // The second move goes on to the right and must not be told again. Measured from the first
        // touch, (160, 90) would still be mostly right; "up" is heard because the way counts from
        // a later point.
        for (const glm::vec2 way : {glm::vec2(80, 0), {160, 0}, {160, 90}})
        {
            input.PointerMove(0, middle + way);
            app.Advance(0.1);
        }
        input.PointerUp(0);
        app.Frame(0.02); };
    play();
    EXPECT_THAT(heard, ElementsAre("pressed", "right", "up"));
    button->SetInteractable(false);
    app.Frame(0.02);
    play();
    EXPECT_EQ(heard.size(), 3u);
}

TEST_F(WorldWidgetsTest, AScreensPartsPopUpOneAfterAnotherAlsoWhileTheGameStandsStill)
{
    // Elements and durations are set before the tree joins the world, so the panel has them when
    // it comes alive.
    auto tree = std::make_unique<Engine::Object>();
    auto* panel = tree->Add<PanelManger>();
    for (int i = 0; i < 3; ++i) panel->_elements.push_back(tree->AddChild());
    panel->_startDelay = 0.1f;
    panel->_closeDurationPerElement = 0.2f;
    Engine::Object* screen = world.Attach(std::move(tree));
    app.Frame(0.01);
    // Game time stands still from here on, so the animation can't depend on it.
    Engine::Time::SetScale(0);
    const auto size = [&](int i) { return panel->_elements[size_t(i)]->LocalScale().x; };

    panel->Open([&] { heard.push_back("open"); }, true);
    // Checked 0.29, 0.51, 0.88 and 0.93 s after Open: the first element is still hidden, then
    // full, and the callback comes only after the last one. Steps of 0.01 s keep the rounding to
    // frames small.
    app.Advance(0.29, 0.01);
    EXPECT_EQ(size(0), 0);
    app.Advance(0.22, 0.01);
    EXPECT_EQ(size(0), 1);
    app.Advance(0.37, 0.01);
    EXPECT_TRUE(heard.empty());
    app.Advance(0.05, 0.01);
    EXPECT_THAT(heard, ElementsAre("open"));
    EXPECT_EQ(size(2), 1);

    panel->Close([&] { heard.push_back("closed"); }, true);
    // Closing runs backwards: after 0.52 s the last element is off while the first is still full,
    // and after 0.94 s the whole screen is off.
    app.Advance(0.52, 0.01);
    EXPECT_FALSE(panel->_elements[2]->IsActive());
    EXPECT_EQ(size(0), 1);
    app.Advance(0.42, 0.01);
    EXPECT_EQ(heard.back(), "closed");
    EXPECT_FALSE(screen->IsActive());
}

TEST_F(WorldWidgetsTest, AChristmasTreeGoesWithAnotherSeason)
{
    // A Ref turns false when its object is destroyed; a plain pointer couldn't be asked.
    const Engine::Ref tree = world.Create();
    tree->Add<AutoDestroyItemOnCondition>();
    for (const auto& [season, stays] : {std::pair(SeasonNameType::Xmas24, true), {SeasonNameType::Love2025, false}})
    {
        // Stored before the event is raised, so that its listeners find the new season.
        Prefs::SetCurrentSeasonNameType(season);
        SeasonPassManager::onSeasonStatusChanged.Raise(true);
        app.Frame(0.02);
        EXPECT_EQ(bool(tree), stays);
    }
}

TEST_F(WorldWidgetsTest, ABarSlidesToItsValueAndSaysWhenItIsFull)
{
    Engine::Canvas* canvas = world.Attach(std::make_unique<Engine::Canvas>());
    auto* bar = canvas->Put(Engine::Made<FillBar>())->Get<FillBar>();
    bar->SetFillBar(10);
    // The rows build on each other. 12 is cut to 10 and reports that the bar became full; the same
    // value again reports nothing, as it was full already. -3 is cut to 0.
    const struct { float value; bool fills; float part; const char* text; } rows[] = {
        {5, false, 0.5f, "5 / 10"}, {12, true, 1, "10 / 10"}, {12, false, 1, "10 / 10"}, {4.25f, false, 0.425f, "4.25 / 10"},
        {-3, false, 0, "0 / 10"}};
    for (const auto& row : rows)
    {
        EXPECT_EQ(bar->UpdateFillValue(row.value), row.fills) << row.value;
        EXPECT_FLOAT_EQ(bar->FillValue(), row.part);
        EXPECT_THAT(Engine::ShownTexts(canvas), ElementsAre(row.text));
    }
}

TEST_F(WorldWidgetsTest, OnlyTheNextStepOfABarPulses)
{
    Engine::Canvas* canvas = world.Attach(std::make_unique<Engine::Canvas>());
    auto* step = canvas->Attach(std::make_unique<Engine::Image>());
    const struct { StatsBarType type; bool wanted, pulses; } rows[] = {
        {StatsBarType::Indication, true, true}, {StatsBarType::Indication, false, false}, {StatsBarType::Upcoming, true, false}};
    for (const auto& row : rows)
    {
        // The same image serves all rows, so the second one also shows that a running pulse is
        // ended. The pulse outlives the temporary object that started it.
        StatsBarUIData().UpdateStatBar(*step, row.type, row.wanted);
        app.Advance(0.3);
        EXPECT_EQ(step->Alpha() < 1, row.pulses);
    }
}
