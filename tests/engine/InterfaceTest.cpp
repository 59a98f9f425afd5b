/*
 * Tests the interface from the player's side: parts are put on a canvas, input is fed in, frames
 * are run, and the tests check what was pressed, reported, laid out or drawn. The fixture owns the
 * application, while the world owns the canvas. Input waits until a frame handles it, whereas
 * Tap() presses a part by its text and WhyNotTap() gives the reason if a player couldn't.
 * Positions are in canvas units from the lower left corner, 1920 by 1080 at the usual size. Screen
 * and Texts are shared by the tests, so one that changes them puts them back.
 */
#include "engine/Application.h"
#include "engine/physics/Collider.h"
#include "engine/text/Texts.h"
#include "engine/tween/Tween.h"
#include "engine/ui/DrawList.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Tap.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Screen.h"

using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
/// A shop's panel: three cards with a button each, an offer and a way out.
class ShopPanel : public Component
{
public:
    // Each button carries its own product, so one method serves them all and bought tells which
    // was pressed. The lid comes after the offer in the overlay and so lies on top of it once
    // shown; the two refs let a test reach both.
    Node Layout()
    {
        const std::vector<int> products{10, 20, 30};
        return Card{.title = "Shop", .width = 1000}(
            Row{.gap = 20}(Each(products, [this](int product) {
                return Column{.look = Surface::Well}(PushButton{.term = "Add", .press = {this, &ShopPanel::Add, product}}); })),
            Overlay{.height = 104}(
                PushButton{.term = "Offer", .press = {this, &ShopPanel::Add, 99}, .as = &offer},
                Column{.look = Surface::Inset, .width = 600, .height = 100, .shown = false, .as = &lid}),
            PushButton{.term = "Leave", .press = {this, &ShopPanel::Fail}, .leaves = true});
    }
    void Add(int product) { bought.push_back(product); }
    void Fail() { throw std::runtime_error("the door is stuck"); }

    std::vector<int> bought;
    Ref<Button> offer;
    Ref<Widget> lid;
};

struct InterfaceTest : testing::Test
{
    Application app;
    Canvas* canvas = World::Current().Attach(std::make_unique<Canvas>());
    Input& input = Input::Current();

    // The cast isn't checked: T has to be the type of the outermost part that the description
    // builds.
    template <class T> T* Add(Node part) { return static_cast<T*>(canvas->Put(std::move(part))); }
    void Frame() { app.Frame(1 / 60.0); }
    // Both events arrive before the same frame, as with a very quick stroke.
    void Strike(Key key)
    {
        input.Press(key);
        input.Release(key);
        Frame();
    }
    // A frame after each event lets the interface see the press, the movement and the lift one by
    // one.
    void PressAndLift(const glm::vec2& from, const glm::vec2& to)
    {
        input.PointerDown(0, from);
        Frame();
        input.PointerMove(0, to);
        Frame();
        input.PointerUp(0);
        Frame();
    }
};
}

TEST_F(InterfaceTest, TapPressesWhatAPlayerCouldAndSaysWhyNot)
{
    ShopPanel* shop = AddPanel<ShopPanel>(*canvas);
    // A panel that was added starts hidden and has to be switched on.
    EXPECT_EQ(WhyNotTap(shop, "Add"), "not shown");
    shop->Owner()->SetActive(true);
    // The index counts buttons of the same text from 0, so 2 is the third card, with product 30.
    // An index past the last, as in 3 below, counts as not shown.
    Tap(shop, "Add", 2);
    EXPECT_THAT(shop->bought, ElementsAre(30));
    EXPECT_EQ(WhyNotTap(shop, "Add", 3), "not shown");

    shop->offer->SetInteractable(false);
    EXPECT_EQ(WhyNotTap(shop, "Offer"), "switched off");
    shop->lid->SetActive(true);
    // The offer is still switched off here, so being covered is the reason that is given first.
    EXPECT_EQ(WhyNotTap(shop, "Offer"), "covered");
    EXPECT_THROW(Tap(shop, "Offer"), std::runtime_error);
    const std::string add = Texts::Get("Add");
    // The title is listed last although it stands at the top. A covered or disabled button still
    // counts as shown.
    EXPECT_THAT(ShownTexts(shop), ElementsAre(add, add, add, "Offer", "Leave", "Shop"));

    LogCapture log;
    Tap(shop, "Leave"); // an error ends that press only
    EXPECT_TRUE(log.Contains("the door is stuck"));
}

TEST_F(InterfaceTest, EscapePressesTheWayOutOfTheTopmostPanel)
{
    int lower = 0, upper = 0;
    // Each call lays a veil over the whole canvas with its own way out, so the second hides the
    // first from fingers and from Escape.
    const auto cover = [&](int& left) {
        return Add<Widget>(Overlay{.look = Surface::Veil, .width = kFill, .height = kFill}(
            PushButton{.term = "Leave", .press = [&] { ++left; }, .leaves = true})); };
    cover(lower);
    Widget* top = cover(upper);
    auto* field = Add<InputField>(At{kTop}(Entry{.hint = "", .ended = [](const std::string&) {}}));
    const auto escape = [&] { input.Press(Key::Escape); Frame(); input.Release(Key::Escape); Frame(); };

    Interface::Current().SetFocus(field);
    escape(); // ends the typing only
    EXPECT_EQ(upper, 0);
    escape();
    EXPECT_EQ(upper, 1);
    // A panel that takes no touches is passed over, and Escape reaches the one below it.
    top->SetTakesTouches(false); // it fades out
    escape();
    EXPECT_EQ(upper, 1);
    EXPECT_EQ(lower, 1);
}

