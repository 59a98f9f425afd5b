#pragma once
#include "game/foundation/types/DirtTypes.h"
#include "game/foundation/types/EmployeeType.h"
#include "game/models/street/Solids.h"

namespace Marrowby
{
// What an employee holds. It stays in the hands, however the arms move; destroy it to put it away.
Engine::Object* GiveMop(Engine::Object& employee);
Engine::Object* GiveBoxes(Engine::Object& employee, Engine::Tree boxes);
Engine::Object* GiveStrikeBanner(Engine::Object& employee);
Engine::Object* GiveResume(Engine::Object& candidate, EmployeeType type);
Engine::Object* GiveLitter(Engine::Object& cleaner, LitterType type);
Engine::Object* GiveTrashBag(Engine::Object& cleaner);
void FillTrashBag(Engine::Object& bag, float share, bool isTied);
Engine::Object* LetGoOf(Engine::Object& bag); ///< it no longer follows the hand

/// The banner alone, for pictures. It needs no words to ask its question.
Engine::Tree BuildStrikeBanner();

/// Stands where candidates wait.
Engine::Tree BuildHiringBoard();
}
