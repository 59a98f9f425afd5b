/*
 * Checks the way between world, viewport and screen units, and which camera is live. The fixture
 * sets a screen twice as wide as high and a camera with a 60 degree view, so expected values can
 * be worked out by hand. World points go through the camera and are compared with those values or
 * sent back as a ray.
 */
#include "engine/visual/Camera.h"
#include "engine/Application.h"
#include "engine/visual/Screen.h"

using namespace Engine;

namespace
{
struct CameraTest : testing::Test
{
    Application app;
    Camera* camera = World::Current().Create("camera")->Add<Camera>(60.0f);

    CameraTest() { Screen::SetSize({1600, 800}); }
    // The size is static and outlasts the test, so it is put back for those that follow.
    ~CameraTest() override { Screen::SetSize({1280, 720}); }
};

void ExpectNear(const glm::vec3& a, const glm::vec3& b) { EXPECT_LT(glm::distance(a, b), 1e-3f) << a.x << " " << a.y << " " << a.z; }
}

TEST_F(CameraTest, TheCanvasIs1080UnitsHighAndAtLeast1440Wide)
{
    // 600 x 900 shows the lower limit on width: at 1080 units of height it would be just 720 wide,
    // so the width becomes 1440 and the height grows to 2160. 1024 x 768 meets both limits
    // exactly.
    struct { glm::ivec2 pixels; glm::vec2 units; } cases[] = {{{2340, 1080}, {2340, 1080}}, {{1024, 768}, {1440, 1080}}, {{600, 900}, {1440, 2160}}};
    for (const auto& [pixels, units] : cases)
    {
        Screen::SetSize(pixels);
        EXPECT_LT(glm::distance(Screen::Units(), units), 0.01f) << pixels.x;
    }
}

TEST_F(CameraTest, PointsToTheRightAndAboveAreSeenThereAndThoseBehindAreNegative)
{
    camera->Owner()->SetPosition({10, 2, 0});
    const float edge = 5 * std::tan(glm::radians(30.0f)); // of the view, 5 m away
    ExpectNear(camera->WorldToViewport({10, 2, 5}), {0.5f, 0.5f, 5});
    // The edge is half the view's height but a quarter of its width, hence 0.5 + 0.25 across and 1
    // at the top. On the canvas of 2160 x 1080 units, the mirrored point below lies at 0.25 * 2160
    // = 540 and 0.
    ExpectNear(camera->WorldToViewport({10 + edge, 2 + edge, 5}), {0.75f, 1, 5}); // twice as wide as high
    ExpectNear(camera->WorldToScreen({10 - edge, 2 - edge, 5}), {540, 0, 5});
    EXPECT_LT(camera->WorldToViewport({10, 2, -5}).z, 0);

    camera->Owner()->SetEuler({0, 90, 0}); // turned right: looks along x
    ExpectNear(camera->WorldToViewport({15, 2, -edge}), {0.75f, 0.5f, 5});
    camera->Owner()->SetEuler({90, 0, 0}); // looks down
    ExpectNear(camera->WorldToViewport({10, -3, 0}), {0.5f, 0.5f, 5});
}

TEST_F(CameraTest, TheRayThroughAScreenPointMeetsWhatIsSeenThere)
{
    camera->Owner()->SetPose({1, 2, 3}, FromEuler({20, 130, 0}));
    const glm::vec3 point = camera->Owner()->ToWorld({0.7f, -0.4f, 4});
    const Ray ray = camera->ScreenToRay(glm::vec2(camera->WorldToScreen(point)));
    // Going the point's distance along the ray must end at the point, which also requires a
    // direction of length 1.
    ExpectNear(ray.origin + ray.direction * glm::distance(ray.origin, point), point);
}

TEST_F(CameraTest, AMetreTakesTheSameUnitsWhicheverWayTheCameraLooks)
{
    camera->Owner()->SetPose({1, 2, 3}, FromEuler({35, 130, 0}));
    // Both points lie 4 m deep and 2 m apart, so half their distance on the screen is one metre.
    const glm::vec3 left = camera->WorldToScreen(camera->Owner()->ToWorld({-1, 0.5f, 4})),
                    right = camera->WorldToScreen(camera->Owner()->ToWorld({1, 0.5f, 4}));
    EXPECT_NEAR(camera->UnitsPerMetre(4), (right.x - left.x) / 2, 0.01f);
}

TEST_F(CameraTest, TheCameraThatWentLiveLastIsShownWhileItIsEnabled)
{
    Camera* overview = World::Current().Create()->Add<Camera>();
    // Adding a second camera doesn't take the view away from the first; GoLive does. Switched off
    // and on again, overview regains its place without another call.
    EXPECT_EQ(Camera::Live(), camera);
    overview->GoLive();
    EXPECT_EQ(Camera::Live(), overview);
    overview->Owner()->SetActive(false);
    EXPECT_EQ(Camera::Live(), camera);
    overview->Owner()->SetActive(true);
    EXPECT_EQ(Camera::Live(), overview);
    overview->Owner()->DestroyImmediate();
    EXPECT_EQ(Camera::Live(), camera);
}
