/*
 * Sets up small scenes on a floor whose top is at y = 0, advances the Application and compares
 * where bodies come to rest, which contacts are heard and what queries find. Still() makes a
 * collider without a body, and Box() adds a body to one. Ear components write contacts into a
 * shared log that Heard() hands over and empties, so a list covers what came since the last call.
 */
#include "engine/physics/Physics.h"
#include "engine/Application.h"
#include "engine/time/Time.h"

using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
std::vector<std::string> s_heard;
std::vector<std::string> Heard() { return std::exchange(s_heard, {}); }

/// Writes down which contacts it hears of, with the other's name.
struct Ear : Component
{
    explicit Ear(std::string name = {}) : name(std::move(name)) {}
    std::string name;
    void Note(const char* what, const Collider& other) { s_heard.push_back(name + what + other.Owner()->name); }
    void OnCollisionEnter(Collider& other) override { Note("hits ", other); }
    void OnCollisionExit(Collider& other) override { Note("leaves ", other); }
    void OnTriggerEnter(Collider& other) override { Note("enter ", other); }
    void OnTriggerExit(Collider& other) override { Note("exit ", other); }
};

struct StayCounter : Component
{
    int trigger = 0, collision = 0;
    void OnTriggerStay(Collider&) override { ++trigger; }
    void OnCollisionStay(Collider&) override { ++collision; }
};

struct PhysicsTest : testing::Test
{
    PhysicsTest()
    {
        s_heard.clear();
        floor = Still("floor", {0, -0.5f, 0}, {40, 1, 40});
    }

    Object* Still(const char* name, const glm::vec3& centre, const glm::vec3& size)
    {
        Object* o = world.Create(name);
        o->SetPosition(centre);
        o->Add<BoxCollider>(size);
        return o;
    }

    // The default is 0.3 high, so at rest on the floor its centre is at y = 0.15.
    RigidBody* Box(const char* name, const glm::vec3& centre, const glm::vec3& size = {0.4f, 0.3f, 0.3f})
    {
        Object* o = Still(name, centre, size);
        return o->Add<RigidBody>(2.0f);
    }

    Application app;
    World& world = World::Current();
    Object* floor;
};
}

TEST_F(PhysicsTest, DroppedBoxesStackAndComeToRest)
{
    std::vector<RigidBody*> boxes;
    // The boxes start with gaps of 0.2 and settle with their centres at 0.15, 0.45, 0.75 and 1.05.
    for (int i = 0; i < 4; ++i) boxes.push_back(Box("box", {0, 0.3f + 0.5f * i, 0}));
    app.Advance(6);
    for (int i = 0; i < 4; ++i)
    {
        EXPECT_NEAR(boxes[i]->Owner()->Position().y, 0.15f + 0.3f * i, 0.02f) << i;
        EXPECT_NEAR(glm::length(boxes[i]->Velocity()), 0, 0.01f);
    }
}

TEST_F(PhysicsTest, AFallingBoxThatIsMovedByHandGoesOnFromThereAlsoInAFrameWithoutAStep)
{
    Object* box = Box("box", {0, 5, 0})->Owner();
    app.Advance(0.1);
    box->SetPosition({3, 5, 0});
    // A frame of no length takes no physics step. The position set by hand has to survive it and
    // not be replaced by the one from the last step.
    app.Frame(0);
    app.Advance(0.1);
    EXPECT_NEAR(box->Position().x, 3, 0.01f);
}

