/*
 * Checks what a Stage prepares for drawing, and the pictures, icons, meshes and light that go into
 * it. Draw lets time pass and prepares a frame; a fake device keeps the meshes that are handed
 * over. Things at rest are merged into meshes on the device, of which the frame names the blocks
 * to draw, while moving, faded and held things come in meshes of the frame itself. Tests find an
 * object again by its colour and measure work by the meshes or corners the device received. The
 * picture store is shared between tests, so some first paint whatever earlier ones left waiting.
 */
#include "engine/Application.h"
#include "engine/core/Layers.h"
#include "engine/text/Icons.h"
#include "engine/text/Pango.h"
#include "engine/text/TextCache.h"
#include "engine/text/Texts.h"
#include "engine/time/Task.h"
#include "engine/visual/Camera.h"
#include "engine/visual/LampLight.h"
#include "engine/visual/Model.h"
#include "engine/visual/ModelIcon.h"
#include "engine/visual/Outline.h"
#include "engine/visual/PictureStore.h"
#include "engine/visual/Stage.h"
#include "engine/visual/WorldText.h"
#include <set>

using namespace Engine;

namespace
{
// Throws the pixels away; what counts is that waiting pictures are then taken for painted.
void PaintPictures() { PictureStore::PaintNew([](const PictureSlot&, auto) {}); }

/// Keeps what a graphics device would.
struct FakeDevice : Stage::Device
{
    std::map<uint32_t, Mesh> kept;
    int built = 0;
    size_t corners = 0; ///< of all that it was handed
    void Keep(uint32_t id, const Mesh& mesh) override
    {
        kept[id] = mesh;
        ++built;
        corners += mesh.vertices.size();
    }
    void Drop(uint32_t id) override { kept.erase(id); }
    // Changes the kept indices in place, without adding to built or corners. An id that is not
    // kept makes at() throw.
    void Erase(uint32_t id, const Mesh::Ends& from, const Mesh::Ends& to) override { kept.at(id).Erase(from, to); }
};

struct StageTest : testing::Test
{
    Application app;
    World& world = World::Current();
    Stage stage;
    FakeDevice device;
    Camera* camera = world.Create("eye")->Add<Camera>();

    StageTest() { camera->Owner()->SetPosition({0, 1, -6}); }

    Object* AddBox(const glm::vec3& at, const glm::vec3& size = glm::vec3(0.4f), Colour colour = 0xFF0000)
    {
        Object* object = world.Create("box");
        object->SetPosition(at);
        object->Add<Model>(std::vector<Solid>{{.size = size, .colour = colour}});
        return object;
    }
    Stage::View View() const { return {.eye = camera->Owner()->Position(), .projection = camera->Projection() * camera->View()}; }
    // The frame belongs to the stage and is prepared anew in place, so a reference kept by a test
    // shows the latest Draw, not the one it came from.
    const Stage::Frame& Draw(double after = 0.02)
    {
        app.Advance(after, 0.02);
        return stage.Prepare(View(), device);
    }
    /// The still triangles of that colour that are drawn, each as its first corner.
    std::vector<Vertex> Triangles(const Stage::Frame& frame, Colour colour) const
    {
        std::vector<Vertex> triangles;
        for (const auto& [id, blocks] : frame.still)
        {
            const Mesh& mesh = device.kept.at(id);
            for (size_t pass = 0; pass < kPassCount; ++pass)
                for (uint32_t i = 0; i < mesh.indices[pass].size(); i += 3)
                {
                    // blockEnds holds where each block ends in each pass, so the first end beyond
                    // i names the block, whose bit in the mask tells whether it is drawn.
                    const auto block =
                        std::ranges::find_if(mesh.blockEnds, [&](const auto& ends) { return i < ends[pass]; }) - mesh.blockEnds.begin();
                    // An erased triangle stays in the list with its first two corners made equal,
                    // so that it has no area.
                    const bool isErased = mesh.indices[pass][i] == mesh.indices[pass][i + 1];
                    const Vertex& v = mesh.vertices[mesh.indices[pass][i]];
                    // Blue is not compared: 0xFF00FF counts as 0xFF0000 here, and 0x0000FF as
                    // black.
                    const bool hasColour = v.colour[0] == std::lround(colour.r * 255) && v.colour[1] == std::lround(colour.g * 255);
                    if ((blocks >> block & 1) && !isErased && hasColour) triangles.push_back(v);
                }
        }
        return triangles;
    }
    bool Shows(const Stage::Frame& frame, Colour colour) const { return !Triangles(frame, colour).empty(); }
};
}

TEST_F(StageTest, WhatStandsStillIsBuiltOnceAndWhatMovesIsMergedAgainWhenItRests)
{
    Object* box = AddBox({0, 1, 0});
    AddBox({0.5f, 1, 0}, glm::vec3(0.3f), 0x00FF00);
    EXPECT_TRUE(Shows(Draw(), 0xFF0000));
    const int built = device.built;
    Draw(1);
    box->SetPosition({0, 1, 0}); // none of this is a move
    box->Add<Outline>();
    box->SetLayer(7);
    Draw();
    EXPECT_EQ(device.built, built);

    box->SetPosition({0.1f, 1, 0});
    const Stage::Frame& frame = Draw();
    EXPECT_FALSE(frame.moving.IsEmpty());
    EXPECT_FALSE(Shows(frame, 0xFF0000)); // otherwise it would be seen twice
    EXPECT_TRUE(Shows(frame, 0x00FF00));
    // Time in which the game is paused must not count as rest, so even 5 s leave the box among the
    // moving things.
    app.SetPaused(Application::kAdvertisement, true);
    EXPECT_FALSE(Draw(5).moving.IsEmpty()); // or the hands would look coarse after an advertisement
    app.SetPaused(Application::kAdvertisement, false);

    EXPECT_TRUE(Shows(Draw(1), 0xFF0000));
    EXPECT_TRUE(frame.moving.IsEmpty());
    box->SetActive(false);
    EXPECT_FALSE(Shows(Draw(), 0xFF0000));
}

