/*
 * Passes a component's requests on to the world, its list of delayed calls and the routine runner.
 * Delayed calls are filed under the component and a name, routines in the component's own list, so
 * each component cancels only its own.
 */
#include "engine/objects/Component.h"
#include "engine/objects/World.h"

namespace Engine
{
void Component::SetEnabled(bool enabled)
{
    if (_enabled == enabled) return;
    _enabled = enabled;
    // Before Awake only the flag is kept; the world isn't told of the switch.
    if (!_awake) return;
    if (enabled) World::Current().Enable(*this);
    else World::Current().Disable(*this);
}

RoutineHandle Component::StartRoutine(Routine routine) { return RoutineRunner::Current().Start(_routines, std::move(routine)); }
void Component::StopAllRoutines() { _routines.StopAll(); }

void Component::Delay(std::string_view name, double seconds, std::function<void()> call)
{
    // An interval of 0 marks a call that comes once; Repeat passes its own.
    World::Current().delayed.Add(this, name, seconds, 0, std::move(call));
}

void Component::Repeat(std::string_view name, double first, double every, std::function<void()> call)
{
    World::Current().delayed.Add(this, name, first, every, std::move(call));
}

void Component::CancelDelayed(std::string_view name) { World::Current().delayed.Cancel(this, name); }
void Component::CancelAllDelayed() { World::Current().delayed.Cancel(this, {}); }
bool Component::IsDelayed(std::string_view name) const { return World::Current().delayed.IsWaiting(this, name); }
}