TEST_F(PhysicsTest, AtRestABoxFallsWhenWhatItLiesOnIsMovedSwitchedOffOrDestroyed)
{
    // Each entry takes away the support in its own way. The box at rest gets no other push, so the
    // change itself has to set it moving again.
    const std::function<void(Object&)> goes[] = {
        [](Object& shelf) { shelf.SetPosition({5, 1, 0}); },
        [](Object& shelf) { shelf.SetActive(false); },
        [](Object& shelf) { shelf.Destroy(); },
        [](Object& shelf) { shelf.Get<BoxCollider>()->SetTrigger(true); },
        [](Object& shelf) { shelf.Get<RigidBody>() ? shelf.SetPosition({5, 1, 0}) : shelf.Get<BoxCollider>()->SetEnabled(false); }};
    // Runs the whole list with a shelf that is a bare collider, then with one that has a kinematic
    // body. A used shelf is left where or how it can't hold the next box.
    for (const bool carried : {false, true})
    {
        for (const auto& go : goes)
        {
            Object* shelf = Still("shelf", {0, 1, 0}, {1, 0.05f, 1});
            if (carried) shelf->Add<RigidBody>()->SetKinematic(true);
            RigidBody* box = Box("box", {0, 1.2f, 0});
            app.Advance(8);
            EXPECT_NEAR(box->Owner()->Position().y, 1.175f, 0.01f);
            go(*shelf);
            app.Advance(1.5);
            EXPECT_NEAR(box->Owner()->Position().y, 0.15f, 0.02f);
            box->Owner()->DestroyImmediate();
            app.Frame(0.01);
        }
    }
}

TEST_F(PhysicsTest, SmallThingsDontFallThroughThinShelves)
{
    Still("shelf", {0, 1, 0}, {2, 0.02f, 2});
    std::vector<RigidBody*> goods;
    for (int i = 0; i < 16; ++i)
    {
        // Columns 0.2 apart let the cubes of 0.02 to 0.095 fall past one another. After 5 m they
        // move at about 10 m/s, some 0.2 m in a step of 1/50 s, ten times the thickness of the
        // shelf.
        const glm::vec3 above(0.2f * (i % 4) - 0.3f, 6 + 0.5f * i, 0.2f * (i / 4) - 0.3f);
        goods.push_back(Box("tin", above, glm::vec3(0.02f + 0.005f * i)));
    }
    app.Advance(2.5);
    for (const RigidBody* tin : goods) EXPECT_GT(tin->Owner()->Position().y, 0.9f);
}

TEST_F(PhysicsTest, ATriggerReportsEnterEachStepAndExitToBothSidesAlsoWhenDisabled)
{
    Object* door = Still("door", {0, 1, 0}, {1, 2, 1});
    door->Get<BoxCollider>()->SetTrigger(true);
    // Switched off, but it must still hear of enter and exit.
    door->Add<Ear>()->SetEnabled(false);
    StayCounter* stay = door->Add<StayCounter>();

    Object* trolley = world.Create("trolley"); // its collider stands on an object below the body's
    trolley->SetPosition({3, 0, 0});
    trolley->Add<RigidBody>()->SetKinematic(true);
    trolley->Add<Ear>("trolley: ");
    trolley->AddChild("basket")->Add<SphereCollider>(0.3f);
    app.Advance(0.1);
    EXPECT_THAT(Heard(), IsEmpty());

    trolley->SetPosition({0, 1, 0});
    app.Advance(1.0);
    // The body's object hears for the collider below it, while the door is told the collider's own
    // object, the basket. Which side hears first is left open.
    EXPECT_THAT(Heard(), testing::UnorderedElementsAre("enter basket", "trolley: enter door"));
    EXPECT_NEAR(stay->trigger, 49, 1); // it goes on although nothing moves
    trolley->SetPosition({3, 0, 0});
    app.Advance(0.1);
    EXPECT_THAT(Heard(), testing::UnorderedElementsAre("exit basket", "trolley: exit door"));
}

TEST_F(PhysicsTest, WhoeverIsSwitchedOffOrDestroyedInATriggerLeavesIt)
{
    Object* door = Still("door", {0, 1, 0}, {1, 2, 1});
    door->Get<BoxCollider>()->SetTrigger(true);
    door->Add<Ear>();
    Object* customer = world.Create("customer");
    customer->SetPosition({0, 1, 0});
    customer->Add<RigidBody>()->SetKinematic(true);
    customer->Add<CapsuleCollider>();
    app.Advance(0.1);
    // The exit comes inside this call, with no step in between. Destroy() below brings it by the
    // end of its frame.
    customer->SetActive(false);
    EXPECT_THAT(Heard(), ElementsAre("enter customer", "exit customer"));
    customer->SetActive(true);
    app.Advance(0.1);
    customer->Destroy();
    app.Frame(0.01);
    EXPECT_THAT(Heard(), ElementsAre("enter customer", "exit customer"));
}

