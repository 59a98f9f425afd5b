/*
 * Builds small object trees in the current World, steps an Application frame by frame and compares
 * what happened with an exact list. Witness components write their hooks into one shared log, and
 * Taken() hands it over and empties it, so an expectation covers just what came since the last
 * call. The later tests leave the log aside and compare searches, poses and lists of moved objects
 * directly.
 */
#include "engine/Application.h"
#include "engine/core/Random.h"
#include "engine/objects/Template.h"
#include "engine/time/Time.h"

using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
std::vector<std::string> s_calls;

// Also called without a look at the result, to drop the hooks of the setup before the part under
// test.
std::vector<std::string> Taken() { return std::exchange(s_calls, {}); }

/// Writes down which of its hooks are called.
struct Witness : Component
{
    explicit Witness(std::string name = {}) : name(std::move(name)) {}
    std::string name;
    // Run after the note is written, so a hook stands in the log even when its callback throws or
    // destroys the object.
    std::function<void()> onAwake, onStart, onUpdate, onDisable, onDestroy;
    void Note(const char* hook) { s_calls.push_back(name.empty() ? hook : name + " " + hook); }
    void Awake() override { Note("awake"); if (onAwake) onAwake(); }
    void OnEnable() override { Note("enable"); }
    void Start() override { Note("start"); if (onStart) onStart(); }
    void FixedUpdate() override {}
    void Update() override { Note("update"); if (onUpdate) onUpdate(); }
    void LateUpdate() override { Note("late"); }
    void OnDisable() override { Note("disable"); if (onDisable) onDisable(); }
    void OnDestroy() override { Note("destroy"); if (onDestroy) onDestroy(); }
    void OnApplicationPause(bool paused) override { Note(paused ? "paused" : "resumed"); }
};

struct ObjectsTest : testing::Test
{
    ObjectsTest() { s_calls.clear(); }
    Application app;
    World& world = World::Current();
};
}

TEST_F(ObjectsTest, AWholeTreeExistsBeforeItsFirstAwakeAndWakesInHierarchyOrder)
{
    auto tree = std::make_unique<Object>("shop");
    tree->Add<Witness>("a");
    Object* below = tree->AddChild("rack");
    below->Add<Witness>("b");
    tree->AddChild("till")->Add<Witness>("c");
    EXPECT_THAT(Taken(), IsEmpty());
    // Runs in the first awake of all, where a component further down must already be found.
    tree->Get<Witness>()->onAwake = [below] { EXPECT_NE(below->Get<Witness>(), nullptr); };

    world.Attach(std::move(tree));
    // Depth first and a phase at a time: all three wake before the first of them is enabled.
    EXPECT_THAT(Taken(), ElementsAre("a awake", "b awake", "c awake", "a enable", "b enable", "c enable"));
    app.Frame(0.01);
    EXPECT_THAT(Taken(), ElementsAre("a start", "b start", "c start", "a update", "b update", "c update", "a late", "b late", "c late"));
}

TEST_F(ObjectsTest, WhatIsMadeDuringAFrameStartsBeforeItsFirstFrameHook)
{
    bool isMade = false;
    // The exchange makes b in the first update only. It wakes inside Add, in the middle of the
    // frame, but starts in the next one, so a's late hook comes alone.
    world.Create()->Add<Witness>("a")->onUpdate = [&] { if (!std::exchange(isMade, true)) world.Create()->Add<Witness>("b"); };
    Taken();
    app.Frame(0.01);
    EXPECT_THAT(Taken(), ElementsAre("a start", "a update", "b awake", "b enable", "a late"));
    app.Frame(0.01);
    EXPECT_THAT(Taken(), ElementsAre("b start", "a update", "b update", "a late", "b late"));
}

TEST_F(ObjectsTest, AnInactiveObjectWakesInsideTheCallThatFirstSwitchesItOn)
{
    auto tree = std::make_unique<Object>();
    tree->SetActive(false);
    tree->Add<Witness>();
    Object* object = world.Attach(std::move(tree));
    app.Frame(0.01);
    EXPECT_THAT(Taken(), IsEmpty());
    object->SetActive(true);
    EXPECT_THAT(Taken(), ElementsAre("awake", "enable"));
    object->SetActive(false);
    object->SetActive(true);
    EXPECT_THAT(Taken(), ElementsAre("disable", "enable"));
}