TEST_F(StageTest, AWallHidesWhatIsBehindItButNotWhatStandsBesideOrInFrontOfIt)
{
    Object* wall = AddBox({0, 1, 2}, {3, 3, 0.1f}, 0x0000FF);
    AddBox({0, 1, 12}, glm::vec3(0.4f), 0xFF0000); // in another part of the scene than the wall
    // Seen from z -6, the line to this box passes the wall's plane at about x 2.2, outside the
    // wall's edge at 1.5.
    AddBox({5, 1, 12}, glm::vec3(0.4f), 0x00FF00);
    AddBox({0, 1, 1.7f}, glm::vec3(0.4f), 0xFFFF00);
    EXPECT_FALSE(Shows(Draw(), 0xFF0000));
    EXPECT_TRUE(Shows(Draw(), 0x00FF00));
    EXPECT_TRUE(Shows(Draw(), 0xFFFF00));
    EXPECT_TRUE(Shows(Draw(), 0x0000FF));
    wall->SetActive(false);
    EXPECT_TRUE(Shows(Draw(), 0xFF0000));
}

TEST_F(StageTest, ChangesOfAModelShowAtOnce)
{
    Model* model = AddBox({0, 1, 0})->Get<Model>();
    EXPECT_TRUE(Shows(Draw(), 0xFF0000));
    // Each Draw here moves time by just 0.02 s, so a change of colour can't be waiting for the
    // rest that a move needs.
    TintAll(*model->Owner(), {0x00FF00, 1.0f});
    EXPECT_TRUE(Shows(Draw(), 0x00FF00));
    TintAll(*model->Owner(), kNoTint);
    EXPECT_TRUE(Shows(Draw(), 0xFF0000));
    model->SetColour(0, 0x0000FF);
    EXPECT_TRUE(Shows(Draw(), 0x0000FF));
    EXPECT_FALSE(Shows(Draw(), 0xFF0000));
}

TEST_F(StageTest, WhatWasMadeReadyBeforehandIsBuiltAndStillDarkensTheGround)
{
    AddBox({3, 0.5f, 0});
    app.Frame(0.02);
    // No time is given at all, so the work stays unfinished; without a limit the next call
    // completes it.
    EXPECT_FALSE(stage.GetReady(Deadline(0)));
    EXPECT_TRUE(stage.GetReady({}));
    EXPECT_TRUE(stage.BuildSeen(View(), device, {}));
    const int built = device.built;
    // Building ahead must not swallow the news for the ground: the box at 3, 0.4 wide, begins at
    // 2.8.
    EXPECT_NEAR(Draw().changedGround.at(0).low.x, 2.8f, 0.01f);
    EXPECT_EQ(device.built, built);
}

TEST_F(StageTest, PicturesOfWhatMovesAreKnownBeforeItIsSeen)
{
    PaintPictures();
    AddBox({0, 1, 0})->Get<Model>()->SetSolids({{.size = glm::vec3(0.4f), .picture = PriceTag("$8.10")}});
    world.Create("thought")->Add<WorldText>("🍗");
    app.Frame(0.02);
    ASSERT_TRUE(stage.BuildSeen(View(), device, {}));
    EXPECT_TRUE(PictureStore::TakeOrders(9).empty());
    // One order comes from the tag and one from the words; building what is seen at rest has left
    // neither.
    stage.BuildMoving(View());
    EXPECT_EQ(PictureStore::TakeOrders(9).size(), 2u);
}

TEST_F(StageTest, TheOldPriceStaysUntilTheNewOneIsPainted)
{
    Model* tag = AddBox({0, 1, 0})->Get<Model>();
    WorldText* words = world.Create("words")->Add<WorldText>("$1");
    const auto tagOf = [](const char* price) { return std::vector<Solid>{{.size = glm::vec3(0.4f), .picture = PriceTag(price)}}; };
    tag->SetSolids(tagOf("$1"));
    const std::pair<const char*, std::function<void()>> kChanges[] = {{"a new tag", [&] { tag->SetSolids(tagOf("$2")); }},
                                                                      {"other writing on it", [&] { tag->SetPicture(0, PriceTag("$3")); }},
                                                                      {"words", [&] { words->SetText("$4"); }}};
    for (const auto& [what, change] : kChanges)
    {
        Draw();
        PaintPictures();
        // Lets the painted picture settle into the frame, so that a later HasChanged can only come
        // from the change.
        Draw(), Draw();
        change();
        Draw();
        EXPECT_FALSE(stage.HasChanged()) << what;
        PaintPictures();
        Draw();
        EXPECT_TRUE(stage.HasChanged()) << what;
    }
    tag->SetPicture(0, PriceTag("$5"));
    tag->Owner()->DestroyImmediate(); // nothing waits for it any more
    PaintPictures();
    EXPECT_TRUE(Draw().still.empty());
}

TEST_F(StageTest, APlateIsAsWideAsItsWordsRead)
{
    const auto widthOf = [&](const std::string& words) {
        Object* sign = world.Create("sign");
        sign->Add<WorldText>(words)->SetPlate(0x3E9E2B);
        const auto [least, most] = std::ranges::minmax(Draw().words.vertices, {}, [](const auto& v) { return v.position.x; });
        sign->DestroyImmediate();
        return most.position.x - least.position.x; };
    // Both signs read the same, though the first gets its price through a live term, so their
    // plates must be equally wide.
    EXPECT_FLOAT_EQ(widthOf("+" + LiveTerm("Money", {{"VALUE", "0.70"}})), widthOf("+$0.70"));
}

TEST_F(StageTest, WordsThatFaceTheCameraDoSoFromAboveAndBelow)
{
    world.Create("words")->Add<WorldText>("$0.50")->SetFacesCamera(true);
    for (const glm::vec3& eye : {glm::vec3(0, 0, -6), glm::vec3(1, 2, -1), glm::vec3(-0.5f, -1, 0.5f)})
    {
        camera->Owner()->SetPosition(eye);
        // The words lie at the origin, so a plane that faces the eye consists of the points whose
        // product with the eye's direction is 0.
        for (const Vertex& corner : Draw().words.vertices) EXPECT_NEAR(glm::dot(corner.position, glm::normalize(eye)), 0, 0.002f) << eye.y;
    }
}

TEST_F(StageTest, TheGroundsLightChangesWhereSomethingLargeComesOrGoes)
{
    AddBox({3, 0.5f, 0});
    EXPECT_FALSE(Draw().changedGround.empty());
    EXPECT_TRUE(Draw().changedGround.empty());
    Object* box = AddBox({-2, 0.5f, 1});
    for (const bool comes : {true, false})
    {
        box->SetActive(comes);
        // low and high lie on the ground, with y for the world's z: the box at z 1 reaches to 1.2.
        const GroundArea changed = Draw().changedGround.at(0);
        EXPECT_NEAR(changed.low.x, -2.2f, 0.01f);
        EXPECT_NEAR(changed.high.y, 1.2f, 0.01f);
    }
}

