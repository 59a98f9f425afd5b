/*
 * Files components in one list per exact class and answers searches by asking just one component
 * of each list whether its class fits. The answers are kept per kind, so later searches skip the
 * lists that don't match. The lists themselves are unordered; hierarchy order is worked out during
 * the search.
 */
#include "engine/objects/ComponentIndex.h"
#include "engine/objects/Object.h"

namespace Engine
{
void ComponentIndex::Add(Component& component)
{
    const auto [entry, isNew] = _listOfClass.try_emplace(&typeid(component), _lists.size());
    if (isNew) _lists.emplace_back();
    std::vector<Component*>& list = _lists[entry->second];
    component._placeInIndex = uint32_t(list.size());
    list.push_back(&component);
}

void ComponentIndex::Remove(Component& component)
{
    // typeid must still see the full class, so this has to run before the component's destruction
    // begins.
    std::vector<Component*>& list = _lists[_listOfClass.at(&typeid(component))];
    // The last entry fills the gap, which spares shifting the others. If the component is itself
    // the last, both writes change nothing.
    list.back()->_placeInIndex = component._placeInIndex;
    list[component._placeInIndex] = list.back();
    list.pop_back();
}

template <class F> void ComponentIndex::ForEach(Kind kind, bool inactiveToo, F&& f) const
{
    std::vector<std::optional<bool>>& matches = _matches[kind];
    // Lists are only ever added, so earlier answers keep their places and new classes start
    // without one.
    matches.resize(_lists.size());
    for (size_t i = 0; i < _lists.size(); ++i)
    {
        // An empty list has nobody to ask; its answer waits until a component is there.
        if (_lists[i].empty()) continue;
        if (!matches[i].has_value()) matches[i] = kind(*_lists[i].front());
        if (!*matches[i]) continue;
        for (Component* c : _lists[i]) if (inactiveToo || c->_owner->IsActiveInHierarchy()) f(c);
    }
}

bool ComponentIndex::ComesBefore(const Component* a, const Component* b)
{
    if (a->_owner != b->_owner) return a->_owner->ComesBefore(*b->_owner);
    const auto place = [](const Component* c) { return std::ranges::find(c->_owner->Components(), c, &std::unique_ptr<Component>::get); };
    return place(a) < place(b);
}

Component* ComponentIndex::First(Kind kind, bool inactiveToo) const
{
    Component* first = nullptr;
    // One pass for the smallest is enough here; no sorting is needed.
    ForEach(kind, inactiveToo, [&](Component* c) { if (!first || ComesBefore(c, first)) first = c; });
    return first;
}

std::vector<Component*> ComponentIndex::All(Kind kind, bool inactiveToo) const
{
    std::vector<Component*> all;
    ForEach(kind, inactiveToo, [&](Component* c) { all.push_back(c); });
    std::ranges::sort(all, ComesBefore);
    return all;
}
}
