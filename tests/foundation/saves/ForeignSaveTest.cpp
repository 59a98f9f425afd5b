/*
 * Reads a binary save kept among the test data in one call and compares single values of the
 * result with what its writer put in: numbers, flags, texts beyond ASCII, enums, a null and nested
 * lists.
 */
#include "engine/core/Content.h"
#include "engine/storage/ObjectGraph.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/foundation/saves/MSPPlayerData.h"
#include "game/foundation/saves/NpsPlayerData.h"
#include "game/foundation/saves/ShopSaveData.h"
#include "game/foundation/types/EmployeeType.h"
#include <fstream>
#include <iterator>

using namespace Marrowby;

TEST(ForeignSaveTest, ASaveThatAnotherProgramWroteIsUnderstood)
{
    // Written by the common implementation of the format in another language, with nulls, shared arrays, lists and texts in any script.
    std::ifstream file(Engine::ContentPath("../tests/data/shop-written-elsewhere.dat"), std::ios::binary);
    const ShopSaveData data = Engine::ReadObjectGraph<ShopSaveData>(std::string(std::istreambuf_iterator(file), {}));

    EXPECT_EQ(data.salePrices.size(), 82u);
    // Prices such as 82.25 have an exact binary form, so floats can be compared without a
    // tolerance.
    EXPECT_EQ(data.salePrices.at(81), 82.25f);
    EXPECT_THAT(data.licenses, testing::ElementsAre(true, false, true));
    EXPECT_EQ(data.hiredCashiers.at(0).displayName, "Zoë");
    // The length has to stop the test when it is wrong: the lines below index with [], which
    // checks no bounds.
    ASSERT_EQ(data.employeesPlayerData.size(), 4u);
    EXPECT_EQ(data.employeesPlayerData[0], nullptr);
    EXPECT_EQ(data.employeesPlayerData[1]->name, "王芳");
    EXPECT_EQ(data.employeesPlayerData[1]->employeeCommonState, EmployeeCommonState::Working);
    EXPECT_EQ(data.employeesPlayerData[1]->employeeType, EmployeeType::Cleaner);
    EXPECT_THAT(data.npsPlayerData->questionsInfo.at(0).answers, testing::ElementsAre(2, 0));
    EXPECT_EQ(data.mspPlayerData->lastObservedLevel, 7);
    EXPECT_EQ(data.energyToCashMultiplier, 2.5f);
}