TEST_F(StageTest, LitterTakesItsShadowWithItButAUnitOnAShelfLeavesTheGroundAlone)
{
    Object *litter = AddBox({1, 0.05f, 0}, {0.26f, 0.1f, 0.12f}), *unit = AddBox({-1, 1, 0}, {0.26f, 0.1f, 0.12f});
    Draw();
    litter->SetActive(false);
    unit->SetActive(false);
    // The unit is 1 m up and changes nothing on the ground, so a single area is left: the
    // litter's, which begins at 1 - 0.13.
    const std::vector<GroundArea> changed = Draw().changedGround;
    ASSERT_EQ(changed.size(), 1u);
    EXPECT_NEAR(changed[0].low.x, 0.87f, 0.01f);
}

TEST_F(StageTest, ChangesAtBothEndsOfTheStoreLeaveTheGroundBetweenThemAlone)
{
    for (const float x : {-9.0f, 9.0f, 9.5f}) AddBox({x, 0.2f, 0});
    const std::vector<GroundArea> changed = Draw().changedGround;
    // The boxes at 9 and 9.5 are near enough to share an area, from 8.8 to 9.7.
    ASSERT_EQ(changed.size(), 2u);
    EXPECT_NEAR(changed[0].high.x, -8.8f, 0.01f);
    EXPECT_NEAR(changed[1].high.x - changed[1].low.x, 0.9f, 0.01f);
}

TEST_F(StageTest, ARackWithAnotherColourKeepsItsShadowUnlessItMovesAtTheSameTime)
{
    Object* rack = AddBox({0, 1, 0}, {1.2f, 2, 0.5f});
    Draw();
    // A tint changes no shape, so the ground is left alone. When the rack also moves, its old
    // place must still be reported, which ends at x 0.6.
    TintAll(*rack, {0x00FF00, 1.0f});
    EXPECT_TRUE(Draw().changedGround.empty());
    TintAll(*rack, kNoTint);
    rack->SetPosition({3, 1, 0});
    const Stage::Frame& frame = Draw();
    EXPECT_NEAR(frame.changedGround.at(0).high.x, 0.6f, 0.01f);
    EXPECT_FALSE(frame.moving.IsEmpty());
}

TEST_F(StageTest, AUnitComesAndGoesWithoutItsShelfBeingBuiltAgainAndBaresTheSideOfItsNeighbour)
{
    for (int i = 0; i < 40; ++i) AddBox({0.1f + 0.2f * float(i % 10), 1.3f + 0.2f * float(i / 10), 1}, glm::vec3(0.1f), 0x0000FF);
    Object* front = AddBox({1, 1, 0.8f}, glm::vec3(0.2f), 0xFF0000);
    // Touches the back of the red box at z 0.9, so its front is covered and left out.
    AddBox({1, 1, 1}, glm::vec3(0.2f), 0x00FF00);
    const auto frontSides = [&](Colour colour) {
        // Normals are stored as whole numbers up to 127, so below -120 means facing almost
        // straight to -z, where the eye is. One flat side is two triangles.
        return std::ranges::count_if(Triangles(Draw(), colour), [](const Vertex& v) { return v.normal[2] < -120; }); };
    EXPECT_EQ(frontSides(0x00FF00), 0);
    const size_t whole = std::exchange(device.corners, 0), others = Triangles(Draw(), 0x0000FF).size();

    for (const bool isThere : {false, true, false}) // the second time it is taken out of `amends`
    {
        front->SetActive(isThere);
        EXPECT_EQ(frontSides(0xFF0000), isThere ? 2 : 0);
        EXPECT_EQ(frontSides(0x00FF00), 2);
        EXPECT_EQ(Triangles(Draw(), 0x0000FF).size(), others);
    }
    // Three changes together hand over less than a quarter of the first build, which the 40 small
    // boxes make large enough to tell.
    EXPECT_LT(device.corners, whole / 4);
}

TEST_F(StageTest, AFruitAmongOthersIsWholeFromEveryDistance)
{
    const auto addFruit = [&](float x, Colour colour) {
        Object* fruit = AddBox({x, 1, 1});
        fruit->Get<Model>()->SetSolids({{.shape = Shape::Fruit, .size = glm::vec3(0.08f), .colour = colour}});
        return fruit; };
    addFruit(0, 0xFF0000);
    Object* neighbours[] = {addFruit(-0.1f, 0x0000FF), addFruit(0.1f, 0x0000FF)};
    for (const float away : {1.0f, 2.0f, 4.0f, 7.0f})
    {
        camera->Owner()->SetPosition({0, 1.6f, 1 - away});
        for (Object* one : neighbours) one->SetActive(true);
        // Round things do not cover each other's sides, so the count of triangles must be the same
        // with and without neighbours, whatever detail a distance asks for.
        const size_t among = Triangles(Draw(), 0xFF0000).size();
        for (Object* one : neighbours) one->SetActive(false);
        EXPECT_EQ(Triangles(Draw(), 0xFF0000).size(), among) << away;
        EXPECT_GT(among, 0) << away;
    }
}

TEST_F(StageTest, WhatChangedIsRightFromEveryDistanceAndAfterLookingAway)
{
    AddBox({1, 1, 1}, glm::vec3(0.2f), 0x0000FF);
    Object* unit = AddBox({0.5f, 1, 1}, glm::vec3(0.2f));
    Object* eye = camera->Owner();
    bool isThere = true;
    for (const float away : {6.0f, 1.0f, 6.0f, 6.0f, 1.0f, -6.0f, 1.0f, 6.0f}) // the one behind it looks away
    {
        // At -6 the eye stands at z 7 and looks away from the boxes, so neither state shows; the
        // change made there has to appear at the next stop.
        eye->SetPosition({0.7f, 1, 1 - away});
        EXPECT_EQ(Shows(Draw(), 0xFF0000), isThere && away > 0) << away;
        unit->SetActive(isThere = !isThere);
        EXPECT_EQ(Shows(Draw(), 0xFF0000), isThere && away > 0) << away;
    }
    eye->SetPosition({0, 1, 9}); // after turning around, they would be seen at once
    Draw(10);
    // 8 m behind the eye the meshes are kept; at 29 m they are given back after a while.
    EXPECT_FALSE(device.kept.empty());
    eye->SetPosition({0, 1, 30});
    Draw(10);
    EXPECT_TRUE(device.kept.empty());
}

