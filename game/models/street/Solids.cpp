/*
 * Describes models as lists of Solid and turns such lists into objects. Parts are first described
 * around an origin of their own; Append then scales, turns and moves copies into a larger list,
 * and Thing wraps the finished list in an object with a Model. Place, MakeSolid and SetLayerOfTree
 * work on the objects afterwards.
 */
#include "game/models/street/Solids.h"

namespace Marrowby
{
Solid Pill(const glm::vec3& from, const glm::vec3& to, float radius, Colour colour)
{
    const glm::vec3 along = to - from;
    const float length = glm::length(along);
    // The cosine of the angle to upright. Near -1 both 1 + up and the cross product shrink to
    // nothing and can't be normalised, so a half turn about x is used. Without any length the pill
    // stays upright and is a ball.
    const float up = length > 0 ? along.y / length : 1;
    // The shortest turn from upright; straight down has no single one.
    const glm::quat rotation = up < -0.999f ? glm::quat(0, 1, 0, 0)
                             : length > 0   ? glm::normalize(glm::quat(1 + up, glm::cross(glm::vec3(0, 1, 0), along / length)))
                                            : glm::quat(1, 0, 0, 0);
    // The round ends reach beyond both points by the radius: 1 m apart with radius 0.1 gives 1.2
    // m.
    return {.position = (from + to) * 0.5f, .size = {2 * radius, length + 2 * radius, 2 * radius}, .rotation = rotation,
            .rounding = radius, .colour = colour};
}

Solid Part(Shape shape, const glm::vec3& position, const glm::vec3& size, Colour colour, float gloss)
{
    return {.shape = shape, .position = position, .size = size, .colour = colour, .gloss = gloss};
}

Solid Ball(const glm::vec3& position, const glm::vec3& size, Colour colour, float gloss)
{
    return Part(Shape::Ball, position, size, colour, gloss);
}

Solid Block(const glm::vec3& position, const glm::vec3& size, float rounding, Colour colour, float gloss)
{
    return {.position = position, .size = size, .rounding = rounding, .colour = colour, .gloss = gloss};
}

Solid Sticker(const glm::vec3& position, const glm::vec2& size, Picture picture)
{
    return {.position = position, .size = {size, 0.012f}, .rounding = 0, .colour = Palette::kClear, .picture = std::move(picture),
            .shadow = false};
}

Solid Disc(const glm::vec3& position, float width, float thickness, Colour colour, float gloss)
{
    return Turned(Part(Shape::Cylinder, position, {width, thickness, width}, colour, gloss), {90, 0, 0});
}

Solid Turned(Solid solid, const glm::vec3& euler)
{
    // Multiplied from the left, the new turn comes after the one the solid already has. The
    // position stays.
    solid.rotation = Engine::FromEuler(euler) * solid.rotation;
    return solid;
}

Solid Glowing(Solid solid, float glow)
{
    solid.glow = glow;
    return solid;
}

void Append(Solids& to, const Solids& part, const glm::vec3& position, float yaw)
{
    Append(to, part, position, Engine::FromEuler({0, yaw, 0}));
}

void Append(Solids& to, const Solids& part, const glm::vec3& position, const glm::quat& turn, float size)
{
    // Works on copies. `part` must not be the same list as `to`, which grows during the loop.
    for (Solid solid : part)
    {
        solid.position = position + turn * (solid.position * size);
        solid.rotation = turn * solid.rotation;
        solid.size *= size;
        solid.rounding *= size;
        to.push_back(std::move(solid));
    }
}

void AppendToSides(Solids& to, const glm::vec3& size, const std::function<Solids(float width, bool isEnd)>& side)
{
    for (const float yaw : {0.0f, 90.0f, 180.0f, -90.0f})
    {
        // For a size of {2, 1, 0.6} the front and back are 2 wide and 0.3 from the middle, the
        // ends 0.6 wide and 1 from it.
        const bool isEnd = std::abs(yaw) == 90;
        const glm::vec3 out(0, 0, (isEnd ? size.x : size.z) / 2);
        Append(to, side(isEnd ? size.z : size.x, isEnd), Engine::FromEuler({0, yaw, 0}) * out, yaw);
    }
}

Solids WithoutShadow(Solids solids)
{
    for (Solid& solid : solids) solid.shadow = false;
    return solids;
}

Engine::Tree Thing(std::string name, Solids solids)
{
    auto thing = std::make_unique<Engine::Object>(std::move(name));
    thing->Add<Engine::Model>(std::move(solids));
    return thing;
}

void RemoveShadows(Engine::Object& thing)
{
    for (Engine::Model* part : thing.GetAllInChildren<Engine::Model>(true)) part->SetSolids(WithoutShadow(part->Solids()));
}

void SetLayerOfTree(Engine::Object& top, int layer)
{
    top.SetLayer(layer);
    for (Engine::Object* child : top.Children()) SetLayerOfTree(*child, layer);
}

void MakeSolid(Engine::Object& thing, Engine::Layer layer, const glm::vec3& size)
{
    thing.SetLayer(layer);
    // Colliders are centred, so this one is raised by half its height.
    thing.Add<Engine::BoxCollider>(size, glm::vec3(0, size.y / 2, 0));
}

Engine::Object* Place(Engine::Object& parent, Engine::Tree thing, const glm::vec3& position, float yaw)
{
    thing->SetLocalPosition(position);
    thing->SetLocalEuler({0, yaw, 0});
    return parent.Attach(std::move(thing));
}

glm::vec3 Around(float angle, float radius, float y, float depth)
{
    return {std::cos(angle) * radius, y, std::sin(angle) * radius * depth};
}

float Variation(int seed)
{
    // Unsigned numbers wrap on overflow, so negative seeds work too.
    uint32_t bits = uint32_t(seed) * 747796405u + 2891336453u;
    bits = ((bits >> ((bits >> 28) + 4)) ^ bits) * 277803737u;
    // Keeps 16 bits; both 0 and 1 can occur.
    return float((bits >> 22 ^ bits) & 0xffff) / 65535.0f;
}
}