TEST_F(PhysicsTest, ANewLayerOrShapeInsideATriggerIsNoNewContact)
{
    Object* zone = Still("zone", {0, 1, 0}, {4, 2, 4});
    zone->Get<BoxCollider>()->SetTrigger(true);
    zone->Add<Ear>();
    RigidBody* box = Box("box", {0, 0.2f, 0});
    app.Advance(0.5);
    // Neither this nor the new size may look like leaving the zone and entering it again.
    box->Owner()->SetLayer(kLayerProductBox);
    box->Get<BoxCollider>()->SetBox({0.5f, 0.3f, 0.3f}, {0, 0, 0});
    app.Advance(0.5);
    EXPECT_THAT(Heard(), ElementsAre("enter box"));
}

TEST_F(PhysicsTest, WhatIsHeldFollowsTheHandFeelsTheWallAndFallsWithoutSpeedWhenSetFree)
{
    Object* hand = world.Create("hand");
    hand->SetPosition({0, 1.2f, 0});
    RigidBody* box = Box("box", {0, 0, 0});
    box->Owner()->Add<Ear>();
    box->SetFrozen(true);
    // With the local pose kept, (0, 0, 0) puts the box right into the hand, before a step could
    // find it in the floor.
    box->Owner()->SetParent(hand, KeepPose::Local);
    Still("wall", {0, 1, 2}, {4, 2, 0.2f});
    for (int i = 0; i < 60; ++i)
    {
        hand->SetPosition({0, 1.2f, 2 * i / 60.0f});
        app.Frame(1 / 60.0);
        // The wall begins at z = 1.9 and the box reaches 0.15 ahead, so they meet from z = 1.75
        // on. The hand goes on to about 1.97, and the box isn't held back but only reports the
        // hit.
        ASSERT_EQ(box->Owner()->Position(), hand->Position());
    }
    EXPECT_THAT(Heard(), ElementsAre("hits wall"));
    hand->SetPosition({0, 1.2f, 0});
    app.Advance(0.1);
    EXPECT_THAT(Heard(), ElementsAre("leaves wall"));

    box->SetFrozen(false);
    box->Owner()->SetParent(nullptr);
    app.Advance(2);
    // It lands straight below, so it has kept no speed from the hand's jump back of almost 2 m.
    EXPECT_NEAR(glm::distance(box->Owner()->Position(), glm::vec3(0, 0.15f, 0)), 0, 0.02f);
}

TEST_F(PhysicsTest, AThrownBoxKeepsItsSpeedWhenItsLayerChanges)
{
    RigidBody* box = Box("box", {0, 1, 0});
    box->SetKinematic(true);
    app.Advance(0.1);
    box->SetKinematic(false);
    box->AddImpulse({0, 4, 8}); // 2 kg
    box->Owner()->SetLayer(kLayerProductBox);
    // An impulse of 8 on 2 kg gives 4 m/s, which must outlast the change of layer. Half a second
    // later that makes 2 m.
    EXPECT_NEAR(box->Velocity().z, 4, 0.001f);
    app.Advance(0.5);
    EXPECT_NEAR(box->Owner()->Position().z, 2, 0.1f);
}