TEST_F(InterfaceTest, AKeyPressesOneButtonAndOnlyOneThatAFingerCould)
{
    std::string heard;
    Ref<Button> open, close;
    // Each press hides one button and shows the other, which has the same key. If one stroke were
    // offered to both in turn, the first would uncover the second and heard would become "oc" at
    // once.
    const auto swap = [&](const char* what) {
        heard += what;
        for (const Ref<Button>& button : {open, close}) button->SetActive(!button->IsActive()); };
    Add<Button>(PushButton{.term = "Open", .press = [&] { swap("o"); }, .as = &open})->SetKey(Key::F);
    Add<Button>(PushButton{.term = "Close", .press = [&] { swap("c"); }, .shown = false, .as = &close})->SetKey(Key::F);
    Strike(Key::F);
    Strike(Key::G);
    EXPECT_EQ(heard, "o");

    Widget* veil = Add<Widget>(Overlay{.look = Surface::Veil, .width = kFill, .height = kFill});
    // The first stroke meets a veil and the second a disabled button. Neither may be kept for
    // later, so heard is still "o" after the button is switched on again.
    Strike(Key::F);
    veil->SetActive(false);
    close->SetInteractable(false);
    Strike(Key::F);
    close->SetInteractable(true);
    EXPECT_EQ(heard, "o");
    Strike(Key::F);
    EXPECT_EQ(heard, "oc");
}

TEST_F(InterfaceTest, ASwitchThatWasFlippedOutOfSightShowsItWhenItIsSeen)
{
    Ref<Toggle> flipped;
    Widget* page = Add<Widget>(Column{}(Switch{.name = "Full screen", .changed = [](bool) {}, .as = &flipped}));
    page->SetActive(false);
    flipped->SetOnQuietly(true);
    // Time passes while the page is hidden, so an animation may not count on having run by the
    // time it is seen.
    app.Advance(1);
    page->SetActive(true);
    app.Advance(0.3);
    const auto* track = static_cast<Widget*>(flipped->Child(0));
    // The track's child is the knob; right of the middle means on.
    EXPECT_GT(static_cast<Widget*>(track->Child(0))->Centre().x, track->Centre().x);
}

TEST_F(InterfaceTest, WhatIsNotEnabledCantBePressedUntilItIsSwitchedOn)
{
    int heard = 0;
    // Takes any arguments, because a button's press has none while a switch or tab passes its new
    // state.
    const auto hear = [&](auto...) { ++heard; };
    const Widget* all = Add<Widget>(Column{}(
        PushButton{.term = "Push", .press = hear, .enabled = false},
        RoundButton{.name = "Round", .icon = "cross", .press = hear, .enabled = false},
        Switch{.name = "Switch", .changed = hear, .enabled = false},
        Tab{.term = "Tab", .changed = hear, .enabled = false},
        SideTab{.term = "Side", .icon = "cross", .changed = hear, .enabled = false}));
    for (Object* child : all->Children())
    {
        SCOPED_TRACE(child->name);
        auto* part = static_cast<Widget*>(child);
        heard = 0;
        // Goes through real input, since Tap() would throw for a part that can't be pressed.
        PressAndLift(part->Centre(), part->Centre());
        EXPECT_EQ(heard, 0);
        part->SetInteractable(true);
        PressAndLift(part->Centre(), part->Centre());
        EXPECT_EQ(heard, 1);
    }
}

TEST_F(InterfaceTest, AHeldPlusRepeatsWhileTheFingerIsOnItAndNothingCoversIt)
{
    int count = 0;
    Ref<Button> plus;
    Add<Widget>(Stepper{.minus = [&] { --count; }, .plus = [&] { ++count; }, .plusAs = &plus});
    Widget* offer = Add<Widget>(Overlay{.look = Surface::Veil, .width = kFill, .height = kFill, .shown = false});
    // Starts from zero each time, so the result is the gain of that stretch alone and not a
    // running total.
    const auto gainWithin = [&](double seconds) {
        count = 0;
        app.Advance(seconds);
        return count; };
    input.PointerDown(0, plus->Centre());
    // Nothing repeats in the first 0.35 s; after that a press comes about every 0.11 s, which
    // makes 8 to 10 in a second.
    EXPECT_EQ(gainWithin(0.35), 0);
    EXPECT_NEAR(gainWithin(1), 9, 1);
    input.PointerMove(0, plus->Centre() + glm::vec2(200, 0));
    // Sliding off, or an offer on top, halts the repeating while the finger stays down; sliding
    // back resumes it without a new press.
    EXPECT_EQ(gainWithin(1), 0);
    input.PointerMove(0, plus->Centre());
    EXPECT_GT(gainWithin(1), 0);
    offer->SetActive(true);
    EXPECT_EQ(gainWithin(1), 0);
    offer->SetActive(false);
    input.PointerUp(0); // adds no press of its own
    EXPECT_EQ(gainWithin(1), 0);
    Tap("Minus");
    // The last gainWithin() left count at 0, so one minus gives -1.
    EXPECT_EQ(count, -1);
}

TEST_F(InterfaceTest, TabsInAColumnAreEquallyWideAndStayInPlaceWhenOneIsChosen)
{
    Ref<Toggle> all, fruit;
    Add<Widget>(Tabs{.flow = Flow::Column}(Tab{.term = "All", .changed = [](bool) {}, .icon = "🧺", .on = true, .as = &all},
                                           Tab{.term = "Fruit and greens", .changed = [](bool) {}, .icon = "🥬", .as = &fruit}));
    const Rect above = all->Area(), below = fruit->Area();
    // Heights grow upwards, so the first tab of the column has the larger y.
    EXPECT_GT(above.low.y, below.high.y);
    EXPECT_EQ(above.Size(), below.Size());
    Tap("Fruit and greens");
    EXPECT_FALSE(all->IsOn());
    // Compared exactly: being chosen may change a tab's look but not its place or size.
    EXPECT_EQ(fruit->Area(), below);
}

