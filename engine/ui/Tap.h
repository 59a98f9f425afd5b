#pragma once
#include "engine/ui/Widget.h"
#include <functional>

namespace Engine
{
/// Presses what a player sees, for tests. The button, switch, field or touch area is found by its term or name among those shown in
/// the panel (a component on a widget, or any widget), the third with `nth` = 2. Its list is scrolled to it as a player would.
/// Throws when a player couldn't press it, and says why. After a panel has opened or closed, it waits until the press counts.
void Tap(const Component* panel, std::string_view term, int nth = 0);
void Tap(const Widget* within, std::string_view term, int nth = 0);
void Tap(std::string_view term, int nth = 0); ///< anywhere on the screen

/// Why a player couldn't press it, after the same scrolling: "not shown", "covered" or "switched off"; empty when it could be pressed.
std::string_view WhyNotTap(const Component* panel, std::string_view term, int nth = 0);
std::string_view WhyNotTap(const Widget* within, std::string_view term, int nth = 0);

/// Lets the game go on while Tap() waits.
extern std::function<void()> onTapWaits;

/// Everything that can be read there, in the order of drawing.
std::vector<std::string> ShownTexts(const Component* panel);
std::vector<std::string> ShownTexts(const Widget* within = nullptr); ///< none: the whole screen
}
