#pragma once
#include "engine/tween/Tween.h"

namespace Marrowby
{
struct Curve
{
    float speed;     ///< metres a second, along the straight line
    float height;    ///< metres above that, at the middle
    float delay = 0; ///< seconds
};

/// Throws something (goods, money, a card) to a pose in the world.
Engine::Tween FlyOnCurve(Engine::Object* thing, const glm::vec3& position, const glm::quat& rotation, const Curve& curve);
}
