/*
 * Drives a small panel with simulated keys and checks where the focus goes and which buttons get
 * pressed. The fixture builds the widgets anew for each test, its buttons append their names to
 * pressed, and Strike sends a key and runs a frame, after which Focused reports the outcome. The
 * first arrow makes the focus visible, and later ones move it.
 */
#include "engine/Application.h"
#include "engine/ui/Panel.h"

using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
/// A list of twenty cards in two columns, with four rows visible, between a slider above and a button below.
struct KeyFocusTest : testing::Test
{
    // Stands first because members are built in order, and the next one's initializer already asks
    // for World::Current().
    Application app;
    Canvas* canvas = World::Current().Attach(std::make_unique<Canvas>());
    std::vector<std::string> pressed;
    Ref<Slider> slider;
    Ref<ScrollView> view;
    Widget* panel = nullptr;

    KeyFocusTest()
    {
        std::vector<Node> cards;
        // Card 2, the first of the second row, is switched off, so the way down from 0 has to skip
        // it.
        for (int i = 0; i < 20; ++i) cards.push_back(Named(std::to_string(i), i != 2));
        panel = canvas->Put(Veiled(Column{.width = 600, .gap = 20, .align = Align::Stretch}(
            SlideBar{.changed = [](float) {}, .from = 0, .to = 4, .value = 2, .whole = true, .name = "Slider", .as = &slider},
            ScrollGrid{.columns = 2, .height = 480, .view = &view}(std::move(cards)), Named("Buy"))));
    }

    static Node Veiled(Node content) { return Overlay{.look = Surface::Veil, .width = kFill, .height = kFill}(std::move(content)); }
    Node Named(std::string name, bool enabled = true)
    {
        return PushButton{.term = name, .press = [this, name] { pressed.push_back(name); }, .repeats = name == "Buy", .enabled = enabled};
    }
    // The key goes down and up before the frame runs, so a strike shorter than a frame must still
    // count.
    void Strike(Key key, int times = 1)
    {
        for (int i = 0; i < times; ++i)
        {
            Input::Current().Press(key);
            Input::Current().Release(key);
            app.Frame(1 / 60.0);
        }
    }
    static std::string Focused()
    {
        const Widget* widget = Interface::Current().KeyFocused();
        return widget ? widget->name : "nothing";
    }
};
}

TEST_F(KeyFocusTest, ArrowsGoThroughAListToItsEndsBeforeTheyLeaveIt)
{
    // Seven steps down lead from 5 by twos to 19. The way back from Buy lands on 18, and eight
    // steps up reach 0, since the last goes from 4 past card 2.
    const struct { Key key; int times; const char* focused; } rows[] = {
        {Key::Space, 1, "nothing"}, {Key::Down, 1, "Slider"}, {Key::Down, 1, "0"},
        {Key::Down, 1, "4"}, // the card between is switched off
        {Key::Right, 3, "5"},       {Key::Down, 7, "19"},     {Key::Down, 1, "Buy"}, {Key::Down, 1, "Buy"},
        {Key::Up, 1, "18"},         {Key::Up, 8, "0"},        {Key::Up, 1, "Slider"}};
    for (const auto& row : rows)
    {
        Strike(row.key, row.times);
        ASSERT_EQ(Focused(), row.focused); // which it is only while it is in sight
    }
    EXPECT_THAT(pressed, IsEmpty());
    EXPECT_EQ(view->Distance(), 0);
}

TEST_F(KeyFocusTest, LeftAndRightMoveASliderAndEnterLeavesItAlone)
{
    Strike(Key::Right, 2); // the first shows the focus
    Strike(Key::Enter);
    EXPECT_EQ(slider->Value(), 3);
    Strike(Key::Left, 9);
    EXPECT_EQ(slider->Value(), 0);
}

TEST_F(KeyFocusTest, EnterAndSpacePressOnceUnlessTheButtonRepeats)
{
    Strike(Key::Down, 2);
    Strike(Key::Space);
    // Ten presses without a release stand for one key held down, so card 0 is pressed once here
    // and once by Space before.
    for (int repeat = 0; repeat < 10; ++repeat)
    {
        Input::Current().Press(Key::Enter);
        app.Advance(0.1);
    }
    Input::Current().Release(Key::Enter);
    app.Advance(0.1);
    EXPECT_THAT(pressed, ElementsAre("0", "0"));

    // Eight steps lead from 0 past card 2 to 18, and the ninth reaches Buy, which repeats while
    // the key is held.
    Strike(Key::Down, 9);
    pressed.clear();
    Input::Current().Press(Key::Enter);
    app.Advance(0.65);
    EXPECT_THAT(pressed, ElementsAre("Buy", "Buy", "Buy"));
}

TEST_F(KeyFocusTest, ItAppearsOnTheFirstPresentToTakeOrElseOnTheFirstToCome)
{
    // A Primary card wins over an earlier Gift, and without one the first Gift is chosen;
    // GiftTaken is passed over in both rows. The veil of the second row covers the first, so its
    // strike shows the focus afresh.
    const struct { std::vector<Surface> presents; const char* focused; } rows[] = {
        {{Surface::GiftTaken, Surface::Gift, Surface::Primary, Surface::Primary}, "2"},
        {{Surface::GiftTaken, Surface::Gift, Surface::Gift}, "1"}};
    for (const auto& row : rows)
    {
        Node cards = Row{};
        for (const Surface look : row.presents)
        {
            auto card = std::make_unique<Button>();
            card->name = std::to_string(cards->ChildCount());
            card->Put(Row{.look = look, .width = 100, .height = 100});
            cards->Put(std::move(card));
        }
        canvas->Put(Veiled(std::move(cards)));
        Strike(Key::Down);
        EXPECT_EQ(Focused(), row.focused);
    }
}

TEST_F(KeyFocusTest, NoKeyReachesWhatAQuestionCoversAndAFingerEndsTheFocus)
{
    Strike(Key::Down, 2);
    Widget* question = canvas->Put(Veiled(Named("Yes")));
    // This Enter presses neither card 0, which had the focus but is now covered, nor "Yes".
    Strike(Key::Enter);
    EXPECT_THAT(pressed, IsEmpty());
    for (const Key key : {Key::Down, Key::Left, Key::Up, Key::Enter}) Strike(key);
    EXPECT_THAT(pressed, ElementsAre("Yes"));

    question->SetActive(false);
    Strike(Key::Down);
    Input::Current().PointerDown(0, {5, 5});
    app.Advance(0.1);
    EXPECT_EQ(Focused(), "nothing");
}

TEST_F(KeyFocusTest, WithoutAPanelTheKeysBelongToTheGame)
{
    Strike(Key::Down);
    panel->SetActive(false);
    // No veil surrounds this button, so the keys leave it alone although it is active.
    canvas->Put(At{kTopRight}(Named("Settings")));
    for (const Key key : {Key::Up, Key::Enter, Key::Enter, Key::Space}) Strike(key);
    EXPECT_THAT(pressed, IsEmpty());
    panel->SetActive(true);
    EXPECT_EQ(Focused(), "nothing"); // or a jump could press what was chosen last time
}