TEST_F(InterfaceTest, TapScrollsToARowThatIsOutOfSightIfAPlayerCould)
{
    std::vector<int> pressed;
    Ref<ScrollView> view;
    Add<Widget>(ScrollColumn{.width = 400, .height = 300, .view = &view}(Each(std::vector<int>(40), [&](int, int row) {
        return PushButton{.term = "Buy", .press = [&, row] { pressed.push_back(row); }}; })));
    view->SetLocalScale(0.8f); // as in a panel that opens
    // Forty rows don't fit into 300, so the list has to scroll down for 39 and back up for 20 and
    // 0.
    for (const int row : {39, 20, 0}) Tap("Buy", row);
    EXPECT_THAT(pressed, ElementsAre(39, 20, 0));
    view->SetScrolling(false);
    // After row 0 the list is at its top. Without scrolling, row 39 stays outside the view, which
    // is reported as covered.
    EXPECT_EQ(WhyNotTap(canvas, "Buy", 39), "covered");
}

TEST_F(InterfaceTest, ABoundPressComesFirstAndListenersAreCalledAsTheyWere)
{
    std::string heard;
    Button* button = Add<Button>(PushButton{.term = "", .press = [&] { heard += "p"; }});
    std::vector<Subscription> later;
    // Adds a listener in the middle of a call. It must neither hear that call nor upset the loop
    // that is running: the first click gives "pab" and the second "pab" and then "n".
    const Subscription first = button->onClick.Add([&] {
        heard += "a";
        later.push_back(button->onClick.Add([&] { heard += "n"; })); });
    const Subscription second = button->onClick.Add([&] { heard += "b"; });
    button->Click();
    EXPECT_EQ(heard, "pab");
    button->Click();
    EXPECT_EQ(heard, "pabpabn");
}

TEST_F(InterfaceTest, AFingerPressesTheTopmostButtonAndMustBeLiftedOverIt)
{
    std::string heard;
    Add<Button>(PushButton{.term = "", .press = [&] { heard += "below"; }, .width = 400, .height = 200});
    Button* top = Add<Button>(PushButton{.term = "", .press = [&] { heard += "top"; }, .width = 200, .height = 100});
    const glm::vec2 middle = top->Centre();
    EXPECT_TRUE(Interface::Current().IsOver(middle));
    EXPECT_FALSE(Interface::Current().IsOver({5, 5}));

    // Both buttons are centred at 960. The upper one ends at 1060 and the lower one at 1160, so
    // the finger is lifted at 1110 over a button that it didn't press, and neither counts.
    PressAndLift(middle, middle + glm::vec2(150, 0)); // still over the lower one
    EXPECT_EQ(heard, "");
    PressAndLift(middle, middle);
    EXPECT_EQ(heard, "top");
    top->SetTakesTouches(false);
    // Both events fall before one frame, and the press must not be lost. It goes to the lower
    // button, as the upper one takes no touches now.
    input.PointerDown(0, middle); // down and up between two frames
    input.PointerUp(0);
    Frame();
    EXPECT_EQ(heard, "topbelow");
}

TEST_F(InterfaceTest, ASmallButtonIsPressedFromBesideItUnlessAnotherLiesThere)
{
    std::string heard;
    Add<Widget>(Row{.look = Surface::Card, .width = 600, .height = 300}(
        PushButton{.term = "", .press = [&] { heard += "a"; }, .width = 40, .height = 40},
        PushButton{.term = "", .press = [&] { heard += "b"; }, .width = 100, .height = 40}));
    // The buttons are 140 wide together and centred at 960, so a covers 890 to 930 and b 930 to
    // 1030.
    const glm::vec2 between(930, 540); // the row begins at 890
    // In turn: 10 beside a, which presses it; 30 beside a, which is too far; 2 inside b, which
    // wins although a is near; and 20 above b, which presses it.
    for (const glm::vec2& place : {between - glm::vec2(50, 0), between - glm::vec2(70, 0), between + glm::vec2(2, 0),
        between + glm::vec2(60, 40)})
        PressAndLift(place, place);
    EXPECT_EQ(heard, "abb");
}

TEST_F(InterfaceTest, EachFingerBelongsToWhatItPressedUntilItIsLifted)
{
    std::string heard;
    auto left = std::make_unique<TouchArea>(Arrangement{.width = 300, .height = 300, .anchor = kLeft});
    auto right = std::make_unique<TouchArea>(Arrangement{.width = 300, .height = 300, .anchor = kRight});
    std::vector<Subscription> kept;
    for (auto* area : {left.get(), right.get()})
    {
        // Captured by value below, because name ends with its round of the loop while the
        // listeners live on.
        const char name = area == left.get() ? 'l' : 'r';
        kept.push_back(area->onDown.Add([&heard, name](const Pointer& p) { heard += fmt::format("{}{}down ", name, p.id); }));
        kept.push_back(area->onDrag.Add([&heard, name](const Pointer& p) { heard += fmt::format("{}{}by{} ", name, p.id, p.movement.x); }));
        kept.push_back(area->onLeave.Add([&heard, name](const Pointer& p) { heard += fmt::format("{}{}left ", name, p.id); }));
        kept.push_back(area->onUp.Add([&heard, name](const Pointer& p) { heard += fmt::format("{}{}up ", name, p.id); }));
    }
    TouchArea* l = canvas->Attach(std::move(left));
    TouchArea* r = canvas->Attach(std::move(right));
    input.PointerDown(3, l->Centre());
    input.PointerDown(7, r->Centre());
    // The area reaches 150 from its centre, so 200 leads out of it. The finger still belongs to
    // it: leaving is reported first and then the drag.
    input.PointerMove(3, l->Centre() + glm::vec2(200, 0));
    Frame();
    // Once hidden, the area hears no more drags, but the lift still arrives.
    l->SetActive(false);
    input.PointerMove(3, l->Centre());
    input.PointerUp(3); // heard all the same, or the player would walk on
    input.PointerUp(7);
    Frame();
    EXPECT_EQ(heard, "l3down r7down l3left l3by200 l3up r7up ");
}

