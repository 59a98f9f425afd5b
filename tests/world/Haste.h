#pragma once
#include "engine/ui/Interface.h"
#include "tests/world/TestWorld.h"

namespace Marrowby
{
/// Presses again and again without looking, where the helpers of TestWorld wait until a press counts.
struct Haste
{
    TestWorld& world;
    double gap = 0.15; ///< seconds from one press to the next

    void Strike(Engine::Key key, int times = 2) const
    {
        Repeat(times, [key] { Engine::Input::Current().Press(key); }, [key] { Engine::Input::Current().Release(key); });
    }
    void Tap(const glm::vec2& place, int times = 2, int pointer = Engine::kMouse) const
    {
        Repeat(times, [&] { Engine::Input::Current().PointerDown(pointer, place); }, [&] { Engine::Input::Current().PointerUp(pointer); });
    }
    /// Where that button is now, whatever lies there later.
    void Tap(std::string_view button, int times = 2) const { Tap(Find(button)->Centre(), times); }

    static Engine::Widget* Find(std::string_view button)
    {
        const std::vector<Engine::Widget*> controls = Engine::Interface::Current().ShownControls();
        const auto found = std::ranges::find_if(controls, [&](const Engine::Widget* control) {
            return control->name == button && Engine::Interface::Current().CanPress(*control); });
        if (found == controls.end()) throw std::runtime_error(fmt::format("\"{}\" isn't there", button));
        return *found;
    }

private:
    void Repeat(int times, const auto& press, const auto& release) const
    {
        constexpr double kHeld = 0.05;
        for (int i = 0; i < times; ++i)
        {
            press();
            world.Advance(kHeld);
            release();
            world.Advance(gap - kHeld);
        }
    }
};
}
