#pragma once
#include <cstdint>
#include <fmt/core.h>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// Declares an enumeration that knows its names, outside of classes:
///
///     ENGINE_ENUM(PotType, Cup, Vase = 5, Statue);
///
/// It is an `enum class` of 32-bit ints like any other. Values are numbers or `1 << bit`.
#define ENGINE_ENUM(Type, ...)                                              \
    enum class Type : int32_t;                                              \
    constexpr std::string_view DeclaredNames(Type) { return #__VA_ARGS__; } \
    enum class Type : int32_t { __VA_ARGS__ }

namespace Engine
{
template <class E> concept NamedEnum = requires(E e) { { DeclaredNames(e) } -> std::same_as<std::string_view>; };

enum class Letters : uint8_t { Exact, AnyCase };

namespace Detail
{
struct EnumTable
{
    explicit EnumTable(std::string_view declared);
    int IndexOf(int32_t value) const; ///< -1 when it isn't declared
    int IndexOf(std::string_view text, Letters letters) const;

    std::vector<std::string_view> names;
    std::vector<int32_t> values;
};

template <NamedEnum E> const EnumTable& TableOf()
{
    static const EnumTable table(DeclaredNames(E{}));
    return table;
}

constexpr int CountNames(std::string_view declared)
{
    int count = 0;
    bool open = false; // a name has begun: the last comma may be followed by nothing
    for (const char c : declared)
    {
        if (c == ',') open = false;
        else if (c != ' ' && !open) open = true, ++count;
    }
    return count;
}
}

/// How many values are declared.
template <NamedEnum E> constexpr int kCountOf = Detail::CountNames(DeclaredNames(E{}));

/// All values in the order of declaration.
template <NamedEnum E> const std::vector<E>& ValuesOf()
{
    static const std::vector<E> values = [] {
        std::vector<E> all;
        for (const int32_t value : Detail::TableOf<E>().values) all.push_back(E(value));
        return all; }();
    return values;
}

/// Empty when the value isn't declared.
template <NamedEnum E> std::string_view NameOf(E value)
{
    const Detail::EnumTable& table = Detail::TableOf<E>();
    const int index = table.IndexOf(int32_t(value));
    return index < 0 ? std::string_view() : table.names[size_t(index)];
}

template <NamedEnum E> bool IsDeclared(E value) { return Detail::TableOf<E>().IndexOf(int32_t(value)) >= 0; }

/// From a name or a decimal number, with or without blanks around it; nothing when it isn't a declared value.
template <NamedEnum E> std::optional<E> ParseEnum(std::string_view text, Letters letters = Letters::Exact)
{
    const Detail::EnumTable& table = Detail::TableOf<E>();
    const int index = table.IndexOf(text, letters);
    return index < 0 ? std::nullopt : std::optional(E(table.values[size_t(index)]));
}
}

/// Log::Info("{} is empty", type) writes the name.
template <Engine::NamedEnum E> struct fmt::formatter<E> : fmt::formatter<std::string_view>
{
    template <class Context> auto format(E value, Context& context) const
    {
        const std::string_view name = Engine::NameOf(value);
        return fmt::formatter<std::string_view>::format(name.empty() ? std::to_string(int32_t(value)) : name, context);
    }
};
