/*
 * Checks that the picture on a coupon, a bust built from solids, shows glasses flat against the
 * face and keeps every curl in front of the paper.
 */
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
            // The axis of a cylinder is its y, so this disc faces out of the picture to within
            // about 6 degrees.
            EXPECT_GT(std::abs((solid.rotation * glm::vec3(0, 1, 0)).z), 0.995f);
        }
    EXPECT_EQ(discs, 4); // a frame and a lens for each eye
}

TEST(CouponModelTest, ItsPhotoShowsAllCurls)
{
    const Engine::Tree coupon = BuildCoupon({"Store", "Nora", "$20", "Day 3"}, {.style = PersonLook::Hair::Curly});
    const Engine::Object* head = coupon->FindChild("Bust");
    // The foremost surface found behind the middle of the head; 0 would mean that no sheet was
    // found.
    float paper = 0;
    for (const Solid& solid : coupon->Get<Engine::Model>()->Solids())
        if (glm::all(glm::lessThan(glm::abs(glm::vec2(head->LocalPosition() - solid.position)), glm::vec2(solid.size) / 2.0f)))
            paper = std::max(paper, solid.position.z + solid.size.z / 2);
    EXPECT_GT(paper, 0);
    for (const Solid& solid : head->Get<Engine::Model>()->Solids())
        EXPECT_GT(head->LocalPosition().z + head->LocalScale().z * solid.position.z, paper);
}
}