TEST_F(StageTest, ALampThatLightsManyPlacesReachesOneOfThemInEachFrame)
{
    for (const float x : {-3.0f, 0.5f, 3.0f}) AddBox({x, 1, 1});
    Draw();
    world.Create("lamp")->Add<LampLight>(std::vector<LampLight::Pool>{{.half = {5, 5}}});
    for (const size_t lit : {1u, 2u, 3u})
    {
        std::set<long> places;
        // Dividing by 3 and rounding gives -1, 0 and 1 for the three boxes, so the set counts the
        // places that the light has reached.
        for (const Vertex& v : Triangles(Draw(), 0xFF0000)) if (v.repeat > 0) places.insert(std::lround(v.position.x / 3));
        EXPECT_EQ(places.size(), lit);
    }
}

TEST_F(StageTest, WhatMovesShowsItsSideTowardsTheEyeAsItIsTurnedScaledAndColouredNow)
{
    Object* box = AddBox({0, 1, 0}, {0.2f, 0.2f, 1});
    Draw();
    // right is half the extent along x: the box is 0.2 wide and 1 long, so a quarter turn makes it
    // 0.5 and doubling the scale makes it 1.
    struct Case { float yaw, scale; Colour colour; float right; };
    for (const Case& c : {Case{180, 1, 0xFF0000, 0.1f}, {90, 1, 0xFF0000, 0.5f}, {90, 2, 0xFF0000, 1}, {90, 2, 0x00FF00, 1}})
    {
        box->SetEuler({0, c.yaw, 0});
        box->SetLocalScale(c.scale);
        box->Get<Model>()->SetColour(0, c.colour);
        const std::vector<Vertex>& corners = Draw().moving.vertices;
        ASSERT_FALSE(corners.empty());
        EXPECT_NEAR(std::ranges::max(corners, {}, [](const Vertex& v) { return v.position.x; }).position.x, c.right, 0.03f);
        EXPECT_LT(std::ranges::min(corners, {}, [](const Vertex& v) { return v.normal[2]; }).normal[2], -120);
        // Sides that face away from the eye are left out of the mesh, so no normal points clearly
        // to +z.
        EXPECT_LT(std::ranges::max(corners, {}, [](const Vertex& v) { return v.normal[2]; }).normal[2], 10);
        EXPECT_EQ(corners[0].colour[1], c.colour.g * 255);
    }
}

TEST_F(StageTest, WhoStandsQuiteStillFadesToo)
{
    Model* person = AddBox({0, 1, 0})->Get<Model>();
    Draw();
    person->SetOpacity(0.5f);
    const Stage::Frame& frame = Draw();
    Draw(2);
    EXPECT_FALSE(frame.faded.IsEmpty());
    // Opacity below 1 takes a thing out of the merged mesh, where it would be drawn solid as well.
    EXPECT_FALSE(Shows(frame, 0xFF0000));
    person->SetOpacity(1);
    EXPECT_TRUE(Shows(Draw(1), 0xFF0000));
}

TEST_F(StageTest, ALargeThingDarkensItsNeighboursWhileItStandsThere)
{
    AddBox({0, 0.5f, 0}, glm::vec3(0.4f), 0x00FF00);
    // Sums the openness of the corners that look to +x. It reads the whole kept mesh, not just the
    // blocks drawn.
    const auto light = [&] { // of the green box, on the side of its new neighbour
        int sum = 0;
        for (const auto& [id, blocks] : Draw().still)
            for (const Vertex& v : device.kept.at(id).vertices) if (v.colour[1] == 255 && v.colour[0] == 0 && v.normal[0] > 100) sum += v.open;
        return sum; };
    const int before = light();
    Object* rack = AddBox({0.7f, 1, 0}, {0.9f, 2, 1.2f}, 0x0000FF);
    EXPECT_LT(light(), before * 0.9);
    rack->SetActive(false);
    // Equal and not merely near: taking the rack away must leave no trace in the light.
    EXPECT_EQ(light(), before);
}

TEST_F(StageTest, ABoxIsLitAnewWhenTheOneThatStoodOnItIsTakenAway)
{
    camera->Owner()->SetPosition({0, 1.6f, -2});
    for (int i = 0; i < 40; ++i) AddBox({0.1f + 0.2f * float(i % 10), 1.3f + 0.2f * float(i / 10), 1}, glm::vec3(0.1f), 0x0000FF);
    const auto light = [&] { // on top of the green box
        int sum = 0;
        for (const Vertex& v : Triangles(Draw(1), 0x00FF00)) if (v.normal[1] > 100) sum += v.open;
        return sum; };
    Object* lower = AddBox({0, 0.5f, 0}, {0.5f, 0.3f, 0.4f}, 0x00FF00);
    const int alone = light();
    lower->SetActive(false);
    Draw(1);
    // Its underside is at 0.67, which is 0.02 above the top of the lower one at 0.65.
    Object* upper = AddBox({0, 0.82f, 0}, {0.5f, 0.3f, 0.4f}); // just above its lid
    lower->SetActive(true);
    EXPECT_LT(light(), alone * 0.8);
    device.corners = 0;
    upper->Get<Model>()->SetColour(0, 0xFF00FF);
    Draw();
    EXPECT_LT(device.corners, 100u); // of one box: another colour changes no light
    upper->SetActive(false);
    EXPECT_EQ(light(), alone);
}

TEST_F(StageTest, HeldThingsStayApartHoweverStillTheyAre)
{
    Object* box = AddBox({0, 1, 0});
    Draw();
    box->SetLayer(kLayerHeld);
    // 2 s at rest would merge the box if it were on the default layer. Back there, it leaves held
    // at once and is merged after its rest.
    EXPECT_FALSE(Draw(2).held.IsEmpty());
    box->SetLayer(kLayerDefault);
    EXPECT_TRUE(Draw().held.IsEmpty());
    EXPECT_TRUE(Shows(Draw(1), 0xFF0000));
}

TEST_F(StageTest, AnOutlineGoesAroundAllThatStandsBelowItsObject)
{
    Object* rack = AddBox({0, 1, 0});
    Object* good = rack->AddChild();
    good->SetLocalPosition({0, 1, 0});
    good->Add<Model>(std::vector<Solid>{{.size = glm::vec3(0.2f)}});
    Outline* outline = rack->Add<Outline>(Colour(0x00FF00));
    EXPECT_TRUE(Draw().highlights.empty());
    outline->SetEnabled(true);
    const Stage::Frame& frame = Draw();
    ASSERT_EQ(frame.highlights.size(), 1u);
    const auto higher = [](const Vertex& a, const Vertex& b) { return a.position.y < b.position.y; };
    // The rack stands at 1, its child 1 higher, and half the child's size is 0.1: together 2.1,
    // which the rack alone would not reach.
    EXPECT_NEAR(std::ranges::max_element(frame.highlights[0].mesh.vertices, higher)->position.y, 2.1f, 0.001f);
}