TEST_F(InterfaceTest, ALockedMousePressesTheLookAreaAtTheMiddleOfTheScreen)
{
    auto look = std::make_unique<TouchArea>(Arrangement{.width = 100, .height = 100, .anchor = kRight});
    // The area lies at the right edge, yet with the mouse locked it gets the press without being
    // under it.
    look->SetTakesLockedMouse(true);
    look->SetPassesThrough(true);
    std::vector<glm::vec2> presses;
    const Subscription heard = look->onDown.Add([&](const Pointer& p) { presses.push_back(p.position); });
    canvas->Attach(std::move(look));
    input.SetMouseLocked(true);
    input.PointerDown(kMouse, {3, 3});
    Frame();
    // A locked mouse has no place of its own, so the given 3, 3 is replaced by the middle of the
    // canvas.
    EXPECT_THAT(presses, ElementsAre(glm::vec2(960, 540)));
    input.PointerUp(kMouse);

    Add<Widget>(Column{.look = Surface::Card, .width = 500, .height = 500}); // an open panel keeps the press
    input.PointerDown(kMouse, {3, 3});
    Frame();
    EXPECT_EQ(presses.size(), 1u);
}

TEST_F(InterfaceTest, DraggingAListScrollsItAndPressesNothing)
{
    int pressed = 0;
    Ref<ScrollView> view;
    Add<Widget>(ScrollColumn{.width = 400, .height = 300, .gap = 0, .view = &view}(Each(std::vector<int>(10), [&](int) {
        return PushButton{.term = "", .press = [&] { ++pressed; }, .height = 100}; })));
    EXPECT_EQ(view->Position(), 0);
    // Without inertia the list stands still once the finger is lifted, which the check a second
    // later relies on.
    view->SetInertia(false);
    const glm::vec2 middle = view->Centre();
    input.PointerDown(0, middle);
    for (int i = 1; i <= 10; ++i)
    {
        input.PointerMove(0, middle + glm::vec2(0, 10.f * float(i)));
        Frame();
    }
    input.PointerUp(0);
    Frame();
    EXPECT_EQ(pressed, 0);
    // The finger moved 100 up in ten steps of 10.
    EXPECT_NEAR(view->Distance(), 80, 1); // the first 20 told a drag from a press
    app.Advance(1);
    EXPECT_NEAR(view->Distance(), 80, 1);
    // Positions run from 0 to 1 and are clamped. Ten rows of 100 in a view of 300 leave 700 to
    // scroll, which is the distance at 1.
    view->SetPosition(2);
    EXPECT_EQ(view->Position(), 1);
    EXPECT_NEAR(view->Distance(), 700, 0.1);
    view->SetScrolling(false);
    // The mouse is put over the list first, so that the wheel is ignored because scrolling is off
    // and not because it points elsewhere.
    input.MouseMove(middle, {0, 0});
    input.TurnWheel(3);
    Frame();
    EXPECT_EQ(view->Position(), 1);
}

TEST_F(InterfaceTest, SlidersAndSwitchesReportOnlyRealChanges)
{
    std::vector<float> values;
    Slider* slider = Add<Slider>(SlideBar{.changed = [&](float v) { values.push_back(v); }, .from = 0, .to = 10, .value = 4, .whole = true,
        .width = 466});
    // 4.2 is rounded to 4, which is no change. 7 is set quietly and then again, so that isn't one
    // either. 99 is clamped to 10, the first value that is reported.
    slider->SetValue(4.2f);
    slider->SetValueQuietly(7);
    slider->SetValue(7);
    slider->SetValue(99);
    EXPECT_THAT(values, ElementsAre(10));
    // The press at the middle jumps from 10 to 5, and one step to the right makes it 6.
    PressAndLift(slider->Centre(), slider->Centre() + glm::vec2(40, 0)); // a step is 40 wide
    EXPECT_THAT(values, ElementsAre(10, 5, 6));

    std::string heard;
    Ref<Toggle> all, fruit;
    Add<Widget>(Tabs{}(Tab{.term = "All", .changed = [&](bool on) { heard += on ? "A" : "a"; }, .on = true, .as = &all},
                       Tab{.term = "Fruit", .changed = [&](bool on) { heard += on ? "F" : "f"; }, .as = &fruit}));
    EXPECT_EQ(heard, "");
    Tap("Fruit");
    Tap("Fruit"); // the chosen one stays
    // The old tab is told that it is off before the new one hears that it is on. The state that a
    // tab starts with isn't reported.
    EXPECT_EQ(heard, "aF");
    // Switching one on quietly still turns its neighbour off, and neither of them reports it.
    all->SetOnQuietly(true);
    EXPECT_FALSE(fruit->IsOn());
    EXPECT_EQ(heard, "aF");
}