TEST_F(ObjectsTest, ObjectAndComponentAreTwoSwitches)
{
    Object* parent = world.Create();
    Witness* witness = parent->AddChild()->Add<Witness>();
    witness->SetEnabled(false);
    parent->SetActive(false);
    // Each switch alone keeps the component off, so nothing shows until the parent is on again.
    // Start has waited as well, since no frame has run yet.
    witness->SetEnabled(true);
    Taken();
    app.Frame(0.01);
    EXPECT_THAT(Taken(), IsEmpty());
    parent->SetActive(true);
    app.Frame(0.01);
    EXPECT_THAT(Taken(), ElementsAre("enable", "start", "update", "late"));
}

TEST_F(ObjectsTest, DestroyTakesEffectAtTheEndOfTheFrame)
{
    Object* object = world.Create();
    Witness* witness = object->Add<Witness>();
    const Ref<Witness> ref = witness;
    const Ref<Object> child = object->AddChild();
    witness->onUpdate = [&] {
        // Only marks the object: both references still hold here and the late hook still runs.
        // Disable and destroy follow when the frame ends, and then the references turn false, the
        // child's too.
        object->Destroy();
        EXPECT_TRUE(ref);
        EXPECT_TRUE(child); };
    Taken();
    app.Frame(0.01);
    EXPECT_THAT(Taken(), ElementsAre("start", "update", "late", "disable", "destroy"));
    EXPECT_FALSE(ref);
    EXPECT_FALSE(child);
}

TEST_F(ObjectsTest, WhatIsDestroyedAtOnceLeavesTheRunningFrame)
{
    Object* first = world.Create();
    Object* second = world.Create();
    first->Add<Witness>("a")->onUpdate = [&] { if (second) std::exchange(second, nullptr)->DestroyImmediate(); };
    second->Add<Witness>("b");
    app.Frame(0.01);
    Taken();
    app.Frame(0.01);
    EXPECT_THAT(Taken(), ElementsAre("a update", "a late"));
}

TEST_F(ObjectsTest, TheLastHooksMayDestroyTheirOwnObjectOnceMore)
{
    Object* object = world.Create();
    Object* child = object->AddChild();
    // Destroys the object again from within its own destruction, which must neither repeat a hook
    // nor skip one.
    object->Add<Witness>("a")->onDisable = [&] { object->DestroyImmediate(); };
    object->Get<Witness>()->onDestroy = [&] { object->AddChild()->SetParent(nullptr); };
    child->Add<Witness>("b")->onDestroy = [&] { child->DestroyImmediate(); };
    object->AddChild()->Add<Witness>("c");
    Taken();
    object->DestroyImmediate();
    EXPECT_THAT(Taken(), ElementsAre("a disable", "a destroy", "b disable", "b destroy", "c disable", "c destroy"));

    LogCapture log;
    object = world.Create();
    object->Add<Witness>("e")->onStart = [&] { object->DestroyImmediate(); throw std::runtime_error("too late"); };
    app.Frame(0.01);
    EXPECT_TRUE(log.Contains("too late"));
}

TEST_F(ObjectsTest, ACallbackThatThrowsEndsOnlyItself)
{
    LogCapture log;
    world.Create("freezer")->Add<Witness>("a")->onUpdate = [] { throw std::runtime_error("no power"); };
    world.Create()->Add<Witness>("b");
    app.Frame(0.01);
    // A superset, because the log also holds awake, enable and start. The late hook of a still
    // comes in the frame in which its update threw.
    EXPECT_THAT(Taken(), testing::IsSupersetOf({"a update", "b update", "a late", "b late"}));
    EXPECT_TRUE(log.Contains("no power"));
    EXPECT_TRUE(log.Contains("freezer"));
}

