/*
 * Leans a mop towards a hand and checks the pole and the head.
 */
#include "game/models/services/MopModel.h"

namespace Marrowby
{
TEST(MopModelTest, ThePoleLeadsToTheHandWhileTheHeadLiesFlatOnTheFloor)
{
    const Engine::Tree mop = BuildMop(0);
    const glm::vec3 head(1, 0, 2), hand(0.4f, 1.2f, 0.5f);
    LeanMop(*mop, head, hand, 130);
    // The pole runs up the mop's own y axis, here about 2.01 long.
    EXPECT_LT(glm::distance(mop->ToWorld({0, glm::distance(head, hand), 0}), hand), 0.001f);
    EXPECT_LT(glm::distance(mop->FindChild("Head")->Up(), glm::vec3(0, 1, 0)), 0.001f);
}
}
