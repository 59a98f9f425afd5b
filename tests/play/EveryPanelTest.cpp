/*
 * Walks the tour of the game for three players, with keys, mouse and thumb, each on a screen of
 * another size. At each sight the tour calls ReachEveryControl, which for keys drives the focus
 * with the arrows until no control is left over, and for the other two measures the room between
 * the controls. At each stop it calls Leave, which must get out of the panel within a few presses.
 * The random turns come from one generator kept for the whole walk.
 */
#include "engine/ui/Interface.h"
#include "engine/ui/Parts.h"
#include "engine/ui/WorldPin.h"
#include "engine/visual/Screen.h"
#include "game/play/HUDPanelManager.h"
#include "game/play/UIManager.h"
#include "tests/customers/till/Server.h"
#include "tests/texts/Tour.h"
#include <random>

namespace Marrowby
{
namespace
{
using Engine::Interface;
using Engine::Key;
using Engine::Widget;

/// What the player sees and could press now, apart from the background around a card.
std::vector<Widget*> ControlsInSight()
{
    std::vector<Widget*> controls = Interface::Current().ShownControls();
    std::erase_if(controls, [](const Widget* control) {
        // Both sides must exceed three quarters of the screen: with 1280 by 720 units, a control
        // counts as background above 960 by 540.
        const bool isGround = glm::all(glm::greaterThan(control->Size(), Engine::Screen::Units() * 0.75f));
        return isGround || !Interface::Current().CanPress(*control); });
    return controls;
}

/// Even out of view.
bool GoesWithSomebody(const Widget* control)
{
    while (control && !dynamic_cast<const Engine::WorldPin*>(control)) control = control->ParentWidget();
    // The climb ends at a pin or runs out of parents, so this is true only for a control that
    // hangs on a pin.
    return control;
}

// A null widget gives false, which StrikeTowards relies on while nothing has the focus.
bool IsSlider(const Widget* control) { return dynamic_cast<const Engine::Slider*>(control); }

bool AnswersTo(const Widget& control, Key key)
{
    const auto* button = dynamic_cast<const Engine::Button*>(&control);
    return button && button->AnswersTo(key);
}

// The last match wins, so this counts on the controls being listed from the bottom to the top. It
// is null if nothing that can be pressed answers to Escape.
Widget* WayOut()
{
    Widget* topmost = nullptr;
    for (Widget* control : Interface::Current().ShownControls())
        if (AnswersTo(*control, Key::Escape) && Interface::Current().CanPress(*control)) topmost = control;
    return topmost;
}

struct Player { PlaysBy hands; glm::ivec2 screen; };

class EveryPanelTest : public testing::TestWithParam<Player>
{
protected:
    // The size is shared by the whole program. It has to be set before the tour creates a world,
    // and the destructor puts it back for the tests that follow.
    EveryPanelTest() { Engine::Screen::SetSize(GetParam().screen); }
    ~EveryPanelTest() override { Engine::Screen::SetSize({1280, 720}); }

    /// The till's and those for building lie on the HUD, with a key for each button.
    static bool IsPanelOpen() { return UIManager::Get().FullScreenVisible() || Interface::Current().HasPanel(); }

    void ReachEveryControl(const std::string& sight, TestWorld& world)
    {
        if (!IsPanelOpen()) return;
        CheckBalancesAreInSight(sight);
        if (GetParam().hands != PlaysBy::Keys) return CheckRoomForFingers(sight);
        const std::vector<Widget*> controls = ControlsInSight();
        // References and not plain pointers, because a control may be destroyed while the arrows
        // are being struck.
        std::vector<Engine::Ref<Widget>> left(controls.begin(), controls.end());
        // A control with one of these keys of its own needn't be reached with the arrows.
        for (const Key key : {Key::Enter, Key::Space, Key::Escape, Key::H}) // H leads back to an arcade game's first page
            std::erase_if(left, [key](const auto& control) { return AnswersTo(*control, key); });
        if (std::ranges::any_of(controls, IsSlider)) // left and right on it do the same
            std::erase_if(left, [](const auto& control) { return control->name == "Minus" || control->name == "Plus"; });
        // Allows 40 strikes for each control, so 400 for ten. A focus that is stuck ends in the
        // failures below and not in an endless loop.
        for (int strikes = 0; !left.empty() && strikes < 40 * int(controls.size()); ++strikes)
        {
            StrikeTowards(*left.front(), world);
            // Takes out what has the focus now and also what has vanished, so that the front of
            // the list can be followed in the next round.
            std::erase_if(left, [](const auto& control) { return !control || control == Interface::Current().KeyFocused(); });
        }
        for (const auto& control : left) ADD_FAILURE() << sight << ": no arrow key leads to " << control->name;
    }