TEST_F(InterfaceTest, AListOfOptionsClosesWhenOneIsChosenOrItsFieldIsGone)
{
    std::vector<int> chosen;
    int left = 0;
    Add<Button>(At{kTopLeft}(PushButton{.term = "Leave", .press = [&] { ++left; }}));
    Dropdown* sizes = Add<Dropdown>(Choice{.options = {"Small", "Large"}, .changed = [&](int i) { chosen.push_back(i); }, .width = 400, .name = "Size"});
    Tap("Size");
    // While the list is open it covers the rest of the canvas, even a button in a far corner.
    EXPECT_EQ(WhyNotTap(canvas, "Leave"), "covered");
    Tap("Large");
    EXPECT_THAT(chosen, ElementsAre(1));
    Frame();
    Tap("Size");
    // The field goes while its list is open. If the list stayed behind, the way out would remain
    // covered.
    sizes->DestroyImmediate();
    Frame();
    Tap("Leave");
    EXPECT_EQ(left, 1);
}

TEST_F(InterfaceTest, AFieldTakesEveryLanguageCharacterByCharacter)
{
    std::string ended;
    InputField* field = Add<InputField>(Entry{.hint = "Name", .ended = [&](const std::string& value) { ended = value; }, .limit = 5,
        .name = "shop"});
    const auto strike = [&](Key key) { input.Press(key); input.Release(key); };
    // No field has the focus, so this text is dropped and must not turn up when one gets it.
    input.Type("lost"); // nobody listens
    Frame();
    field->Focus();
    input.Type("aกี่👩‍🍳"); // a letter, a Thai one with two marks, and a cook made of three code points
    // Backspace takes the whole cook and Left steps over the Thai letter with both marks, so the
    // next text lands between a and that letter.
    strike(Key::Backspace);
    strike(Key::Left);
    input.Type("e\u0301\n");
    Frame();
    // Four bytes: one for a, one for e and two for the accent. The line break was left out, or the
    // next Backspace would have taken it and not the accented letter.
    EXPECT_EQ(field->Value().substr(0, 4), "ae\u0301");
    strike(Key::Backspace);
    strike(Key::Delete);
    // One character stands there, and seven more would exceed the limit of five. The text is
    // refused as a whole and not cut, so b comes right after a.
    input.Type("toolong");
    input.Type("b");
    strike(Key::Enter);
    Frame();
    EXPECT_EQ(field->Value(), "ab");
    EXPECT_EQ(ended, "ab");
    EXPECT_FALSE(field->HasFocus());
}

TEST_F(InterfaceTest, AFieldReportsEachChangeAndKeepsItsCursorWhenHandedItsOwnText)
{
    std::vector<std::string> heard;
    Ref<InputField> field;
    // Hands the field its own text back from within the report. If that moved the cursor to the
    // end, b would land after z and give "azb".
    const auto mirror = [&](const std::string& value) {
        heard.push_back(value);
        field->SetValue(value); };
    Add<InputField>(Entry{.hint = "Name", .changed = mirror, .value = "z", .as = &field})->Focus();
    Strike(Key::Home);
    Strike(Key::Backspace); // nothing stands there
    input.Type("a");
    input.Type("b");
    Strike(Key::Delete);
    EXPECT_THAT(heard, ElementsAre("az", "abz", "ab"));
}

TEST_F(InterfaceTest, ALongTextScrollsInItsFieldWithTheCursorWhereTheTextIs)
{
    InputField* field = Add<InputField>(Entry{.hint = "Name", .width = 400}); // from 760 to 1160, its text from 788 to 1132
    const auto* text = static_cast<Widget*>(field->Child(0));
    // The cursor is the last quad that is drawn, so nothing may be added to the canvas after the
    // field. Pixels are turned back into canvas units.
    const auto cursor = [] {
        DrawList list(Interface::Current().Texts(), Screen::Size().x, Screen::Size().y);
        Interface::Current().Draw(list);
        return list.Quads().back().corner.x / Screen::PixelsPerUnit(); };
    field->Focus();
    input.Type("The very best little grocery store at the corner of the street");
    Frame();
    // The text is wider than the field, so it has moved left until its end and the cursor meet the
    // right edge.
    EXPECT_NEAR(cursor(), 1132, 3);
    EXPECT_NEAR(text->Area().high.x, 1132, 3);
    EXPECT_GT(text->Size().x, 800);
    Strike(Key::Left); // within sight: the text stands still
    EXPECT_LT(cursor(), 1125);
    EXPECT_NEAR(text->Area().high.x, 1132, 3);
    PressAndLift({900, 540}, {900, 540});
    // The cursor goes to a gap between letters near the finger, hence the wider tolerance.
    EXPECT_NEAR(cursor(), 900, 12);
    Strike(Key::Home);
    EXPECT_NEAR(cursor(), 788, 3);
    EXPECT_NEAR(text->Area().low.x, 788, 3);
    Strike(Key::End);
    Strike(Key::Enter);
    // End had brought the end of the text into sight; finishing with Enter shows its beginning
    // again.
    EXPECT_NEAR(text->Area().low.x, 788, 3);
}

