#pragma once
#include "engine/core/Enum.h"
#include "engine/core/Strings.h"
#include <bitset>

namespace Marrowby
{
/// A set of values of an enumeration whose numbers run from 0 to 127.
template <Engine::NamedEnum E> class BigFlag
{
public:
    /// Takes names separated by commas, in upper or lower case. Unknown names are left out.
    static BigFlag ParseFlags(std::string_view text)
    {
        BigFlag flags;
        for (const std::string_view name : Engine::Split(text, ','))
            if (const std::optional<E> value = Engine::ParseEnum<E>(name, Engine::Letters::AnyCase)) flags._bits.set(size_t(*value));
        return flags;
    }

    /// The text is empty, or all its names are known.
    static bool Knows(std::string_view text)
    {
        return Engine::Trimmed(text).empty() || std::ranges::all_of(Engine::Split(text, ','), [](std::string_view name) {
            return Engine::ParseEnum<E>(name, Engine::Letters::AnyCase).has_value(); });
    }

    bool HasFlag(E value) const { return _bits.test(size_t(value)); }

    std::vector<E> ToFlagList() const
    {
        std::vector<E> values = Engine::ValuesOf<E>();
        std::erase_if(values, [this](E value) { return !HasFlag(value); });
        return values;
    }

private:
    std::bitset<128> _bits;
};
}
