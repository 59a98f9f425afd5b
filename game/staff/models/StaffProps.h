#pragma once
#include "game/scene/Solids.h"
#include "game/staff/EmployeeType.h"

namespace Marrowby
{
// What an employee holds. It stays in the hands, however the arms move; destroy it to put it away.
Engine::Object* GiveMop(Engine::Object& employee);
Engine::Object* GiveBoxes(Engine::Object& employee, Engine::Tree boxes);
Engine::Object* GiveStrikeBanner(Engine::Object& employee);
Engine::Object* GiveResume(Engine::Object& candidate, EmployeeType type);

/// The banner alone, for pictures: the question needs no words.
Engine::Tree BuildStrikeBanner();

/// Stands where candidates wait.
Engine::Tree BuildHiringBoard();
}
