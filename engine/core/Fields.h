#pragma once
#include "engine/core/Strings.h"

/// Lists the members of a record, so that it can be written and read (engine/storage/Json.h):
///
///     struct Row
///     {
///         int level = 1;
///         float price = 0;
///         ENGINE_FIELDS(level, price)
///     };
///
/// Beside it, the record may limit the numbers that its members take. The first limit that names a member counts; "" is for all others:
///
///     static constexpr Engine::Limits kLimits[] = {{"level", 1, 50}, {"", 0, 1'000'000}};
#define ENGINE_FIELDS(...)                                                                                   \
    static constexpr std::string_view FieldNames() { return #__VA_ARGS__; }                                  \
    template <class F> void EachField(F&& f) { ::Engine::Detail::EachField(f, #__VA_ARGS__, __VA_ARGS__); } \
    template <class F> void EachField(F&& f) const { ::Engine::Detail::EachField(f, #__VA_ARGS__, __VA_ARGS__); }

namespace Engine
{
struct Limits
{
    std::string_view members; ///< "level, price"
    double least, most;
};
}

namespace Engine::Detail
{
inline std::string_view TakeName(std::string_view& names)
{
    const size_t end = names.find(',');
    const std::string_view name = Trimmed(names.substr(0, end));
    names.remove_prefix(end == std::string_view::npos ? names.size() : end + 1);
    return name;
}

template <class F, class... T> void EachField(F& f, std::string_view names, T&... members) { (f(TakeName(names), members), ...); }
}
