// Every part of the interface at a look: bench-gallery [WIDTH HEIGHT PAGE [PICTURE.png [X Y]]]
// With a picture's name it draws that and ends, after a press at X, Y (canvas units); else it is a window to play with, where Tab
// shows the next page.
#include "backend/Window.h"
#include "backend/ui/Backdrop.h"
#include "backend/ui/InputEvents.h"
#include "backend/ui/InterfaceRenderer.h"
#include "engine/Application.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Panel.h"
#include "engine/visual/Screen.h"
#include <SDL2/SDL.h>
#include <ctime>
#include <epoxy/gl.h>
#include <malloc.h>
#include <span>

using namespace Engine;

namespace
{
struct Product { const char* icon; const char* name; float price; int units; };
constexpr Product kProducts[] = {
    {"🍎", "Apples", 8.40f, 24}, {"🥛", "Milk", 9.60f, 12}, {"🍞", "Bread", 11, 10}, {"🧀", "Cheese", 19.20f, 8},
    {"🥚", "Eggs", 19.20f, 12},
    {"🍅", "Tomatoes", 7.20f, 24}, {"🍫", "Chocolate", 18, 20}, {"🧃", "Juice", 15, 12}, {"🥣", "Cereal", 21, 10},
    {"🍦", "Ice cream", 22, 8},
    {"🍕", "Pizza", 19.20f, 6}, {"☕", "Coffee", 35.40f, 12}};

// Always two decimals, so 8.4 becomes $8.40 and 11 becomes $11.00.
std::string Money(float value) { return fmt::format("${:.2f}", value); }

// The result page of a day. Layout says what there is and ties each figure to a Ref through .as;
// Awake then writes through these Refs. The same pattern serves the other pages with Refs below.
class DayEndPage : public Component
{
public:
    Node Layout()
    {
        // In these layouts the braces hold a part's settings and the round brackets after them its
        // children, so the nesting of the code is that of the screen.
        return Card{.title = "Day 12 complete!", .icon = "🌙", .width = 1320}(
            Grid{.columns = 3, .gap = 24}(
                Figure{.icon = "🛒", .term = "Customers", .as = &_figures[0]},
                Figure{.icon = "😊", .term = "Satisfied", .as = &_figures[1]},
                Figure{.icon = "😠", .term = "Unsatisfied", .as = &_figures[2]},
                Figure{.icon = "💵", .term = "Income", .tint = Tint::Good, .as = &_figures[3]},
                Figure{.icon = "📦", .term = "Expense", .tint = Tint::Bad, .as = &_figures[4]},
                Figure{.icon = "💰", .term = "Profit", .tint = Tint::Good, .as = &_figures[5]}),
            Row{.look = Surface::Offer, .gap = 24, .padX = 32, .padY = 26}(
                Icon{.icon = "🎁", .size = 100},
                Column{.width = kFill, .align = Align::Start}(
                    Label{.term = "Extra income", .role = TextRole::Label},
                    Label{.term = "+$2,600", .role = TextRole::Figure}),
                PushButton{.term = "Watch", .press = {this, &DayEndPage::Press}, .icon = "🎬"},
                PushButton{.term = "<sprite index=0> 5 energy", .press = {this, &DayEndPage::Press}, .look = Surface::Energy}),
            PushButton{.term = "No thanks", .press = {this, &DayEndPage::Press}, .look = Surface::Quiet, .role = TextRole::Quiet,
                .height = 88});
    }

protected:
    void Awake() override
    {
        // The order must match the indices given to .as in Layout: customers, satisfied,
        // unsatisfied, income, expense, profit. With another figure, the array, this list and the
        // 6 in the loop change together.
        const char* values[] = {"48", "41", "7", "$2,364", "$1,120", "+$1,244"};
        for (size_t i = 0; i < 6; ++i) _figures[i]->SetText(values[i]);
    }

private:
    // The buttons can be pressed to see how they react, but nothing happens.
    void Press() {}
    Ref<Text> _figures[6];
};

// The fullest page: tabs, a scrolling grid made from kProducts and a cart beside it. It keeps no
// Refs, as all its texts are fixed in Layout.
class MarketPage : public Component
{
public:
    Node Layout()
    {
        // Stands in for each action of the page, so that buttons which repeat or close can be
        // tried without a shop behind them.
        const auto press = [] {};
        return Card{.title = "Market", .icon = "🛒", .close = press, .width = kFill, .height = kFill}(
            Row{.width = kFill, .height = kFill, .gap = 28, .align = Align::Stretch}(
                Column{.width = kFill, .gap = 22, .align = Align::Stretch}(
                    Tabs{}(
                        Tab{.term = "All", .changed = [](bool) {}, .icon = "🧺", .brief = true, .on = true},
                        Tab{.term = "Produce", .changed = [](bool) {}, .icon = "🥬", .brief = true},
                        Tab{.term = "Pantry", .changed = [](bool) {}, .icon = "🥫", .brief = true},
                        Tab{.term = "Chilled", .changed = [](bool) {}, .icon = "🧊", .brief = true},
                        Tab{.term = "Frozen", .changed = [](bool) {}, .icon = "❄️", .brief = true}),
                    ScrollGrid{}(Each(kProducts, [&](const Product& p) {
                        // The widths belong together. A card of 286 less 18 of padding on each
                        // side leaves 250, the width of the Add button, and the row above it needs
                        // 88 + 4 + 64 + 4 + 88 = 248. Whoever changes one must check the others.
                        return Column{.look = Surface::Well, .width = 286, .gap = 4, .padX = 18, .padY = 18}(
                            Icon{.icon = p.icon, .size = 112},
                            Label{.term = p.name},
                            Row{.gap = 10}(Label{.term = Money(p.price), .role = TextRole::Price},
                                Label{.term = fmt::format("x{}", p.units), .role = TextRole::Label}),
                            Row{.gap = 4}(
                                PushButton{.term = "−", .press = press, .look = Surface::Chip, .role = TextRole::Heading, .width = 88,
                                    .height = 88, .repeats = true},
                                Column{.width = 64}(Label{.term = "1", .role = TextRole::Heading}),
                                PushButton{.term = "+", .press = press, .look = Surface::Chip, .role = TextRole::Heading, .width = 88,
                                    .height = 88, .repeats = true}),
                            Space{8},
                            PushButton{.term = "Add", .press = press, .width = 250, .height = 88}); }))),
                Column{.look = Surface::Inset, .width = 400, .gap = 14, .padX = 28, .padY = 26, .align = Align::Stretch}(
                    Label{.term = "Cart", .role = TextRole::Heading},
                    ScrollColumn{.gap = 12}(Each(std::span(kProducts).first(4), [](const Product& p) {
                        // The cart takes the first four of kProducts, so their order decides what
                        // is in it. The name's column fills the free width and pushes the price to
                        // the right edge.
                        return Row{.look = Surface::Well, .height = 88, .gap = 12, .padX = 16}(
                            Icon{.icon = p.icon, .size = 56}, Column{.width = kFill, .align = Align::Start}(Label{.term = p.name}),
                            Label{.term = Money(p.price), .role = TextRole::Label}); })),
                    Row{}(Column{.width = kFill, .align = Align::Start}(Label{.term = "Total"}),
                        Label{.term = "$52.20", .role = TextRole::Price}),
                    PushButton{.term = "Buy now", .press = press})));
    }
};

// Shows the single parts side by side in their different states: on and off, enabled and disabled,
// good and bad, with rich text and several scripts. A new part or look can be added here to see it
// beside the others.
class PartsPage : public Component
{
public:
    Node Layout()
    {
        const auto press = [] {};
        // Puts a part behind its name. The name's column is 210 wide in each row, so the parts
        // start at the same x. The part is taken by value and moved on, so a Node handed in can't
        // be used again.
        const auto named = [](const char* name, Node part) {
            return Row{.width = kFill, .gap = 20, .pack = Align::Start}(
                Column{.width = 210, .align = Align::Start}(Label{.term = name, .role = TextRole::Label}), std::move(part)); };
        return Card{.title = "All parts", .close = press, .width = kFill}(
            Row{.width = kFill, .gap = 40, .align = Align::Start}(
                Column{.width = kFill, .gap = 18, .align = Align::Stretch}(
                    named("Switch", Row{.gap = 20}(Switch{.name = "a", .changed = [](bool) {}, .on = true},
                        Switch{.name = "b", .changed = [](bool) {}})),
                    named("Slider", SlideBar{.changed = [](float) {}, .value = 0.62f}),
                    named("Entry", Entry{.hint = "Name of your store", .as = &_entry}),
                    named("Choice", Choice{.options = {"English", "Français", "العربية", "ไทย", "中文"}, .changed = [](int) {}}),
                    named("Stepper", Row{.gap = 30}(Stepper{.minus = press, .plus = press, .count = 12},
                        Stepper{.minus = press, .plus = press, .count = 99, .size = 52, .enabled = false})),
                    named("Progress", Bar{.width = kFill, .fill = 0.4f, .look = Surface::FillGood, .track = Surface::TrackLight}),
                    named("Rich text", Label{.term = "<s><size=75%><color=#5C798C>$12.50</color></size></s> <b>$10</b> <sprite index=1>+5 "
                                                     "<sprite index=2> <sprite index=0>2 <sprite index=3> <sprite index=4>"}),
                    named("Languages", Label{.term = "Привет  مرحبا بكم  สวัสดีครับ  你好  こんにちは  안녕"}),
                    Label{.term = "A longer text breaks into lines where it has to, and the part below it makes room for as many lines "
                                  "as it needs.", .role = TextRole::Label, .align = Align::Start, .wrap = true}),
                Column{.width = kFill, .gap = 18}(
                    Row{.gap = 18}(PushButton{.term = "Primary", .press = press},
                        PushButton{.term = "Energy", .press = press, .look = Surface::Energy}),
                    Row{.gap = 18}(PushButton{.term = "Danger", .press = press, .look = Surface::Danger},
                                   PushButton{.term = "Plain", .press = press, .look = Surface::Plain, .role = TextRole::Heading}),
                    Row{.gap = 18}(PushButton{.term = "Switched off", .press = press, .icon = "🔒", .enabled = false},
                        PushButton{.term = "Quiet", .press = press, .look = Surface::Quiet, .role = TextRole::Quiet}),
                    Row{.gap = 24}(Dial{.size = 110, .fill = 0.3f}, Dial{.size = 110, .fill = 0.8f}, Icon{.icon = "🎁", .size = 100},
                        Icon{.icon = "grey:🎁", .size = 100, .as = &_swept}, Badge{.text = "12"}),
                    Row{.look = Surface::Toast, .height = 84, .gap = 14, .padX = 34}(Icon{.icon = "tick", .size = 44},
                        Label{.term = "Box stored", .tint = Tint::White}),
                    Row{.look = Surface::ToastBad, .height = 84, .gap = 14, .padX = 34}(Icon{.icon = "cross", .size = 40},
                        Label{.term = "Not enough cash", .tint = Tint::White}),
                    Row{.look = Surface::Inset, .padX = 24, .padY = 12}(Label{.term = "+$12.50", .role = TextRole::Floating}))));
    }

protected:
    // Sets what Layout leaves open: the grey gift is swept clockwise to 70%, and the entry has the
    // focus and a text long enough to show how it copes with more than a short name, accents
    // included.
    void Awake() override
    {
        _swept->SetFillFrom(FillFrom::Clockwise);
        _swept->SetFill(0.7f);
        _entry->Focus();
        _entry->SetValue("Müller's café and little grocery store at the corner");
    }

private:
    Ref<InputField> _entry;
    Ref<Image> _swept;
};

// What lies over the store during play. It is page 0 of the gallery, and show in main hides it
// while a panel is open.
class Hud : public Component
{
public:
    Node Layout()
    {
        const auto press = [] {};
        // The children of an Overlay share its whole area, and At pins each to a corner or an
        // edge, so the groups don't push one another. The reticle has no At.
        return Overlay{.width = kFill, .height = kFill}(
            At{kTopLeft}(Column{.gap = 18, .align = Align::Start}(
                Overlay{}(
                    At{kRight}(Row{.look = Surface::Pill, .width = 420, .height = 76, .padX = 24, .pack = Align::End}(
                        Bar{.width = 318, .fill = 0.62f})),
                    At{kLeft, {-8, 2}}(Overlay{}(Icon{.icon = "⭐", .size = 108},
                        At{kMiddle, {0, -5}}(Label{.term = "7", .role = TextRole::Button})))),
                Row{.gap = 18}(Counter{.icon = "💵", .as = &_cash}, Counter{.icon = "⚡", .as = &_energy}))),
            At{kTop}(Row{.look = Surface::Pill, .height = 76, .gap = 16, .padX = 28}(
                Icon{.icon = "🌤️", .size = 52}, Label{.term = "02:35 PM", .role = TextRole::Hud},
                Label{.term = "Day 12", .role = TextRole::HudSmall})),
            At{kTopRight}(Row{.gap = 20}(
                RoundButton{.name = "Tasks", .icon = "📋", .press = press, .badge = &_badge, .badgeText = &_badgeText},
                RoundButton{.name = "Computer", .icon = "💻", .press = press},
                RoundButton{.name = "Settings", .icon = "⚙️", .press = press})),
            Column{.look = Surface::Reticle, .width = 16, .height = 16},
            At{kBottomRight}(Row{.gap = 24, .align = Align::End}(
                RoundButton{.name = "Box", .icon = "📦", .press = press, .size = 128},
                RoundButton{.name = "Action", .icon = "🖐️", .press = press, .size = 172})));
    }

protected:
    void Awake() override
    {
        _cash->SetText("$1,240");
        _energy->SetText("85");
        // The badge is switched on here, as it is a part of its own beside its text. Without both
        // lines the Tasks button would not be sure to show its 3.
        _badge->SetActive(true);
        _badgeText->SetText("3");
    }

private:
    Ref<Text> _cash, _energy, _badgeText;
    Ref<Widget> _badge;
};

/// Something colourful in place of the store.
void DrawGround(int width, int height)
{
    // A clear is limited to the scissor rectangle, so each tile is painted by a plain clear,
    // without shaders or vertices.
    glEnable(GL_SCISSOR_TEST);
    for (int y = 0; y < 5; ++y)
        for (int x = 0; x < 9; ++x)
        {
            // Whole-number division would leave gaps between tiles: at a width of 1280, tile 4
            // starts at 568 and tile 5 at 711, but 1280 / 9 is only 142. The extra pixel closes
            // the gap, and the next tile paints over any overlap.
            glScissor(x * width / 9, y * height / 5, width / 9 + 1, height / 5 + 1);
            glClearColor(0.55f + 0.3f * float(x % 3) / 2, 0.5f + 0.25f * float((x + y) % 4) / 3, 0.4f + 0.2f * float(y % 2), 1);
            glClear(GL_COLOR_BUFFER_BIT);
        }
    // Left on, the scissor would cut everything drawn later down to the last tile.
    glDisable(GL_SCISSOR_TEST);
}
}

