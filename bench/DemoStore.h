/*
 * Builds a sample store out of engine objects. AddStore puts the building, racks, fruit, people,
 * light and camera under one parent; ShowEffects then changes that scene, finding racks and till
 * by name among the children and the light through Live(), so it must be given the same parent
 * afterwards. Lengths are metres, y is up, and things look towards +z until they are turned. Goods
 * and small irregularities are computed from seeds and loop counters, not from random numbers, so
 * the store is the same each time and measurements can be compared.
 */
#pragma once
#include "engine/core/Layers.h"
#include "engine/objects/World.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Model.h"
#include "engine/visual/Outline.h"
#include "engine/visual/Sky.h"
#include "engine/visual/WorldText.h"

/// A small store to look at and to measure: racks with goods, fruit, a till, people.
namespace Demo
{
using namespace Engine;

// A turn about the vertical: 90 makes something that looks towards +z look towards +x, 180 towards
// -z and -90 towards -x.
inline glm::quat Turned(float degrees) { return glm::angleAxis(glm::radians(degrees), glm::vec3(0, 1, 0)); }

struct Product
{
    const char *name, *emoji;
    uint32_t colour, second;
    Shape shape;
    glm::vec3 size;
};
// AddRack chooses with % 16 here and with % 8 among the prices, so a change in the length of
// either table needs a change there.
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

// Position and turn are relative to the parent, so whatever is placed on a rack, crate or limb
// moves along with it.
inline Object* Place(Object& parent, const char* name, const glm::vec3& position, float degrees = 0)
{
    Object* object = parent.AddChild(name);
    object->SetLocalPosition(position);
    object->SetLocalRotation(Turned(degrees));
    return object;
}

struct RackKind
{
    // The facings of a level are shared by two products, 6 each of 12. The number of rows behind
    // each other is an upper limit: AddRack stops sooner when the board is full.
    int levels = 4, facings = 12, deep = 3;
    float width = 1.8f;
    bool cold = false;
};

/// Its back stands at the object's place, its goods look towards +z. Each good is an object of its own, as in the game.
inline Object* AddRack(Object& parent, const glm::vec3& at, float degrees, int seed, RackKind kind = {})
{
    Object* rack = Place(parent, "rack", at, degrees);
    // Four levels 0.44 apart make the rack 4 * 0.44 + 0.2 = 1.96 high.
    const float w = kind.width, d = 0.46f, step = 0.44f, high = float(kind.levels) * step + 0.2f;
    const Colour frame = kind.cold ? 0xF4F8FA : 0xD7A36B, board = kind.cold ? 0xE8F4FA : 0xEBC592, rail = kind.cold ? 0x3F8FE0 : 0xE8562A;
    // All fixed parts of the rack are collected for a single model, which is added at the end.
    std::vector<Solid> solids = {
        {.position = {0, 0.06f, d / 2}, .size = {w, 0.12f, d}, .rounding = 0.02f, .colour = kind.cold ? 0x3A6EA5 : 0x7A5436},
        {.position = {0, high / 2, 0.02f},
         .size = {w, high, 0.04f},
         .colour = kind.cold ? 0xCFEBFA : 0xF3E4CC,
         .glow = kind.cold ? 0.95f : 0}};
    if (kind.cold)
        solids.push_back({.position = {0, high + 0.04f, d / 2 + 0.02f},
                          .size = {w, 0.16f, d + 0.06f},
                          .rounding = 0.04f,
                          .colour = 0x3F8FE0,
                          .gloss = 0.3f});
    for (const float x : {-w / 2, w / 2})
        solids.push_back({.position = {x, high / 2, d / 2}, .size = {0.05f, high, d + 0.02f}, .rounding = 0.02f, .colour = frame});
    for (int level = 0; level < kind.levels; ++level)
    {
        // The lowest board lies at 0.14, just above the base, which is 0.12 high; the fourth at
        // 0.14 + 3 * 0.44 = 1.46.
        const float y = 0.14f + float(level) * step;
        solids.push_back({.position = {0, y, d / 2}, .size = {w - 0.05f, 0.035f, d}, .rounding = 0.01f, .colour = board});
        solids.push_back({.position = {0, y + 0.002f, d + 0.012f},
                          .size = {w - 0.05f, 0.06f, 0.02f},
                          .rounding = 0.008f,
                          .colour = rail,
                          .gloss = 0.3f});
        for (int side = 0; side < 2; ++side)
        {
            // Spreads the products over levels and sides: seed 3, level 1 and side 1 give 3 + 3 +
            // 5 = 11, which is Pasta. The seed mustn't be negative, or the index could be too.
            const int number = (seed + level * 3 + side * 5) % 16, half = kind.facings / 2;
            const Product& p = kProducts[number];
            const Picture front = PackageFront(p.name, p.emoji, p.colour, p.second);
            // Each side gets half of the width without a margin of 0.06 at both ends. At a width
            // of 1.8 that is 0.84, so 6 facings are 0.14 apart, and the sides start at -0.84 and
            // 0.
            const float place = (w - 0.12f) / 2, gap = place / float(half), left = -w / 2 + 0.06f + float(side) * place;
            // The tag reaches 0.032 in front of the board and the rail only 0.022, so the tag
            // isn't hidden in it. Its price depends on the level as well as on the product, and
            // every fourth product number has a red tag.
            solids.push_back({.position = {left + place / 2, y + 0.002f, d + 0.026f},
                              .size = {0.13f, 0.075f, 0.012f},
                              .rounding = 0.005f,
                              .gloss = 0,
                              .glow = 1.1f,
                              .picture = PriceTag(kPrices[(number * 3 + level) % 8], number % 4 == 0 ? 0xE8443A : 0x3E9E2B)});
            glm::vec3 size = p.size;
            // Wide goods are narrowed to fit their facing: Cereal, 0.19 wide, becomes 0.14 * 0.94
            // = 0.13.
            size.x = std::min(size.x, gap * 0.94f);
            // Cans and bottles are round, so their depth must follow the narrowed width.
            if (p.shape != Shape::Box) size.z = size.x;
            for (int i = 0; i < half; ++i)
                for (int k = 0; k < kind.deep && size.z * float(k + 1) <= d; ++k)
                {
                    // Turns each good by -3.5 to 3.5 degrees: the remainder less 5 lies between -5
                    // and 5. That keeps the rows from looking ruled.
                    const float jitter = float((seed * 31 + level * 17 + i * 7 + k * 3) % 11 - 5) * 0.7f;
                    // The top of the board is 0.0175 above y, so the goods stand a hair above it
                    // and the surfaces don't flicker through each other.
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
    // Must come after the loops, as it gives the list away.
    rack->Add<Model>(std::move(solids));
    return rack;
}

// The number chooses the kind of fruit with % 6, the length of the table, and also shifts the
// irregularities, so crates of one kind needn't look alike.
inline void AddCrate(Object& parent, const glm::vec3& at, int number)
{
    struct Kind { uint32_t colour, stem; glm::vec3 size; };
    constexpr Kind kKinds[] = {{0xE0352B, 0x5E7A2A, {0.085f, 0.08f, 0.085f}},  {0xFF9A1F, 0xC56A10, {0.085f, 0.083f, 0.085f}},
                               {0x8CC63E, 0x5E7A2A, {0.085f, 0.082f, 0.085f}}, {0xFFD93B, 0xD8AE1A, {0.075f, 0.072f, 0.1f}},
                               {0x8E4AB8, 0x5E3A7A, {0.065f, 0.065f, 0.065f}}, {0xE8492F, 0x3E8E2B, {0.08f, 0.068f, 0.08f}}};
    Object* crate = Place(parent, "crate", at);
    crate->SetLocalEuler({16, 0, 0}); // leans towards the customer
    const Colour wood = 0xC98F55;
    // A floor and four low sides; the fruit is placed in the same tilted frame and so leans with
    // it.
    crate->Add<Model>(std::vector<Solid>{{.size = {0.56f, 0.02f, 0.40f}, .colour = wood},
                                         {.position = {0, 0.07f, 0.20f}, .size = {0.58f, 0.13f, 0.02f}, .colour = wood},
                                         {.position = {0, 0.07f, -0.20f}, .size = {0.58f, 0.13f, 0.02f}, .colour = wood},
                                         {.position = {0.285f, 0.07f, 0}, .size = {0.02f, 0.13f, 0.42f}, .colour = wood},
                                         {.position = {-0.285f, 0.07f, 0}, .size = {0.02f, 0.13f, 0.42f}, .colour = wood}});
    const Kind& kind = kKinds[number % 6];
    // The lower layer has 6 by 4 pieces and the upper one 5 by 3, 39 in all. Both are centred, so
    // the upper pieces sit half a step aside, over the gaps of the lower ones.
    for (int layer = 0; layer < 2; ++layer)
        for (int x = 0; x < 6 - layer; ++x)
            for (int z = 0; z < 4 - layer; ++z)
            {
                // From -9 to 9 millimetres; the depth gets it with the other sign, so the pieces
                // don't all shift along one line.
                const float jitter = float((x * 13 + z * 7 + layer * 5 + number) % 7 - 3) * 0.003f;
                Object* fruit = Place(*crate, "fruit",
                                      {(float(x) - float(5 - layer) / 2) * 0.089f + jitter, 0.065f + float(layer) * 0.066f + jitter,
                                       (float(z) - float(3 - layer) / 2) * 0.09f - jitter});
                // Different turns show a different side of each piece, though all share one shape.
                fruit->SetLocalEuler({float((x + z * 3) % 5) * 9, float(x * 40), float((z + x) % 3) * 12});
                fruit->Add<Model>(std::vector<Solid>{
                    {.shape = Shape::Fruit, .size = kind.size, .colour = kind.colour, .second = kind.stem, .gloss = 0.5f}});
            }
}

/// Walks on the spot; 1.7 m high, its face towards +z.
class Person : public Component
{
public:
    // The phase is an angle in radians within the stride. It keeps several people from walking in
    // step, and someone who doesn't walk holds the pose that belongs to it.
    explicit Person(int look, float phase, bool walks) : _look(look), _phase(phase), _walks(walks) {}

protected:
    // Builds the body as a tree: head, thighs and arms hang on the hip, shins on the thighs, hands
    // on the arms. Each object's origin is its joint, so Pose only has to turn it and everything
    // below follows. It ends with one Pose, without which those who don't walk would stand with
    // stiff, straight limbs.
    void Awake() override
    {
        struct Look { uint32_t skin, hair, shirt, trousers, shoe; };
        constexpr Look kLooks[] = {{0xFFCFA3, 0x6B3A1E, 0x2FA7A0, 0x3D4F7C, 0xF6F1E8}, {0x9A613A, 0x2A1A14, 0xF2B134, 0x6E4B3A, 0xE8562A},
                                   {0xF2BE92, 0xE2A33B, 0xE86A8A, 0x4A6FB3, 0xFFFFFF}, {0xE0A878, 0x3B2A22, 0x6CB25A, 0x585B66, 0x3A2A20}};
        const Look& k = kLooks[_look % 4];
        // Hangs down from its joint. The box is longer than the limb by a radius at both ends and
        // rounded by the same radius, so each end is half a ball around a joint. Thigh and shin
        // therefore overlap in the knee and show no gap when it bends.
        const auto limb = [](float length, float radius, Colour colour)
        {
            return Solid{.position = {0, -length / 2, 0},
                         .size = {2 * radius, length + 2 * radius, 2 * radius},
                         .rounding = radius,
                         .colour = colour,
                         .gloss = 0.08f};
        };
        const auto ball = [](const glm::vec3& at, const glm::vec3& size, Colour colour, float gloss = 0.08f) {
            return Solid{.shape = Shape::Ball, .position = at, .size = size, .colour = colour, .gloss = gloss}; };

        // A straight leg reaches 0.28 + 0.335 + 0.055 = 0.67 down to the sole, so this height, and
        // the one in Pose, must follow any change to the legs.
        _hip = Place(*Owner(), "hip", {0, 0.66f, 0});
        _hip->Add<Model>(std::vector<Solid>{
            {.position = {0, 0.27f, 0}, .size = {0.42f, 0.56f, 0.29f}, .rounding = 0.14f, .colour = k.shirt, .gloss = 0.08f},
            {.position = {0, 0.03f, 0}, .size = {0.37f, 0.18f, 0.27f}, .rounding = 0.09f, .colour = k.trousers, .gloss = 0.08f},
            {.position = {0, 0.56f, 0}, .size = {0.13f, 0.25f, 0.13f}, .rounding = 0.065f, .colour = k.skin}});
        Object* head = Place(*_hip, "head", {0, 0.80f, 0.01f});
        std::vector<Solid> face = {
            ball({}, {0.42f, 0.42f, 0.40f}, k.skin), ball({0, 0.055f, -0.035f}, {0.455f, 0.40f, 0.42f}, k.hair, 0.25f),
            ball({0.08f, 0.165f, 0.10f}, {0.26f, 0.13f, 0.20f}, k.hair, 0.25f),
            ball({-0.09f, 0.17f, 0.09f}, {0.22f, 0.12f, 0.20f}, k.hair, 0.25f), ball({0, -0.035f, 0.205f}, {0.04f, 0.034f, 0.04f}, k.skin)};
        for (const float side : {-1.0f, 1.0f})
        {
            face.push_back(ball({side * 0.075f, 0, 0.188f}, {0.042f, 0.062f, 0.028f}, 0x2B1A14, 0.8f));
            // The glint is shifted by the same -0.008 in both eyes, not mirrored, as if one light
            // made both.
            face.push_back(ball({side * 0.075f - 0.008f, 0.014f, 0.202f}, {0.014f, 0.016f, 0.010f}, 0xFFFFFF));
            face.push_back(ball({side * 0.118f, -0.052f, 0.158f}, {0.07f, 0.042f, 0.03f}, 0xF59A86));
            face.push_back(ball({side * 0.215f, -0.01f, 0}, {0.06f, 0.09f, 0.07f}, k.skin));
        }
        for (int i = -3; i < 3; ++i) // a smile
        {
            // A curve whose ends rise and recede with the round face: at x = 0.051 it is 0.023
            // higher and 0.012 further back than in the middle.
            const auto at = [](float x) { return glm::vec3(x, -0.098f + x * x * 9, 0.1935f - x * x * 4.5f); };
            const glm::vec3 a = at(float(i) * 0.017f), b = at(float(i + 1) * 0.017f);
            // Each of the six pieces is longer than its stretch by its own thickness, so the round
            // ends overlap and the mouth looks like one line.
            face.push_back({.position = (a + b) * 0.5f,
                            .size = {glm::distance(a, b) + 0.017f, 0.017f, 0.017f},
                            .rotation = glm::angleAxis(std::atan2(b.y - a.y, b.x - a.x), glm::vec3(0, 0, 1)),
                            .rounding = 0.0085f,
                            .colour = 0xA83A2E});
        }
        head->Add<Model>(std::move(face));
        for (int side = 0; side < 2; ++side)
        {
            // Side 0 lies towards -x and side 1 towards +x; Pose uses the same signs.
            const float x = side ? 1.0f : -1.0f;
            _thighs[side] = Place(*_hip, "thigh", {x * 0.10f, 0, 0});
            _thighs[side]->Add<Model>(std::vector<Solid>{limb(0.28f, 0.088f, k.trousers)});
            _shins[side] = Place(*_thighs[side], "shin", {0, -0.28f, 0});
            _shins[side]->Add<Model>(
                std::vector<Solid>{limb(0.29f, 0.078f, k.trousers),
                                   {.position = {0, -0.335f, 0.045f}, .size = {0.14f, 0.11f, 0.25f}, .rounding = 0.05f, .colour = k.shoe}});
            _arms[side] = Place(*_hip, "arm", {x * 0.225f, 0.46f, 0});
            _arms[side]->Add<Model>(std::vector<Solid>{limb(0.23f, 0.067f, k.shirt)});
            _hands[side] = Place(*_arms[side], "hand", {x * 0.03f, -0.23f, 0});
            _hands[side]->Add<Model>(std::vector<Solid>{limb(0.22f, 0.05f, k.skin), ball({0, -0.22f, 0}, glm::vec3(0.125f), k.skin)});
        }
        Pose();
    }
    void Update() override
    {
        if (!_walks) return;
        // A fixed step for each call, whatever time has passed: a whole stride takes 2 pi / 0.12,
        // about 52 updates.
        _phase += 0.12f;
        Pose();
    }

private:
    void Pose()
    {
        const float swing = std::sin(_phase);
        // The hip is highest, by 2.5 centimetres, when the legs pass each other and the sine is 0,
        // and lowest at the widest step. The absolute value gives two rises in a stride, one for
        // each foot.
        _hip->SetLocalPosition({0, 0.66f + std::abs(std::cos(_phase)) * 0.025f, 0});
        for (int side = 0; side < 2; ++side)
        {
            // Between -1 and 1, and opposite for the two legs; above 0 the leg is in front.
            const float leg = (side ? 1.0f : -1.0f) * swing;
            // A negative turn about x swings a hanging limb forwards, here by up to 0.62 radians,
            // about 36 degrees.
            _thighs[side]->SetLocalEuler({-glm::degrees(leg * 0.62f), 0, 0});
            // The knee stays almost straight in front and bends as the leg goes back, up to 6 + 27
            // = 33 degrees.
            _shins[side]->SetLocalEuler({leg < 0 ? 6 - leg * 27 : 5, 0, 0});
            // Has the opposite sign to the thigh, so each arm swings against the leg on its side.
            // The 10 degrees hold it away from the body.
            _arms[side]->SetLocalEuler({glm::degrees(leg * 0.6f), 0, side ? 10.0f : -10.0f});
            _hands[side]->SetLocalEuler({-20, 0, 0});
        }
    }

    int _look;
    float _phase;
    bool _walks;
    // In pairs, index 0 is the limb towards -x and 1 the one towards +x. Awake must have filled
    // them before Pose runs.
    Ref<Object> _hip, _thighs[2], _shins[2], _arms[2], _hands[2];
};

inline Object* AddPerson(Object& parent, const glm::vec3& at, float degrees, int look, float phase, bool walks = true)
{
    Object* person = Place(parent, "person", at, degrees);
    person->Add<Person>(look, phase, walks);
    return person;
}

// One model, with nothing that moves by itself. Parts are stacked by height, each starting at or
// slightly below the top of the one that carries it: the body ends at 0.86, the counter reaches
// from there to 0.93, and the belt begins at 0.9275. A change of one height has to be carried on
// upwards.
inline void AddTill(Object& parent, const glm::vec3& at, float degrees)
{
    Place(parent, "till", at, degrees)
        ->Add<Model>(std::vector<Solid>{
            {.position = {0, 0.43f, 0}, .size = {2.1f, 0.86f, 0.62f}, .rounding = 0.05f, .colour = 0xE8963A},
            {.position = {0, 0.20f, 0.316f}, .size = {1.9f, 0.24f, 0.02f}, .colour = 0xFFF1DC},
            {.position = {0, 0.895f, 0}, .size = {2.2f, 0.07f, 0.72f}, .rounding = 0.03f, .colour = 0xFFF6E6, .gloss = 0.4f},
            {.position = {-0.45f, 0.94f, 0}, .size = {1.05f, 0.025f, 0.42f}, .rounding = 0.012f, .colour = 0x4A4650, .gloss = 0.3f}, // the
                                                                                                                                     // belt
            {.position = {0.62f, 1.00f, -0.08f}, .size = {0.44f, 0.16f, 0.38f}, .rounding = 0.05f, .colour = 0x3F8FE0, .gloss = 0.4f},
            {.position = {0.62f, 1.14f, 0.02f}, .size = {0.05f, 0.2f, 0.05f}, .rounding = 0.02f, .colour = 0x3A6EA5},
            {.position = {0.62f, 1.28f, 0.03f},
             .size = {0.40f, 0.27f, 0.04f},
             .rotation = glm::angleAxis(-0.2f, glm::vec3(1, 0, 0)),
             .rounding = 0.02f,
             .colour = 0x2B3A55,
             .gloss = 0.6f,
             .glow = 1,
             .picture = Picture({.ground = 0x2B3A55, .width = 1.5f, .marks = {Picture::Text{.text = "$12.40", .colour = 0x9BE870}}})}});
}

/// About 5,400 objects, as seen by a player who has just come in. Returns the camera.
inline Camera* AddStore(Object& parent)
{
    // The building is collected into one model. The floor is 0.1 thick and its middle lies at
    // -0.05, so its surface is at 0, where everything stands.
    std::vector<Solid> building = {{.position = {0, -0.05f, 2},
                                    .size = {18, 0.1f, 18},
                                    .colour = 0xF3E3CB,
                                    .gloss = 0.3f,
                                    .picture = FloorTiles(0xEADDC8, 0xCBB799),
                                    .repeat = 2}};
    // Parts are given in the wall's own frame, with z pointing into the room; the turn brings them
    // into place. The upper part ends at 3.2, where the ceiling begins. Three walls are built, and
    // the side behind the camera stays open.
    const auto wall = [&](const glm::vec3& at, float length, float degrees) {
        const glm::quat q = Turned(degrees);
        const auto part = [&](const glm::vec3& p, const glm::vec3& size, Colour colour, float rounding)
        {
            building.push_back(
                {.position = at + q * p, .size = size, .rotation = q, .rounding = rounding, .colour = colour, .gloss = 0, .shadow = false});
        };
        part({0, 2.15f, 0}, {length, 2.1f, 0.1f}, 0xFFF1DC, 0);
        part({0, 0.55f, 0.01f}, {length, 1.1f, 0.1f}, 0x74C7B4, 0);
        part({0, 1.12f, 0.05f}, {length, 0.07f, 0.1f}, 0xFFFFFF, 0.02f);
        part({0, 0.07f, 0.06f}, {length, 0.14f, 0.08f}, 0xFFFFFF, 0.02f); };
    wall({0, 0, 7.5f}, 14, 180);
    wall({-7, 0, 2}, 14, 90);
    wall({7, 0, 2}, 14, -90);
    // Three windows in the wall at x = 7. Turned by -90 degrees, their thickness runs along x:
    // frame, view and middle bar each stand further into the room, at 6.90, 6.88 and 6.85, so that
    // none hides in the one behind.
    for (int i = 0; i < 3; ++i)
    {
        const float z = 5.6f - float(i) * 3.4f;
        const glm::quat q = Turned(-90);
        building.push_back(
            {.position = {6.94f, 1.95f, z}, .size = {2.4f, 1.35f, 0.08f}, .rotation = q, .rounding = 0.03f, .shadow = false});
        building.push_back({.position = {6.90f, 1.95f, z},
                            .size = {2.2f, 1.15f, 0.04f},
                            .rotation = q,
                            .gloss = 0,
                            .glow = 1.5f,
                            .picture = WindowView()});
        building.push_back({.position = {6.87f, 1.95f, z}, .size = {0.05f, 1.15f, 0.04f}, .rotation = q, .shadow = false});
    }
    building.push_back(
        {.position = {0, 3.24f, 2}, .size = {14.2f, 0.08f, 14.2f}, .rounding = 0, .colour = 0xF7EBD8, .gloss = 0, .glow = 0.93f});
    // The beams reach from 3.09 to 3.23, a little into the ceiling, so no gap shows between them.
    for (int i = 0; i < 5; ++i)
        building.push_back({.position = {0, 3.16f, -2.6f + float(i) * 2.4f},
                            .size = {14, 0.14f, 0.16f},
                            .rounding = 0.02f,
                            .colour = 0xE6C8A0,
                            .gloss = 0,
                            .glow = 0.9f});
    for (int i = 0; i < 4; ++i)
        for (int j = 0; j < 3; ++j)
        {
            // Columns are 3.05 apart, but the last stands 0.4 further, at 3.65 instead of 3.25.
            const glm::vec3 p(-5.9f + float(i) * 3.05f + (i == 3 ? 0.4f : 0), 2.86f, -1.2f + float(j) * 2.9f);
            building.push_back(
                {.shape = Shape::Ball, .position = p, .size = {0.44f, 0.20f, 0.44f}, .colour = 0xFF9A4D, .gloss = 0.4f, .shadow = false});
            // The glowing ball ends at 2.725, below the shade's 2.76, so its light shows
            // underneath.
            building.push_back({.shape = Shape::Ball,
                                .position = p - glm::vec3(0, 0.055f, 0),
                                .size = {0.34f, 0.16f, 0.34f},
                                .colour = 0xFFF6DA,
                                .glow = 1.6f});
            // The cord starts inside the shade and ends above the underside of the ceiling, which
            // hides both ends.
            building.push_back({.position = p + glm::vec3(0, 0.3f, 0),
                                .size = {0.015f, 0.5f, 0.015f},
                                .rounding = 0.004f,
                                .colour = 0x6E5A4A,
                                .shadow = false});
        }
    parent.Add<Model>(std::move(building));

    // Raised for each rack, so neighbours hold different goods. The racks share this one count:
    // another rack in the middle changes the goods of all that come after it.
    int seed = 0;
    // Racks are 1.8 wide and stand 1.87 apart. The four in the middle, 2 to 5, are cold.
    for (int i = 0; i < 7; ++i) AddRack(parent, {-5.6f + float(i) * 1.87f, 0, 7.40f}, 180, seed += 3, {.cold = i > 1 && i < 6});
    struct Row { float x, from; int racks; const char *sign, *emoji; uint32_t colour; };
    // A row starts at `from` and runs towards +z with that many racks on each side. Without a sign
    // it gets none, and its other texts aren't read.
    constexpr Row kRows[] = {{-4.9f, 0.6f, 3, "Pantry", "🥫", 0xC0473B},
                             {-1.78f, -0.1f, 3, nullptr, nullptr, 0},
                             {1.78f, 1.5f, 2, "Drinks", "🧃", 0xE8562A},
                             {4.75f, 1.5f, 2, "Dairy", "🧀", 0x3F8FE0}};
    for (const Row& row : kRows)
    {
        for (int i = 0; i < row.racks; ++i)
        {
            // The first rack's middle is 0.95 from the start of the row, half its width and a gap
            // of 0.05.
            const float z = row.from + 0.95f + float(i) * 1.87f;
            // The two racks stand back to back, 0.02 apart, and look towards -x and +x.
            AddRack(parent, {row.x - 0.01f, 0, z}, -90, seed += 5);
            AddRack(parent, {row.x + 0.01f, 0, z}, 90, seed += 7);
        }
        // At 0.98 it covers the ends of both racks, which are 2 * (0.46 + 0.01) = 0.94 deep
        // together.
        AddRack(parent, {row.x, 0, row.from - 0.02f}, 180, seed += 4, {.facings = 6, .width = 0.98f}); // looks towards the entrance
        if (!row.sign) continue;
        Object* sign = Place(parent, "sign", {row.x, 2.27f, row.from - 0.25f}, 180);
        sign->Add<Model>(std::vector<Solid>{
            {.size = {1.08f, 0.40f, 0.06f}, .rounding = 0.03f, .glow = 1.1f, .picture = Sign(row.sign, row.emoji, row.colour)},
            {.position = {-0.36f, -0.24f, 0}, .size = {0.04f, 0.14f, 0.04f}, .colour = 0xD7A36B},
            {.position = {0.36f, -0.24f, 0}, .size = {0.04f, 0.14f, 0.04f}, .colour = 0xD7A36B}});
    }

    Object* stand = Place(parent, "fruit stand", {2.35f, 0, -0.75f}, 180);
    // The numbers run from 0 to 5, so each kind of fruit appears once. The second crate of each
    // pair stands 0.2 higher and 0.47 further back, on the taller step of the stand.
    for (int i = 0; i < 3; ++i)
        for (int j = 0; j < 2; ++j) AddCrate(*stand, {float(1 - i) * 0.64f, 0.66f + float(j) * 0.2f, 0.24f - float(j) * 0.47f}, i * 2 + j);
    stand->Add<Model>(std::vector<Solid>{
        {.position = {0, 0.27f, 0.20f}, .size = {2.0f, 0.54f, 0.50f}, .rounding = 0.03f, .colour = 0xB87A45},
        {.position = {0, 0.37f, -0.27f}, .size = {2.0f, 0.74f, 0.46f}, .rounding = 0.03f, .colour = 0xB87A45},
        {.position = {0, 0.30f, 0.46f}, .size = {1.8f, 0.30f, 0.03f}, .colour = 0x7CC05A},
        {.position = {0, 1.62f, -0.46f},
         .size = {1.25f, 0.46f, 0.06f},
         .rounding = 0.03f,
         .glow = 1.1f,
         .picture = Sign("Fruit", "🍎", 0x5BB04A)},
        {.position = {-0.6f, 0.85f, -0.48f}, .size = {0.05f, 1.6f, 0.05f}, .rounding = 0.02f, .colour = 0xC98F55},
        {.position = {0.6f, 0.85f, -0.48f}, .size = {0.05f, 1.6f, 0.05f}, .rounding = 0.02f, .colour = 0xC98F55},
        {.position = {0.64f, 0.34f, 0.485f}, .size = {0.26f, 0.16f, 0.02f}, .glow = 1.1f, .picture = PriceTag("$1.20")},
        {.position = {0, 0.34f, 0.485f}, .size = {0.26f, 0.16f, 0.02f}, .glow = 1.1f, .picture = PriceTag("$0.99")},
        {.position = {-0.64f, 0.34f, 0.485f}, .size = {0.26f, 0.16f, 0.02f}, .glow = 1.1f, .picture = PriceTag("$2.05")}});

    AddTill(parent, {-4.4f, 0, -2.2f}, 180);
    AddPerson(parent, {-0.35f, 0, -0.55f}, 173, 0, 1.1f);
    AddPerson(parent, {0.55f, 0, 2.9f}, 151, 1, -0.9f);
    AddPerson(parent, {-3.25f, 0, 1.3f}, 128, 2, 0.6f);

    Object* sun = Place(parent, "sun", {0, 10, 0});
    // quatLookAtLH turns +z to the given direction, here steeply down and towards -x and +z. The
    // camera below is turned in the same way.
    sun->SetRotation(glm::quatLookAtLH(glm::normalize(glm::vec3(-0.42f, -1, 0.50f)), glm::vec3(0, 1, 0)));
    sun->Add<Sun>();
    parent.Add<Sky>();
    Object* eye = Place(parent, "eye", {0.25f, 1.62f, -3.65f});
    // Looks along the store towards +z from eye height, about 7 degrees downwards.
    eye->SetRotation(glm::quatLookAtLH(glm::normalize(glm::vec3(-0.13f, -0.59f, 4.65f)), glm::vec3(0, 1, 0)));
    return eye->Add<Camera>(58.0f);
}

/// What the game does to things: highlights, previews, words, an evening without shadows of the sun.
inline void ShowEffects(Object& top)
{
    std::vector<Object*> racks;
    // Looks at direct children only, before anything is added to them.
    for (Object* child : top.Children()) if (child->name == "rack") racks.push_back(child);
    top.FindChild("till")->Add<Outline>(Colour(0x6BE04F))->SetEnabled(true);
    // Counted in the order in which AddStore adds them: 0 to 6 at the back wall, 7 to 13 in the
    // first row, 14 to 20 in the second. So this is the second row's end rack, which looks towards
    // the entrance and into which the held box below reaches. Other rows or counts there need
    // another number here.
    TintAll(*racks[20], {0xE8443A, 0.6f});
    Place(top, "words", {-2.2f, 2.1f, -2.2f}, 180)->Add<WorldText>("Next customer", 0.22f, Colour(0xE8562A));
    // Placed sideways on purpose: turned by 90 degrees, it can be read from the camera only
    // because it is told to face it.
    WorldText* turning = Place(top, "turning words", {0.9f, 2.0f, -1.4f}, 90)->Add<WorldText>("+$12", 0.3f, Colour(0x3E9E2B));
    turning->SetFacesCamera(true);
    Object* glass = Place(top, "glass", {-4.4f, 1.2f, -2.7f}, 180);
    glass->Add<Model>(std::vector<Solid>{{.size = {1.6f, 0.6f, 0.03f}, .colour = {0xBFE8F5, 0.35f}, .gloss = 0.9f}});
    Object* held = Place(top, "held box", {-1.75f, 1.3f, -0.3f}, 160); // half inside a rack, and yet seen whole
    held->Add<Model>(std::vector<Solid>{{.size = {0.4f, 0.3f, 0.3f}, .rounding = 0.02f, .colour = 0xC98F55}});
    held->SetLayer(kLayerHeld);
    // These settings belong to whichever sun and sky are live, not to `top`, so they stay changed
    // after this function returns.
    Sun::Live()->shadows = false;
    Sun::Live()->intensity = 0.5f;
    Sky::Live()->sunsetShare = 1;
}
}
