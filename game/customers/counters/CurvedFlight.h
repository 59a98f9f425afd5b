#pragma once
#include "engine/tween/Tween.h"

namespace Marrowby
{
struct Curve
{
    float speed;     ///< metres a second, along the straight way
    float height;    ///< metres above that, at the middle
    float delay = 0; ///< seconds
};

/// Throws a thing to a pose in the world: goods, money, a card.
Engine::Tween FlyOnCurve(Engine::Object* thing, const glm::vec3& position, const glm::quat& rotation, const Curve& curve);
}