TEST_F(StageTest, TheLineAroundAWedgeIsWholeAlsoWhereAHiddenSideBegins)
{
    Object* wedge = world.Create("wedge");
    wedge->SetPosition({0, 1, 0});
    wedge->Add<Model>(std::vector<Solid>{{.shape = Shape::Roof, .size = glm::vec3(0.3f)}});
    wedge->Add<Outline>(Colour(0x00FF00))->SetEnabled(true);
    const Stage::Frame& frame = Draw();
    ASSERT_FALSE(frame.highlights.at(0).mesh.IsEmpty());
    for (const Vertex& v : frame.highlights[0].mesh.vertices) // it grows along the normals, so these must point away on both sides
        EXPECT_GT(v.position.x * float(v.normal[0]), 0) << v.position.y;
}

TEST_F(StageTest, ThingsWithTheSameLineAreOutlinedTogether)
{
    for (const Colour colour : {0x00FF00, 0x00FF00, 0xFF0000}) AddBox({0, 1, 0})->Add<Outline>(colour)->SetEnabled(true);
    EXPECT_EQ(Draw().highlights.size(), 2u);
}

TEST_F(StageTest, WhoIsGoneHasNeitherALookNorALine)
{
    Object* person = AddBox({0, 1, 0});
    person->Add<Outline>(Colour(0x00FF00))->SetEnabled(true);
    person->Get<Model>()->SetOpacity(0);
    const Stage::Frame& frame = Draw();
    EXPECT_TRUE(frame.faded.IsEmpty());
    // The line keeps its entry, but with nothing in it.
    EXPECT_TRUE(frame.highlights.at(0).mesh.IsEmpty());
}

TEST_F(StageTest, WhoMovesIsDrawnThroughWhenFadedAndNotAtAllBehindAWallButForAShadowThatFallsBesideIt)
{
    AddBox({0, 1, 2}, {3, 3, 0.1f}, 0x0000FF);
    Object* person = AddBox({0, 1, 0});
    Draw();
    // The reference in the return type matters: without it the lambda would return a copy, and
    // frame below would no longer follow later draws.
    const auto move = [&](const glm::vec3& to) -> const Stage::Frame& {
        person->SetPosition(to);
        return Draw(); };
    person->Get<Model>()->SetOpacity(0.5f);
    const Stage::Frame& frame = move({0.1f, 1, 0});
    EXPECT_TRUE(frame.moving.IsEmpty());
    EXPECT_NEAR(frame.faded.vertices.at(0).opacity, 127, 1);
    EXPECT_NEAR(frame.faded.vertices.at(0).castsShadow, 127, 1); // its pictures are see-through as well
    EXPECT_FALSE(frame.movingCasters.IsEmpty());

    person->Get<Model>()->SetOpacity(1);
    EXPECT_FALSE(move({0.2f, 1, 0}).moving.IsEmpty());
    // The wall covers the person, but near its edge the shadow can still fall beside it. At x 0.2,
    // behind the middle, no caster is left.
    EXPECT_TRUE(move({-1.5f, 1, 4}).moving.IsEmpty());
    EXPECT_FALSE(frame.movingCasters.IsEmpty());
    EXPECT_TRUE(move({0.2f, 1, 4}).movingCasters.IsEmpty());
}

TEST_F(StageTest, ALampLightsTheGroundBelowUntilItGoes)
{
    Draw();
    Object* lamp = world.Create("lamp");
    lamp->SetPosition({5, 0, 0});
    lamp->Add<LampLight>(std::vector<LampLight::Pool>{{.half = {1, 1}, .soft = 1, .strength = 0.8f, .height = 0.7f}});
    EXPECT_NEAR(LampLight::At({5, 0, 0}), 0.8f, 0.01f);
    EXPECT_NEAR(LampLight::At({6.5f, 0, 0}), 0.4f, 0.05f); // half of the soft rim
    EXPECT_EQ(LampLight::At({5, 3, 0}), 0);                // light out of a window stays near the ground
    EXPECT_EQ(LampLight::At({7.5f, 0, 0}), 0);
    // Half width and soft rim make 2 m to each side of x 5, hence 3 here and 7 below.
    EXPECT_NEAR(Draw().changedGround.at(0).low.x, 3, 0.01f);
    lamp->SetActive(false);
    EXPECT_EQ(LampLight::At({5, 0, 0}), 0);
    EXPECT_NEAR(Draw().changedGround.at(0).high.x, 7, 0.01f);
}

TEST_F(StageTest, TheSunOnAFloorGoesInFiveStepsAndLeavesTheLampsAlone)
{
    Object* window = world.Create("window");
    window->Add<LampLight>(std::vector<LampLight::Pool>{{.half = {1, 1}, .strength = 1},
                                                        {.at = {6, 0}, .half = {1, 1}, .strength = 1, .isSun = true}});
    const auto cellAt = [](const glm::vec2& place) {
        const LampLight::Map& map = LampLight::All();
        // Cells are stored row by row from the map's corner, so the place has to lie within the
        // map.
        const glm::ivec2 cell((place - map.corner) / LampLight::Map::kCell);
        return map.cells[size_t(cell.y * map.size.x + cell.x)]; };
    Draw();
    // The share is rounded to fifths of 255: 0.88 gives 4.4, so 4 fifths and 204, and 0.25 gives
    // 1.25, so 1 fifth and 51.
    struct { float share; int light; } cases[] = {{1, 255}, {0.93f, 255}, {0.88f, 204}, {0.5f, 153}, {0.25f, 51}, {0.05f, 0}, {1, 255}};
    for (const auto& [share, light] : cases)
    {
        const int before = cellAt({6, 0}).sun;
        LampLight::SetSun(share);
        EXPECT_NEAR(cellAt({6, 0}).sun, light, 1) << share;
        EXPECT_EQ(cellAt({0, 0}).light, 255);
        EXPECT_EQ(Draw().changedGround.empty(), std::abs(before - light) <= 1) << "each step is drawn once: " << share;
    }
}

