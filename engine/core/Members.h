#pragma once
#include <string_view>
#include <tuple>
#include <utility>
#include <vector>

/// Names the members of a record that is saved or read from content, in the order of declaration:
///
///     struct Pot
///     {
///         int32_t size = 0;
///         std::string glaze;
///         ENGINE_MEMBERS(size, glaze)
///     };
///     Engine::ForEachMember(pot, [](std::string_view name, auto& member) { ... });
#define ENGINE_MEMBERS(...)                                           \
    static constexpr std::string_view kMemberNames = #__VA_ARGS__;    \
    auto Members() { return std::tie(__VA_ARGS__); }                  \
    auto Members() const { return std::tie(__VA_ARGS__); }

namespace Engine
{
template <class T> concept HasMembers = requires(T& t) { T::kMemberNames; t.Members(); };

template <HasMembers T> const std::vector<std::string_view>& MemberNamesOf()
{
    static const std::vector<std::string_view> names = [] {
        std::vector<std::string_view> all;
        for (std::string_view rest = T::kMemberNames; !rest.empty();)
        {
            const size_t comma = std::min(rest.find(','), rest.size());
            const size_t from = rest.find_first_not_of(' ');
            all.push_back(rest.substr(from, comma - from));
            rest.remove_prefix(std::min(comma + 1, rest.size()));
        }
        return all; }();
    return names;
}

/// Calls `call(name, member)` for each, in order. The record may be const.
template <class T, class F> requires HasMembers<std::remove_const_t<T>> void ForEachMember(T& record, F&& call)
{
    const std::vector<std::string_view>& names = MemberNamesOf<std::remove_const_t<T>>();
    std::apply([&](auto&... member) { size_t i = 0; (call(names[i++], member), ...); }, record.Members());
}
}
