/*
 * Works out boxes around solids by growing an optional box. It stays empty until the first solid,
 * so that the origin isn't enclosed along with them; without any solid the result is a default
 * Bounds.
 */
#include "engine/visual/ModelBounds.h"
#include "engine/objects/Object.h"
#include "engine/visual/Model.h"
#include <glm/gtc/matrix_transform.hpp>
#include <optional>

namespace Engine
{
namespace
{
glm::mat4 MatrixOf(const Pose& pose)
{
    return glm::scale(glm::translate(glm::mat4(1), pose.position) * glm::mat4_cast(pose.rotation), pose.scale);
}

void Enclose(std::optional<Bounds>& all, std::span<const Solid> solids, const glm::mat4& place)
{
    for (const Solid& solid : solids)
    {
        // With half the size, the matrix's columns lead from the solid's middle to its sides: an
        // unscaled size of 2 gives a column of length 1.
        const glm::mat4 box = place * MatrixOf({solid.position, solid.rotation, solid.size * 0.5f});
        const Bounds one = Bounds::Around(glm::vec3(box[3]), glm::mat3(box));
        all = all ? all->With(one) : one;
    }
}

void EncloseTree(std::optional<Bounds>& all, const Object& object, const glm::mat4& place)
{
    for (const auto& component : object.Components())
        if (const auto* model = dynamic_cast<const Model*>(component.get()); model && model->IsEnabled())
            Enclose(all, model->Solids(), place);
    // Matrices multiply on the way down. The pose and the active state of the top object itself
    // don't count.
    for (const Object* child : object.Children())
        if (child->IsActive())
            EncloseTree(all, *child, place * MatrixOf({child->LocalPosition(), child->LocalRotation(), child->LocalScale()}));
}
}

Bounds BoundsOf(std::span<const Solid> solids)
{
    std::optional<Bounds> all;
    Enclose(all, solids, glm::mat4(1));
    return all.value_or(Bounds{});
}

Bounds LocalBoundsOf(const Object& top)
{
    std::optional<Bounds> all;
    EncloseTree(all, top, glm::mat4(1));
    return all.value_or(Bounds{});
}
}
