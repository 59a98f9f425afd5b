// What a busy store costs the main thread, in processor time: bench-crowd [PREFIX OF PICTURES]
// Each figure is compared with frames of the same view in the same run, so it is valid even on a loaded machine.
#include "backend/Memory.h"
#include "backend/Window.h"
#include "backend/picture/SceneRenderer.h"
#include "bench/Gauges.h"
#include "engine/Application.h"
#include "engine/animation/Animator.h"
#include "engine/objects/World.h"
#include "engine/tween/Tween.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Model.h"
#include "engine/visual/Outline.h"
#include "engine/visual/Screen.h"
#include "game/customers/CustomerSkin.h"
#include "game/models/people/PersonModel.h"
#include <epoxy/gl.h>
#include <span>

namespace
{
using namespace Engine;
using Times = std::vector<double>; // milliseconds

// Each frame advances the game by the same 1/30 s, however long it took to draw, so what moves in
// one run moves alike in the next.
constexpr double kFrameSeconds = 1 / 30.0;
constexpr float kRackWidth = 1.85f, kAisle = 2.8f; // metres from one to the next
constexpr int kRacksInRow = 8, kRepeats = 9;

// Takes a copy, so sorting leaves the caller's list in its order of measuring. The list must not
// be empty. With an even count it answers the upper of the two middle values: for 64 values, the
// 33rd smallest.
double Median(Times times)
{
    std::ranges::sort(times);
    return times[times.size() / 2];
}

// A turn about the upright axis: 90 makes what faces +z face +x, and -90 makes it face -x. AddRack
// and Hall rely on this.
glm::quat Turned(float degrees) { return glm::angleAxis(glm::radians(degrees), glm::vec3(0, 1, 0)); }

// Sizes are in metres, width, height and depth. AddRack may narrow a product to fit its place, and
// for cans and bottles it takes the depth from the width.
struct Product
{
    const char *name, *emoji;
    uint32_t colour, second;
    Shape shape;
    glm::vec3 size;
};
constexpr Product kProducts[] = {{"Cereal", "🌽", 0xF7B32B, 0xE8562A, Shape::Box, {0.19f, 0.27f, 0.08f}},
                                 {"Milk", "🥛", 0xFDFDFB, 0x3F8FE0, Shape::Box, {0.10f, 0.24f, 0.10f}},
                                 {"Tomato", "🍅", 0xD93A2B, 0xFFF1D8, Shape::Can, {0.10f, 0.14f, 0.10f}},
                                 {"Juice", "🍊", 0xFF9C2A, 0x3E9E2B, Shape::Bottle, {0.10f, 0.27f, 0.10f}},
                                 {"Cocoa", "🍫", 0x7A4428, 0xF6D9A8, Shape::Box, {0.13f, 0.20f, 0.08f}},
                                 {"Tea", "🍵", 0x5DAF57, 0xFFF6DF, Shape::Box, {0.15f, 0.11f, 0.10f}},
                                 {"Soda", "🍒", 0xC62F5B, 0xFFE3EA, Shape::Can, {0.075f, 0.14f, 0.075f}},
                                 {"Cookies", "🍪", 0x2F9BB8, 0xFFE7B5, Shape::Box, {0.20f, 0.16f, 0.08f}},
                                 {"Oil", "🌻", 0xE9C32F, 0x54873A, Shape::Bottle, {0.09f, 0.29f, 0.09f}},
                                 {"Soap", "🧼", 0x77B9E8, 0xFFFFFF, Shape::Box, {0.12f, 0.19f, 0.07f}},
                                 {"Coffee", "☕", 0x5B3A2B, 0xE8B565, Shape::Can, {0.12f, 0.17f, 0.12f}},
                                 {"Pasta", "🍝", 0x3657A7, 0xFFD75E, Shape::Box, {0.14f, 0.25f, 0.06f}},
                                 {"Water", "💧", 0x8FD3F5, 0xFFFFFF, Shape::Bottle, {0.085f, 0.27f, 0.085f}},
                                 {"Beans", "🥫", 0x2E8B6F, 0xFFF0C9, Shape::Can, {0.09f, 0.12f, 0.09f}},
                                 {"Cat food", "🐱", 0x8A5BC7, 0xFFE08A, Shape::Box, {0.18f, 0.25f, 0.09f}},
                                 {"Honey", "🍯", 0xF2A51E, 0x6B3B12, Shape::Can, {0.09f, 0.13f, 0.09f}}};
constexpr const char* kPrices[] = {"$2.49", "$1.20", "$3.75", "$0.99", "$4.10", "$2.05", "$5.60", "$1.85"};

Object* Place(Object& parent, const char* name, const glm::vec3& position, float degrees = 0)
{
    Object* object = parent.AddChild(name);
    object->SetLocalPosition(position);
    object->SetLocalRotation(Turned(degrees));
    return object;
}

// The most goods a rack can hold is levels x facings x deep. Facings count across the whole board
// and are halved between two products, so an odd number loses one.
struct RackKind
{
    int levels = 4, facings = 12, deep = 3;
};

/// Its back is at the object's position, its goods face +z. Each unit is an object of its own, as in the game.
Object* AddRack(Object& parent, const glm::vec3& at, float degrees, int seed, RackKind kind)
{
    Object* rack = Place(parent, "rack", at, degrees);
    // The top lies 0.2 m above the highest step: four levels give 4 x 0.44 + 0.2 = 1.96 m, three
    // give 1.52 m.
    const float w = 1.8f, d = 0.46f, step = 0.44f, high = float(kind.levels) * step + 0.2f;
    const Colour frame = 0xD7A36B, board = 0xEBC592, rail = 0xE8562A;
    std::vector<Solid> solids = {
        {.position = {0, 0.06f, d / 2}, .size = {w, 0.12f, d}, .rounding = 0.02f, .colour = 0x7A5436},
        {.position = {0, high / 2, 0.02f}, .size = {w, high, 0.04f}, .colour = 0xF3E4CC}};
    for (const float x : {-w / 2, w / 2})
        solids.push_back({.position = {x, high / 2, d / 2}, .size = {0.05f, high, d + 0.02f}, .rounding = 0.02f, .colour = frame});
    for (int level = 0; level < kind.levels; ++level)
    {
        const float y = 0.14f + float(level) * step;
        solids.push_back({.position = {0, y, d / 2}, .size = {w - 0.05f, 0.035f, d}, .rounding = 0.01f, .colour = board});
        solids.push_back({.position = {0, y + 0.002f, d + 0.012f},
                          .size = {w - 0.05f, 0.06f, 0.02f},
                          .rounding = 0.008f,
                          .colour = rail,
                          .gloss = 0.3f});
        for (int side = 0; side < 2; ++side)
        {
            // The product follows from the seed alone, so each run stocks the same store. Rack 0
            // has products 0 and 5 on its lowest board and 3 and 8 on the next. The 16 is the
            // length of kProducts and must change with it.
            const int number = (seed + level * 3 + side * 5) % 16, half = kind.facings / 2;
            const Product& p = kProducts[number];
            const Picture front = PackageFront(p.name, p.emoji, p.colour, p.second);
            // Each half of the board is (1.8 - 0.12) / 2 = 0.84 m wide. With 8 facings a half
            // holds four units, one every 0.21 m; the left half starts at x = -0.84, the right one
            // at 0.
            const float place = (w - 0.12f) / 2, gap = place / float(half), left = -w / 2 + 0.06f + float(side) * place;
            solids.push_back({.position = {left + place / 2, y + 0.002f, d + 0.026f},
                              .size = {0.13f, 0.075f, 0.012f},
                              .rounding = 0.005f,
                              .gloss = 0,
                              .glow = 1.1f,
                              .picture = PriceTag(kPrices[(number * 3 + level) % 8], number % 4 == 0 ? 0xE8443A : 0x3E9E2B)});
            glm::vec3 size = p.size;
            // A unit fills at most 94% of its place, so that neighbours don't touch. At 0.21 m a
            // place the limit is 0.197 m, which trims the Cookies from 0.20. Cans and bottles then
            // take their depth from the new width and stay round.
            size.x = std::min(size.x, gap * 0.94f);
            if (p.shape != Shape::Box) size.z = size.x;
            for (int i = 0; i < half; ++i)
                for (int k = 0; k < kind.deep && size.z * float(k + 1) <= d; ++k)
                {
                    // A small turn that makes the goods look placed by hand but is equal in each
                    // run. The remainder is 0 to 10, so the angle is between -3.5 and 3.5 degrees:
                    // rack 0, level 0, i = 1, k = 0 gives (7 - 5) x 0.7 = 1.4.
                    const float jitter = float((seed * 31 + level * 17 + i * 7 + k * 3) % 11 - 5) * 0.7f;
                    // The board is 0.035 thick around y, so its top is at y + 0.0175 and the unit
                    // stands just above it. The front row keeps 0.02 from the edge, and each row
                    // behind it is one depth and 0.012 further back.
                    Place(*rack, p.name,
                          {left + (float(i) + 0.5f) * gap, y + 0.018f + size.y / 2, d - 0.02f - size.z / 2 - float(k) * (size.z + 0.012f)},
                          jitter)
                        ->Add<Model>(std::vector<Solid>{{.shape = p.shape,
                                                         .size = size,
                                                         .rounding = 0.01f,
                                                         .colour = p.colour,
                                                         .second = p.shape == Shape::Can ? Colour(0xD8DADF) : Colour(p.second),
                                                         .gloss = p.shape == Shape::Box ? 0.25f : 0.7f,
                                                         .picture = front}});
                }
        }
    }
    // Boards, rails and price tags are one model on the rack itself. The rack's children are thus
    // its goods alone, in the order level, half, facing, depth, and MeasureUnits counts on that.
    rack->Add<Model>(std::move(solids));
    return rack;
}

/// Walks up and down an aisle.
class Stroller : public Component
{
public:
    explicit Stroller(float walked) : _walked(walked) {}

protected:
    void Update() override
    {
        constexpr float kWay = kRacksInRow * kRackWidth;
        _walked += 1.2f * float(kFrameSeconds);
        // Folds the distance into a way there and back. An aisle is 8 x 1.85 = 14.8 m long, so
        // after 20 m the walker is at 14.8 - |20 - 14.8| = 9.6 and faces back. The x of its lane
        // stays as it was set.
        const float along = std::fmod(_walked, 2 * kWay);
        Owner()->SetPose({Owner()->Position().x, 0, kWay - std::abs(along - kWay)}, Turned(along < kWay ? 0 : 180));
    }

private:
    float _walked;
};

/// A hall with rows of racks that stand back to back along z; the first aisle is at x = 0.
struct Hall
{
    Hall(int rackCount, RackKind kind) : top(World::Current().Create("hall"))
    {
        // The floor reaches from x = -5 to 55. That is enough for 300 racks: they fill 38 rows,
        // and the last pair stands at x = 17.5 x 2.8 = 49.
        constexpr float kSide = 60;
        std::vector<Solid> room{{.position = {kSide / 2 - 5, -0.1f, 10}, .size = {kSide, 0.2f, 30}, .colour = 0xF0E2C8,
                                 .picture = FloorTiles(0xF0E2C8, 0xD8C6A6), .repeat = 2},
                                {.position = {kSide / 2 - 5, 3.3f, 10}, .size = {kSide, 0.1f, 30}, .glow = 0.9f, .shadow = false}};
        for (float x = 0; x < kSide; x += 10)
            room.push_back({.position = {x, 1.65f, 17}, .size = {10, 3.3f, 0.2f}, .colour = 0xBFE3C8, .shadow = false});
        room.push_back({.position = {-5, 1.65f, 10}, .size = {0.2f, 3.3f, 30}, .colour = 0xBFE3C8, .shadow = false});
        for (const glm::vec3& post : {glm::vec3(-4.8f, 0.5f, -4.8f), glm::vec3(kSide - 6, 0.5f, 16.8f)}) // the light maps reach that far
            room.push_back({.position = post, .size = {0.2f, 1, 0.2f}});
        top->Add<Model>(std::move(room));
        for (int i = 0; i < rackCount; ++i)
        {
            const int row = i / kRacksInRow;
            // Two rows share an x and look away from each other: the even one faces -x, the odd
            // one +x. Rack 10 is the third of row 1, at x = -1.4 and z = 2.5 x 1.85 = 4.625, and
            // faces the aisle at x = 0.
            const glm::vec3 at((float(row / 2) - 0.5f) * kAisle, 0, (float(i % kRacksInRow) + 0.5f) * kRackWidth);
            racks.push_back(AddRack(*top, at, row % 2 ? 90 : -90, i, kind));
        }
    }
    // Everything in the hall hangs below top and goes with it, so the pointers in racks are valid
    // only as long as the Hall lives.
    ~Hall() { top->DestroyImmediate(); }

