#pragma once
#include "engine/input/Input.h"

namespace Engine
{
class Component;
class Object;

/// Passes fingers on to the 3D world: the components of an object hear of them.
class WorldPointer
{
public:
    /// The owner of the foremost collider below the finger, or none.
    static Object* ObjectAt(const glm::vec2& place);

    static void Press(Object& object, const Pointer& pointer);
    static void Release(Object& object, const Pointer& pointer); ///< wherever the finger is
    static void Click(Object& object, const Pointer& pointer);   ///< after the release, when the finger is over the same object

private:
    static void Tell(Object& object, void (Component::*hook)(const Pointer&), const Pointer& pointer);
};
}
