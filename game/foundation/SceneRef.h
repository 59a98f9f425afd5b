#pragma once
#include "engine/objects/World.h"

namespace Marrowby
{
/// The scene's one component of a kind, switched off or not: looked for at the first use, none when there isn't any.
template <class T> class SceneRef
{
public:
    T* Get() const
    {
        if (!_found) _found = Engine::World::Current().Find<T>(true);
        return _found.Get();
    }
    explicit operator bool() const { return Get(); }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }

private:
    mutable Engine::Ref<T> _found;
};
}