TEST_F(ObjectsTest, PauseReachesSwitchedOffComponentsAndStopsTheGame)
{
    Witness* witness = world.Create()->Add<Witness>();
    witness->SetEnabled(false);
    Taken();
    // Two reasons to pause overlap. The hook is called when the first begins and when the last
    // ends, so releasing the advertisement while the other holds adds nothing.
    app.SetPaused(Application::kAdvertisement, true);
    app.SetPaused(Application::kHidden, true);
    const double before = Time::Now(), unscaled = Time::UnscaledNow();
    app.Frame(1);
    EXPECT_EQ(Time::Now(), before);
    EXPECT_EQ(Time::UnscaledNow(), unscaled + 1);
    app.SetPaused(Application::kAdvertisement, false);
    EXPECT_THAT(Taken(), ElementsAre("paused"));
    app.SetPaused(Application::kHidden, false);
    EXPECT_THAT(Taken(), ElementsAre("resumed"));
}

TEST_F(ObjectsTest, AReloadBuildsTheSceneAgainAndSparesSurvivors)
{
    int built = 0;
    world.LoadScene([&] {
        auto scene = std::make_unique<Object>("shop");
        scene->Add<Witness>("manager");
        ++built;
        return scene; });
    const Ref<Object> old = world.Top().Child(0);
    const Ref<Object> kept = world.Create("hidden");
    world.KeepAcrossReloads(kept.Get());
    // Only asks for the reload. The old manager still gets the next frame's start, update and
    // late, is then destroyed, and after that the new one wakes.
    world.ReloadScene();
    EXPECT_TRUE(old);
    Taken();
    app.Frame(0.01);
    EXPECT_EQ(built, 2);
    EXPECT_FALSE(old);
    EXPECT_TRUE(kept);
    EXPECT_THAT(Taken(), ElementsAre("manager start", "manager update", "manager late", "manager disable", "manager destroy", "manager awake", "manager enable"));
}

TEST_F(ObjectsTest, ASurvivorLeavesASwitchedOffParentAwakeAndWhereItStood)
{
    Object* closed = world.Create();
    closed->SetActive(false);
    closed->SetPosition({1, 0, 0});
    Object* kept = closed->AddChild();
    kept->Add<Witness>();
    // Takes the child out from under the closed parent. Until now it was off and had not woken, so
    // awake and enable come inside this call. Its world position stays (1, 0, 0), although its
    // local one was zero.
    world.KeepAcrossReloads(kept);
    EXPECT_THAT(Taken(), ElementsAre("awake", "enable"));
    EXPECT_EQ(kept->Position(), glm::vec3(1, 0, 0));
    EXPECT_THAT(world.FindAll<Witness>(), ElementsAre(kept->Get<Witness>()));
}

TEST_F(ObjectsTest, ASearchFindsWhatAWalkThroughTheTreeFindsWhateverHappenedToIt)
{
    struct Fruit : Component {};
    struct Apple : Fruit {};
    struct Stone : Component {};
    Object* survivor = world.Create();
    survivor->Add<Apple>();
    // Survivors stand outside the tree under Top(), so the walk below misses this one and it is
    // added at the end by hand. It also keeps walked from being empty.
    world.KeepAcrossReloads(survivor);
    Object outside;
    // A Ref turns null when its object is destroyed, also along with a parent, so the erase below
    // clears out the dead ones.
    std::vector<Ref<Object>> objects{world.Create()};
    for (int step = 0; step < 1500; ++step)
    {
        // The upper bound is left out, so Int(0, 13) below gives 0 to 12 and the default branch
        // makes a child for 11 and 12.
        const auto any = [&] { return objects[size_t(Random::Int(0, int(objects.size())))].Get(); };
        Object *o = any(), *other = any();
        switch (Random::Int(0, 13))
        {
        case 0: case 1: o->Add<Fruit>(); break;
        case 2: case 3: o->Add<Apple>(); break;
        case 4: o->Add<Stone>(); break;
        case 5: o->SetActive(Random::Int(0, 4) > 0); break;
        case 6: o->SetSiblingIndex(Random::Int(0, 3)); break;
        case 7: if (!other->IsIn(o)) o->SetParent(other); break;
        // One time in four the subtree leaves the world and the searches must forget it. It stays
        // in objects, so a later step may bring it back.
        case 8: o->SetParent(Random::Int(0, 4) ? nullptr : &outside); break;
        case 9: o->DestroyImmediate(); break;
        case 10: world.EndFrame(); break;
        default: objects.push_back(o->AddChild());
        }
        std::erase(objects, nullptr);
        if (objects.size() < 20) objects.push_back(world.Create());

        for (const bool inactiveToo : {false, true})
        {
            std::vector<Fruit*> walked = world.Top().GetAllInChildren<Fruit>(inactiveToo);
            walked.push_back(survivor->Get<Fruit>());
            ASSERT_EQ(world.FindAll<Fruit>(inactiveToo), walked) << step;
            ASSERT_EQ(world.Find<Fruit>(inactiveToo), walked.front()) << step;
        }
    }
}