int main(int count, char** arguments)
{
    mallopt(M_TRIM_THRESHOLD, 1 << 30); // software OpenGL would get its memory anew each frame
    mallopt(M_MMAP_THRESHOLD, 1 << 30);
    // Both width and height must be given to count; with a width alone, the size stays 1280 x 720.
    const int width = count > 2 ? std::atoi(arguments[1]) : 1280, height = count > 2 ? std::atoi(arguments[2]) : 720;
    const int firstPage = count > 3 ? std::atoi(arguments[3]) : 0;
    const char* picture = count > 4 ? arguments[4] : nullptr;

    Backend::Window window({width, height});
    Screen::SetSize({width, height});
    Application app;
    // The HUD and the panels have a canvas each, so show can hide the whole HUD at once without
    // touching the panels.
    auto* hud = World::Current().Attach(std::make_unique<Canvas>());
    auto* panels = World::Current().Attach(std::make_unique<Canvas>(1));
    AddHud<Hud>(*hud);
    // The empty first entry stands for the HUD. The code below therefore tests pages[page] before
    // using it.
    const std::vector<Component*> pages{nullptr, AddPanel<DayEndPage>(*panels), AddPanel<MarketPage>(*panels),
        AddPanel<PartsPage>(*panels)};
    size_t page = 0;
    // Hides the old page, if it was a panel, and opens the next. The number wraps around: after
    // page 3, Tab asks for 4 % 4 = 0, the HUD again. On the first call page is 0, so there is
    // nothing to hide.
    const auto show = [&](size_t next) {
        if (pages[page]) pages[page]->Owner()->SetActive(false);
        page = next % pages.size();
        hud->SetActive(!pages[page]);
        if (!pages[page]) return;
        Widget* panel = WidgetOf(pages[page]);
        panel->SetActive(true);
        // Transparency and scale are set to their starting values first, and the tweens then lead
        // them to 1. This happens at each opening, so a panel shown a second time opens in the
        // same way.
        panel->SetAlpha(0);
        panel->Child(0)->SetLocalScale(Theme::kOpenScale);
        Tween::Alpha(panel, 1, Theme::kOpenSeconds);
        Tween::Scale(panel->Child(0), 1, Theme::kOpenSeconds); };
    show(size_t(firstPage));

    Backend::InterfaceRenderer renderer;
    Backend::Backdrop backdrop;
    std::vector<double> times;
    // With a picture it runs frames 0 to 39, which gives opening tweens 40 / 60 = 0.67 s to pass.
    // Without one it runs until the window is closed.
    for (int frame = 0; !app.HasQuit() && (!picture || frame < 40); ++frame)
    {
        for (SDL_Event event; SDL_PollEvent(&event);)
        {
            // Quit only ends the loop at its next test, so the frame under way is still finished.
            if (event.type == SDL_QUIT) app.Quit();
            Backend::ReportInput(event);
        }
        // The finger is down for frames 5, 6 and 7 and lifted before frame 8, so the page sees a
        // press that lasts, and the picture has 31 frames left to show its effect. X and Y must
        // both be given.
        if (count > 6 && frame == 5) Input::Current().PointerDown(0, {std::atof(arguments[5]), std::atof(arguments[6])});
        if (count > 6 && frame == 8) Input::Current().PointerUp(0);
        app.Frame(1 / 60.0);
        // Asked after the frame has run. The new page is then already set up when this frame is
        // drawn.
        if (Input::Current().WentDown(Key::Tab)) show(page + 1);
        Backend::FollowInputWishes();

        // How strongly the store is covered, from 0 to 1. At 0 the ground is drawn plainly.
        // Between, say at 0.5, it is drawn in full, copied and overlaid by the backdrop. At 1
        // nothing of the sharp ground would be seen, so it is drawn straight into the backdrop, at
        // the backdrop's own size.
        const float hidden = Interface::Current().Backdrop();
        glViewport(0, 0, width, height);
        if (hidden == 1) backdrop.Begin(width, height);
        DrawGround(hidden == 1 ? backdrop.Width() : width, hidden == 1 ? backdrop.Height() : height);
        if (hidden > 0 && hidden < 1) backdrop.Copy(width, height);
        if (hidden > 0) backdrop.Show(hidden);
        // Ground and backdrop have to be finished before the clock starts, or their cost would be
        // counted as the interface's.
        glFinish();
        const std::clock_t start = std::clock(); // of all threads, so that other programs disturb less
        renderer.Draw(width, height);
        glFinish();
        // Turns ticks into milliseconds: with the million ticks a second that POSIX sets, 4,000
        // ticks are 4 ms.
        times.push_back(double(std::clock() - start) * 1000 / CLOCKS_PER_SEC);
        // Saved after the time is noted, so that it doesn't count, and before Show, while the
        // finished frame is still there to be read. If saving fails, the program ends with 1.
        if (picture && frame == 39 && !window.SavePicture(picture)) return 1;
        window.Show();
    }
    // Sorted so that front() is the quickest frame, the one least disturbed by first uses and by
    // the opening of the page.
    std::ranges::sort(times);
    if (picture) fmt::print("{} x {}, page {}: {:.1f} ms of the processor for the interface\n", width, height, page, times.front());
    return 0;
}