TEST_F(InterfaceTest, PartsFillShrinkAndStretchAsTheyAreTold)
{
    Ref<Widget> one, two, fixed, tall, cell;
    // Inside the padding 560 by 340 remain. The row's gaps and the fixed part take 140 of the
    // width, and 420 are shared one to two: 140 and 280.
    Add<Widget>(Column{.width = 600, .height = 400, .gap = 10, .padX = 20, .padY = 30, .align = Align::Stretch}(
        Row{.gap = 20}(Column{.width = kFill, .height = 50, .as = &one}, Column{.width = 2 * kFill, .height = 80, .as = &two},
            Column{.width = 100, .height = 20, .as = &fixed}),
        Column{.height = kFill, .as = &tall},
        Grid{.columns = 4, .gap = 8}(Each(std::vector<int>(6), [&](int) { return Column{.height = 40, .as = &cell}; }))));
    const auto area = [](const Ref<Widget>& w) {
        const Rect r = w->Area();
        std::vector<int> numbers;
        for (const float f : {r.low.x, r.low.y, r.Size().x, r.Size().y}) numbers.push_back(int(std::lround(f)));
        return numbers; };
    // The column's lower left corner lies at 660, 340.
    EXPECT_THAT(area(one), ElementsAre(680, 645, 140, 50));
    EXPECT_THAT(area(two), ElementsAre(840, 630, 280, 80));
    EXPECT_THAT(area(fixed), ElementsAre(1140, 660, 100, 20));
    EXPECT_THAT(area(tall), ElementsAre(680, 468, 560, 152));
    EXPECT_THAT(area(cell), ElementsAre(822, 370, 134, 40));
    // A hidden part gives up its width and its gap: 540 are shared as 180 and 360.
    fixed->SetActive(false);
    EXPECT_THAT(area(two), ElementsAre(880, 630, 360, 80));

    // The offset takes its corner from 680, 645 to 685, 638. Doubling 180 by 50 about the centre
    // then moves the corner by another 90 and 25, to 595, 613.
    one->SetOffset({5, -7});
    one->SetLocalScale(2);
    EXPECT_THAT(area(one), ElementsAre(595, 613, 360, 100));
    EXPECT_NEAR(glm::distance(one->ToLocal(one->ToScreen({12, 3})), glm::vec2(12, 3)), 0, 1e-3);
}

TEST_F(InterfaceTest, TheStoreIsHiddenAsFarAsAPanelIsOpen)
{
    ShopPanel* shop = AddPanel<ShopPanel>(*canvas);
    EXPECT_EQ(Interface::Current().Backdrop(), 0);
    shop->Owner()->SetActive(true);
    EXPECT_EQ(Interface::Current().Backdrop(), 1);
    // The backdrop follows the panel's alpha, so the store comes back gradually while a panel
    // fades.
    WidgetOf(shop)->SetAlpha(0.3f);
    EXPECT_EQ(Interface::Current().Backdrop(), 0.3f);
}

TEST_F(InterfaceTest, AWrappedTextIsDrawnInTheLinesThatItWasMeasuredWithOnEveryScreen)
{
    const glm::ivec2 usual = Screen::Size();
    Text* text = static_cast<Text*>(Add<Widget>(Column{.width = 600}(Label{.term = "", .role = TextRole::Label, .wrap = true}))->Child(0));
    // The usual size comes last, which also restores it for the tests that follow.
    for (const glm::ivec2 pixels : {glm::ivec2(1024, 768), glm::ivec2(960, 540), glm::ivec2(2340, 1080), usual})
    {
        Screen::SetSize(pixels);
        for (const char* words : {"Tip jar", "Bread and", "Soft fruit", "More snacks", "Ready meals"})
        {
            text->SetText(words);
            DrawList list(Interface::Current().Texts(), pixels.x, pixels.y);
            Interface::Current().Draw(list);
            ASSERT_FALSE(list.Quads().empty());
            // The first and last letters on one line differ little in height; a last word that is
            // wrapped in drawing alone would drop by a whole line.
            const float drop = list.Quads().back().corner.y - list.Quads().front().corner.y; // of the last letter
            EXPECT_LT(drop / Screen::PixelsPerUnit(), 20) << words << " at " << pixels.y;
        }
    }
}

TEST_F(InterfaceTest, WhatWasOffTheCanvasWhileLanguageAndWindowChangedFitsWhenItIsBack)
{
    Texts::Load("Term,English,Test\nSale,Sale,Sommerschlussverkauf\n", "a test");
    const glm::ivec2 usual = Screen::Size();
    Widget* away = Add<Widget>(Row{.width = kFill}(Label{.term = "Sale"}));
    const auto* text = static_cast<Widget*>(away->Child(0));
    const float before = text->Size().x, width = away->Size().x;
    away->SetParent(nullptr, KeepPose::Local);
    Screen::SetSize({2340, 1080});
    Texts::SetLanguage("Test");
    Frame();
    // Called for its side effect: it brings the layout up to date while the row is away, so the
    // row can't profit from that pass and has to be measured anew on its return.
    canvas->Size();
    away->SetParent(canvas, KeepPose::Local);
    EXPECT_GT(text->Size().x, before * 2);
    EXPECT_GT(away->Size().x, width);
    Screen::SetSize(usual);
    Texts::SetLanguage("English");
    Texts::Reload();
}