TEST_F(StageTest, AFrameIsNewWheneverItShowsSomethingElseAndOnlyThen)
{
    Object* box = AddBox({0, 1, 0});
    Model* model = box->Get<Model>();
    Object* person = AddBox({1, 1, 0});
    WorldText* sign = world.Create("sign")->Add<WorldText>("1");
    Outline* line = box->Add<Outline>();
    Object* lamp = nullptr;
    // The changes build on each other, so their order counts: the lamp must be made before it is
    // destroyed, and the person goes after the steps that move it.
    const struct { const char* what; std::function<void()> change; } kChanges[] = {
        {"somebody looks elsewhere", [&] { camera->Owner()->SetEuler({0, 5, 0}); }},
        {"somebody sees it larger", [&] { camera->SetFieldOfView(50); }},
        {"something moves", [&] { person->SetPosition({1.01f, 1, 0}); }},
        {"something turns", [&] { person->SetEuler({0, 5, 0}); }},
        {"something comes", [&] { AddBox({-1, 1, 0}); }},
        {"something goes", [&] { person->Destroy(); }},
        {"another colour", [&] { model->SetColour(0, 0x00FF00); }},
        {"a tint", [&] { model->SetTint(0x0000FF); }},
        {"one looks through it", [&] { model->SetOpacity(0.5f); }},
        {"other words", [&] { sign->SetText("22"); }},
        {"a line", [&] { line->SetEnabled(true); }},
        {"another line", [&] { line->colour = 0xFF00FF; }},
        {"a lamp", [&] { (lamp = world.Create("lamp"))->Add<LampLight>(std::vector<LampLight::Pool>{{.half = {5, 5}}}); }},
        {"no lamp", [&] { lamp->Destroy(); }},
        {"the sun", [&] { stage.SetTowardsSun({0, 1, 0}); }}};
    // 100 frames of 0.02 s are 2 s, enough for things to come to rest and for work spread over
    // frames to end.
    const auto settle = [&] { for (int i = 0; i < 100; ++i) Draw(); };
    settle();
    for (const auto& [what, change] : kChanges)
    {
        Draw();
        EXPECT_FALSE(stage.HasChanged()) << "before: " << what;
        change();
        bool isNew = false;
        for (int i = 0; i < 2; ++i) // what is destroyed goes at the end of a frame
        {
            Draw();
            isNew |= stage.HasChanged();
            // New words are shown once their pictures are painted, so the second round can see
            // them.
            PaintPictures();
        }
        EXPECT_TRUE(isNew) << what;
        settle();
    }
}

TEST_F(StageTest, WhatIsOutOfViewIsBuiltAheadOneInEachFrameAndWhatIsFarAwayNotAtAll)
{
    for (int i = 0; i < 200; ++i) AddBox({float(i % 20) * 2 - 20, 1, -10 - float(i / 20)});
    for (const float x : {-30.0f, 0.0f, 30.0f}) AddBox({x, 1, -60});
    EXPECT_TRUE(Draw().still.empty());
    EXPECT_EQ(device.built, 0);
    int before = 0, frames = 0;
    // Draw(4) lets 4 s pass but prepares one frame, so one mesh is built; each further turn must
    // build just one more until nothing is left.
    for (Draw(4); device.built > before; Draw(), ++frames) EXPECT_EQ(device.built, ++before);
    EXPECT_GT(frames, 20);

    camera->Owner()->SetEuler({0, 180, 0});
    Draw();
    EXPECT_LE(device.built, before + 3); // only what is far away
}

TEST(PictureTest, TheSameDescriptionIsTheSamePictureAndUnusedOnesGiveTheirSlotBack)
{
    const auto price = [](const char* text) { return PriceTag(text); };
    Picture first = price("$1.20");
    const Picture same = price("$1.20");
    Picture other = price("$1.30");
    EXPECT_EQ(first, same);
    EXPECT_FALSE(first == other);
    const PictureSlot slot = PictureStore::SlotsOf(first)[0], otherSlot = PictureStore::SlotsOf(other)[0];
    EXPECT_NE(slot.layer, PictureSlot().layer);
    EXPECT_NE(slot, otherSlot);

    std::set<PictureSlot> painted;
    PictureStore::PaintNew([&](const PictureSlot& s, std::span<const uint8_t> pixels) {
        painted.insert(s);
        // A picture is 256 pixels wide with 4 bytes for each pixel; the slot tells its number of
        // rows.
        EXPECT_EQ(pixels.size(), 256u * s.rows * 4);
        EXPECT_EQ(pixels[0], 255); // white paper
        EXPECT_NE(std::ranges::find_if(pixels, [](uint8_t p) { return p < 100; }), pixels.end()); // with ink
    });
    EXPECT_TRUE(painted.contains(slot) && painted.contains(otherSlot));

    other = price("$1.40"); // nobody keeps $1.30
    // The last holder of $1.30 is gone, so its slot is free for the next picture. $1.20 keeps its
    // slot as long as one of its two holders lives.
    EXPECT_EQ(PictureStore::SlotsOf(other)[0], otherSlot);
    first = {};
    EXPECT_EQ(PictureStore::SlotsOf(same)[0], slot);
}

TEST(PictureTest, WhatAnotherThreadPaintedIsOnlyShownWhileItIsWanted)
{
    // Empties the queue, so that the orders counted below are those of this test.
    PaintPictures();
    const Picture kept = PriceTag("$7.10"), live = Sign(LiveTerm("Close"), "", 0x336699, 2);
    std::optional<Picture> gone = PriceTag("$7.20");
    for (const Picture& picture : {kept, live, *gone}) PictureStore::SlotsOf(picture);
    const std::vector<PictureStore::Order> orders = PictureStore::TakeOrders(9);
    ASSERT_EQ(orders.size(), 3u);
    EXPECT_TRUE(PictureStore::TakeOrders(9).empty()); // each is painted once

    gone.reset();
    Texts::SetLanguage("Russian");
    const std::vector<PictureStore::Order> again = PictureStore::TakeOrders(9);
    Texts::SetLanguage("English");
    ASSERT_EQ(again.size(), 1u);
    // The sign holds a live term, so the new language orders it again, into the same slots. Its
    // first order is then out of date, and the order for $7.20 has no holder left.
    EXPECT_EQ(again[0].slots, orders[1].slots);
    EXPECT_TRUE(PictureStore::Finish(orders[0]));
    EXPECT_FALSE(PictureStore::Finish(orders[1])); // in the previous language
    EXPECT_FALSE(PictureStore::Finish(orders[2]));
}

