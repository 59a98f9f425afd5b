/*
 * Lets components, widgets and input do random things to random objects while frames run, to show
 * that hooks may destroy, move or switch off whatever they like. Imp hooks and widget callbacks
 * lead to Act, which picks a victim with Somebody and one of many actions; these set off further
 * hooks, so calls nest. The test repeats this for 20 seeds, partly with a Stage, and expects no
 * logged error.
 */
#include "engine/Application.h"
#include "engine/core/Random.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/tween/Tween.h"
#include "engine/ui/DrawList.h"
#include "engine/ui/Parts.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Model.h"
#include "engine/visual/Stage.h"
#include <glm/gtc/matrix_transform.hpp>

using namespace Engine;

namespace
{
/// Does something to somebody whenever one of its hooks is called.
struct Imp : Component
{
    // The numbers are chances in percent. Hooks that come each frame get small ones, so that the
    // world isn't churned up at once, and presses always act.
    void Awake() override { Act(10); }
    void OnEnable() override { Act(10); }
    void Start() override { Act(40); }
    void FixedUpdate() override { Act(2); }
    void Update() override { Act(6); }
    void LateUpdate() override { Act(2); }
    void OnDisable() override { Act(10); }
    void OnDestroy() override { Act(10); }
    void OnApplicationPause(bool) override { Act(10); }
    void OnPointerDown(const Pointer&) override { Act(100); }
    void OnPointerUp(const Pointer&) override { Act(100); }
    void OnTriggerEnter(Collider&) override { Act(10); }
    void OnTriggerStay(Collider&) override { Act(2); }
    void OnTriggerExit(Collider&) override { Act(10); }
    void OnCollisionEnter(Collider&) override { Act(10); }

    void Act(int percent);
    // Act may hit the routine's own component, even stopping its routines or destroying it while
    // this one is running.
    Routine Wander()
    {
        for (int i = 0; i < 5; ++i)
        {
            if (Random::Int(0, 2)) co_await NextFrame();
            else co_await Seconds(0.05);
            Act(6);
        }
    }
};

// Goes one to five levels down from the top and stops early at an object without children. In an
// empty world it returns the top itself, which Act refuses.
Object* Somebody()
{
    Object* o = &World::Current().Top();
    for (int depth = Random::Int(1, 6); depth > 0 && o->ChildCount() > 0; --depth) o = o->Child(size_t(Random::Int(0, int(o->ChildCount()))));
    return o;
}

// Needed ahead of its definition because the calls form a circle: Act grows parts, and the parts'
// callbacks call Act.
void Act(Object* o, Imp* imp);

Node RandomPart()
{
    // There is no Imp behind a widget's callback, so the actions that need one do nothing.
    const auto press = [] { Act(Somebody(), nullptr); };
    const auto change = [](auto) { Act(Somebody(), nullptr); };
    switch (Random::Int(0, 7))
    {
    case 0: return Switch{.name = "a", .changed = change};
    case 1: return SlideBar{.changed = change};
    case 2: return Choice{.options = {"x", "y", "z"}, .changed = change};
    case 3: return Entry{.hint = "h", .ended = change};
    case 4: return Tabs{}(Tab{.term = "1", .changed = change}, Tab{.term = "2", .changed = change});
    case 5: return ScrollColumn{.height = 200}(PushButton{.term = "b", .press = press}, Space{300});
    default: return PushButton{.term = "c", .press = press};
    }
}

// Keeps the world from growing without end. The limit is looked at before growing and a tree
// brings two imps, so the count can go somewhat above 150. Below a widget only further widgets are
// put.
void Grow(Object* below)
{
    if (World::Current().FindAll<Imp>(true).size() > 150) return;
    if (auto* widget = dynamic_cast<Widget*>(below))
    {
        widget->Put(RandomPart());
        return;
    }
    auto tree = std::make_unique<Object>();
    tree->SetActive(Random::Int(0, 4) > 0);
    tree->SetPosition({Random::Float(-1, 1), Random::Float(0, 1), Random::Float(-1, 1)});
    tree->Add<BoxCollider>()->SetTrigger(Random::Int(0, 2));
    if (Random::Int(0, 3) == 0) tree->Add<RigidBody>();
    if (Random::Int(0, 3) == 0) tree->Add<Model>(std::vector<Solid>{{.size = {0.2f, 0.3f, 0.2f}}});
    tree->Add<Imp>();
    tree->AddChild()->Add<SphereCollider>();
    tree->AddChild()->Add<Imp>();
    below->Attach(std::move(tree));
}

void Act(Object* o, Imp* imp)
{
    static int depth = 0;
    // Counts nested calls and counts back on each way out, including the early return. Calls
    // nested up to 12 deep act; the 13th does nothing, which ends chains of hooks that set each
    // other off.
    struct Deeper { Deeper() { ++depth; } ~Deeper() { --depth; } } deeper;
    if (depth > 12 || o == &World::Current().Top()) return;
    // Turns false once the imp is destroyed. The tween further down belongs to o and may finish
    // after the imp is gone, so its callback asks first.
    const Ref<Imp> self(imp);
    const bool isWidget = dynamic_cast<Widget*>(o);
    switch (Random::Int(0, 19))
    {
    case 0: case 1: case 2: Grow(o); break;
    case 3: o->Destroy(); break;
    case 4: o->DestroyImmediate(); break;
    case 5: case 6: o->SetActive(!o->IsActive()); break;
    // The new parent may not lie inside o, or the tree would become a loop. Widgets stay among
    // widgets and other objects among their own kind.
    case 7: if (Object* other = Somebody(); !other->IsIn(o) && bool(dynamic_cast<Widget*>(other)) == isWidget) o->SetParent(other); break;
    case 8: if (!isWidget) o->SetParent(nullptr); break;
    case 9: if (auto* c = o->Get<Component>()) c->SetEnabled(!c->IsEnabled()); break;
    case 10: if (self) self->StartRoutine(self->Wander()); break;
    case 11: if (self) self->StopAllRoutines(); break;
    // Captures the bare pointer and so relies on a delay ending together with the component that
    // started it.
    case 12: if (self) self->Delay("act", 0.03, [imp] { imp->Act(100); }); break;
    case 13: Tween::LocalPosition(o, {0, 1, 0}, 0.1f).Then([self] { if (self) self->Act(100); }); break;
    case 14: Tween::StopAll(o); break;
    case 15: if (auto* body = o->Get<RigidBody>()) body->SetKinematic(!body->IsKinematic()); break;
    case 16: if (!isWidget && Random::Int(0, 5) == 0) World::Current().KeepAcrossReloads(o); break;
    case 17: if (Random::Int(0, 20) == 0) World::Current().ReloadScene(); break;
    // Rare, since a pause holds the game up; the test lifts it again on each fifth frame.
    case 18: if (Random::Int(0, 10) == 0) Application::Current().SetPaused(Application::kAdvertisement, true); break;
    }
}

void Imp::Act(int percent)
{
    // The colons are needed: inside the class the plain name would find this method.
    if (Random::Int(0, 100) < percent) ::Act(Somebody(), this);
}

// Doesn't pair its calls, so a pointer may go up without having gone down, or down twice.
void Finger()
{
    Input& input = Input::Current();
    const glm::vec2 at(Random::Float(0, 1920), Random::Float(0, 1080));
    switch (Random::Int(0, 6))
    {
    case 0: case 1: input.PointerDown(Random::Int(0, 2), at); break;
    case 2: input.PointerMove(Random::Int(0, 2), at); break;
    case 3: input.PointerUp(Random::Int(0, 2)); break;
    case 4: input.Type("ä"); break;
    case 5: input.TurnWheel(1); break;
    }
}

// Accepts what the stage hands over and does nothing, so Prepare can run without graphics.
struct NoDevice : Stage::Device
{
    void Keep(uint32_t, const Mesh&) override {}
    void Drop(uint32_t) override {}
    void Erase(uint32_t, const Mesh::Ends&, const Mesh::Ends&) override {}
};
}

