#include "engine/ui/WorldPointer.h"
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "engine/visual/Camera.h"

namespace Engine
{
Object* WorldPointer::ObjectAt(const glm::vec2& place)
{
    const Camera* camera = Camera::Live();
    if (!camera) return nullptr;
    const Ray ray = camera->ScreenToRay(place);
    // A fixed view may have the player in front of it, and areas where nothing may be placed can't be seen.
    const uint32_t layers = kAllLayers & ~LayerMask(kLayerPlayer, kLayerNoPlacing);
    const Hit hit = Physics::Raycast(ray.origin, ray.direction, Physics::kFar, layers);
    return hit ? hit.collider->Owner() : nullptr;
}

void WorldPointer::Tell(Object& object, void (Component::*hook)(const Pointer&), const Pointer& pointer)
{
    std::vector<Ref<Component>> components; // any of them may be destroyed by what another one does
    for (const auto& c : object.Components()) components.push_back(c.get());
    for (const Ref<Component>& c : components) if (c) World::CallHook("A press", *c, [&] { (c.Get()->*hook)(pointer); });
}

void WorldPointer::Press(Object& object, const Pointer& pointer) { Tell(object, &Component::OnPointerDown, pointer); }
void WorldPointer::Release(Object& object, const Pointer& pointer) { Tell(object, &Component::OnPointerUp, pointer); }
void WorldPointer::Click(Object& object, const Pointer& pointer) { Tell(object, &Component::OnPointerClick, pointer); }
}
