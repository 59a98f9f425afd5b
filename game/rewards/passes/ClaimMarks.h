#pragma once
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include <fmt/ranges.h>

namespace Marrowby
{
// Which rewards of a row were claimed, as stored in the preferences: "1,1,0,0".

/// What is missing or isn't a number counts as `whenUnreadable`.
inline std::vector<int> ArrayFromString(std::string_view text, size_t count, int whenUnreadable)
{
    std::vector<int> marks;
    for (const std::string_view entry : Engine::Split(text, ',')) marks.push_back(Engine::ParseInt(entry).value_or(whenUnreadable));
    marks.resize(count, whenUnreadable);
    return marks;
}

inline std::string StringFromArray(const std::vector<int>& marks) { return fmt::format("{}", fmt::join(marks, ",")); }
}
