/*
 * Assembles the street: ground, houses on both sides, furniture, cars, delivery places and distant
 * scenery, plus the colliders that carry and stop the player. BuildStreet attaches the parts to
 * one root, and they line up through shared constants for kerbs, house fronts and doorway. Small
 * helpers return solids around their own origin, which are then wrapped into an object and set in
 * place. The visible ground and the colliders under it are built separately from the same
 * constants. AddHouses also hands back pointers to the buildings that share one plot.
 */
#include "game/models/street/Street.h"
#include "engine/text/Texts.h"
#include "engine/visual/LampLight.h"
#include "game/foundation/types/Places.h"
#include "game/models/street/Greenery.h"
#include "game/models/street/Houses.h"
#include "game/models/street/PlayYard.h"
#include "game/models/street/Store.h"
#include <span>

namespace Marrowby
{
using namespace Places;

namespace
{
// Scenery spans the seen width, which is separate from the stretch between kStreetLeft and
// kStreetRight where the player is held.
constexpr float kSeenWidth = kSeenRight - kSeenLeft, kSeenMiddle = (kSeenLeft + kSeenRight) / 2;
constexpr float kKerbOut = 0.2f; // how far the kerbstones stand out over the road
constexpr Colour kPaving = 0xEFDDC0, kKerbStone = 0xFAF0DD, kRoad = 0x8E8799, kPaint = 0xFFF9EA, kIron = 0x3F5B58;

// Seen from above, z grows from the house fronts across the street over the far kerb, the road and
// the near kerb to the store front. This part is only looked at; BuildStreetColliders makes it
// walkable.
Engine::Tree BuildGround()
{
    const Picture slabs({.ground = kPaving,
                         .marks = {Picture::Tiles{.columns = 3, .rows = 4, .joint = 0xDCC6A3, .jointWidth = 0.011f, .shift = 0.5f,
                                                  .variation = 0.035f}}});
    // Here front is the smaller z, since the depth is back - front and must be positive. The slab
    // is 0.4 thick around -0.2, so its top lies at 0, the height of the pavement colliders.
    const auto pavement = [&](float front, float back) {
        return Solid{.position = {kSeenMiddle, -0.2f, (front + back) / 2}, .size = {kSeenWidth, 0.4f, back - front}, .rounding = 0,
                     .colour = kPaving, .gloss = 0.03f, .picture = slabs, .repeat = 2.4f}; };
    // The far pavement reaches 0.2 behind the house fronts, so no slit opens at the foot of the
    // walls. The road sits lower or higher by kRoadHeight alone, because its middle is 0.2 below
    // that height.
    Solids ground{pavement(kKerb, kDoorway.front), pavement(kHouseFronts - 0.2f, kFarKerb),
                  {.position = {kSeenMiddle, kRoadHeight - 0.2f, (kKerb + kFarKerb) / 2}, .size = {kSeenWidth, 0.4f, kKerb - kFarKerb},
                   .rounding = 0, .colour = kRoad, .gloss = 0.05f}};
    constexpr float kWide = 0.24f;
    // Each stone stands kKerbOut over the road and laps 0.04 over the paving. Its top is at 0.01,
    // just above the paving, so the two surfaces never share a plane.
    for (const float z : {kKerb - kKerbOut + kWide / 2, kFarKerb + kKerbOut - kWide / 2})
        ground.push_back({.position = {kSeenMiddle, -0.09f, z}, .size = {kSeenWidth, 0.2f, kWide}, .rounding = 0.04f,
                          .colour = kKerbStone});

    // Paint is 0.012 thick around this height: its lower face is sunk 0.002 into the road and its
    // top stands 0.01 above it, which keeps the surfaces from flickering.
    const float middle = (kKerb + kFarKerb) / 2, paint = kRoadHeight + 0.004f;
    for (float x = kSeenLeft + 1; x < kSeenRight; x += 4.2f)
    {
        // A dash is 2 long, so one whose middle is 3 away ends 2 from the doorway's centre, clear
        // of the crossing, which reaches 1.5.
        if (std::abs(x - kDoorway.Centre().x) < 3) continue; // people cross there
        ground.push_back({.position = {x, paint, middle}, .size = {2, 0.012f, 0.14f}, .rounding = 0, .colour = kPaint});
    }
    // The crossing lies in line with the doorway. Bars are 0.5 deep every 0.98, and the first
    // begins 0.5 from the far kerb, beyond the kerbstone that stands out 0.2.
    for (float z = kFarKerb + 0.75f; z < kKerb - 0.3f; z += 0.98f)
        ground.push_back({.position = {kDoorway.Centre().x, paint, z}, .size = {3, 0.012f, 0.5f}, .rounding = 0, .colour = kPaint});
    for (const glm::vec2 at : {glm::vec2(-7.4f, -5.1f), glm::vec2(12, -8.3f)})
        ground.push_back({.shape = Shape::Cylinder, .position = {at.x, paint, at.y}, .size = {0.8f, 0.02f, 0.8f}, .colour = 0x6F6A7C,
                          .gloss = 0.4f});
    return Thing("Ground", std::move(ground));
}

// The solids only make the ball look lit; the light on the ground comes from the component that
// AddFurniture adds. The seed must not be negative, because it takes part in an array index.
Solids StreetLamp(int seed)
{
    Solids lamp{{.shape = Shape::Cylinder, .position = {0, 0.14f, 0}, .size = {0.34f, 0.28f, 0.34f}, .colour = kIron, .gloss = 0.3f},
                Pill({0, 0.1f, 0}, {0, 3.3f, 0}, 0.05f, kIron),
                {.shape = Shape::Ball, .position = {0, 0.36f, 0}, .size = {0.2f, 0.16f, 0.2f}, .colour = kIron, .gloss = 0.3f},
                Pill({-0.42f, 2.75f, 0}, {0.42f, 2.75f, 0}, 0.025f, kIron),
                {.shape = Shape::Cylinder, .position = {0, 3.4f, 0}, .size = {0.26f, 0.1f, 0.26f}, .colour = kIron, .gloss = 0.3f},
                {.shape = Shape::Ball, .position = {0, 3.64f, 0}, .size = {0.44f, 0.46f, 0.44f}, .colour = 0xFFF3CF, .glow = 1.2f},
                {.shape = Shape::Cone, .position = {0, 3.95f, 0}, .size = {0.5f, 0.24f, 0.5f}, .colour = kIron, .gloss = 0.3f}};
    constexpr Colour kFlowers[] = {0xFF6F91, 0xFFC93C, 0xFF9A4D, 0xFFFFFF};
    for (const float side : {-0.42f, 0.42f})
    {
        lamp.push_back({.shape = Shape::Ball, .position = {side, 2.42f, 0}, .size = {0.44f, 0.36f, 0.44f}, .colour = 0x6FB84B, .gloss = 0});
        // Six flowers stand 60 degrees apart, alternately at 2.44 and 2.53. With four colours the
        // first two come round again: seed 1 gives the indices 1, 2, 3, 0, 1, 2.
        for (int i = 0; i < 6; ++i)
            lamp.push_back({.shape = Shape::Ball,
                            .position = glm::vec3(side, 0, 0) + Around(kFullTurn * float(i) / 6, 0.17f, 2.44f + 0.09f * float(i % 2)),
                            .size = glm::vec3(0.13f), .colour = kFlowers[(seed + i) % 4]});
    }
    return lamp;
}

// The sitter looks towards +z, as the back is on the -z side.
Solids Bench()
{
    constexpr Colour kWood = 0xD08A4E;
    Solids bench;
    for (int i = 0; i < 3; ++i)
    {
        bench.push_back({.position = {0, 0.46f, -0.15f + 0.16f * float(i)}, .size = {1.7f, 0.05f, 0.14f}, .rounding = 0.02f,
                         .colour = kWood});
        // Only the first two rounds add a slat to the back. The upper one sits 0.03 further
        // behind, following the lean of the rear legs, which run on up to 0.9 to carry it.
        if (i < 2) bench.push_back({.position = {0, 0.68f + 0.17f * float(i), -0.27f - 0.03f * float(i)}, .size = {1.7f, 0.13f, 0.05f},
                                    .rounding = 0.02f, .colour = kWood});
    }
    for (const float side : {-0.72f, 0.72f})
    {
        bench.push_back(Pill({side, 0.03f, 0.18f}, {side, 0.42f, 0.18f}, 0.03f, kIron));
        bench.push_back(Pill({side, 0.03f, -0.18f}, {side, 0.9f, -0.33f}, 0.03f, kIron));
    }
    return bench;
}

// Slot and envelope are on the +z face. The body ends at 0.23 there, and both stand out a little
// further so that they are not swallowed by it.
Solids Letterbox()
{
    return {{.position = {0, 0.62f, 0}, .size = {0.52f, 1.24f, 0.46f}, .rounding = 0.08f, .colour = 0x2F7FD0, .gloss = 0.4f},
            {.shape = Shape::Dome, .position = {0, 1.32f, 0}, .size = {0.56f, 0.24f, 0.5f}, .colour = 0x2F7FD0, .gloss = 0.4f},
            {.position = {0, 1.02f, 0.22f}, .size = {0.36f, 0.06f, 0.06f}, .rounding = 0.02f, .colour = 0x1C4E86},
            {.position = {0, 0.68f, 0.225f}, .size = {0.3f, 0.3f, 0.03f}, .rounding = 0.01f, .colour = 0xFFFFFF,
             .picture = Picture({.ground = 0xFFFFFF, .marks = {Picture::Text{.text = "✉️", .size = {0.8f, 0.8f}}}})}};
}

Solids RoadBarrier(float length)
{
    // The number must be odd: halving it as an integer then gives the middle stripe, and both ends
    // come out orange.
    constexpr int kStripes = 7;
    const float stripe = length / kStripes;
    Solids barrier;
    for (int i = 0; i < kStripes; ++i)
    {
        // For a length of 1.6 a stripe is about 0.229 wide and the indices run from -3 to 3, so
        // the outermost stripes end at 0.8, exactly where the posts stand.
        const float x = stripe * float(i - kStripes / 2);
        for (const float y : {0.55f, 0.95f})
            barrier.push_back(Block({x, y, 0}, {stripe, 0.22f, 0.05f}, 0, i % 2 ? kPaint : Palette::kOrange));
    }
    for (const float x : {-length / 2, length / 2})
    {
        barrier.push_back(Pill({x, 0.05f, 0}, {x, 1.12f, 0}, 0.045f, Palette::kSteel));
        barrier.push_back(Block({x, 0.04f, 0}, {0.22f, 0.08f, 0.5f}, 0.02f, Palette::kDark));
        barrier.push_back(Glowing(Ball({x, 1.22f, 0}, glm::vec3(0.17f), 0xFFC93C), 1.2f));
    }
    return barrier;
}

// The solids use street coordinates rather than the place's own, so the resulting object must be
// attached without an offset.
Engine::Tree BuildDeliveryPlace(const Area& place)
{
    constexpr Colour kMarking = 0xFFC93C;
    constexpr float kLine = 0.1f;
    const glm::vec3 middle = place.Centre();
    Solids marking;
    // These two lines are longer by one line width, half at each end, which fills the corners
    // where the side lines meet them.
    for (const float z : {place.front, place.back})
        marking.push_back({.position = {middle.x, 0.004f, z}, .size = {place.Width() + kLine, 0.014f, kLine}, .rounding = 0,
                           .colour = kMarking});
    for (const float x : {place.left, place.right})
        marking.push_back({.position = {x, 0.004f, middle.z}, .size = {kLine, 0.014f, place.Depth()}, .rounding = 0, .colour = kMarking});
    // Slanted dashes along both sides. They are 0.002 thinner than the frame, so their tops stay
    // 0.001 below its surface where they touch it.
    for (const float x : {place.left + 0.28f, place.right - 0.28f})
        for (int i = 0; i < 4; ++i)
            marking.push_back({.position = {x, 0.004f, place.front + 0.3f + 0.43f * float(i)}, .size = {0.52f, 0.012f, 0.09f},
                               .rotation = Engine::FromEuler({0, 35, 0}), .rounding = 0, .colour = kMarking});
    // The sign stands beside the place: what falls from above must not land on it.
    // Its post ends below the board, which is read from both sides.
    const glm::vec3 foot(place.right + 0.45f, 0, place.front + 0.1f);
    marking.push_back(Pill(foot, foot + glm::vec3(0, 1.68f, 0), 0.035f, Palette::kPaper));
    marking.push_back({.position = foot + glm::vec3(0, 2.1f, 0), .size = {0.86f, 0.86f, 0.05f}, .rounding = 0.02f,
                       .colour = 0xFFFFFF, .glow = 1,
                       .picture = Picture({.ground = 0x2F7FD0, .marks = {
                           Picture::Text{.text = "📦", .at = {0.5f, 0.4f}, .size = {0.6f, 0.52f}},
                           Picture::Text{.text = Engine::LiveTerm("SignDeliveries"), .at = {0.5f, 0.82f}, .size = {0.84f, 0.2f}}}})});
    Engine::Tree tree = Thing("Delivery place", std::move(marking));
    // The collider needs a child of its own at the foot of the sign, because the parent's origin
    // is the street's. The child has no solids, and the painted lines stay free to walk over.
    MakeSolid(*Place(*tree, Thing("Post", {}), foot), Engine::kLayerObstacle, {0.1f, 2.3f, 0.1f});
    return tree;
}

/// Wall to wall from one x to the other, so that no gap shows what lies behind: the houses share the length by their widths.
void AddHouseRow(Engine::Object& street, std::vector<House> houses, float from, float to, bool isBesideStore)
{
    // The houses come as a copy, so their widths can be changed here. Only the proportions between
    // the widths count, not their sum.
    float widths = 0;
    for (const House& house : houses) widths += house.width;
    // From 10 to -15 with widths 8 and 12 the stretch is -25 / 20 = -1.25. The steps are -10 and
    // -15, which puts the middles at 5 and -7.5 and makes the houses 10 and 15 wide.
    const float stretch = (to - from) / widths; // negative towards the left
    for (House& house : houses)
    {
        const float step = house.width * stretch;
        house.width = std::abs(step);
        house.castsShadow = !isBesideStore;
        // A house is placed by its middle, hence half a step. The row beside the store is turned
        // round to face the road from the other side.
        Place(street, BuildHouse(house), {from + step / 2, 0, isBesideStore ? kDoorway.front : kHouseFronts}, isBesideStore ? 180 : 0);
        from += step;
    }
}

// Each list is ordered from the middle of the street outwards, as the rows start at the play yard,
// the shared plot or the store and end where the view ends. Adding a house narrows all others in
// its row.
void AddHouses(Engine::Object& street, AcrossTheStreet& across)
{
    using Roof = House::Roof;
    // The plot begins at the right edge of the booth, and the second row begins where the plot
    // ends, so a change of its width moves both.
    constexpr float kSharedPlace = PlayYard::kBooth.right + kSharedPlaceWidth / 2; // its middle
    AddHouseRow(street, {
        {.name = "Café", .width = 7.6f, .wall = 0xFFF0D0, .accent = 0xC0473B, .roof = Roof::Flat,
         .shop = "SignCafe", .emoji = "☕", .goods = {"☕", "🍰", "🥐", "🍪"},
         .seed = 9},
        {.name = "Mint house", .wall = 0xBCE3C5, .accent = 0xF2A63B, .seed = 4},
        {.name = "Bakery", .width = 7.6f, .storeys = 1, .wall = 0xFFD3B0, .accent = 0xD98324, .roof = Roof::Terrace, .shop = "SignBakery",
         .emoji = "🥐", .goods = {"🥐", "🍞", "🥨", "🥖"}, .seed = 3},
        {.name = "Blue house", .width = 7.2f, .wall = 0xA9D8EA, .roofing = 0x56749A, .accent = 0xE8734F, .seed = 2},
        {.name = "Flower shop", .width = 7.4f, .storeys = 1, .wall = 0xFFE9D2, .roofing = 0xD46A4A, .accent = 0x6CB25A,
         .shop = "SignFlowers",
         .emoji = "🌷", .goods = {"🌷", "🌻", "💐", "🌹"}, .seed = 5},
        {.name = "Sand house", .width = 7.6f, .wall = 0xF6D58A, .roofing = 0xB5523B, .accent = 0x4C9A8E, .seed = 1}},
        PlayYard::kCourt.left, kSeenLeft, false);
    AddHouseRow(street, {
        {.name = "Rose house", .width = 7.4f, .wall = 0xF7BFB4, .roofing = 0x8A5A78, .seed = 6},
        {.name = "Bookshop", .width = 7.6f, .storeys = 1, .wall = 0xCFE0F5, .roofing = 0x4E6E96, .accent = 0x8A5BC7, .shop = "SignBooks",
         .emoji = "📚", .goods = {"📕", "📗", "📚", "📘"}, .seed = 7},
        {.name = "Yellow house", .width = 7.4f, .wall = 0xFFDF91, .accent = 0x3BA99C, .roof = Roof::Terrace, .seed = 8},
        {.name = "Barber", .width = 7.6f, .storeys = 1, .wall = 0xE8F0D2, .roofing = 0xB5523B, .accent = 0x2F7FD0, .shop = "SignBarber",
         .emoji = "💈", .goods = {"🧴", "✂️", "🪒", "🧢"}, .seed = 10},
        {.name = "Peach house", .width = 10, .storeys = 1, .wall = 0xFFD3B0, .roofing = 0x56749A, .seed = 17}},
        kSharedPlace + kSharedPlaceWidth / 2, kSeenRight, false);
    AddHouseRow(street, {
        {.name = "Toy shop", .wall = 0xF7BFB4, .accent = 0x4C9A8E,
         .shop = "SignToys", .emoji = "🧸", .goods = {"🧸", "🚂", "🪀", "🪁"}, .seed = 11},
        {.name = "Green house", .wall = 0xCFE6B8, .roofing = 0x56749A, .accent = 0xE8734F, .seed = 12},
        {.name = "Pizzeria", .storeys = 1, .wall = 0xFFF0D0, .accent = 0xC0473B,
         .shop = "SignPizza", .emoji = "🍕", .goods = {"🍕", "🥤", "🍝", "🥗"}, .seed = 19},
        {.name = "Sky house", .width = 9, .storeys = 1, .wall = 0xA9D8EA, .roof = Roof::Flat, .seed = 20}},
        kStoreLeftEnd, kSeenLeft, true);
    AddHouseRow(street, {
        {.name = "Ice cream shop", .wall = 0xB9DDF0, .roofing = 0xB5523B, .accent = 0xF2843A,
         .shop = "SignIceCream", .emoji = "🍦", .goods = {"🍦", "🍨", "🍧", "🍭"},
         .seed = 13},
        {.name = "Honey house", .wall = 0xFFE2A6, .accent = 0x8A5BC7, .seed = 14},
        {.name = "Music shop", .storeys = 1, .wall = 0xF7BFB4, .roofing = 0x8A5A78,
         .shop = "Music", .emoji = "🎸", .goods = {"🎸", "🎺", "🥁", "🎹"}, .seed = 22},
        {.name = "Sage house", .width = 9, .storeys = 1, .wall = 0xBCE3C5, .roof = Roof::Flat, .seed = 23}},
        kStoreRightEnd, kSeenRight, true);

    auto place = std::make_unique<Engine::Object>("Across the street");
    // Both buildings stand on the same spot under one parent, so only one may be active at a time.
    // The arcade is shown first.
    Engine::Object* buildings = place->AddChild("Buildings");
    across.oldArcade = buildings->Attach(BuildOldArcade());
    // The pointers in across do not own anything; the street's tree does, and they must not be
    // used once it is gone.
    across.clothingShop = buildings->Attach(BuildClothingShop());
    across.clothingShop->SetActive(false);
    // The group is moved as a whole after it is filled, so both buildings keep the same position
    // relative to it.
    across.place = Place(street, std::move(place), {kSharedPlace, 0, kHouseFronts});
}

// Sets up what stands on the pavements and the road. Obstacles get colliders through the first
// helper and cars bring their own, while flowers and barriers are for show: the end walls in
// BuildStreetColliders do the stopping.
void AddFurniture(Engine::Object& street)
{
    // The size is that of the collider, not of the model, and may be much smaller. The reference
    // returned is to the placed object, so a caller can add more to it.
    const auto obstacle = [&](const char* name, Solids solids, const glm::vec3& at, float yaw, const glm::vec3& size) -> Engine::Object& {
        Engine::Tree thing = Thing(name, std::move(solids));
        MakeSolid(*thing, Engine::kLayerObstacle, size);
        return *Place(street, std::move(thing), at, yaw); };

    // Trees, lamps, benches and the letterbox share a narrow strip along each kerb, so check a new
    // x against all of them. The near bench at -9.8, for instance, takes up -10.65 to -8.95
    // between the trees at -13.2 and -6.4.
    constexpr float kNearTrees[] = {-33, -21, -13.2f, -6.4f, 12.2f, 20, 34};
    constexpr float kFarTrees[] = {-30.5f, -22.7f, -15, 11, 18.4f, 26, 33.6f};
    constexpr float kNearLamps[] = {-17, -3.4f, 10.2f, 24}, kFarLamps[] = {-26.5f, -11, 1.8f, 14.8f, 30};
    // One counter runs through everything planted: trees get 1 to 14, lamps 15 to 23 and flower
    // boxes 24 to 31. An extra tree therefore changes the look of all that follows.
    int seed = 0;
    const auto row = [&](std::span<const float> places, float z, auto&& put) {
        for (const float x : places) put(glm::vec3(x, 0, z), ++seed); };
    // The collider is only 0.2 wide, so one can walk under the crown and is stopped by the trunk
    // alone.
    const auto tree = [&](const glm::vec3& at, int kind) {
        obstacle("Tree", StreetTree(kind, 4.2f + 0.9f * Variation(kind)), at, 0, {0.2f, 2, 0.2f}); };
    using Pools = std::vector<Engine::LampLight::Pool>;
    // The main collider follows the slim post. A child carries a second one, wider but only 0.42
    // high, for the foot.
    const auto lamp = [&](const glm::vec3& at, int kind) {
        Engine::Object& post = obstacle("Lamp", StreetLamp(kind), at, 0, {0.12f, 3, 0.12f});
        MakeSolid(*post.AddChild("Foot"), Engine::kLayerObstacle, {0.3f, 0.42f, 0.3f});
        post.Add<Engine::LampLight>(Pools{{.half = glm::vec2(0.2f), .soft = 3, .strength = 0.6f}}); };
    row(kNearTrees, kKerb + 1, tree);
    row(kFarTrees, kFarKerb - 0.9f, tree);
    row(kNearLamps, kKerb + 0.5f, lamp);
    row(kFarLamps, kFarKerb - 0.5f, lamp);
    // Benches are not turned, so all look towards +z: these have the road behind them, while those
    // on the far side look across it.
    for (const float x : {-9.8f, 16.0f}) obstacle("Bench", Bench(), {x, 0, kKerb + 0.8f}, 0, {1.7f, 0.9f, 0.55f});
    for (const float x : {-18.6f, 22.3f}) obstacle("Bench", Bench(), {x, 0, kFarKerb - 0.7f}, 0, {1.7f, 0.9f, 0.55f});
    obstacle("Letterbox", Letterbox(), {-4.6f, 0, kKerb + 0.55f}, 0, {0.52f, 1.4f, 0.46f});

    // Flowers show where the pavements end for the player. Other people walk on between them.
    struct Bed { float z, length; };
    // Turned by 90 degrees, the boxes run along z. The second and third leave 0.2 between them,
    // but from 1.25 to 3.65 the way is open for passers-by. All stand just behind the inner faces
    // of the end walls.
    for (const float x : {kStreetLeft - 0.3f, kStreetRight + 0.3f})
        for (const Bed bed : {Bed{-11.2f, 1}, Bed{-1.8f, 1.9f}, Bed{0.3f, 1.9f}, Bed{4.6f, 1.9f}})
            Place(street, Thing("Flowers", FlowerBox(++seed, bed.length, 0.5f, 0.5f)), {x, 0, bed.z}, 90);
    // So do barriers on the road; the courier rides between them.
    for (const float x : {kStreetLeft - 0.3f, kStreetRight + 0.3f})
        for (const float z : {kKerb - 1.15f, kFarKerb + 1.25f}) Place(street, Thing("Barrier", RoadBarrier(1.6f)), {x, kRoadHeight, z}, 90);

    // The flag far picks the kerb and with it the direction, so cars on opposite sides point
    // opposite ways.
    struct Parked { CarKind kind; Colour colour; const char* plate; float x; bool far; };
    constexpr Parked kCars[] = {{CarKind::Small, 0xE8564A, "SUN 11", -12.5f, true}, {CarKind::Van, 0xFFE3B0, "BUN 22", -19.5f, true},
                                {CarKind::Small, 0x3FA7D6, "SKY 05", 13.6f, true}, {CarKind::Small, 0xF7B32B, "BEE 77", -14.6f, false}};
    for (const Parked& car : kCars)
    {
        // A car is 1.72 wide, so at 1.2 from the kerb its body keeps 0.34 away from it, and 0.14
        // from the kerbstone that stands out 0.2.
        const glm::vec3 place(car.x, kRoadHeight, car.far ? kFarKerb + 1.2f : kKerb - 1.2f);
        Place(street, BuildCar(car.kind, car.colour, car.plate), place, car.far ? 90 : -90);
    }
}

/// Closes the street from house to house, seen from +z: a hedge with a gate, trees behind it, and hills behind those.
Solids Park(int seed)
{
    // The park is 2 wider than the street between the fronts, so it laps behind the houses at both
    // sides. What the gate leaves is split evenly between two hedges; a width of 20 would give 8.2
    // each.
    constexpr float kWide = kDoorway.front - kHouseFronts + 2, kGate = 3.6f, kHedge = (kWide - kGate) / 2;
    Solids park{Block({0, -0.1f, -1}, {kWide, 0.24f, 5}, 0, kPaving), Block({0, 1.6f, -7}, {kWide * 2, 3.6f, 1}, 0.3f, 0x6AA94C, 0),
                Block({0, -0.1f, -5.5f}, {kWide * 2, 0.24f, 4}, 0, 0x9CCB6B, 0)};
    for (const float side : {-1.0f, 1.0f})
    {
        // The middle lies halfway between the gate's edge and the park's edge. With the same width
        // of 20 that is 5.9, and the hedge runs from 1.8 to 10.
        Append(park, Hedge(seed, kHedge, 1.5f, 1.2f), {side * (kGate + kHedge) / 2, 0, 0});
        // A gatepost is centred on the edge of the gate and covers the end of the hedge.
        park.push_back(Block({side * kGate / 2, 1.7f, 0.4f}, {0.7f, 3.4f, 0.7f}, 0.06f, kKerbStone));
        // The two hills differ in distance, height and colour: the left one is 10 high at -48, the
        // right one 16 high at -36.
        park.push_back(Part(Shape::Dome, {side * 17, 6, -42 + side * 6}, {60, 13 + side * 3, 30}, side < 0 ? 0xA8D68A : 0xBBDFA0, 0));
    }
    // The board spans the gate and rests across the posts, which end at 3.4. The last number is
    // its width over its height, 4.5 / 1.1, and has to follow a change of either.
    park.push_back({.position = {0, 3.5f, 0.8f}, .size = {kGate + 0.9f, 1.1f, 0.12f}, .rounding = 0.05f, .colour = kIron, .glow = 1,
                    .picture = Engine::Sign(Engine::LiveTerm("SignPark"), "🦆", kIron, 4.1f)});
    // Trees stand at -9.6, -3.2, 3.2 and 9.6. They use four seeds in a row, so two parks differ
    // only if their seeds are far enough apart, as 1 and 8 are.
    for (int i = 0; i < 4; ++i)
        Append(park, StreetTree(seed + i), {(float(i) - 1.5f) * 6.4f, 0, -4.5f}, glm::quat(1, 0, 0, 0), 1.7f + 0.5f * Variation(seed + i));
    return park;
}

/// What is seen above the houses and at both ends of the street: few solids, far away.
Engine::Tree BuildDistance()
{
    Solids distance;
    // A park is built to be seen from +z, so it is turned by 90 degrees at the left end and by -90
    // at the right to look into the street.
    Append(distance, Park(1), {kSeenLeft, 0, kParkGate}, 90);
    Append(distance, Park(8), {kSeenRight, 0, kParkGate}, -90);
    // A balloon stands above the roofs on every fine day. Its stripes are flat balls that cross each other.
    const glm::vec3 balloon(-19, 25, -62);
    // Steps of 30 degrees up to 150 are enough, because a ball looks the same after half a turn.
    // Each ball shows on two opposite sides.
    for (int i = 0; i < 6; ++i)
        distance.push_back(Turned(Ball(balloon, {8, 9, 5}, i % 2 ? 0xE8564A : 0xF7B32B), {0, 30.0f * float(i), 0}));
    distance.push_back({.position = balloon - glm::vec3(0, 6.4f, 0), .size = {1.5f, 1.2f, 1.5f}, .rounding = 0.2f, .colour = 0xB87A45});
    // The ropes start just inside the basket, whose top is at -5.8, and spread from 0.6 to 1.44
    // until they end inside the balloon, so no loose end is seen.
    for (const float side : {-0.6f, 0.6f})
        distance.push_back(Pill(balloon + glm::vec3(side, -5.9f, 0), balloon + glm::vec3(side * 2.4f, -3.9f, 0), 0.05f, 0x8A5A3A));
    return Thing("Distance", std::move(distance));
}

/// What feet stand on, and where the street ends for the player.
Engine::Tree BuildStreetColliders()
{
    auto ground = std::make_unique<Engine::Object>("Street colliders");
    // The ground goes on for 10 beyond each end of the player's stretch, so there is still a floor
    // under what moves past it.
    const float width = kStreetRight - kStreetLeft + 20, middle = (kStreetLeft + kStreetRight) / 2;
    // A slab is 1 thick and hangs below the given top, so that height is where feet stand.
    const auto slab = [&](float front, float back, float top) {
        ground->Add<Engine::BoxCollider>(glm::vec3(width, 1, back - front), glm::vec3(middle, top - 0.5f, (front + back) / 2)); };
    // The pavements reach out to the edge of the kerbstones and overlap the road there. Feet thus
    // step up where the stone is seen to begin, not kKerbOut behind it.
    slab(kKerb - kKerbOut, kDoorway.front, 0);
    slab(kFarKerb, kKerb, kRoadHeight);
    slab(kHouseFronts - 1, kFarKerb + kKerbOut, 0);

    // The walls sit on a child because the layer is set for a whole object, and the ground must
    // not become an obstacle.
    Engine::Object* ends = ground->AddChild("Ends");
    ends->SetLayer(Engine::kLayerObstacle);
    // Each wall is 1 thick and centred 0.5 outside, so its inner face lies exactly at kStreetLeft
    // or kStreetRight. It reaches 2 past the fronts on both sides, leaving no way round.
    for (const float x : {kStreetLeft - 0.5f, kStreetRight + 0.5f})
        ends->Add<Engine::BoxCollider>(glm::vec3(1, 12, kDoorway.front - kHouseFronts + 4),
                                       glm::vec3(x, 6, (kDoorway.front + kHouseFronts) / 2));
    return ground;
}
}

// The front is towards +z and the wheels touch the ground at 0, so a car is placed at the height
// of the road. Car and van share all the code and differ in a few measures, the side windows and
// the van's signs.
Engine::Tree BuildCar(CarKind kind, Colour colour, std::string plate)
{
    const bool van = kind == CarKind::Van;
    const float length = van ? 4.5f : 3.7f, wide = 1.72f, top = van ? 2.05f : 1.5f;
    const float cabin = van ? 3.5f : 2.2f, cabinAt = van ? -0.4f : -0.2f;
    const Colour glass = 0x8FCDEB, dark = 0x3B3A48, light = Mix(colour, 0xFFFFFF, 0.25f);
    const float waist = 0.86f, window = waist + 0.27f, cabinFront = cabinAt + cabin / 2, cabinBack = cabinAt - cabin / 2;
    // The cabin begins 0.24 below the waist, at 0.62, and so sinks into the body, which reaches up
    // to 0.9. This hides its rounded lower edge.
    Solids car{{.position = {0, 0.57f, 0}, .size = {wide, 0.66f, length}, .rounding = 0.27f, .colour = colour, .gloss = 0.6f},
               {.position = {0, 0.31f, 0}, .size = {wide + 0.02f, 0.17f, length - 0.24f}, .rounding = 0.08f, .colour = dark},
               {.position = {0, (waist + top) / 2 - 0.12f, cabinAt}, .size = {wide - 0.14f, top - waist + 0.24f, cabin}, .rounding = 0.26f,
                .colour = colour, .gloss = 0.6f},
               {.position = {0, window, cabinFront - 0.015f}, .size = {wide - 0.48f, 0.42f, 0.05f}, .rounding = 0.02f, .colour = glass,
                .gloss = 0.9f},
               {.position = {0, window, cabinBack + 0.015f}, .size = {wide - 0.54f, 0.36f, 0.05f}, .rounding = 0.02f, .colour = glass,
                .gloss = 0.9f}};
    for (const float side : {-1.0f, 1.0f})
    {
        for (const float end : {-1.0f, 1.0f})
        {
            // A cylinder stands upright by itself; this turn lays its axis across the car.
            const glm::quat lying = Engine::FromEuler({0, 0, 90});
            const glm::vec3 wheel(side * (wide / 2 - 0.09f), 0.31f, end * length * 0.31f);
            car.push_back({.shape = Shape::Cylinder, .position = wheel, .size = {0.62f, 0.24f, 0.62f}, .rotation = lying,
                           .colour = 0x35323E});
            // The hub is as thick as the tyre and would vanish inside it, so it is moved outwards
            // by 0.03.
            car.push_back({.shape = Shape::Cylinder, .position = wheel + glm::vec3(side * 0.03f, 0, 0), .size = {0.34f, 0.24f, 0.34f},
                           .rotation = lying, .colour = 0xF0EEE6, .gloss = 0.5f});
        }
        car.push_back({.shape = Shape::Ball, .position = {side * 0.58f, 0.64f, length / 2 - 0.07f}, .size = {0.3f, 0.24f, 0.2f},
                       .colour = 0xFFF7DC, .gloss = 0.9f, .glow = 1.05f});
        car.push_back({.position = {side * 0.66f, 0.66f, -length / 2 + 0.05f}, .size = {0.24f, 0.2f, 0.12f}, .rounding = 0.05f,
                       .colour = 0xE5484D, .gloss = 0.8f});
        car.push_back({.shape = Shape::Ball, .position = {side * (wide / 2 + 0.04f), 0.98f, cabinFront - 0.2f},
                       .size = {0.16f, 0.15f, 0.12f}, .colour = light, .gloss = 0.6f});
        car.push_back({.position = {side * (wide / 2 + 0.002f), 0.74f, -0.1f}, .size = {0.03f, 0.04f, 0.2f}, .rounding = 0.012f,
                       .colour = light});
        // The back of a van has no windows.
        const float windows = cabin - 0.5f, pane = van ? 0.95f : windows / 2 - 0.05f;
        // Panes are set from the front, beginning 0.25 behind the cabin's edge. A car's cabin
        // leaves 1.7 for two panes of 0.8 with 0.1 between them, which end 0.25 before the back.
        for (int i = 0; i < (van ? 1 : 2); ++i)
            car.push_back({.position = {side * (wide / 2 - 0.08f), window, cabinFront - 0.25f - pane / 2 - float(i) * (pane + 0.1f)},
                           .size = {0.04f, 0.4f, pane}, .rounding = 0.018f, .colour = glass, .gloss = 0.9f});
    }
    if (van) // what it delivers
    {
        // The sign is measured from the back of the cabin and covers z from -1.7 to -0.2, clear of
        // the side window, which ends at 0.15.
        for (const float side : {-1.0f, 1.0f})
            car.push_back({.position = {side * (wide / 2 - 0.066f), 1.32f, cabinBack + 1.2f}, .size = {1.5f, 0.8f, 0.02f},
                           .rotation = Engine::FromEuler({0, 90, 0}), .rounding = 0.01f, .colour = 0xFFFFFF,
                           .picture = Engine::Sign(Engine::LiveTerm("SignBakery"), "🥐", 0xD98324, 1.9f)});
    }
    // One picture serves both plates, as the text is moved into it and cannot be taken a second
    // time. Its width of 3.2 is the plate's 0.48 / 0.15.
    const Picture number({.ground = 0xFFFFFF, .width = 3.2f,
                          .marks = {Picture::Text{.text = std::move(plate), .size = {0.86f, 0.8f}, .colour = 0x3B3A48}}});
    for (const float end : {-1.0f, 1.0f})
        car.push_back({.position = {0, 0.46f, end * (length / 2 + 0.004f)}, .size = {0.48f, 0.15f, 0.03f}, .rounding = 0.01f,
                       .colour = 0xFFFFFF, .picture = number});
    Engine::Tree tree = Thing(van ? "Van" : "Car", std::move(car));
    // One box as long, wide and high as the car is enough to block the way; the mirrors stick out
    // of it.
    MakeSolid(*tree, Engine::kLayerObstacle, {wide, top, length});
    return tree;
}

// The caller owns the street returned, and acrossTheStreet is filled on the way with pointers into
// it. Parts that already use street coordinates are attached as they are, while the Add functions
// place each piece themselves.
Engine::Tree BuildStreet(AcrossTheStreet& acrossTheStreet)
{
    auto street = std::make_unique<Engine::Object>("Street");
    street->Attach(BuildGround());
    street->Attach(BuildDistance());
    for (const Area& place : kDeliveryPlaces) street->Attach(BuildDeliveryPlace(place));
    AddHouses(*street, acrossTheStreet);
    AddFurniture(*street);
    street->Attach(BuildStreetColliders());
    return street;
}
}