TEST(PictureTest, PriceTagsShareLayersAndEachShowsOnlyItsOwnRows)
{
    std::vector<Picture> tags;
    std::set<PictureSlot> slots;
    std::set<uint16_t> layers;
    for (int cents = 0; cents < 400; ++cents)
    {
        // The tags are kept to the end, as a picture that is let go gives its slot back and there
        // would be fewer than 400 different slots. The reference is good until the next
        // emplace_back.
        const Picture& tag = tags.emplace_back(PriceTag(std::to_string(cents)));
        const PictureSlot slot = PictureStore::SlotsOf(tag)[0];
        slots.insert(slot);
        layers.insert(slot.layer);
        Mesh mesh;
        Mesher(mesh, cents % 3 ? 100.0f : 2000.0f).Add({.size = {0.34f, 0.15f, 0.012f}, .picture = tag}, {});
        for (const Vertex& v : mesh.vertices)
        {
            const float row = float(v.uv[1]) / kUvUnit * PictureSlot::kSide;
            // Strictly within its rows: a corner on the border could mix in the neighbouring tag
            // when the picture is smoothed.
            ASSERT_TRUE(v.layer == PictureSlot().layer || (v.layer == slot.layer && row > slot.top && row < slot.top + slot.rows));
        }
    }
    EXPECT_EQ(slots.size(), 400u);
    // Two tags to a layer make 200, and sharing with an older picture can add one more.
    EXPECT_LE(layers.size(), 201u); // the first may share with an older picture
}

TEST(PictureTest, NeighbouringPartsShareTheirRimSoThatNoSeamShowsFromAfar)
{
    const Picture sign({.width = 2, .sharpness = 2, .marks = {Picture::Text{.text = "MMMM", .size = {0.9f, 0.9f}, .colour = 0x000000}}});
    const std::span<const PictureSlot> slots = PictureStore::SlotsOf(sign);
    std::map<PictureSlot, std::vector<uint8_t>> painted;
    PictureStore::PaintNew([&](const PictureSlot& s, std::span<const uint8_t> pixels) { painted[s].assign(pixels.begin(), pixels.end()); });
    // The last kShared columns of the first part must be the same as the first ones of the second.
    // Only one of the 4 bytes of a pixel is compared, which is enough for black writing.
    constexpr int kSide = PictureSlot::kSide, kShared = 2 * PictureSlot::kOverlap;
    for (int y = 0; y < kSide; ++y)
        for (int x = 0; x < kShared; ++x)
            ASSERT_EQ(painted[slots[0]][size_t(y * kSide + kSide - kShared + x) * 4], painted[slots[1]][size_t(y * kSide + x) * 4]);
}

TEST(ModelIconTest, AThingIsSeenFromItsFrontOnAClearGround)
{
    AddModelIcon("ball", {"", [] {
        auto ball = std::make_unique<Object>("ball");
        ball->Add<Model>(std::vector<Solid>{{.shape = Shape::Ball, .size = glm::vec3(1), .colour = 0xFF0000},
                                            {.position = {0, 0, -0.4f}, .size = glm::vec3(0.2f), .colour = 0x0000FF}}); // at its back
        return ball; }}, 0, 0);
    constexpr int kSide = 20;
    const Owned<cairo_surface_t> surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, kSide, kSide));
    const Owned<cairo_t> cr(cairo_create(surface.get()));
    // Icons are painted into a square of side 1, so this makes them fill the 20 pixels.
    cairo_scale(cr.get(), kSide, kSide);
    (*Icons::Find("ball"))(cr.get());
    cairo_surface_flush(surface.get());
    const auto* pixels = reinterpret_cast<const uint32_t*>(cairo_image_surface_get_data(surface.get()));
    const uint32_t middle = pixels[kSide / 2 * kSide + kSide / 2];
    EXPECT_GT(middle >> 16 & 255, 200u);
    // Green and blue are 0, so the blue box behind the ball is hidden.
    EXPECT_EQ(middle & 0xFFFF, 0u);
    EXPECT_EQ(pixels[0], 0u);
}

TEST(ModelIconTest, ASlowIconHoldsUpNoFrameAndIsPaintedOnce)
{
    std::promise<void> mayEnd;
    const std::future<void> end = mayEnd.get_future();
    std::atomic<int> painted = 0;
    Icons::AddSlowPixels("slow", [&](int side) -> Icons::Painter {
        return [&, side] {
            ++painted;
            // Holds the painter until the test lets it go. The limit of 5 s lets it end even if
            // that doesn't happen.
            end.wait_for(std::chrono::seconds(5));
            return std::vector<uint8_t>(size_t(side * side * 4), 255); }; });
    Workers::SetImmediate(false);
    TextCache texts;
    // The comma runs BeginFrame first and then gives the width, which is 0 as long as there is no
    // picture.
    const auto widthInNextFrame = [&] { return texts.BeginFrame(), texts.Icon("slow", 20).width; };
    EXPECT_EQ(widthInNextFrame(), 0);
    EXPECT_EQ(widthInNextFrame(), 0);
    mayEnd.set_value();
    Workers::Finish();
    Workers::SetImmediate(true);
    EXPECT_EQ(widthInNextFrame(), 20);
    EXPECT_EQ(painted, 1);
    // The painted pixels must outlast the cache: the icon is back in the next frame while painted
    // stays 1.
    texts.icons.Reset(); // as when it is full
    EXPECT_EQ(widthInNextFrame(), 20);
    EXPECT_EQ(painted, 1);
}

TEST(ModelIconTest, UntilASlowIconIsPaintedItsPictureInAnotherSizeStandsForIt)
{
    std::promise<void> mayEnd;
    const std::future<void> end = mayEnd.get_future();
    Icons::AddSlowPixels("large and slow", [&](int side) -> Icons::Painter {
        return [&, side] {
            // Sizes up to 20 do not wait, so a small picture exists before the large one is asked
            // for.
            if (side > 20) end.wait_for(std::chrono::seconds(5));
            return std::vector<uint8_t>(size_t(side * side * 4), 255); }; });
    TextCache texts;
    const auto widthInNextFrame = [&](int size) { return texts.BeginFrame(), texts.Icon("large and slow", size).width; };
    ASSERT_EQ(widthInNextFrame(20), 20);
    Workers::SetImmediate(false);
    // The width is that of the picture which stands in, 20, and not the 300 asked for.
    EXPECT_EQ(widthInNextFrame(300), 20);
    mayEnd.set_value();
    Workers::Finish();
    Workers::SetImmediate(true);
    EXPECT_EQ(widthInNextFrame(300), 300);
}

