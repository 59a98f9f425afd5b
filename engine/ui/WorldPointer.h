#pragma once
#include "engine/core/Layers.h"
#include "engine/input/Input.h"

namespace Engine
{
class Object;

/// Hands fingers on to the 3D world: the components of the object whose collider lies below the finger hear of the press, of the
/// release wherever it happens, and of a click when the finger is lifted over the same object.
class WorldPointer
{
public:
    static void PressWorld(const Pointer& pointer);
    static void ReleaseWorld(const Pointer& pointer);
    static void SetLayers(uint32_t layers); ///< which colliders are met; the first one hides those behind it

private:
    template <class F> static void Tell(Object* object, F&& call);
};
}