    Object* top;
    std::vector<Object*> racks;
};

// One application, window, renderer and eye serve all measurements. Each method sets its own view,
// lets some frames pass uncounted and reports a difference or a ratio to quiet frames. Because
// they share a hall, a method must put back what it changes if another is to follow.
class Bench
{
public:
    explicit Bench(std::string pictures) : _pictures(std::move(pictures))
    {
        _window.SetTurnsPerFrame(0);
        Screen::SetSize(_window.Pixels());
        _eye->Add<Camera>();
    }

    void MeasurePeople(Hall& hall)
    {
        Object* people = hall.top->AddChild("people");
        for (int i = 0; i < 40; ++i)
        {
            const Marrowby::CustomerSkinData& skin = Marrowby::CustomerSkins()[size_t(i) % Marrowby::CustomerSkins().size()];
            Object* person = people->Attach(Marrowby::BuildPerson(Marrowby::LookOf(skin.genderType, skin.skinType)));
            auto* animator = person->Add<Animator>("Customer");
            animator->SetOverrides(skin.animator);
            animator->Set("MainState", float(Marrowby::CustomerAnimationType::Walk));
            person->SetPosition({float(i % 5 - 1) * kAisle + (i % 2 ? 0.4f : -0.4f), 0, 0});
            // The starts are spread evenly over the whole walk: 40 x 0.74 = 29.6 m, which is 14.8
            // there and 14.8 back. The five aisles have two lanes each, and the four people of a
            // lane start 7.4 m apart.
            person->Add<Stroller>(float(i) * 0.74f);
        }
        struct View { const char* name; glm::vec3 eye; float yaw; };
        for (const View& place : {View{"door", {0.6f, 1.68f, -3.5f}, 15}, View{"aisle", {2.8f, 1.68f, -0.6f}, 0}})
        {
            _eye->SetPose(place.eye, FromEuler({6, place.yaw, 0}));
            Times without, with, ratios;
            for (int i = 0; i < kRepeats; ++i)
            {
                // The two cases take turns, so a change in the machine's load meets both. The
                // ratio is taken within each pair, and the median of these ratios is what is held
                // against the goal. The people come second, so they are still there for the
                // picture.
                for (Times* times : {&without, &with})
                {
                    people->SetActive(times == &with);
                    // Eight frames pass uncounted after the switch, so that its own cost doesn't
                    // enter the median of the next seven.
                    Frames(8);
                    times->push_back(Median(Frames(7)));
                }
                ratios.push_back(with.back() / without.back());
            }
            Save(place.name);
            std::printf("40 people among 80 racks, from the %s: %.2f ms, without them %.2f: %.2f times (goal 1.5)\n", place.name,
                        Median(with), Median(without), Median(ratios));
        }
        // The later measurements use the same hall and need it without the crowd.
        people->DestroyImmediate();
    }

