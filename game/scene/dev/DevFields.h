// The controls by which the developers' panel changes a variable. Each shows it as it is when the panel is built, writes it when the
// developer changes it, and then calls the operation of its entry. The variable must live as long as the scene.
#pragma once
#include "engine/core/Enum.h"
#include "engine/ui/Parts.h"

namespace Marrowby
{
/// Builds the control, with the entry's name for Tap().
using DevField = std::function<Engine::Node(const std::string& name, Engine::Action updated)>;

DevField ToggleField(bool& value);
/// For int, float and std::string: a line to type into and a button that submits it, as the Enter key does.
template <class T> DevField ValueInputField(T& value);
/// For int and float: a slider, and a line that also takes values outside its range.
template <class T> DevField RangeField(T& value, T min, T max);

template <Engine::NamedEnum E> DevField EnumDropdownField(E& value)
{
    return [&value](const std::string& name, Engine::Action updated) -> Engine::Node {
        const std::vector<E>& all = Engine::ValuesOf<E>();
        std::vector<std::string> options;
        for (const E option : all) options.emplace_back(Engine::NameOf(option));
        const auto choose = [&value, &all, updated](int index) {
            value = all[size_t(index)];
            updated(); };
        const int selected = Engine::IsDeclared(value) ? int(std::ranges::find(all, value) - all.begin()) : 0;
        return Engine::Choice{.options = options, .changed = choose, .selected = selected, .width = 440, .name = name}; };
}
}