TEST_F(InterfaceTest, ATextFollowsItsTermParametersAndLanguage)
{
    Texts::Load("Term,English,Test\nDayCount,Day {VALUE} of {SEASON},Tag {VALUE} im {SEASON}\nSpring,spring,\n", "a test");
    Ref<Text> text;
    Add<Text>(Label{.term = "DayCount", .value = "3", .as = &text});
    // SEASON is filled with a term and not a fixed text, so it is translated as well. Spring has
    // no entry for the test language and stays English.
    text->SetParameterTerm("SEASON", "Spring");
    EXPECT_EQ(text->Shown(), "Day 3 of spring");
    const float before = text->Size().x;
    ASSERT_TRUE(Texts::SetLanguage("Test"));
    EXPECT_EQ(text->Shown(), "Tag 3 im spring"); // what isn't translated is English
    EXPECT_NE(text->Size().x, before);
    EXPECT_FALSE(Texts::SetLanguage("Elvish"));
    Texts::SetLanguage("English");
    // An unknown term is shown as it is and remembered as missing.
    text->SetTerm("NobodyWroteThis");
    EXPECT_EQ(text->Shown(), "NobodyWroteThis");
    EXPECT_THAT(Texts::Missing(), testing::Contains("NobodyWroteThis"));
    // Drops what the test loaded, so its terms are gone for others.
    Texts::Reload();
    EXPECT_FALSE(Texts::Has("DayCount"));
}

TEST_F(InterfaceTest, AFrameShowsTheSameAsTheLastUntilSomethingIsToBeSeen)
{
    Texts::Load("Term,English,Test\nSale,Sale,Ausverkauf\n", "a test");
    Ref<Text> text;
    Ref<Image> icon;
    Widget* card = Add<Widget>(Column{.look = Surface::Well, .width = 600}(
        Label{.term = "Sale", .as = &text}, Icon{.icon = "🍎", .size = 64, .as = &icon}, PushButton{.term = "Add", .press = [] {}}));
    InputField* field = Add<InputField>(Entry{.hint = "Name", .width = 400});
    const glm::ivec2 usual = Screen::Size();
    const auto draw = [] {
        DrawList list(Interface::Current().Texts(), Screen::Size().x, Screen::Size().y);
        Interface::Current().Draw(list);
        return list; };
    // The changes add up, so their order matters: the language changes while the text still
    // follows its term, and the card is hidden last because most of the others show on it.
    const struct { const char* what; std::function<void()> change; } kChanges[] = {
        {"another language", [&] { Texts::SetLanguage("Test"); }},
        {"other words", [&] { text->SetText("Closed"); }},
        {"another colour", [&] { icon->SetColour(0x808080); }},
        {"half of a picture", [&] { icon->SetFill(0.5f); }},
        {"what moves by itself", [&] { Tween::Scale(card, 1.5f, 1); }},
        {"faded", [&] { card->SetAlpha(0.5f); }},
        {"a control that can't be pressed", [&] { card->SetInteractable(false); }},
        {"a blinking cursor", [&] { field->Focus(); }},
        {"the size of the window", [&] { Screen::SetSize({1024, 768}); }},
        {"no more", [&] { card->SetActive(false); }}};
    for (const auto& [what, change] : kChanges)
    {
        // Two seconds let the previous change settle, including the tween of one second.
        for (int i = 0; i < 120; ++i) Frame();
        const DrawList before = draw();
        // With the focus in the field the cursor blinks, and two drawings need not be alike.
        if (!field->HasFocus()) EXPECT_TRUE(draw().ShowsSameAs(before)) << "before: " << what;
        change();
        Frame();
        EXPECT_FALSE(draw().ShowsSameAs(before)) << what;
    }
    // The field still has the focus and the card is hidden, so the cursor is what can differ
    // within this second.
    const DrawList before = draw();
    bool blinks = false;
    for (int i = 0; i < 60; ++i)
    {
        Frame();
        blinks |= !draw().ShowsSameAs(before);
    }
    EXPECT_TRUE(blinks);
    Screen::SetSize(usual);
    Texts::SetLanguage("English");
    Texts::Reload();
}

TEST_F(InterfaceTest, ARehearsalPaintsTheIconsOfWhatIsStillTransparent)
{
    Add<Widget>(Column{}(Icon{.icon = "🍎", .size = 64}))->SetAlpha(0);
    for (const bool isRehearsal : {false, true})
    {
        DrawList list(Interface::Current().Texts(), 1280, 720);
        list.isRehearsal = isRehearsal;
        Interface::Current().Draw(list);
        // The flag serves as the expected count: 0 icons for a plain drawing of a transparent
        // column and 1 for a rehearsal.
        EXPECT_EQ(Interface::Current().Texts().icons.TakeUploads().size(), isRehearsal);
    }
}

TEST_F(InterfaceTest, WhatFadesAtTheEdgeOfAListHidesNothingBelowIt)
{
    DrawList list(Interface::Current().Texts(), 1280, 720);
    // Turns heights over, since the canvas counts upwards and the pixels downwards: y becomes 720
    // - y.
    list.state.turn = {{1, 0}, {0, -1}};
    list.state.origin = {0, 720};
    list.state.clip = {.right = 1280, .bottom = 720, .fade = {0, 50, 0, 0}}; // at the top
    const auto hidesWhatIsBelow = [&](float low) {
        list.Surface({{100, low}, {400, low + 100}}, {.top = 0xFFFFFF, .bottom = 0xFFFFFF});
        return list.Runs().back().paint == DrawList::Paint::Solid; };
    // From 300 the surface covers the pixel rows 320 to 420, clear of the fade in the first 50.
    // From 600 it covers 20 to 120 and is partly see-through, so what lies below must still be
    // painted.
    EXPECT_TRUE(hidesWhatIsBelow(300));
    EXPECT_FALSE(hidesWhatIsBelow(600));
}

