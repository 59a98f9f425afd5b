#pragma once
#include "engine/objects/Object.h"

namespace Marrowby
{
/// Flies something (units, boxes, films, batteries, rubbish) to a pose relative to its parent, with the timing and arc of the
/// interaction hub. It turns and changes size in the second half. Ends early if the thing is destroyed or gets another parent.
Engine::Routine MoveObjectOnCurve(Engine::Ref<Engine::Object> thing, Engine::Pose end);
}
