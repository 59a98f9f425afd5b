#pragma once
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "engine/visual/Model.h"

namespace Marrowby
{
using Engine::Colour;
using Engine::Picture;
using Engine::Shape;
using Engine::Solid;
using Solids = std::vector<Solid>;

/// A pill from one point to another: limbs, posts, handles.
Solid Pill(const glm::vec3& from, const glm::vec3& to, float radius, Colour colour);

// Short forms for models of many parts.
Solid Part(Shape shape, const glm::vec3& position, const glm::vec3& size, Colour colour, float gloss = 0.1f);
Solid Ball(const glm::vec3& position, const glm::vec3& size, Colour colour, float gloss = 0.1f);
Solid Block(const glm::vec3& position, const glm::vec3& size, float rounding, Colour colour, float gloss = 0.1f);
Solid Sticker(const glm::vec3& position, const glm::vec2& size, Picture picture); ///< without a ground of its own
Solid Turned(Solid solid, const glm::vec3& euler);
Solid Glowing(Solid solid, float glow);

/// Adds a part that was described in its own space.
void Append(Solids& to, const Solids& part, const glm::vec3& position, float yaw = 0);
void Append(Solids& to, const Solids& part, const glm::vec3& position, const glm::quat& turn, float size = 1);

/// For roofs, awnings and outer walls: the sun shines into the store all the same.
Solids WithoutShadow(Solids solids);

/// An object that looks like this.
Engine::Tree Thing(std::string name, Solids solids);

/// Puts a built tree below another object. Yaw in degrees.
Engine::Object* Place(Engine::Object& parent, Engine::Tree thing, const glm::vec3& position, float yaw = 0);

/// Seemingly random, but the same each time, from 0 to 1: so that rows of equal things don't look copied.
float Variation(int seed);
}
