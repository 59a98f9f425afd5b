#pragma once
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "engine/visual/Model.h"
#include <numbers>

namespace Marrowby
{
using Engine::Colour;
using Engine::Picture;
using Engine::Shape;
using Engine::Solid;
using Solids = std::vector<Solid>;

/// The colours that make everything in the store look as if it came from one maker.
namespace Palette
{
constexpr Colour kOrange = 0xF5712C, kTeal = 0x2FA7A0, kCream = 0xFFF6E6, kPaper = 0xFFFDF6;
constexpr Colour kDark = 0x3F4150, kSteel = 0xD5DCE2, kInk = 0x4A2C1A, kWhite = 0xFFFFFF;
constexpr Colour kClear{0xFFFFFF, 0.0f}; ///< as the ground of a picture: what lies behind it shows through
}

/// A pill from one point to another: limbs, posts, handles.
Solid Pill(const glm::vec3& from, const glm::vec3& to, float radius, Colour colour);

// Short forms for models of many parts.
Solid Part(Shape shape, const glm::vec3& position, const glm::vec3& size, Colour colour, float gloss = 0.1f);
Solid Ball(const glm::vec3& position, const glm::vec3& size, Colour colour, float gloss = 0.1f);
Solid Block(const glm::vec3& position, const glm::vec3& size, float rounding, Colour colour, float gloss = 0.1f);
Solid Sticker(const glm::vec3& position, const glm::vec2& size, Picture picture); ///< without a ground of its own
Solid Disc(const glm::vec3& position, float width, float thickness, Colour colour, float gloss = 0.1f); ///< faces +z
Solid Turned(Solid solid, const glm::vec3& euler);
Solid Glowing(Solid solid, float glow);

/// Adds a part that was described in its own space.
void Append(Solids& to, const Solids& part, const glm::vec3& position, float yaw = 0);
void Append(Solids& to, const Solids& part, const glm::vec3& position, const glm::quat& turn, float size = 1);

/// Adds what `side(width, isEnd)` describes, looking along +z, to each upright side of a box that stands on the origin.
void AppendToSides(Solids& to, const glm::vec3& size, const std::function<Solids(float width, bool isEnd)>& side);

/// For roofs, awnings and outer walls, so that the sun still shines into the store.
Solids WithoutShadow(Solids solids);
void RemoveShadows(Engine::Object& thing); ///< of all its parts

/// An object that looks like this.
Engine::Tree Thing(std::string name, Solids solids);

/// Includes everything below the object.
void SetLayerOfTree(Engine::Object& top, int layer);

/// A box collider of that size that stands on the object's origin.
void MakeSolid(Engine::Object& thing, Engine::Layer layer, const glm::vec3& size);

/// Puts a built tree below another object. Yaw in degrees.
Engine::Object* Place(Engine::Object& parent, Engine::Tree thing, const glm::vec3& position, float yaw = 0);

/// On a level ring around the y axis; `depth` below 1 makes it oval. The angle is in radians.
glm::vec3 Around(float angle, float radius, float y, float depth = 1);
constexpr float kFullTurn = 2 * std::numbers::pi_v<float>;
constexpr float kGoldenTurn = 2.4f; ///< angle between the things of a heap, so that they don't form rows

/// From 0 to 1, seemingly random but always the same for a seed, so that rows of identical things don't look copied.
float Variation(int seed);
}
