/*
 * Builds the street side of the store: a window with an awning per bay, boards over what isn't
 * bought yet, doorway, roller gate, upper floor, roof and colliders. Bays divides the width, and
 * BuildStoreFront relies on its order: open bays first, then one per entry of kShopStrips.
 * Windows, boards and awnings are described around the foot of their bay and moved there by Place;
 * most other parts use store coordinates directly. A smaller z lies further out towards the
 * street. What changes later is handed out through StoreParts as pointers into the returned tree.
 */
#include "engine/text/Texts.h"
#include "engine/visual/LampLight.h"
#include "game/foundation/types/Places.h"
#include "game/models/goods/BuildPreview.h"
#include "game/models/street/Greenery.h"
#include "game/models/street/Houses.h"
#include "game/models/street/Paintable.h"
#include "game/models/street/Store.h"
#include "game/models/street/StoreSign.h"
#include "game/models/street/Windows.h"

namespace Marrowby
{
using namespace Places;

namespace
{
// Heights and depths of the front. Between glass and sales floor lies a low stage where goods are shown.
constexpr float kSill = 0.46f, kGlassTop = 2.5f, kLintel = kDoorTop, kFascia = 3.8f, kEaves = 6.8f;
// The plane of the front. Subtracting from it leads out onto the pavement, adding to it leads into
// the store.
constexpr float kFront = kDoorway.front;
constexpr float kWidth = kStoreRightEnd - kStoreLeftEnd, kMiddle = (kStoreLeftEnd + kStoreRightEnd) / 2;
constexpr Colour kFrame = Palette::kPaper, kStage = 0xD9A066, kBrand = Palette::kOrange;
constexpr float kDoorMiddle = (kDoorway.left + kDoorway.right) / 2, kDoorWidth = kDoorway.right - kDoorway.left;

// A stretch of the front along x, with left smaller than right. The piers at both ends use it too.
struct Bay { float left, right; };

/// One per window: the strips, and the part open from the beginning in pieces of the same width.
std::vector<Bay> Bays()
{
    std::vector<Bay> bays;
    // Both edges come from the same formula, so neighbouring pieces meet without a gap. A stretch
    // from 0 to 6 in two pieces gives 0 to 3 and 3 to 6.
    const auto divide = [&](float left, float right, int count) {
        for (int i = 0; i < count; ++i)
            bays.push_back({left + (right - left) * float(i) / float(count), left + (right - left) * float(i + 1) / float(count)}); };
    divide(kFirstSalesFloor.left, kDoorway.left, 2);
    divide(kDoorway.right, kFirstSalesFloor.right, 5);
    // These must come last and in the order of kShopStrips, because BuildStoreFront finds the
    // matching shop block by counting from the first of them. A strip may extend to either side of
    // its wall, hence min and max.
    for (const Strip& strip : kShopStrips) bays.push_back({std::min(strip.wall, strip.end), std::max(strip.wall, strip.end)});
    return bays;
}

/// Goods, plants and words behind the glass.
Solids ShownInWindow(int index, float width)
{
    Solids shown;
    const float y = kSill;
    // The seven open bays show all five displays and then start again with the cans and the fruit;
    // the first strip, with index 7, shows plants.
    switch (index % 5)
    {
    case 0: // cans stacked in a pyramid
        // The rows hold 4, 3, 2 and 1 cans. Taking away half of 3 - row centres each of them, so
        // the lowest runs from -0.315 to 0.315 and the next is shifted by half a step, which puts
        // its cans above the gaps.
        for (int row = 0; row < 4; ++row)
            for (int i = 0; i < 4 - row; ++i)
                shown.push_back({.shape = Shape::Can,
                                 .position = {(float(i) - float(3 - row) / 2) * 0.21f, y + 0.13f + 0.25f * float(row),
                                              0.75f}, .size = {0.2f, 0.25f, 0.2f},
                                 .colour = row % 2 ? 0xF7B32B : 0xD93A2B, .second = 0xE9E4DA, .gloss = 0.7f});
        Append(shown, PlantInPot(PottedPlant::Leafy, index, Palette::kPaper, 0.8f), {width * 0.32f, y, 1.0f});
        break;
    case 1: // a crate of fruit, leaning towards the street
    {
        const glm::quat lean = Engine::FromEuler({-24, 0, 0});
        const glm::vec3 at(0, y + 0.28f, 0.75f);
        // A block behind and below the tilted crate, which props it up.
        shown.push_back({.position = at + glm::vec3(0, -0.12f, 0.12f), .size = {0.9f, 0.32f, 0.34f}, .rounding = 0.02f,
                         .colour = 0x9A6238});
        shown.push_back({.position = at, .size = {1.15f, 0.24f, 0.66f}, .rotation = lean, .rounding = 0.02f, .colour = 0xB87A45});
        constexpr Colour kFruit[] = {0xE0352B, 0xFF9A1F, 0x8CC63E};
        // Three columns for each kind of fruit, since x / 3 gives 0, 1 or 2. The offsets are
        // turned by the same lean as the crate, so that the fruit lies along its slope, and
        // Variation lifts single ones by up to 2 cm.
        for (int x = 0; x < 9; ++x)
            for (int z = 0; z < 4; ++z)
                shown.push_back({.shape = x / 3 == 1 ? Shape::Ball : Shape::Fruit, // oranges have no stem
                                 .position = at + lean * glm::vec3((float(x) - 4) * 0.12f, 0.13f + 0.02f * Variation(x * 5 + z),
                                                                   (float(z) - 1.5f) * 0.14f),
                                 .size = glm::vec3(0.125f), .colour = kFruit[x / 3], .second = 0x5E7A2A, .gloss = 0.5f});
        break;
    }
    case 2: // plants
        Append(shown, PlantInPot(PottedPlant::Ball, index, 0x3E8FC4, 1.2f), {-width * 0.26f, y, 0.8f});
        Append(shown, FlowerBox(index, width * 0.42f, 0.34f, 0.28f), {width * 0.17f, y, 0.7f});
        break;
    case 3: // presents
        for (int i = 0; i < 3; ++i)
        {
            // The edges are 0.56, 0.46 and 0.36 m long. Adding half the size to the height makes
            // all three stand on the same level.
            const float size = 0.56f - 0.1f * float(i), x = (float(i) - 1) * 0.5f;
            const Colour paper = std::array<Colour, 3>{0x3BA99C, 0xFF6F91, 0xF7B32B}[size_t(i)];
            shown.push_back({.position = {x, y + size / 2, 0.8f + 0.1f * float(i % 2)}, .size = glm::vec3(size),
                             .rotation = Engine::FromEuler({0, 20.0f - 17 * float(i), 0}), .rounding = 0.03f, .colour = paper});
            // The ribbon is a slab through the middle of the box with the same turn. It is 2 cm
            // larger in height and depth, so 1 cm of it stands out from the paper.
            shown.push_back({.position = {x, y + size / 2, 0.8f + 0.1f * float(i % 2)}, .size = {size * 0.16f, size + 0.02f, size + 0.02f},
                             .rotation = Engine::FromEuler({0, 20.0f - 17 * float(i), 0}), .rounding = 0.01f, .colour = Palette::kPaper});
            for (const float side : {-0.08f, 0.08f})
                shown.push_back({.shape = Shape::Ball, .position = {x + side, y + size + 0.05f, 0.8f + 0.1f * float(i % 2)},
                                 .size = {0.17f, 0.1f, 0.08f}, .colour = Palette::kPaper});
        }
        break;
    default: // a board with today's offer
        shown.push_back({.position = {0, y + 0.62f, 0.75f}, .size = {1.0f, 1.16f, 0.06f}, .rounding = 0.03f, .colour = 0xB87A45});
        // Thicker than the wooden board by 2 cm and at the same place, so the green face stands
        // out 1 cm on both sides with the wood as its frame.
        shown.push_back({.position = {0, y + 0.62f, 0.75f}, .size = {0.88f, 1.04f, 0.08f}, .rounding = 0, .colour = 0x2F5D50,
                         .picture = Picture({.ground = 0x2F5D50, .width = 0.85f, .marks = {
                             Picture::Text{.text = Engine::LiveTerm("SignFresh"), .at = {0.5f, 0.16f}, .size = {0.72f, 0.17f},
                                           .colour = 0xFFF3CF},
                             Picture::Text{.text = Engine::LiveTerm("SignEveryDay"), .at = {0.5f, 0.32f}, .size = {0.78f, 0.12f},
                                           .colour = 0xFFD75E},
                             Picture::Text{.text = "🍓🥕🍞", .at = {0.5f, 0.64f}, .size = {0.86f, 0.34f}}}})});
        Append(shown, PlantInPot(PottedPlant::Cactus, index, 0xE07A4F, 0.5f), {width * 0.36f, y, 0.8f});
        break;
    }
    return shown;
}

/// The light that falls from a window: in the evening onto the pavement, where neighbouring windows form an even strip, and by day onto the
/// floor behind the stage, in two panes of sun. Boards take both away, with a share of -1.
std::vector<Engine::LampLight::Pool> WindowLight(const Bay& bay, float share)
{
    constexpr float kSoft = 1.2f, kSharp = 0.14f, kBar = 0.26f;
    constexpr float kNear = 1.4f, kFar = 5.4f, kSlant = -0.45f; // metres behind the glass
    // A window 2.6 m wide gets two panes of 1.04 m, with 0.26 m between them and 0.13 m at either
    // edge. Two neighbours therefore leave 0.26 m between their panes as well.
    const float width = bay.right - bay.left, pane = (width - 2 * kBar) / 2, middle = (kNear + kFar) / 2;
    // Taking kSoft off the width leaves just that distance between the bright middles of equally
    // wide neighbours, which is where their soft edges meet.
    std::vector<Engine::LampLight::Pool> pools{
        {.at = {0, -1}, .half = {(width - kSoft) / 2, 0.7f}, .soft = kSoft, .strength = 0.7f * share, .height = 0.7f}};
    // Slanted panes drift sideways with distance. At their middle, 3.4 m behind the glass, that
    // makes -0.45 * 3.4 = -1.53 m, which has to be part of the position.
    for (const float side : {-1.0f, 1.0f})
        pools.push_back({.at = {side * (pane + kBar) / 2 + kSlant * middle, middle},
                         .half = {pane / 2 - kSharp, (kFar - kNear) / 2 - kSharp}, .soft = kSharp, .strength = share, .isSun = true,
                         .slant = kSlant});
    return pools;
}

/// Glass, its frame and the stage behind it.
Engine::Tree BuildWindow(const Bay& bay, int index)
{
    // The origin of a window is on the ground, in the middle of its bay and in the plane of the
    // front.
    const float width = bay.right - bay.left, high = kGlassTop - kSill;
    auto window = std::make_unique<Engine::Object>("Window");
    // Sill, upper frame, crossbar and stage. The stage begins 0.2 m behind the front and ends
    // exactly at kStageEnd.
    Solids frame{{.position = {0, kSill, 0.08f}, .size = {width, 0.1f, 0.34f}, .rounding = 0.03f, .colour = kFrame},
                 {.position = {0, kGlassTop + 0.04f, 0.1f}, .size = {width, 0.1f, 0.18f}, .rounding = 0.02f, .colour = kFrame},
                 {.position = {0, 2.02f, 0.1f}, .size = {width, 0.05f, 0.09f}, .rounding = 0.015f, .colour = kFrame},
                 {.position = {0, kStageHeight / 2, (kStageEnd - kFront) / 2 + 0.1f},
                  .size = {width, kStageHeight, kStageEnd - kFront - 0.2f}, .rounding = 0.02f, .colour = kStage}};
    // The posts are centred on the edges of the bay, so those of two neighbours coincide and look
    // like one.
    for (const float side : {-1.0f, 1.0f})
        frame.push_back({.position = {side * width / 2, kLintel / 2, 0.1f}, .size = {0.15f, kLintel, 0.2f}, .rounding = 0.03f,
                         .colour = kFrame});
    window->Attach(Thing("Frame", std::move(frame)));
    // An object of its own because the player chooses its material; it needs no colour here, since
    // Paint sets one.
    window->Attach(Painted("Base", StoreSurface::ExteriorWall,
                           {{.position = {0, kSill / 2, 0.08f}, .size = {width, kSill, 0.2f}, .rounding = 0.01f}}));
    // Narrower than the bay by 0.14 m, so that its edges end just inside the posts, which reach
    // 0.075 m into the bay on either side.
    window->Attach(Thing("Glass", {{.position = {0, kSill + high / 2, 0.1f}, .size = {width - 0.14f, high, 0.02f}, .rounding = 0,
                                    .colour = {0xD6F1F8, 0.16f}, .gloss = 1}}));
    window->Attach(Thing("Shown", ShownInWindow(index, width)));
    return window;
}

/// What covers the window of a part that isn't bought yet.
Engine::Tree BuildBoards(const Bay& bay, int index)
{
    // Has the same origin as the window, but its parts lie at negative z, on the street side of
    // the glass.
    const float width = bay.right - bay.left;
    const Colour colour = std::array<Colour, 3>{0x8FD3C4, 0xFFD27A, 0xF7B1A1}[size_t(index) % 3];
    // A darker sheet behind the planks. Without it the window would show through the gaps between
    // them.
    Solids boards{{.position = {0, kLintel / 2, -0.03f}, .size = {width - 0.02f, kLintel - 0.04f, 0.04f}, .rounding = 0,
                   .colour = Mix(colour, 0x6B4630, 0.6f), .gloss = 0}};
    constexpr int kPlanks = 5;
    // Five planks share the width with gaps of 15 mm. Their length differs by up to 3 cm and their
    // paleness varies too, with seeds made from index and i, so a window looks the same each time
    // it is built.
    for (int i = 0; i < kPlanks; ++i)
        boards.push_back({.position = {(float(i) - 2) * width / kPlanks, kLintel / 2, -0.06f},
                          .size = {width / kPlanks - 0.015f, kLintel - 0.03f * Variation(index * 5 + i), 0.07f}, .rounding = 0.015f,
                          .colour = Mix(colour, 0xFFFFFF, 0.22f * Variation(index + i * 3)), .gloss = 0});
    // Two battens across the planks. They leave the height from 0.52 to 2.23 free, where the
    // poster hangs from 0.9 to 2.1.
    for (const float y : {0.45f, 2.3f})
        boards.push_back({.position = {0, y, -0.11f}, .size = {width - 0.06f, 0.14f, 0.05f}, .rounding = 0.015f,
                          .colour = Mix(colour, 0x6B4630, 0.25f), .gloss = 0});
    constexpr const char* kPosters[] = {"🌱", "🛠️", "🎉", "🥕"};
    boards.push_back({.position = {0, 1.5f, -0.11f}, .size = {0.98f, 1.2f, 0.03f}, .rounding = 0.01f, .colour = 0xFFFFFF,
                      .picture = Picture({.ground = Palette::kPaper, .width = 0.82f, .marks = {
                          Picture::Text{.text = kPosters[index % 4], .at = {0.5f, 0.38f}, .size = {0.6f, 0.44f}},
                          Picture::Text{.text = Engine::LiveTerm("SignSoon"), .at = {0.5f, 0.76f}, .size = {0.82f, 0.14f},
                                        .colour = Palette::kOrange},
                          Picture::Text{.text = Engine::LiveTerm("SignMoreRoom"), .at = {0.5f, 0.89f}, .size = {0.82f, 0.12f},
                                        .colour = Palette::kInk}}})});
    return Thing("Boards", std::move(boards));
}

// Described in store coordinates, unlike the windows, and therefore attached without being placed.
// Along the way it adds two potted plants that stand in people's way.
Engine::Tree BuildDoorway()
{
    auto doorway = std::make_unique<Engine::Object>("Doorway");
    doorway->Add<Engine::LampLight>(std::vector<Engine::LampLight::Pool>{
        {.at = {kDoorMiddle, kFront - 1.2f}, .half = {1, 1.1f}, .soft = 1.3f, .strength = 0.85f, .height = 0.9f}});
    constexpr float kFrameDepth = 0.44f; // it stands out from the windows' posts, on both sides
    Solids frame;
    const float depth = kStageEnd - kFront;
    for (const float x : {kDoorway.left - 0.02f, kDoorway.right + 0.02f})
    {
        // Points away from the opening, so one description serves both sides: what is added times
        // side moves outwards and leaves the passage free.
        const float side = x < kDoorMiddle ? -1.0f : 1.0f;
        frame.push_back({.position = {x + side * 0.1f, kLintel / 2, kFront}, .size = {0.3f, kLintel, kFrameDepth}, .rounding = 0.05f,
                         .colour = kBrand, .gloss = 0.3f});
        frame.push_back({.position = {x + side * 0.05f, kSill / 2 + 0.05f, kFront + depth / 2 + 0.05f}, // its end is inside the frame
                         .size = {0.12f, kSill + 0.1f, depth - 0.1f}, .rounding = 0.03f, .colour = kFrame});
        frame.push_back({.position = {x + side * 0.04f, kLintel / 2, kStageEnd - 0.05f}, .size = {0.16f, kLintel, 0.16f},
                         .rounding = 0.03f, .colour = kFrame});
        Engine::Tree plant = Thing("Plant", PlantInPot(PottedPlant::Ball, x < 0 ? 3 : 8, 0x2F7FD0, 1.5f));
        MakeSolid(*plant, Engine::kLayerObstacle, {0.5f, 1.5f, 0.6f});
        Place(*doorway, std::move(plant), {x + side * 0.42f, 0, kFront - 0.45f});
    }
    // The beam over the entrance reaches from 0.25 m below the lintel to 0.05 m above it. The
    // collider above the door in AddColliders begins at the same lower edge, so a change here
    // needs one there.
    frame.push_back({.position = {kDoorMiddle, kLintel - 0.1f, kFront}, .size = {kDoorWidth + 0.3f, 0.3f, kFrameDepth}, .rounding = 0.05f,
                     .colour = kBrand, .gloss = 0.3f});
    // Half the thickness of the inner beam below the lintel, which puts its upper side level with
    // kLintel.
    const float beam = kLintel - 0.09f;
    frame.push_back({.position = {kDoorMiddle, beam, kStageEnd - 0.05f}, .size = {kDoorWidth + 0.3f, 0.18f, 0.16f}, .rounding = 0.03f,
                     .colour = kFrame});
    for (const float x : {kDoorway.left - 0.04f, kDoorway.right + 0.04f})
        frame.push_back({.position = {x, beam, kFront + depth / 2 + 0.1f}, .size = {0.14f, 0.16f, depth - 0.2f}, .rounding = 0.03f,
                         .colour = kFrame});
    // The doormat, a thin upright board laid flat by the turn about x. Its top is 14 mm above the
    // ground.
    frame.push_back({.position = {kDoorMiddle, 0.006f, kFront + 0.9f}, .size = {1.9f, 1.1f, 0.016f},
                     .rotation = Engine::FromEuler({90, 0, 0}), .rounding = 0.004f, .colour = 0xB5523B, .gloss = 0,
                     .picture = Picture({.ground = 0xB5523B, .width = 1.7f, .sharpness = 2, .marks = {
                         Picture::Box{.size = {0.93f, 0.88f}, .colour = 0xD46A4A, .rounding = 0.08f},
                         Picture::Text{.text = Engine::LiveTerm("SignWelcome"), .size = {0.7f, 0.34f}, .colour = 0xFFE9C9}}})});
    doorway->Attach(Thing("Frame", WithoutShadow(std::move(frame))));
    return doorway;
}

/// A roller shutter. Half down, it tells customers to wait, while those who work here can walk in below it.
void AddGate(Engine::Object& front, StoreParts& parts)
{
    constexpr float kHalfDown = 1.93f, kSlat = 0.12f, kRoll = kLintel - 0.21f;
    // The shutter hangs a little inside the front. All its parts are measured from here, while the
    // objects themselves stay at the origin.
    const glm::vec3 middle(kDoorMiddle, 0, kFront + 0.28f);
    // Two nested boxes make the border: a white one and, slightly smaller on top of it, one in the
    // colour of the ground. The marks are drawn in this order.
    const auto sign = [&](const char* text, Colour colour, float y) {
        return Solid{.position = middle + glm::vec3(0, y, -0.1f), .size = {1.06f, 0.36f, 0.05f}, .rounding = 0.02f, .colour = 0xFFFFFF,
                     .glow = 1.1f,
                     .picture = Picture({.ground = colour, .width = 2.95f, .sharpness = 2, .marks = {
                         Picture::Box{.size = {0.96f, 0.88f}, .colour = 0xFFFFFF, .rounding = 0.12f},
                         Picture::Box{.size = {0.93f, 0.78f}, .colour = colour, .rounding = 0.1f},
                         Picture::Text{.text = Engine::LiveTerm(text), .size = {0.8f, 0.56f}}}})}; };
    // A cylinder stands upright by itself, so its length is given as the height and the turn about
    // z lays it across the door. The caller chooses the thickness: the open gate has more shutter
    // wound up, 0.34 against 0.24.
    const auto roll = [&](float thickness) {
        return Solid{.shape = Shape::Cylinder, .position = middle + glm::vec3(0, kRoll, 0.1f),
                     .size = {thickness, kDoorWidth - 0.04f, thickness}, .rotation = Engine::FromEuler({0, 0, 90}),
                     .colour = 0xC9D6D8, .gloss = 0.5f}; };

    Engine::Tree gate = std::make_unique<Engine::Object>("Gate");
    gate->SetLayer(Engine::kLayerInteraction);
    constexpr float kSignFoot = 2;
    // Covers only the height of the signs, from 2 m up to the lintel; both signs have their lower
    // edge just above that. As a trigger it can be pointed at but stops nobody.
    gate->Add<Engine::BoxCollider>(glm::vec3(kDoorWidth, kLintel - kSignFoot, 0.4f),
                                   glm::vec3(kDoorMiddle, (kLintel + kSignFoot) / 2, middle.z))->SetTrigger(true);
    // The cords run from the roll to 2.3 m, which is inside the sign, as its upper edge is at 2.37
    // m.
    const auto cord = [&](float x) {
        return Pill(middle + glm::vec3(x, 2.3f, -0.1f), middle + glm::vec3(x, kRoll, -0.1f), 0.01f, 0x6E5A4A); };
    parts.gateOpen = gate->Attach(Thing("Open", {roll(0.34f), sign("SignOpen", 0x4FBB3A, 2.19f), cord(-0.4f), cord(0.4f)}));
    Solids shutter{roll(0.24f), sign("SignClosed", 0xE04A3C, 2.24f)};
    // Hides the back of the sign, and the street, between the slats.
    constexpr float kShutterTop = kLintel - 0.1f;
    shutter.push_back({.position = middle + glm::vec3(0, (kHalfDown + kShutterTop) / 2, 0),
                       .size = {kDoorWidth - 0.06f, kShutterTop - kHalfDown, 0.02f}, .rounding = 0, .colour = 0xA9B8B8});
    // The first slat begins exactly at kHalfDown. Each is 12 mm lower than the step, which leaves
    // the gaps that the sheet behind them closes.
    for (float y = kHalfDown + kSlat / 2; y < kShutterTop; y += kSlat)
        shutter.push_back({.position = middle + glm::vec3(0, y, 0), .size = {kDoorWidth - 0.04f, kSlat - 0.012f, 0.05f},
                           .rounding = 0.022f, .colour = 0xDCE6E4, .gloss = 0.5f});
    shutter.push_back({.position = middle + glm::vec3(0, kHalfDown, 0), .size = {kDoorWidth - 0.02f, 0.07f, 0.08f}, .rounding = 0.03f,
                       .colour = kBrand, .gloss = 0.4f});
    parts.gateClosed = gate->Attach(Thing("Closed", std::move(shutter)));
    // The gate starts open. Both states are built at once and share the trigger on their parent,
    // so whoever switches between them must show one and hide the other.
    parts.gateClosed->SetActive(false);
    front.Attach(std::move(gate));
}

/// Tiles, chimneys, and a gable above the door that is seen from far down the street.
Engine::Tree BuildRoof()
{
    // Width of the gable, half the depth of the roof, height of the gable's wall and height of the
    // roof itself.
    constexpr float kGable = 8.6f, kDeep = 5, kTop = kEaves + 2.1f, kLeaning = 2.6f;
    auto roof = std::make_unique<Engine::Object>("Roof");
    const Picture tiles({.ground = 0xD0664A,
                         .marks = {Picture::Tiles{.columns = 6, .rows = 6, .joint = 0xB5523B, .jointWidth = 0.02f, .shift = 0.5f,
                                                  .variation = 0.05f}}});
    Solids solids{{.shape = Shape::Roof, .position = {kMiddle, kEaves + 0.7f + kLeaning / 2, kFront + 0.3f + kDeep},
                   .size = {kWidth + 0.3f, kLeaning, kDeep * 2}, .colour = 0xD0664A, .gloss = 0, .picture = tiles, .repeat = 2.4f}};
    // The chimneys begin 1.5 m above the eaves, where they are still inside the roof, so no gap
    // shows at their feet on the slope.
    for (const float x : {-13.5f, -7.6f, 8.4f, 15.2f})
    {
        solids.push_back({.position = {x, kEaves + 2.5f, kFront + 3.4f}, .size = {1, 2, 0.8f}, .rounding = 0.05f, .colour = 0xE9B48A,
                          .gloss = 0});
        solids.push_back({.position = {x, kEaves + 3.5f, kFront + 3.4f}, .size = {1.2f, 0.18f, 1}, .rounding = 0.05f, .colour = kFrame});
        for (const float side : {-0.24f, 0.24f})
            solids.push_back({.shape = Shape::Cylinder, .position = {x + side, kEaves + 3.75f, kFront + 3.4f},
                              .size = {0.26f, 0.4f, 0.26f}, .colour = 0xC8553D});
    }
    // Lean-to roofs of the gable meet above a round picture.
    solids.push_back({.shape = Shape::Roof, .position = {kDoorMiddle, kTop + 0.7f, kFront + 1.6f}, .size = {4, 1.5f, kGable + 0.7f},
                      .rotation = Engine::FromEuler({0, 90, 0}), .colour = 0xFFF4E2, .gloss = 0});
    // The ledge also hides the seam between the gable's wall, which ends at kTop, and its roof,
    // which begins 5 cm lower.
    solids.push_back({.position = {kDoorMiddle, kTop, kFront - 0.06f}, .size = {kGable + 0.5f, 0.2f, 0.7f}, .rounding = 0.06f,
                      .colour = kFrame});
    const float medal = kEaves + 1.32f;
    solids.push_back(Disc({kDoorMiddle, medal, kFront - 0.04f}, 1.5f, 0.16f, kBrand, 0.3f));
    // The front of the medal is 0.12 m before the front. With its middle at 0.125 the thin emblem
    // lies just outside it; any further back it would vanish in the disc.
    solids.push_back(Sticker({kDoorMiddle, medal, kFront - 0.125f}, glm::vec2(1.28f), Engine::Emblem("🧺")));
    for (const float side : {-1.0f, 1.0f})
    {
        Append(solids, FlowerBox(int(side) + 5, 2, 0.34f, 0.3f), {kDoorMiddle + side * 2.5f, kEaves + 0.72f, kFront - 0.12f});
        // The poles stand at both ends of the gable. The flags are moved to +x on either side,
        // without the factor, because they blow in the same wind.
        const glm::vec3 pole(kDoorMiddle + side * (kGable / 2 + 0.1f), kTop, kFront);
        solids.push_back(Pill(pole, pole + glm::vec3(0, 1.7f, 0), 0.03f, kFrame));
        solids.push_back({.position = pole + glm::vec3(0.46f, 1.4f, 0), .size = {0.86f, 0.5f, 0.03f},
                          .rotation = Engine::FromEuler({0, 12, -4}), .rounding = 0.012f,
                          .colour = side < 0 ? Colour(0x3BA99C) : Colour(0xFFD24D), .gloss = 0});
    }
    roof->Attach(Thing("Tiles", WithoutShadow(std::move(solids))));
    // Kept apart from the tiles, since it takes the material of the outer wall. It fills the
    // height from 0.6 m above the eaves up to kTop.
    roof->Attach(Painted("Gable", StoreSurface::ExteriorWall, WithoutShadow(
        {{.position = {kDoorMiddle, (kEaves + 0.6f + kTop) / 2, kFront + 1.6f}, .size = {kGable, kTop - kEaves - 0.6f, 3.2f},
          .rounding = 0.02f}})));
    return roof;
}

/// The band with the sign, and the floor above with its windows and roof.
Engine::Tree BuildUpperFront()
{
    auto upper = std::make_unique<Engine::Object>("Upper front");
    // Two solids share the material of the top: the band behind the sign and the cornice above the
    // upper floor.
    upper->Attach(Painted("Top", StoreSurface::ExteriorTop, WithoutShadow({
        {.position = {kMiddle, (kLintel + kFascia) / 2, kFront}, .size = {kWidth, kFascia - kLintel, 0.5f}, .rounding = 0.03f},
        {.position = {kMiddle, kEaves + 0.42f, kFront + 0.25f}, .size = {kWidth + 0.5f, 0.62f, 1.1f}, .rounding = 0.03f}})));
    // Extended upwards by 0.12 m so that it reaches 1 cm into the cornice, which begins 0.11 m
    // above the eaves.
    upper->Attach(Painted("Wall", StoreSurface::ExteriorWall,
                          WithoutShadow({{.position = {kMiddle, (kFascia + kEaves) / 2 + 0.06f, kFront + 0.3f},
                                          .size = {kWidth, kEaves - kFascia + 0.12f, 0.6f}, .rounding = 0.02f}})));
    Solids trim{{.position = {kMiddle, kLintel + 0.02f, kFront - 0.02f}, .size = {kWidth, 0.12f, 0.58f}, .rounding = 0.04f,
                 .colour = kFrame},
                {.position = {kMiddle, kFascia + 0.03f, kFront - 0.05f}, .size = {kWidth, 0.16f, 0.66f}, .rounding = 0.05f,
                 .colour = kFrame},
                {.position = {kMiddle, kEaves + 0.06f, kFront + 0.12f}, .size = {kWidth + 0.2f, 0.16f, 0.8f}, .rounding = 0.05f,
                 .colour = kFrame}};
    Engine::Tree windows = Thing("Windows", {});
    // The reference stays valid after `windows` is moved into the tree below, since only the
    // ownership changes and not the object.
    auto& panes = *windows->Add<WindowPanes>();
    windows->SetLocalEuler({0, 180, 0}); // panes look along +z
    constexpr int kWindows = 10;
    for (int i = 0; i < kWindows; ++i)
    {
        // Each window sits in the middle of its tenth of the width: the first at 1/20, the last at
        // 19/20.
        const float x = kStoreLeftEnd + kWidth * (float(i) + 0.5f) / kWindows, y = kFascia + 1.56f;
        constexpr glm::vec2 kPane{1.3f, 1.6f};
        Append(trim, WindowFrame(kPane, kFrame), {x, y, kFront}, 180);
        // The half turn of the parent reverses x and z, so both are given with the opposite sign.
        // A pane at -x and 0.04 - kFront ends up at x and kFront - 0.04, just outside the wall.
        // The frames go into the unturned trim and are turned one by one instead.
        panes.Add({-x, y, 0.04f - kFront}, kPane, WindowPanes::Behind(i * 2 % 3), kFrame);
        Append(trim, FlowerBox(i * 3, 1.5f, 0.28f, 0.22f), {x, y - 1.02f, kFront - 0.16f});
        // Shutters beside the window, from 0.77 to 1.19 m off its middle, while the pane itself
        // ends at 0.65.
        for (const float side : {-1.0f, 1.0f})
            trim.push_back({.position = {x + side * 0.98f, y, kFront - 0.01f}, .size = {0.42f, 1.7f, 0.06f}, .rounding = 0.02f,
                            .colour = 0x3BA99C});
    }
    upper->Attach(Thing("Trim", WithoutShadow(std::move(trim))));
    upper->Attach(std::move(windows));
    upper->Attach(BuildRoof());
    return upper;
}

/// These close the front between the last windows and the neighbours.
Engine::Tree BuildPiers()
{
    Solids piers;
    // Each is 0.4 m wide, the distance by which the front is longer than the sales floor at either
    // end. The empty colour is replaced when the wall is painted.
    for (const Bay& pier : {Bay{kStoreLeftEnd, kSalesFloor.left}, Bay{kSalesFloor.right, kStoreRightEnd}})
        piers.push_back(Block({(pier.left + pier.right) / 2, kLintel / 2, kFront + 0.04f}, {pier.right - pier.left, kLintel, 0.3f}, 0, {}));
    return Painted("Piers", StoreSurface::ExteriorWall, WithoutShadow(std::move(piers)));
}

/// Lamps on swan-necks light the sign.
Solids SignLamps()
{
    Solids lamps;
    for (int i = 0; i < 4; ++i)
    {
        // Four lamps 1.9 m apart and centred on the door: at -2.85, -0.95, 0.95 and 2.85 from it.
        const float x = kDoorMiddle + (float(i) - 1.5f) * 1.9f, y = kFascia + 0.2f, z = kFront - 0.3f;
        // The neck consists of two pills that meet at its highest point; the second one slopes
        // down and ends inside the shade.
        lamps.push_back(Pill({x, y, z + 0.1f}, {x, y + 0.28f, z - 0.3f}, 0.018f, 0x3F5B58));
        lamps.push_back(Pill({x, y + 0.28f, z - 0.3f}, {x, y + 0.16f, z - 0.52f}, 0.018f, 0x3F5B58));
        lamps.push_back({.shape = Shape::Cone, .position = {x, y + 0.08f, z - 0.56f}, .size = {0.3f, 0.2f, 0.3f}, .colour = 0x3F5B58,
                         .gloss = 0.4f});
        lamps.push_back({.shape = Shape::Ball, .position = {x, y - 0.01f, z - 0.56f}, .size = {0.17f, 0.12f, 0.17f}, .colour = 0xFFF3CF,
                         .glow = 1.3f});
    }
    return lamps;
}

/// Nobody walks through glass; above the door the wall is closed.
void AddColliders(Engine::Object& front)
{
    Engine::Object* glass = front.AddChild("Front colliders");
    glass->SetLayer(Engine::kLayerWall);
    glass->tag = "IgnoreWallArea"; // nothing hangs on it
    // Takes edges in store coordinates and turns them into the size and middle that a collider
    // needs. All boxes sit on one object, so they share its layer and tag.
    const auto box = [&](float left, float right, float bottom, float top, float from, float to) {
        glass->Add<Engine::BoxCollider>(glm::vec3(right - left, top - bottom, to - from),
                                        glm::vec3((left + right) / 2, (bottom + top) / 2, (from + to) / 2)); };
    // Full height on both sides of the door, then the piece above it. The passage itself stays
    // free.
    box(kStoreLeftEnd, kDoorway.left, 0, kCeiling, kFront, kFront + 0.2f);
    box(kDoorway.right, kStoreRightEnd, 0, kCeiling, kFront, kFront + 0.2f);
    box(kDoorway.left, kDoorway.right, kLintel - 0.25f, kCeiling, kFront, kFront + 0.2f);
    // The low stage behind the glass is blocked as far as it reaches into the store, so nobody
    // walks among the goods on show.
    box(kStoreLeftEnd, kDoorway.left, 0, kSill, kFront, kStageEnd);
    box(kDoorway.right, kStoreRightEnd, 0, kSill, kFront, kStageEnd);
}
}

// Puts the front together and fills in the members of parts that belong to it. Those pointers
// don't own anything and are valid only as long as the returned tree exists.
Engine::Tree BuildStoreFront(StoreParts& parts)
{
    auto front = std::make_unique<Engine::Object>("Store front");
    const std::vector<Bay> bays = Bays();
    // Index of the first bay that is still boarded up, which is also the number of open ones.
    const size_t open = bays.size() - kShopStrips.size();
    for (size_t i = 0; i < bays.size(); ++i)
    {
        const glm::vec3 at((bays[i].left + bays[i].right) / 2, 0, kFront);
        // Boarded bays get a complete window with its light as well, so nothing has to be built
        // when their boards go.
        Place(*front, BuildWindow(bays[i], int(i)), at)->Add<Engine::LampLight>(WindowLight(bays[i], 1));
        const float width = bays[i].right - bays[i].left - 0.12f;
        Solids awning;
        // Bays aren't sorted from left to right, as the strips come last. Counting those further
        // left gives the true position, so that the two awning colours alternate along the street.
        const auto onTheLeft = std::ranges::count_if(bays, [&](const Bay& other) { return other.left < bays[i].left; });
        // Turned by half so that it hangs out over the pavement.
        Append(awning, Awning(width, onTheLeft % 2 ? kBrand : Colour(0x3BA99C)), {0, kLintel - 0.02f, -0.2f}, 180);
        Place(*front, Thing("Awning", std::move(awning)), at);
        if (i < open) continue;
        Engine::Object* boards = Place(*front, BuildBoards(bays[i], int(i)), at);
        // The negative share cancels the light of the window behind. It belongs to the boards, so
        // it goes together with them.
        boards->Add<Engine::LampLight>(WindowLight(bays[i], -1)); // no light comes through them
        // The same index as in kShopStrips, so shopBlocks must have an entry for each strip.
        parts.shopBlocks[i - open].walls.push_back(boards);
    }
    front->Attach(BuildPiers());
    front->Attach(BuildDoorway());
    AddGate(*front, parts);
    front->Attach(BuildUpperFront());
    // Centred in the band between lintel and fascia, 0.34 m out from the front.
    Engine::Object* sign = Place(*front, BuildStoreSign(), {kDoorMiddle, (kLintel + kFascia) / 2 + 0.04f, kFront - 0.34f});
    parts.sign = sign->Get<StoreSign>();
    front->Attach(Thing("Sign lamps", WithoutShadow(SignLamps())));
    AddColliders(*front);
    const Solids forecourt = GroundMarking({kForecourt.Width(), kForecourt.Depth()}, GroundMark::Taken, {});
    parts.forecourtMark = Place(*front, Thing("Room for decorations", forecourt), kForecourt.Centre());
    // Hidden until something shows it through parts.
    parts.forecourtMark->SetActive(false);

    // An invisible object that only marks the passage. Its trigger stands on the ground, 2.6 m
    // high around a middle at 1.3, and is as wide as the doorway.
    Engine::Object* door = front->AddChild("Door");
    door->SetLocalPosition({kDoorMiddle, 1.3f, kDoorway.Centre().z});
    door->SetLayer(Engine::kLayerNoPlacing); // and taps pass through it
    door->Add<Engine::BoxCollider>(glm::vec3(kDoorWidth, 2.6f, 1.2f))->SetTrigger(true);
    parts.door = door;
    return front;
}
}
