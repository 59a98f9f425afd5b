/*
 * Moves an object along an arc from its pose at the time of the call.
 */
#include "game/customers/counters/CurvedFlight.h"
#include "engine/objects/Object.h"
#include "game/foundation/Extensions.h"

namespace Marrowby
{
Engine::Tween FlyOnCurve(Engine::Object* thing, const glm::vec3& position, const glm::quat& rotation, const Curve& curve)
{
    const Engine::Pose from = thing->WorldPose();
    const auto move = [=](float t) {
        // The last step uses the target itself, so that it lands exactly there.
        thing->SetPose(t < 1 ? CalculateCurvedPosition(from.position, position, t, curve.height) : position,
                       glm::slerp(from.rotation, rotation, t)); };
    // 3 metres at speed 5 take 0.6 seconds, whatever the height.
    return Engine::Tween::Value(thing, 0, 1, glm::distance(from.position, position) / curve.speed, move,
                                {.delay = curve.delay, .ease = Engine::Ease::Linear});
}
}
