#pragma once
#include "game/foundation/types/EmployeeType.h"
#include "game/models/people/PersonModel.h"

namespace Marrowby
{
/// How good somebody is: a silver, then a gold band on the hat, and stars on the back.
enum class Rank : uint8_t { New, Skilled, Expert };
constexpr Rank RankOf(int level, int highest) { return Rank(level * 2 / std::max(highest, 1)); }

/// Someone who works here, in the uniform of that kind.
struct EmployeeLook
{
    EmployeeType type;
    int face = 0; ///< the same number is the same person
    Rank rank = Rank::New;
    PersonLook::Mood mood = PersonLook::Mood::Content;
    bool isCandidate = false; ///< still wears their own clothes, with the kind's hat
};

Engine::Tree BuildEmployee(const EmployeeLook& look);
Engine::Tree BuildBust(const EmployeeLook& look); ///< for portraits

/// Shows an employee's current clothes, rank and mood.
void Dress(Engine::Object& employee, const EmployeeLook& look);
}
