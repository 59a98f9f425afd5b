#pragma once
#include "engine/objects/Object.h"

namespace Marrowby
{
/// Lets a thing fly to a pose below its parent, in the time and on the arc of the interaction hub: units, boxes, films, batteries,
/// rubbish. It turns and takes its new size in the second half. Over when the thing is gone or has got another parent.
Engine::Routine MoveObjectOnCurve(Engine::Ref<Engine::Object> thing, Engine::Pose end);
}