    void MeasureUnits(Hall& hall)
    {
        // Rack 10 faces +x, so 1.7 m before it is x = 0.3, in the first aisle, and a yaw of -90
        // looks back at it.
        Object* rack = hall.racks[kRacksInRow + 2];
        _eye->SetPose(rack->ToWorld({0, 1.68f, 1.7f}), FromEuler({20, -90, 0}));
        Frames(30);
        // Both in turn, frame by frame, because the machine's load changes quickly.
        Times taken, placed;
        for (Object* unit : rack->Children())
            for (Times* times : {&taken, &placed})
            {
                // The first of these two frames absorbs the change before it, the second is the
                // quiet one to compare with. The next frame after SetActive bears the cost of the
                // change. As each unit is taken first and then placed, the rack is full again at
                // the end.
                const double before = Frames(2).back();
                unit->SetActive(times == &placed);
                times->push_back(Frames(1)[0] - before);
            }
        std::printf("a unit taken: %.2f ms more, placed: %.2f (goal 0.3)\n", Median(taken), Median(placed));

        const double quiet = Median(Frames(15));
        Times filling;
        // One unit starts every five frames, which is six a second, and flies for 0.35 s, so about
        // two are in the air at once. The rack must have at least 24 goods; this one has 4 x 8 x 2
        // = 64, and the first 24 fill the lowest board and the left half of the next.
        for (Object* unit : std::span(rack->Children()).first(24))
        {
            const glm::vec3 place = unit->Position();
            unit->SetPosition(_eye->ToWorld({0, -0.5f, 0.7f}));
            Tween::Position(unit, place, 0.35f, {.ease = Ease::OutBack});
            std::ranges::copy(Frames(5), std::back_inserter(filling));
        }
        Save("filling");
        std::printf("six units a second fly to their shelf: %.2f ms more a frame\n", Median(filling) - quiet);
        // The last units are still flying and must land before the outline is measured.
        Frames(40);
        Outline* outline = rack->Add<Outline>();
        outline->SetEnabled(true);
        // The outline is drawn once before any figure is taken, so that what only its first use
        // costs stays out of them.
        Frames(1);
        Save("outlined");
        Times outlined;
        for (int i = 0; i < kRepeats; ++i)
        {
            outline->SetEnabled(true);
            // The second frame with the outline is compared with the frame right after it, without
            // one. The loop ends with the outline off.
            const double with = Frames(2).back();
            outline->SetEnabled(false);
            outlined.push_back(with - Frames(1)[0]);
        }
        std::printf("the rack is outlined: %.2f ms more a frame\n", Median(outlined));
    }

