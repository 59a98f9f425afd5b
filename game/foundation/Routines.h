#pragma once
#include "engine/time/Routine.h"

namespace Marrowby
{
/// Runs routines for code that has no component of its own. They keep running when the scene is reloaded.
namespace Routines
{
Engine::RoutineHandle RunRoutine(Engine::Routine routine);
void StopRoutine(Engine::RoutineHandle& run); ///< and forgets it
void StopAllRoutine();
}
}
