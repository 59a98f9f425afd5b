/*
 * Checks that the computer's market page shows once it is opened and that Exit leaves no panel
 * active.
 */
#include "tests/store_computer/Computer.h"

namespace Marrowby
{
TEST(ComputerFrame, OpensAndCloses)
{
    Computer computer;
    EXPECT_TRUE(computer.Open(ShopPanelType::Market)->Owner()->IsActiveInHierarchy());
    computer.Exit();
    EXPECT_FALSE(UIManager::Get().IsAnyPanelActive());
}
}