TEST_F(InterfaceTest, AKnownTextAndAHiddenPanelNeedNoLayout)
{
    TextCache& texts = Interface::Current().Texts();
    ShopPanel* shop = AddPanel<ShopPanel>(*canvas);
    app.Advance(1);
    canvas->Size();
    // The panel exists but is hidden, and neither a second of frames nor a layout has shaped its
    // texts.
    EXPECT_EQ(texts.ShapedCount(), 0);
    shop->Owner()->SetActive(true);
    canvas->Size();
    const int once = texts.ShapedCount();
    EXPECT_GT(once, 0);
    shop->Owner()->SetActive(false);
    shop->Owner()->SetActive(true);
    Text* caption = shop->offer->Caption();
    for (const char* words : {"Sold", "Offer", "Sold", "Offer"})
    {
        caption->SetText(words);
        canvas->Size();
    }
    // Showing the panel again costs nothing, and of the four texts only the first "Sold" is new.
    EXPECT_EQ(texts.ShapedCount(), once + 1);
}

TEST_F(InterfaceTest, APinnedPartStandsWhereTheWorldPointIsSeen)
{
    Object* eye = World::Current().Create();
    eye->Add<Camera>(60.f);
    Object* head = World::Current().Create();
    head->SetPosition({0, 0, 10});
    Ref<WorldPin> pin;
    Add<Widget>(Pinned{.to = head, .above = {0, 1, 0}, .fullSizeAt = 5, .as = &pin}(
        Column{.look = Surface::Well, .width = 100, .height = 60}));
    const Rect area = pin->Area();
    // The point is 1 above the head and 10 away. With a view of 60 degrees that is 1 / (10 * tan
    // 30°) = 0.173 of half the height, so the pin's lower edge is at about 633.
    EXPECT_NEAR(area.low.y, 540 + 540 * (1 / (10 * std::tan(glm::radians(30.f)))), 1);
    EXPECT_NEAR(area.Centre().x, 960, 1);
    EXPECT_NEAR(area.Size().x, 50, 1); // twice as far as its full size
    // Behind the camera the point has no place on the screen, so the pin has to vanish and not
    // appear mirrored.
    head->SetPosition({0, 0, -10});
    EXPECT_FALSE(Interface::Current().IsOver(area.Centre()));
}

namespace
{
// Notes the pointer events of the object it sits on, in the order in which they arrive, so that a
// test can compare the whole sequence.
struct Bell : Component
{
    std::string heard;
    void OnPointerDown(const Pointer&) override { heard += "down "; }
    void OnPointerUp(const Pointer&) override { heard += "up "; }
    void OnPointerClick(const Pointer&) override { heard += "click "; }
};
}

TEST_F(InterfaceTest, AFingerReachesTheWorldThroughTheLookAreaButNotThroughAButton)
{
    World::Current().Create()->Add<Camera>(60.f);
    Object* counter = World::Current().Create();
    counter->SetPosition({0, 0, 5});
    counter->Add<BoxCollider>(glm::vec3(1));
    Bell* bell = counter->Add<Bell>();
    const glm::vec2 middle(960, 540);
    PressAndLift(middle, middle); // nothing lies between

    auto look = std::make_unique<TouchArea>();
    look->SetPassesThrough(true);
    int looked = 0;
    const Subscription press = look->onDown.Add([&](const Pointer&) { ++looked; });
    canvas->Attach(std::move(look));
    // The box's face is seen about 104 to each side of the middle, so 400 is well beside it: the
    // lift is heard but makes no click. The look area hears the press as well.
    PressAndLift(middle, middle + glm::vec2(400, 0)); // lifted beside it
    EXPECT_EQ(bell->heard, "down up click down up ");
    EXPECT_EQ(looked, 1);

    Add<Button>(PushButton{.term = "", .press = [] {}, .width = 200});
    PressAndLift(middle, middle);
    // The button keeps the press from both the look area and the world behind it.
    EXPECT_EQ(bell->heard, "down up click down up ");
    EXPECT_EQ(looked, 1);
}

TEST_F(InterfaceTest, APauseTakesTheFingersOffWithoutPressing)
{
    World::Current().Create()->Add<Camera>(60.f);
    Object* counter = World::Current().Create();
    counter->SetPosition({0, 0, 5});
    counter->Add<BoxCollider>(glm::vec3(1));
    Bell* bell = counter->Add<Bell>();
    int pressed = 0;
    const Button* plus = Add<Button>(At{kLeft}(PushButton{.term = "+", .press = [&] { ++pressed; }, .repeats = true}));
    input.PointerDown(0, {960, 540});
    input.PointerDown(1, plus->Centre());
    Frame();
    app.SetPaused(Application::kAdvertisement, true);
    // The pause itself lifts the finger, before any frame runs, and gives no click.
    EXPECT_EQ(bell->heard, "down up ");
    app.Advance(1);
    // Letting go during the pause must not send a second lift, nor press the plus button that was
    // held.
    input.ReleaseAll();
    app.Advance(1);
    EXPECT_EQ(bell->heard, "down up ");
    EXPECT_EQ(pressed, 0);
}

TEST_F(InterfaceTest, WhileTheGameIsPausedOnlyAnAdvertisementTakesTouches)
{
    std::string heard;
    Add<Button>(PushButton{.term = "", .press = [&] { heard += "game "; }, .width = kFill, .height = kFill});
    Canvas* advertisement = World::Current().Attach(std::make_unique<Canvas>(9));
    advertisement->SetWorksWhilePaused(true);
    advertisement->Put(At{kTopRight}(PushButton{.term = "", .press = [&] { heard += "closed "; }, .width = 100}));
    app.SetPaused(Application::kAdvertisement, true);
    PressAndLift({960, 540}, {960, 540});
    // This place lies on both buttons, as the game's fills its canvas. The first press met the
    // game's button alone and did nothing.
    PressAndLift({1900, 1060}, {1900, 1060});
    EXPECT_EQ(heard, "closed ");
}
