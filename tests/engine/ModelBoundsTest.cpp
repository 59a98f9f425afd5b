/*
 * Checks the boxes around a list of solids and around an object with its children, measured in
 * that object's own space.
 */
#include "engine/visual/ModelBounds.h"
#include "engine/objects/Object.h"
#include "engine/visual/Model.h"

using namespace Engine;

TEST(ModelBoundsTest, TheyFollowTurnsAndScalesAndLeaveOutWhatIsHidden)
{
    const std::vector<Solid> plank{{.position = {0, 0.5f, 0}, .size = {2, 1, 0.2f}}};
    Object top;
    top.SetLocalPosition({10, 0, 0});
    top.SetLocalEuler({0, 90, 0});
    top.Add<Model>(plank);
    Object* small = top.AddChild();
    small->SetLocalPosition({0, 1, 1});
    small->SetLocalScale(0.5f);
    small->Add<Model>(plank);
    Object* hidden = top.AddChild();
    hidden->SetLocalPosition({0, 50, 0});
    hidden->Add<Model>(plank);
    hidden->SetActive(false);

    // The small plank is halved and sits at (0, 1, 1), so it reaches 1 + 0.5 = 1.5 in y and 1 +
    // 0.05 = 1.05 in z. The hidden one would have raised the box to 51, and top's own position and
    // turn don't count.
    const struct { Bounds found, wanted; } rows[] = {{BoundsOf(plank), {{-1, 0, -0.1f}, {1, 1, 0.1f}}},
                                                     {LocalBoundsOf(top), {{-1, 0, -0.1f}, {1, 1.5f, 1.05f}}},
                                                     {LocalBoundsOf(*top.AddChild()), {{0, 0, 0}, {0, 0, 0}}}};
    for (const auto& row : rows)
        EXPECT_LT(glm::distance(row.found.low, row.wanted.low) + glm::distance(row.found.high, row.wanted.high), 1e-4f) << &row - rows;
}