    void MeasureLifting(Hall& hall)
    {
        _eye->SetPose({0.6f, 1.68f, -2.6f}, FromEuler({12, -10, 0}));
        Object* rack = hall.racks[kRacksInRow];
        // The rack is carried to poses of its own in each round, so its place in the row has to be
        // kept to set it down there.
        const Pose home = rack->WorldPose();
        Frames(30);
        Times lifted, setDown;
        for (int i = 0; i < kRepeats; ++i)
        {
            const double quiet = Median(Frames(5));
            TintAll(*rack, {0x40D060, 0.4f});
            Times carried;
            for (int step = 0; step < 12; ++step)
            {
                rack->SetPose({-0.4f + 0.05f * float(step), 0.1f, 0}, Turned(180));
                carried.push_back(Frames(1)[0]);
            }
            if (i == 0) Save("lifted");
            TintAll(*rack, kNoTint);
            rack->SetPose(home.position, home.rotation);
            // The worst frame counts, not the median, because one long frame is what a player
            // feels as a jerk. The first carried frame includes the lifting, since tint and pose
            // change before it is drawn.
            lifted.push_back(std::ranges::max(carried) - quiet);
            // Watches 36 frames, or 1.2 s, so that work done some frames after the setting down
            // counts as well.
            setDown.push_back(std::ranges::max(Frames(36)) - quiet);
        }
        Save("set-down");
        std::printf("a stocked rack lifted: %.1f ms more in its worst frame, set down: %.1f (goal 8)\n", Median(lifted), Median(setDown));
    }

