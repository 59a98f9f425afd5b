#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <unordered_map>
#include <variant>
#include <vector>

namespace Engine
{
using PreferenceValue = std::variant<std::monostate, int32_t, float, std::string>; // the first: absent
using PreferenceValues = std::map<std::string, PreferenceValue>;

/// All preferences in memory, and which of them aren't saved yet.
class PreferenceTable
{
public:
    struct Entry { PreferenceValue value; bool changed = false; };
    struct Hash
    {
        using is_transparent = void;
        size_t operator()(std::string_view key) const { return std::hash<std::string_view>()(key); }
    };
    using Map = std::unordered_map<std::string, Entry, Hash, std::equal_to<>>;

    /// None when the key is absent or holds another type.
    template <class T> const T* Find(std::string_view key) const
    {
        const auto found = _entries.find(key);
        return found == _entries.end() ? nullptr : std::get_if<T>(&found->second.value);
    }
    bool Has(std::string_view key) const;
    void Set(std::string_view key, PreferenceValue value);

    /// What was set since the last call.
    PreferenceValues TakeChanges();

private:
    Map _entries;
    std::vector<Map::value_type*> _changed;
};
}
