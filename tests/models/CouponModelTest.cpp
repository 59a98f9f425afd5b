#include "engine/visual/Model.h"
#include "game/models/goods/CouponModel.h"
#include "game/models/people/PersonModel.h"

namespace Marrowby
{
TEST(CouponModelTest, OnItsPhotoGlassesLieAsFlatAsTheFace)
{
    const Engine::Tree coupon = BuildCoupon({"Store", "Nora", "$20", "Day 3"}, {.glasses = true});
    int discs = 0;
    for (const Solid& solid : coupon->FindChild("Bust")->Get<Engine::Model>()->Solids())
        if (solid.shape == Engine::Shape::Cylinder)
        {
            ++discs;
            EXPECT_GT(std::abs((solid.rotation * glm::vec3(0, 1, 0)).z), 0.995f);
        }
    EXPECT_EQ(discs, 4); // a frame and a lens for each eye
}
}