    void MeasureBoxes(Hall& hall)
    {
        _eye->SetPose({0.6f, 1.68f, -4.8f}, FromEuler({12, 60, 0}));
        Frames(20);
        const double quiet = Median(Frames(9));
        for (int i = 0; i < 100; ++i)
        {
            Object* box = Place(*hall.top, "box", {3 + 0.6f * float(i % 20), 2.5f, -4 + 0.6f * float(i / 20)});
            box->Add<Model>(std::vector<Solid>{{.size = {0.5f, 0.36f, 0.4f}, .colour = 0xD9A566, .picture = Emblem("🥛")},
                                               {.position = {0, 0.18f, 0}, .size = {0.08f, 0.004f, 0.4f}, .colour = 0x3F8FE0}});
            // As 37 and 100 have no common factor, i * 37 % 100 takes each value from 0 to 99
            // once. The boxes land at 100 different moments between 1 and 1.693 s, and neighbours
            // don't land together: box 1 takes 1.259 s, box 2 takes 1.518.
            const float seconds = 1 + 0.007f * float(i * 37 % 100);
            // A box is 0.36 high and placed by its middle, so at 0.18 it rests on the floor.
            Tween::Position(box, Axis::Y, 0.18f, seconds);
            Tween::Turn(box, {360, 0, 0}, seconds);
        }
        // The order matters: 28 frames are 0.93 s, before the first box lands at 1 s. The next 70
        // reach to 3.27 s, well past the last landing at 1.693 s.
        const Times tumbling = Frames(28), resting = Frames(70);
        Save("boxes");
        std::printf("100 boxes tumble: %.1f ms more a frame, %.1f in the worst while they come to rest\n", Median(tumbling) - quiet,
                    std::ranges::max(resting) - quiet);
    }

