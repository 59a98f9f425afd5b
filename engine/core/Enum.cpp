/*
 * Turns the declared text of an enumeration into two parallel lists, names and values, that share
 * an index. The constructor counts upwards as C++ does, and ReadValue resets the count where an
 * entry has a value of its own. Both lookups give the shared index or -1, and the one for text
 * falls back on the one for numbers.
 */
#include "engine/core/Enum.h"
#include "engine/core/Assert.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include <algorithm>

namespace Engine::Detail
{
namespace
{
int32_t ReadValue(std::string_view text)
{
    const size_t shift = text.find("<<");
    const std::optional<int32_t> number = ParseInt(text.substr(0, shift));
    // Without a shift the bit is 0 and the number stays as it is; "1 << 4" gives 1 and 4, so 16.
    const std::optional<int32_t> bit = shift == std::string_view::npos ? 0 : ParseInt(text.substr(shift + 2));
    ENGINE_ASSERT(number && bit, "the value \"{}\" of an enumeration is neither a number nor 1 << bit", text);
    return *number << *bit;
}
}

EnumTable::EnumTable(std::string_view declared)
{
    int32_t next = 0;
    for (std::string_view entry : Split(declared, ','))
    {
        if (Trimmed(entry).empty()) continue; // after the last comma
        const size_t equals = entry.find('=');
        if (equals != std::string_view::npos) next = ReadValue(entry.substr(equals + 1));
        // A view into the declared text, which must outlive the table.
        names.push_back(Trimmed(entry.substr(0, equals)));
        // "Cup, Vase = 5, Statue" gets 0, 5 and 6.
        values.push_back(next++);
    }
}

int EnumTable::IndexOf(int32_t value) const
{
    if (value >= 0 && size_t(value) < values.size() && values[size_t(value)] == value) return value; // most have no gaps
    const auto found = std::ranges::find(values, value);
    return found == values.end() ? -1 : int(found - values.begin());
}

int EnumTable::IndexOf(std::string_view text, Letters letters) const
{
    text = Trimmed(text);
    const auto found = std::ranges::find_if(names, [&](std::string_view name) {
        return name == text || (letters == Letters::AnyCase && EqualsIgnoringCase(name, text)); });
    if (found != names.end()) return int(found - names.begin());
    const std::optional<int32_t> number = ParseInt(text);
    return number ? IndexOf(*number) : -1;
}
}