TEST_F(PhysicsTest, ARayMeetsTheSceneAsItIsNow)
{
    Object* rack = Still("rack", {0, 1, 5}, {2, 2, 1});
    const auto look = [](uint32_t layers = kAllLayers, Triggers triggers = Triggers::Include) {
        // The direction is 2 long, yet distances come out in world units: the rack's front is at 5
        // - 0.5 = 4.5.
        const Hit hit = Physics::Raycast({0, 1, 0}, {0, 0, 2}, 10, layers, triggers);
        return hit ? fmt::format("{} {:.2f}", hit.collider->Owner()->name, hit.distance) : "nothing"; };
    EXPECT_EQ(look(), "rack 4.50");
    rack->SetPosition({0, 1, 7});
    // No frame has run since the move, so the query itself has to take it in.
    EXPECT_EQ(look(), "rack 6.50");
    rack->SetLayer(kLayerPlaced);
    EXPECT_EQ(look(LayerMask(kLayerDefault)), "nothing");
    EXPECT_EQ(look(LayerMask(kLayerPlaced)), "rack 6.50");
    Still("zone", {0, 1, 0}, {4, 2, 4})->Get<BoxCollider>()->SetTrigger(true);
    EXPECT_EQ(look(), "rack 6.50"); // a ray doesn't hit what it starts in
    Object* tag = rack->AddChild("tag");
    tag->SetLocalPosition({0, 0, -1});
    tag->Add<BoxCollider>(glm::vec3(0.2f))->SetTrigger(true);
    EXPECT_EQ(look(), "tag 5.90");
    EXPECT_EQ(look(kAllLayers, Triggers::Ignore), "rack 6.50");
    // Twice the size puts the front at 7 - 1 = 6.
    rack->SetLocalScale(2);
    EXPECT_EQ(look(kAllLayers, Triggers::Ignore), "rack 6.00");
    rack->SetActive(false);
    EXPECT_EQ(look(), "nothing");
}

TEST_F(PhysicsTest, PartsOfOneBodyKeepTheirOwnLayer)
{
    Object* trolley = Still("trolley", {0, 0.5f, 3}, {1, 1, 1});
    trolley->Add<RigidBody>()->SetKinematic(true);
    trolley->SetLayer(kLayerTrolley);
    Object* slot = trolley->AddChild("slot");
    slot->SetLocalPosition({0, 0, 1});
    slot->SetLayer(kLayerShelf);
    slot->Add<BoxCollider>(glm::vec3(0.2f));
    const glm::vec3 eye(0, 0.5f, 10), forward(0, 0, -1);
    // Both colliders belong to one body, but each answers to its own layer. The slot's face at z =
    // 4.1 comes first, and a mask for the trolley alone lets the ray pass on to 3.5.
    EXPECT_EQ(Physics::Raycast(eye, forward).collider->Owner(), slot);
    EXPECT_EQ(Physics::Raycast(eye, forward, 20, LayerMask(kLayerTrolley)).collider->Owner(), trolley);
    slot->SetLocalPosition({0, 0, -1});
    EXPECT_EQ(Physics::Raycast(eye, forward).collider->Owner(), trolley);
}

TEST_F(PhysicsTest, ABoxCastFindsTheHeightOnWhichABoxWillStand)
{
    Still("crate", {0.5f, 0.25f, 0}, {0.5f, 0.5f, 0.5f});
    // Turns the length of the cast into the height of the box's centre where it lands, such as the
    // crate's top at 0.5 plus 0.15.
    const auto land = [](float x) {
        return 3 - Physics::BoxCast({x, 3, 0}, {0.2f, 0.15f, 0.15f}, FromEuler({0, 90, 0}), {0, -1, 0}, 100).distance; };
    EXPECT_NEAR(land(0.3f), 0.65f, 0.005f);
    EXPECT_NEAR(land(0), 0.15f, 0.005f); // turned by 90 degrees it passes beside the crate
}

TEST_F(PhysicsTest, ASphereFindsWhatItTouches)
{
    Still("crate", {2, 0.5f, 0}, {1, 1, 1});
    EXPECT_TRUE(Physics::CheckSphere({1, 1, 0}, 0.51f));
    EXPECT_FALSE(Physics::CheckSphere({1, 1, 0}, 0.49f));
    // The edge is 0.42 away, although the sphere's bounds reach over it.
    EXPECT_FALSE(Physics::CheckSphere({1.2f, 1.3f, 0}, 0.41f)); // near the edge, but not at it
    EXPECT_THAT(Physics::OverlapSphere({1, 0.3f, 0}, 0.6f), testing::SizeIs(2));
}

