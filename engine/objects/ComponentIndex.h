#pragma once
#include <optional>
#include <typeinfo>
#include <unordered_map>
#include <vector>

namespace Engine
{
class Component;

/// The components in the scene, in a list for each class: so the cost of a search depends on what it finds, not on the scene's size.
class ComponentIndex
{
public:
    /// Tells whether a component is of the wanted kind. It is asked once for each class.
    using Kind = bool (*)(const Component&);
    template <class T> static bool Is(const Component& component) { return dynamic_cast<const T*>(&component); }

    void Add(Component& component);
    void Remove(Component& component);

    // In hierarchy order.
    Component* First(Kind kind, bool inactiveToo) const;
    std::vector<Component*> All(Kind kind, bool inactiveToo) const;

private:
    template <class F> void ForEach(Kind kind, bool inactiveToo, F&& f) const;
    static bool ComesBefore(const Component* a, const Component* b);

    std::vector<std::vector<Component*>> _lists; // each in no order
    std::unordered_map<const std::type_info*, size_t> _listOfClass;
    mutable std::unordered_map<Kind, std::vector<std::optional<bool>>> _matches; // for each list
};
}
