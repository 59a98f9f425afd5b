/*
 * Blends an object frame by frame from the pose it has at the start to the given one. The last
 * step falls short of the end, so the exact pose is set after the loop; with a duration of zero
 * that is all that happens.
 */
#include "game/store/ArcFlight.h"
#include "engine/time/Time.h"
#include "game/foundation/Extensions.h"
#include "game/kit/hands/Hands.h"

namespace Marrowby
{
Engine::Routine MoveObjectOnCurve(Engine::Ref<Engine::Object> thing, Engine::Pose end)
{
    const float seconds = Hands::Get().placeItemSpeedTime, height = Hands::Get().tempHeight;
    const Engine::Ref<Engine::Object> parent = thing->Parent();
    const Engine::Pose start{thing->LocalPosition(), thing->LocalRotation(), thing->LocalScale()};
    if (glm::dot(start.rotation, end.rotation) < 0) end.rotation = -end.rotation; // the same turn, the short way round
    for (float timer = 0; timer < seconds; timer += Engine::Time::Delta())
    {
        // Stays 0 up to the middle, then runs to 1: at t = 0.75 it is 0.5.
        const float t = timer / seconds, late = std::max(2 * t - 1, 0.0f);
        thing->SetLocalPosition(CalculateCurvedPosition(start.position, end.position, t, height));
        thing->SetLocalRotation(glm::normalize(glm::lerp(start.rotation, end.rotation, late)));
        thing->SetLocalScale(glm::mix(start.scale, end.scale, late));
        co_await Engine::NextFrame();
        // The poses are relative to the old parent and would be wrong under another.
        if (!thing || parent != thing->Parent()) co_return;
    }
    thing->SetLocalPosition(end.position);
    thing->SetLocalRotation(end.rotation);
    thing->SetLocalScale(end.scale);
}
}