TEST(MesherTest, EverySideOfEveryShapeLooksOutwards)
{
    const LightVolume light;
    for (const Shape shape :
         {Shape::Box, Shape::Ball, Shape::Cylinder, Shape::Cone, Shape::Dome, Shape::Roof, Shape::Can, Shape::Bottle, Shape::Fruit})
        for (const float density : {30.0f, 150.0f, 600.0f, 3000.0f})
            for (const float size : {0.3f, 2.0f})
            {
                Mesh mesh;
                Mesher(mesh, light, density).Add({.shape = shape, .size = {size, size * 1.5f, size * 0.8f}, .rounding = 0.02f}, {});
                double volume = 0; // of a closed surface whose sides all face outwards
                size_t wrong = 0;
                for (const auto& indices : mesh.indices)
                    for (size_t i = 0; i < indices.size(); i += 3)
                    {
                        const Vertex &a = mesh.vertices[indices[i]], &b = mesh.vertices[indices[i + 1]], &c = mesh.vertices[indices[i + 2]];
                        const glm::vec3 out = glm::cross(b.position - a.position, c.position - a.position);
                        // Each triangle adds the signed volume of the pyramid between it and the
                        // origin. Over a closed surface these make up the whole volume, and a side
                        // turned inwards takes away from it.
                        volume += double(glm::dot(a.position, out)) / 6;
                        const glm::vec3 normal = glm::vec3(a.normal[0], a.normal[1], a.normal[2]) +
                                                 glm::vec3(b.normal[0], b.normal[1], b.normal[2]) +
                                                 glm::vec3(c.normal[0], c.normal[1], c.normal[2]);
                        // Triangles with next to no area have no dependable direction and are
                        // passed over. For the others the side's own normal must lie within about
                        // 78 degrees of the sum of its corners' normals.
                        if (glm::length(out) > 1e-7f && glm::dot(glm::normalize(out), glm::normalize(normal)) < 0.2f) ++wrong;
                    }
                const double box = double(size) * size * 1.5 * size * 0.8;
                EXPECT_EQ(wrong, 0u) << "shape " << int(shape) << ", density " << density << ", size " << size;
                // A cone fills about 0.26 of its box, so 0.2 still lets a coarse one pass.
                EXPECT_GT(volume, box * 0.2) << "shape " << int(shape) << ", density " << density << ", size " << size;
                EXPECT_LT(volume, box * 1.02) << "shape " << int(shape) << ", density " << density << ", size " << size;
            }
}

TEST(MesherTest, PicturesReadFromLeftToRightForWhoLooksAtTheFront)
{
    const LightVolume light;
    for (const Shape shape : {Shape::Box, Shape::Can, Shape::Bottle, Shape::Cylinder})
    {
        Mesh mesh;
        Mesher(mesh, light, 600).Add({.shape = shape, .size = glm::vec3(0.4f), .picture = FloorTiles(0xFFFFFF, 0x000000)}, {});
        ASSERT_FALSE(mesh.indices[size_t(Pass::Painted)].empty());
        for (const uint32_t i : mesh.indices[size_t(Pass::Painted)])
        {
            const Vertex& v = mesh.vertices[i];
            if (v.normal[2] < 60) continue; // only what faces +z: there, x goes to the left
            // The remainder of a negative number is negative or 0 in C++, so the unit is added and
            // the remainder taken again.
            const int u = ((v.uv[0] % int(kUvUnit)) + int(kUvUnit)) % int(kUvUnit); // it goes around twice
            EXPECT_EQ(v.position.x < -0.01f, u > kUvUnit / 2 + 20) << "shape " << int(shape);
            EXPECT_EQ(v.position.y < -0.05f, v.uv[1] > kUvUnit / 2 + 120) << "shape " << int(shape);
        }
    }
}

TEST(MesherTest, ASignShowsAllPartsOfItsPictureHoweverNearItIs)
{
    const LightVolume light;
    const Picture sign({.width = 3, .sharpness = 2});
    for (const float density : {30.0f, 600.0f, 3000.0f})
    {
        Mesh mesh;
        Mesher(mesh, light, density).Add({.size = {1, 0.36f, 0.05f}, .rounding = 0.02f, .picture = sign}, {});
        std::set<uint16_t> shown;
        // The parts of this wide picture lie in different layers, so both must turn up however
        // much the sign is simplified.
        for (const uint32_t i : mesh.indices[size_t(Pass::Painted)]) shown.insert(mesh.vertices[i].layer);
        EXPECT_EQ(shown.size(), 2u) << density;
    }
}

TEST(MesherTest, ADiscAndAHubAreRoundHoweverSmallTheyLook)
{
    const LightVolume light;
    for (const float length : {0.01f, 0.28f})
        for (const float density : {10.0f, 20.0f, 60.0f, 600.0f})
        {
            Mesh mesh;
            Mesher(mesh, light, density).Add({.shape = Shape::Cylinder, .size = {0.24f, length, 0.24f}}, {});
            ASSERT_FALSE(mesh.vertices.empty());
            // The radius is 0.12; a shape simplified to a box would have corners at 0.17.
            for (const Vertex& v : mesh.vertices) EXPECT_LT(std::hypot(v.position.x, v.position.z), 0.121f) << length << " " << density;
        }
}

TEST(LightVolumeTest, CornersAreDarkerAndTheShadeOfTallThingsGoesWithThem)
{
    LightVolume light;
    light.SetTowardsSun(glm::normalize(glm::vec3(1, 1, 0)));
    // The 1 puts the block in and the -1 below takes it out again; Update follows each time before
    // the light is read.
    light.Fill({0, 0, -2}, {0.5f, 2, 2}, 1, true);
    light.Update();
    // The sun stands at 45 degrees towards +x, so the block shades the first point, while the ray
    // from farAway passes high above it.
    const glm::vec3 besideIt(-0.15f, 0.15f, 0), farAway(-6, 1.5f, 0), sunnySide(0.8f, 0.3f, 0);
    const float beside = light.Open(besideIt);
    EXPECT_GT(light.Open(farAway), 0.98f);
    EXPECT_LT(light.Sunny(besideIt), 0.1f);
    EXPECT_GT(light.Sunny(sunnySide), 0.98f);

    light.Fill({0, 0, -2}, {0.5f, 2, 2}, -1, true); // taken away again
    light.Update();
    EXPECT_EQ(light.Sunny(besideIt), 1);
    EXPECT_FLOAT_EQ(light.Open(besideIt), light.Open(besideIt + glm::vec3(0, 0, 1)));
    EXPECT_GT(light.Open(besideIt), beside + 0.15f);
}