// Meant for the sanitizers: each of its first runs found another use of something that was destroyed.
TEST(ChaosTest, HooksMayDoAnythingToAnybody)
{
    for (uint32_t seed = 0; seed < 20; ++seed)
    {
        SCOPED_TRACE(seed);
        // Seeded before the world is built, so the seed named in a failure brings the same random
        // choices again.
        Random::Seed(seed);
        Application app;
        LogCapture log;
        NoDevice device;
        std::optional<Stage> stage;
        // Odd seeds run with a stage and even ones without, as components may behave differently
        // when there is one.
        if (seed % 2) stage.emplace();
        // A reload can call this again, so it builds a new canvas each time and keeps nothing from
        // outside.
        World::Current().LoadScene([] {
            auto canvas = std::make_unique<Canvas>();
            canvas->Put(Column{.width = kFill, .height = kFill}(RandomPart(), RandomPart()));
            return canvas; });
        World::Current().KeepAcrossReloads(World::Current().Create()->Add<Camera>()->Owner());
        // 200 frames are about 3.3 s of game. Before each one the top is filled up to 25 children
        // again, because the imps destroy one another.
        for (int frame = 0; frame < 200; ++frame)
        {
            while (World::Current().Top().ChildCount() < 25) World::Current().Create()->Add<Imp>();
            Finger();
            if (frame % 5 == 0) app.SetPaused(Application::kAdvertisement, false);
            app.Frame(1 / 60.0);
            if (stage) stage->Prepare({.projection = glm::perspectiveLH_NO(1.0f, 1.7f, 0.05f, 200.0f)}, device);
            DrawList list(Interface::Current().Texts(), 1280, 720);
            if (frame % 10 == 0) Interface::Current().Draw(list);
        }
        EXPECT_EQ(log.Count(LogLevel::Error), 0);
    }
}