TEST_F(ObjectsTest, AnglesTurnAboutZThenXThenYAndReadBackWithin360)
{
    // At a pitch of 90 or 270 yaw and roll turn about the same axis, so many pairs mean the same
    // rotation. Those two cases use a roll of 0, the form that is read back.
    const glm::vec3 cases[] = {{0, 0, 0}, {30, 40, 50}, {330, 200, 10}, {0, 270, 0}, {45, 0, 300}, {90, 20, 0}, {270, 75, 0}};
    for (const glm::vec3& degrees : cases)
    {
        const glm::vec3 back = ToEuler(FromEuler(degrees));
        for (int i = 0; i < 3; ++i) EXPECT_NEAR(back[i], degrees[i], 0.1f) << degrees.x << " " << degrees.y << " " << degrees.z;
    }
    Object* object = world.Create();
    object->SetEuler({0, 90, 0}); // yaw turns right
    EXPECT_NEAR(object->Forward().x, 1, 1e-5);
    object->SetEuler({90, 0, 0}); // pitch looks down
    EXPECT_NEAR(object->Forward().y, -1, 1e-5);
}

TEST_F(ObjectsTest, ReparentingKeepsTheWorldPoseOrTheLocalOne)
{
    Object* hand = world.Create();
    hand->SetPose({5, 1, 0}, FromEuler({0, 90, 0}));
    hand->SetLocalScale(2);
    Object* box = world.Create();
    box->SetPosition({1, 0, 0});
    box->SetParent(hand);
    EXPECT_NEAR(glm::distance(box->Position(), glm::vec3(1, 0, 0)), 0, 1e-5);
    hand->SetPosition({6, 1, 0});
    EXPECT_NEAR(glm::distance(box->Position(), glm::vec3(2, 0, 0)), 0, 1e-5);
    box->SetParent(nullptr);
    box->SetPosition({0, 0, 1});
    // Local (0, 0, 1) is doubled by the hand's scale, turned to (2, 0, 0) by the yaw of 90 and
    // added to (6, 1, 0), which gives (8, 1, 0).
    box->SetParent(hand, KeepPose::Local);
    EXPECT_NEAR(glm::distance(box->Position(), glm::vec3(8, 1, 0)), 0, 1e-5);
}

TEST_F(ObjectsTest, AParentScaledToNothingLeavesItsChildrenWhole)
{
    Object* marker = world.Create();
    marker->SetLocalScale(0);
    Object* arrow = world.Create();
    arrow->SetParent(marker);
    // Set while the parent's scale is 0, which can't be divided out. The position must still come
    // back exactly once the scale is 1.
    arrow->SetPosition({1, 2, 3});
    marker->SetLocalScale(1);
    EXPECT_EQ(arrow->Position(), glm::vec3(1, 2, 3));
    EXPECT_EQ(arrow->Scale(), glm::vec3(1));
}

