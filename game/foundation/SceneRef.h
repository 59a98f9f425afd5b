#pragma once
#include "engine/objects/World.h"

namespace Marrowby
{
/// The scene's only component of a kind, active or not: looked up on first use, none if there isn't one.
template <class T> class SceneRef
{
public:
    T* Get() const
    {
        if (T* found = _found.Get()) return found;
        const Engine::World& world = Engine::World::Current();
        if (std::exchange(_arrivals, world.Arrivals()) != world.Arrivals()) _found = world.Find<T>(true);
        return _found.Get();
    }
    explicit operator bool() const { return Get(); }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }

private:
    mutable Engine::Ref<T> _found;
    mutable uint32_t _arrivals = ~0u; // in the world, at the last look-up
};
}
