#include "engine/ui/WorldPointer.h"
#include "engine/core/Log.h"
#include "engine/objects/Object.h"
#include "engine/physics/Physics.h"
#include "engine/visual/Camera.h"

namespace Engine
{
namespace
{
constexpr float kReach = 100; // metres

struct Pressed
{
    int id;
    Ref<Object> object;
};
std::vector<Pressed> s_pressed;
uint32_t s_layers = kAllLayers;

Object* ObjectAt(const glm::vec2& place)
{
    const Camera* camera = Camera::Live();
    if (!camera) return nullptr;
    const Ray ray = camera->ScreenToRay(place);
    const Hit hit = Physics::Raycast(ray.origin, ray.direction, kReach, s_layers);
    return hit ? hit.collider->Owner() : nullptr;
}
}

template <class F> void WorldPointer::Tell(Object* object, F&& call)
{
    std::vector<Ref<Component>> components;
    for (const auto& c : object->Components()) components.push_back(c.get());
    for (const Ref<Component>& c : components)
    {
        if (!c) continue;
        try { call(*c); }
        catch (const std::exception& e) { Log::Error("A press on \"{}\" failed: {}", object->name, e.what()); }
    }
}

void WorldPointer::PressWorld(const Pointer& pointer)
{
    Object* object = ObjectAt(pointer.position);
    if (!object) return;
    s_pressed.push_back({pointer.id, object});
    Tell(object, [&](Component& c) { c.OnPointerDown(pointer); });
}

void WorldPointer::ReleaseWorld(const Pointer& pointer)
{
    const auto found = std::ranges::find(s_pressed, pointer.id, &Pressed::id);
    if (found == s_pressed.end()) return;
    const Ref<Object> object = found->object;
    s_pressed.erase(found);
    if (!object) return;
    const bool isOver = ObjectAt(pointer.position) == object.Get();
    Tell(object.Get(), [&](Component& c) { c.OnPointerUp(pointer); });
    if (isOver && object) Tell(object.Get(), [&](Component& c) { c.OnPointerClick(pointer); });
}

void WorldPointer::SetLayers(uint32_t layers) { s_layers = layers; }
}
