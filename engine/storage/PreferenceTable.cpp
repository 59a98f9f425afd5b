/*
 * Holds the preferences in memory and lists each changed entry once, so that TakeChanges needn't
 * search the whole table. A deleted entry stays, marked as absent, until TakeChanges has passed
 * the deletion on.
 */
#include "engine/storage/PreferenceTable.h"

namespace Engine
{
bool PreferenceTable::Has(std::string_view key) const
{
    const auto found = _entries.find(key);
    return found != _entries.end() && found->second.value.index() != 0;
}

void PreferenceTable::Set(std::string_view key, PreferenceValue value)
{
    auto found = _entries.find(key);
    if (found == _entries.end())
    {
        if (value.index() == 0) return;
        found = _entries.try_emplace(std::string(key)).first;
    }
    Entry& entry = found->second;
    if (entry.value == value) return;
    entry.value = std::move(value);
    // Pointers to entries stay valid when an unordered_map grows, and entries are erased only in
    // TakeChanges, which then empties this list.
    if (!std::exchange(entry.changed, true)) _changed.push_back(&*found);
}

PreferenceValues PreferenceTable::TakeChanges()
{
    PreferenceValues changes;
    for (Map::value_type* e : _changed)
    {
        changes.emplace(e->first, e->second.value);
        e->second.changed = false;
        if (e->second.value.index() == 0) _entries.erase(_entries.find(e->first));
    }
    _changed.clear();
    return changes;
}
}
