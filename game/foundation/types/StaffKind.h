#pragma once
#include "engine/core/Colour.h"
#include "game/foundation/types/EmployeeType.h"
#include <array>
#include <glm/vec3.hpp>

namespace Marrowby
{
enum class EnergySinkType : int32_t;
enum class KeyTaskId : int32_t;
enum class LocalizationType : int32_t;
enum class ServicesType : int32_t;
enum class TutorialPanelType : int32_t;

/// Everything that other code asks about a kind of staff. Its behaviour is a component of its own (CreateEmployee.cpp), its clothes are in
/// EmployeeModel.cpp, and what its levels bring and cost is in content/staff.
struct StaffKind
{
    EmployeeType type;
    const char* emoji;           ///< marks it everywhere, with the colour: uniforms, cards, résumés
    Engine::Colour colour, deep; ///< the second is for edges
    std::string_view tableName;  ///< in stats.csv
    glm::vec3 idlePlace;
    float idleYaw; ///< degrees

    ServicesType workplace = {};         ///< nobody is hired before this service is bought
    const char* workplaceTerm = nullptr; ///< tells the player so

    // Where staff is hired in the street, a service brings the candidates of a kind. None: it has no candidates.
    ServicesType hiringService = {};
    EnergySinkType sink = {};
    std::string_view levelUpTerm = {}; ///< announces the service when its level is reached
    KeyTaskId goal = {};               ///< reached by buying it
    TutorialPanelType card = {};       ///< explains it
    LocalizationType hireHint = {}, fireHint = {};
};

/// In the order of EmployeeType. If the cash runs short, the first are paid first.
extern const std::array<StaffKind, Engine::kCountOf<EmployeeType>> kStaffKinds;

inline const StaffKind& KindOf(EmployeeType type) { return kStaffKinds.at(size_t(type)); }
/// Whom a service lets the player hire in the street; none for all other services.
const StaffKind* KindHiredBy(ServicesType service);
}
