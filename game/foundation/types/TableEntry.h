#pragma once
#include "engine/core/Assert.h"
#include <string_view>
#include <vector>

namespace Marrowby
{
/// An entry of one of the economy's tables. Asking for one that isn't there is the caller's mistake.
template <class Table> auto& EntryOf(Table& table, int index, std::string_view name)
{
    ENGINE_ASSERT(index >= 0 && size_t(index) < table.size(), "there is no {} {}", name, index);
    return table[size_t(index)];
}
}
