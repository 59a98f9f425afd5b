/*
 * Forwards to a single component on an object named Routines, which the first start or stop-all
 * creates and marks to survive reloads.
 */
#include "game/foundation/Routines.h"
#include "engine/objects/World.h"

namespace Marrowby
{
namespace
{
class RoutineHelper : public Engine::Component
{
};

Engine::Ref<RoutineHelper> s_Instance;

RoutineHelper& Runner()
{
    if (!s_Instance)
    {
        Engine::Object* hidden = Engine::World::Current().Create("Routines");
        s_Instance = hidden->Add<RoutineHelper>();
        Engine::World::Current().KeepAcrossReloads(hidden);
    }
    return *s_Instance;
}
}

Engine::RoutineHandle Routines::RunRoutine(Engine::Routine routine) { return Runner().StartRoutine(std::move(routine)); }

void Routines::StopRoutine(Engine::RoutineHandle& run)
{
    // Stop comes first, because the emptied handle no longer refers to the run.
    run.Stop();
    run = {};
}

void Routines::StopAllRoutine() { Runner().StopAllRoutines(); }
}
