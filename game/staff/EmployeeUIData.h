#pragma once
#include "engine/core/Fields.h"
#include "game/foundation/types/EmployeeType.h"
#include "game/foundation/types/GenderType.h"

namespace Marrowby
{
/// How a stat is drawn: as a row of pictures, `most` of them for the top level.
struct StatUIData
{
    std::string term, icon;
    bool isDuration = false; ///< the shorter, the more pictures
    int most = 10;
    float secondsForAll = 0; ///< in which all pictures hop once; 0: they stand still
    ENGINE_FIELDS(term, icon, isDuration, most, secondsForAll)
};

/// How a staff position is presented: an entry of content/staff/people.json.
struct EmployeeUIData
{
    EmployeeType employeeType = EmployeeType::Cashier;
    GenderType genderType = GenderType::Male;
    int dataIndex = 0;
    std::string employeeName;        ///< a term; anyone hired in the street has a name of his own
    int face = 0, streetExpFace = 0; ///< see EmployeeLook
    int salaryInGems = 0;            ///< energy that ends a strike
    StatUIData statsA, statsB;
    bool showOnUI = true; ///< it has a card
    ENGINE_FIELDS(employeeType, genderType, dataIndex, employeeName, face, streetExpFace, salaryInGems, statsA, statsB, showOnUI)
};
}
