/*
 * Measures positions, facings and distances along a path through anchors, and checks that
 * listeners and end markers follow a change of the anchors at once.
 */
#include "engine/spline/SplinePath.h"
#include "engine/Application.h"
#include "engine/objects/World.h"

using namespace Engine;

namespace
{
/// 10 m north, then a right turn of about a quarter circle.
struct SplinePathTest : testing::Test
{
    Application app;
    SplinePath* path = World::Current().Attach(std::make_unique<Object>())->Add<SplinePath>(
        std::vector<Pose>{{{0, 0, 0}}, {{0, 0, 10}}, {{2, 0, 12}, FromEuler({0, 90, 0})}});
};
}

TEST_F(SplinePathTest, ADistanceBeyondAnEndStopsLoopsOrTurnsBack)
{
    using enum EndOfPathInstruction;
    const float length = path->Length();
    // A true quarter circle of radius 2 would make 10 + 3.14 m.
    EXPECT_NEAR(length, 13.1f, 0.05f);
    // With Reverse, 2 * length - 3 is 3 m from the start on the way back and faces south; 6 m
    // later it passes the same point going north. The row in the middle of the bend has x 0.646,
    // where a true circle would have 0.586.
    const struct { EndOfPathInstruction end; float distance; glm::vec3 point, facing; } rows[] = {
        {Stop, 4, {0, 0, 4}, {0, 0, 1}},           {Stop, -1, {0, 0, 0}, {0, 0, 1}},
        {Stop, 99, {2, 0, 12}, {1, 0, 0}},         {Stop, (10 + length) / 2, {0.646f, 0, 11.354f}, {0.707f, 0, 0.707f}},
        {Loop, length + 3, {0, 0, 3}, {0, 0, 1}},  {Loop, 3 - length, {0, 0, 3}, {0, 0, 1}},
        {Reverse, 2 * length - 3, {0, 0, 3}, {0, 0, -1}}, {Reverse, 2 * length + 3, {0, 0, 3}, {0, 0, 1}}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.distance);
        EXPECT_LT(glm::distance(path->PointAt(row.distance, row.end), row.point), 0.01f);
        EXPECT_LT(glm::distance(path->RotationAt(row.distance, row.end) * glm::vec3(0, 0, 1), row.facing), 0.01f);
    }
}

TEST_F(SplinePathTest, TheClosestDistanceAndTheMarkersFollowAChange)
{
    EXPECT_NEAR(path->ClosestDistanceTo({-3, 1, 6.3f}), 6.3f, 0.001f);
    EXPECT_NEAR(path->ClosestDistanceTo({9, 0, 12}), path->Length(), 0.001f);
    float closest = 0;
    // The listener asks the path itself, so the new curve must be ready before it is called: 6.3 -
    // 5 is 1.3 m from the new start.
    const Subscription changed = path->onChanged.Add([&] { closest = path->ClosestDistanceTo({-3, 1, 6.3f}); });
    path->SetAnchors({{{0, 0, 5}}, {{0, 0, 8}}});
    EXPECT_NEAR(closest, 1.3f, 0.001f);
    EXPECT_EQ(path->startPoint->Position(), glm::vec3(0, 0, 5));
    EXPECT_EQ(path->endPoint->Position(), glm::vec3(0, 0, 8));
}