    /// Until the first frame is drawn and all pictures are painted.
    double TimeToShow(int racks)
    {
        _eye->SetPose({0.6f, 1.68f, -3.5f}, FromEuler({6, 15, 0}));
        // The clock runs from before the hall is built, so making the objects counts too. The hall
        // is destroyed after the result is worked out, so clearing away doesn't count.
        const double before = ThreadTime();
        const Hall hall(racks, {.levels = 3, .facings = 6, .deep = 1});
        _app.Frame(kFrameSeconds);
        _renderer.GetReady(_window.Pixels(), 10);
        _renderer.Draw(_window.Pixels());
        glFinish();
        return ThreadTime() - before;
    }

private:
    /// How long each of them takes to draw.
    Times Frames(int count)
    {
        Times times;
        for (int i = 0; i < count; ++i)
        {
            // The game's own step is outside the clock; only drawing is measured.
            _app.Frame(kFrameSeconds);
            const double before = ThreadTime();
            _renderer.Draw(_window.Pixels());
            // Waits until OpenGL has carried out all commands, so that no work of this frame slips
            // into the next one's figure.
            glFinish();
            times.push_back(ThreadTime() - before);
        }
        return times;
    }

    void Save(const std::string& name)
    {
        // The prefix is put straight before the name: "out/" gives out/door.png, "run-" gives
        // run-door.png. Without a prefix nothing is saved.
        if (!_pictures.empty()) _window.SavePicture(_pictures + name + ".png");
    }

    const std::string _pictures;
    Application _app;
    // Members are built in this order and destroyed in reverse. The window comes before the
    // renderer, whose drawing needs an OpenGL context.
    Backend::Window _window{{1280, 720}};
    Backend::SceneRenderer _renderer;
    Object* _eye = World::Current().Create("eye");
};
}

int main(int count, char** arguments)
{
    Backend::SetUpMemory();
    Bench bench(count > 1 ? arguments[1] : "");
    bench.TimeToShow(16); // shaders are compiled and fonts loaded when they are first used
    // The time for an empty hall is subtracted, which leaves what the racks add. Each of the 300
    // has 3 levels x 6 facings x 1 deep = 18 units, 5,400 in all.
    const double empty = bench.TimeToShow(0);
    std::printf("300 racks with 5,400 units are on the screen %.0f ms later than none (goal 500)\n", bench.TimeToShow(300) - empty);

    // Four levels by default, so 64 units a rack. The boxes come last because they stay in the
    // hall.
    Hall hall(80, {.facings = 8, .deep = 2});
    bench.MeasurePeople(hall);
    bench.MeasureUnits(hall);
    bench.MeasureLifting(hall);
    bench.MeasureBoxes(hall);
}