TEST_F(ObjectsTest, WhatTurnsForHoursKeepsItsSize)
{
    Object* fan = world.Create();
    // Each product adds a rounding error, and without normalising the length would drift away from
    // 1.
    for (int frame = 0; frame < 200'000; ++frame) fan->SetRotation(fan->Rotation() * FromEuler({1, 2, 3}));
    EXPECT_NEAR(glm::length(fan->Forward()), 1, 1e-5);
}

TEST_F(ObjectsTest, SearchesGoInHierarchyOrderAndLeaveOutWhatIsOff)
{
    Object* shop = world.Create("shop");
    const auto add = [](Object* to, const char* name) { return to->Add<Witness>(name); };
    Witness* a = add(shop, "a");
    Object* rack = shop->AddChild("rack");
    Witness* b = add(rack, "b");
    Witness* c = add(rack, "c");
    Object* closed = rack->AddChild();
    closed->SetActive(false);
    Witness* d = add(closed, "d");
    Witness* e = add(shop->AddChild(), "e");

    EXPECT_THAT(shop->GetAllInChildren<Witness>(), ElementsAre(a, b, c, e));
    EXPECT_THAT(shop->GetAllInChildren<Component>(true), ElementsAre(a, b, c, d, e));
    // This search begins at the object itself and finds d although closed is off, while the one
    // downwards skips it.
    EXPECT_EQ(closed->GetInParents<Witness>(), d);
    EXPECT_EQ(closed->GetInChildren<Witness>(), nullptr);
    EXPECT_EQ(world.Find<Witness>(), a);
}

TEST_F(ObjectsTest, ACopyOfATemplateWakesInThePoseOfTheTemplate)
{
    const Template crate("Crate", [] {
        auto tree = std::make_unique<Object>("Crate");
        tree->SetPosition({0, 3, 0});
        Witness* witness = tree->Add<Witness>();
        // The copy must hang on the shelf before it wakes: (5, 0, 0) plus its own (0, 3, 0).
        witness->onAwake = [witness] { EXPECT_EQ(witness->Owner()->Position(), glm::vec3(5, 3, 0)); };
        return tree; });
    Object* shelf = world.Create();
    shelf->SetPosition({5, 0, 0});
    Object* copy = crate.Copy(shelf);
    EXPECT_THAT(Taken(), ElementsAre("awake", "enable"));
    EXPECT_NE(crate.Copy(shelf), copy);
    EXPECT_FALSE(Template::Find("Nothing"));
}

TEST_F(ObjectsTest, AFollowerHearsOfEachMovedObjectOnceATurn)
{
    Object* rack = world.Create();
    Object* shelf = rack->AddChild();
    shelf->Follow(Object::kPicture);
    // Following starts with one report of the object itself.
    EXPECT_EQ(world.TakeMoved(Object::kPicture).size(), 1u);
    rack->SetPosition({1, 0, 0});
    // Reading the position between two moves must not lead to a second entry. Just the rack is
    // moved, but the shelf goes with it and is reported.
    shelf->Position();
    rack->SetPosition({2, 0, 0});
    EXPECT_THAT(world.TakeMoved(Object::kPicture), ElementsAre(Ref<Object>(shelf)));
    EXPECT_THAT(world.TakeMoved(Object::kPicture), IsEmpty());
}

TEST_F(ObjectsTest, AFollowerHearsOfANewLayerButNotOfWhatItWrote)
{
    Object* box = world.Create();
    box->Follow(Object::kPhysics);
    world.TakeMoved(Object::kPhysics);
    // The last argument names the writer, which isn't told of its own change.
    box->SetPose({0, 1, 0}, box->Rotation(), Object::kPhysics);
    EXPECT_THAT(world.TakeMoved(Object::kPhysics), IsEmpty());
    box->SetLayer(7);
    EXPECT_THAT(world.TakeMoved(Object::kPhysics), ElementsAre(Ref<Object>(box)));
    box->SetPose({0, 2, 0}, box->Rotation(), Object::kPhysics);
    // A move by someone else after the follower's own write must still be reported.
    box->SetPosition({0, 3, 0});
    EXPECT_THAT(world.TakeMoved(Object::kPhysics), ElementsAre(Ref<Object>(box)));
}
