#pragma once
#include "engine/objects/Object.h"

namespace Marrowby
{
/// The straight way from one point to the other at `t`, from 0 to 1, raised by an arc that is highest half-way.
glm::vec3 CalculateCurvedPosition(const glm::vec3& initialPos, const glm::vec3& finalPos, float t, float height);

/// Lets a thing fly to a pose below its parent, in the time and on the arc of the interaction hub: units, boxes, films, batteries,
/// rubbish. It turns and takes its new size in the second half. Over when the thing is gone or has got another parent.
Engine::Routine MoveObjectOnCurve(Engine::Ref<Engine::Object> thing, Engine::Pose end);
}