    void Leave(const std::string& stop, TestWorld& world)
    {
        for (int presses = 0; presses < 6 && IsPanelOpen(); ++presses) // a page may lead back to another, or bring up the next panel
        {
            // Without a way out nothing is pressed. The rounds run down and the check after the
            // loop names the stop.
            if (GetParam().hands == PlaysBy::Keys) world.LeavePanel();
            else if (const Widget* way = WayOut()) PressAt(way->Centre(), world);
            // Gives the panel time to go, or the next one time to come, before the loop looks
            // again.
            world.Advance(1.2);
        }
        EXPECT_FALSE(IsPanelOpen()) << stop << " can't be left: " << testing::PrintToString(Engine::ShownTexts());
    }

private:
    /// Now and then another way, as a player does who finds this one blocked. Left and right would move a slider.
    void StrikeTowards(const Widget& target, TestWorld& world)
    {
        const Widget* focus = Interface::Current().KeyFocused();
        glm::vec2 way = focus ? target.Centre() - focus->Centre() : glm::vec2(0, 1);
        // About one strike in three goes somewhere at random, which frees a focus that would
        // bounce between two controls forever.
        if (focus && _random() % 3 == 0) way = glm::vec2(int(_random() % 201) - 100, int(_random() % 201) - 100);
        const bool isAcross = std::abs(way.x) > std::abs(way.y) && !IsSlider(focus);
        // The longer side decides: a target 80 to the right and 30 below gets Right, but Down if
        // the focus is on a slider. Upwards is positive.
        const Key arrow = isAcross ? way.x > 0 ? Key::Right : Key::Left : way.y > 0 ? Key::Up : Key::Down;
        Engine::Input::Current().Press(arrow);
        Engine::Input::Current().Release(arrow);
        world.Frame();
    }

    static void CheckBalancesAreInSight(const std::string& sight)
    {
        const UIManager& hub = UIManager::Get();
        // Only in this mode are the balances expected to stay in view beside the panel.
        if (hub.FullScreenMode() != FullScreenType::ControlsUIDisable) return;
        const Engine::Rect balances = hub.HUDPanelManager->BalancesArea();
        // Probes a single point near the lower right corner of the balances. Other things may lie
        // there, but not a ribbon or a card.
        const Widget* cover = Interface::Current().TopAt({balances.high.x - 30, balances.low.y + 10});
        EXPECT_TRUE(!cover || (cover->Look() != Engine::Surface::Ribbon && cover->Look() != Engine::Surface::Card)) << sight;
    }

    static void CheckRoomForFingers(const std::string& sight)
    {
        constexpr float kLeastApart = 64; // canvas units
        const std::vector<Widget*> controls = ControlsInSight();
        for (size_t i = 0; i < controls.size(); ++i)
        {
            const glm::vec2 middle = controls[i]->Centre();
            // A control pinned to somebody in the world may be off the screen, yet it still has to
            // keep its distance from the others.
            EXPECT_TRUE(GoesWithSomebody(controls[i]) || (Engine::Rect{{0, 0}, Engine::Screen::Units()}.Contains(middle)))
                << sight << ": " << controls[i]->name;
            // Takes each pair once. Centres that are 50 apart across and 30 up are about 58 apart,
            // which is too close.
            for (size_t k = 0; k < i; ++k)
                EXPECT_GE(glm::distance(middle, controls[k]->Centre()), kLeastApart) << sight << ": " << controls[i]->name;
        }
    }

    static void PressAt(const glm::vec2& place, TestWorld& world)
    {
        const int pointer = GetParam().hands == PlaysBy::Mouse ? Engine::kMouse : 0;
        Engine::Input::Current().PointerDown(pointer, place);
        // Holds the pointer down for a moment, so that frames pass between press and release.
        world.Advance(0.1);
        Engine::Input::Current().PointerUp(pointer);
    }

    // Keeps its default seed, so each run makes the same random turns and a failure can be
    // repeated.
    std::minstd_rand _random;
};

TEST_P(EveryPanelTest, ItsControlsAreInReachAndItCanBeLeft)
{
    Tour([this](const std::string& sight, TestWorld& world) { ReachEveryControl(sight, world); },
         [this](const std::string& stop, TestWorld& world) { Leave(stop, world); }).Walk();
}

INSTANTIATE_TEST_SUITE_P(Alone, EveryPanelTest,
                         testing::Values(Player{PlaysBy::Keys, {1280, 720}}, Player{PlaysBy::Mouse, {2340, 1080}},
                                         Player{PlaysBy::Thumb, {1024, 768}}),
                         [](const auto& info) { return std::string(Engine::NameOf(info.param.hands)); });
}
}