TEST_F(PhysicsTest, ABoxFindsWhatReachesIntoItNotWhatOnlyItsBoundsTouch)
{
    Still("crate", {2, 2, 0}, {1, 1, 1});
    Object* ball = world.Create("ball");
    ball->SetPosition({-2, 2, 0});
    ball->Add<SphereCollider>(0.5f);
    Still("zone", {0, 2, 5}, {1, 1, 1})->Get<Collider>()->SetTrigger(true);
    // Several rows stand on both sides of a border: 1.01 + 0.5 reaches past the crate's face at
    // 1.5, 0.99 + 0.5 doesn't. A box corner at x = -1.7, z = 0.3 is 0.42 from the ball's centre,
    // within its radius of 0.5, while one at -1.6, 0.4 is 0.57 away.
    const struct { glm::vec3 centre, half; float yaw; Triggers triggers; const char* found; } rows[] = {
        {{1.01f, 2, 0}, glm::vec3(0.5f), 0, Triggers::Ignore, "crate"},
        {{0.99f, 2, 0}, glm::vec3(0.5f), 0, Triggers::Ignore, ""},
        {{2, 2, 0.3f}, glm::vec3(0.1f), 0, Triggers::Ignore, "crate"}, // wholly inside it
        {{1, 2, 1}, {1.5f, 0.1f, 0.1f}, 45, Triggers::Ignore, "crate"},
        {{1, 2, 1}, {1.5f, 0.1f, 0.1f}, -45, Triggers::Ignore, ""},
        {{-1.2f, 2, 0.8f}, glm::vec3(0.5f), 0, Triggers::Ignore, "ball"},
        {{-1.1f, 2, 0.9f}, glm::vec3(0.5f), 0, Triggers::Ignore, ""},
        {{0, 2, 5}, glm::vec3(1), 0, Triggers::Ignore, ""},
        {{0, 2, 5}, glm::vec3(1), 0, Triggers::Include, "zone"}};
    for (const auto& row : rows)
    {
        std::string found;
        for (const Collider* c : Physics::OverlapBox(row.centre, row.half, FromEuler({0, row.yaw, 0}), kAllLayers, row.triggers))
            found += c->Owner()->name;
        EXPECT_EQ(found, row.found) << "row " << &row - rows;
    }
    // Large enough to take in crate, ball and zone, but none of them is on the wall layer.
    EXPECT_THAT(Physics::OverlapBox({0, 0, 0}, glm::vec3(9), FromEuler({}), Bit(kLayerWall)), IsEmpty());
}

TEST_F(PhysicsTest, AThingFallsFromWhenItGetsABodyUntilThatIsSwitchedOff)
{
    Object* crate = Still("crate", {0, 5, 0}, {1, 1, 1});
    app.Advance(0.5);
    RigidBody* body = crate->Add<RigidBody>();
    app.Advance(0.5);
    body->SetEnabled(false);
    app.Advance(2);
    // It falls about 1.2 m in the half second with an enabled body and then hangs there. The ray
    // shows that its collider has stayed with it.
    EXPECT_NEAR(crate->Position().y, 3.7f, 0.2f);
    EXPECT_NEAR(Physics::Raycast({0, 9, 0}, {0, -1, 0}).point.y, crate->Position().y + 0.5f, 0.01f);
}

TEST_F(PhysicsTest, ABallBouncesAndThenComesToRest)
{
    Object* ball = world.Create("ball");
    ball->SetPosition({0, 2.12f, 0});
    ball->Add<SphereCollider>(0.12f);
    ball->Add<RigidBody>(0.6f)->SetBounce(0.7f);
    ball->Add<Ear>();
    app.Advance(0.7);
    EXPECT_THAT(Heard(), ElementsAre("hits floor", "leaves floor"));
    float highest = 0;
    for (int i = 0; i < 60; ++i)
    {
        app.Frame(1 / 60.0);
        highest = std::max(highest, ball->Position().y - 0.12f);
    }
    // A bounce of 0.7 keeps 0.7 of the speed and so 0.7 * 0.7 of the height: 2 m become 0.98.
    EXPECT_NEAR(highest, 2 * 0.7f * 0.7f, 0.12f);
    ball->Get<RigidBody>()->AddImpulse({0.5f, 0, 0});
    app.Advance(30);
    EXPECT_EQ(ball->Get<RigidBody>()->Velocity(), glm::vec3(0));
    // An impulse of 0.5 on 0.6 kg gives about 0.83 m/s, which without slowing down would carry the
    // ball 25 m in 30 seconds.
    EXPECT_LT(ball->Position().x, 15);
}
