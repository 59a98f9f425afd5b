/*
 * Builds a bag with a two-leaf lid, changes it as it is opened and filled, and builds the golden
 * light for the ground. BuildDeliveryBag names the children "Leaf", "Item points" and "Filled",
 * and the other bag functions look their parts up by these names, so both ends must change
 * together. Opening and filling keep no state: each call sets the parts afresh from its arguments.
 */
#include "game/models/services/DeliveryBagModel.h"
#include "engine/particles/Particles.h"
#include "engine/visual/ModelBounds.h"

namespace Marrowby
{
using Engine::FromEuler;

namespace
{
constexpr Colour kLining = 0xC9E6DE;
constexpr glm::vec3 kSize = kDeliveryBagSize;
constexpr int kProps = 3;

/// Half of the lid, with a handle; both meet in the middle.
Solids Leaf()
{
    // The hinge is at z = 0 and the leaf runs towards +z, so turning the object about its origin
    // swings it like a lid. With a bag 0.42 deep, a leaf is 0.21 long.
    constexpr float kLong = kSize.z / 2;
    const glm::vec3 left(-0.063f, 0.08f, kLong - 0.01f), right(0.063f, 0.08f, kLong - 0.01f);
    return {Block({0, 0, kLong / 2}, {kSize.x, 0.026f, kLong}, 0.012f, Palette::kTeal, 0.25f),
            Block({0, -0.012f, kLong / 2}, {kSize.x - 0.05f, 0.008f, kLong - 0.04f}, 0.003f, kLining, 0.7f),
            Block({0, 0.002f, kLong - 0.014f}, {kSize.x + 0.008f, 0.03f, 0.028f}, 0.013f, Palette::kOrange, 0.3f),
            Pill({-0.09f, 0.01f, kLong - 0.03f}, left, 0.011f, Palette::kDark),
            Pill({0.09f, 0.01f, kLong - 0.03f}, right, 0.011f, Palette::kDark),
            Pill(left, right, 0.013f, Palette::kDark)};
}
}

Engine::Tree BuildDeliveryBag()
{
    constexpr float kWall = 0.026f;
    Solids solids{Glowing(Block({0, kWall / 2, 0}, {kSize.x - kWall, kWall, kSize.z - kWall}, 0.012f, kLining), 0.62f)};
    AppendToSides(solids, kSize, [](float wide, bool isEnd) {
        return Solids{Block({0, kSize.y / 2, -kWall / 2}, {wide, kSize.y, kWall}, 0.012f, Palette::kTeal, 0.25f),
                      Glowing(Block({0, kSize.y / 2, -kWall}, {wide - 0.03f, kSize.y - 0.03f, 0.008f}, 0.003f, kLining),
                              isEnd ? 0.76f : 0.93f),
                      Sticker({0, kSize.y * 0.66f, -kWall - 0.006f}, glm::vec2(0.13f), Engine::Emblem("🛒")),
                      Block({0, kSize.y - 0.012f, -kWall / 2}, {wide + 0.01f, 0.03f, kWall + 0.014f}, 0.014f, Palette::kOrange, 0.3f),
                      Block({0, 0.055f, 0.001f}, {wide - 0.01f, 0.03f, 0.008f}, 0.003f, 0xFFE066, 0.6f),
                      Sticker({0, kSize.y * 0.54f, 0.001f}, glm::vec2(0.25f), Engine::Emblem("🛒"))}; });
    Engine::Tree bag = Thing("Delivery bag", std::move(solids));
    // The leaf at z = -0.21 keeps its direction and the one at +0.21 is turned by 180 degrees, so
    // both reach inwards and meet at z = 0.
    for (const float side : {-1.0f, 1.0f})
        Place(*bag, Thing("Leaf", Leaf()), {0, kSize.y + 0.006f, side * kSize.z / 2}, side < 0 ? 0 : 180);
    Engine::Object* points = bag->AddChild("Item points");
    for (const float z : {0.08f, -0.08f})
        for (const float x : {-0.16f, 0.0f, 0.16f}) points->AddChild("Point")->SetLocalPosition({x, 0.16f, z});
    Engine::Object* filled = bag->AddChild("Filled");
    // Empty and hidden at first. FillDeliveryBag fetches these by index, so there must be exactly
    // kProps of them.
    for (int i = 0; i < kProps; ++i) filled->Attach(Thing("Prop", {}))->SetActive(false);
    return bag;
}

const std::vector<Engine::Object*>& ItemPointsOf(const Engine::Object& bag) { return bag.FindChild("Item points")->Children(); }

void OpenDeliveryBag(Engine::Object& bag, float share)
{
    constexpr float kOpen = 206; // degrees: they hang outside and hide nothing
    // SetLocalEuler replaces the whole rotation, so the yaw from BuildDeliveryBag has to be given
    // again; the sign of z tells which leaf it is.
    for (Engine::Object* child : bag.Children())
        if (child->name == "Leaf") child->SetLocalEuler({-share * kOpen, child->LocalPosition().z < 0 ? 0 : 180, 0});
}

void FillDeliveryBag(Engine::Object& bag, const std::vector<Solids>& units, int wanted)
{
    constexpr int kOfProp = 2, kRow = 3;
    constexpr glm::vec3 kRoom{0.167f, 0.27f, 0.18f}; // for each unit: larger ones would stick out through the lid and the sides
    constexpr float kFloor = 0.11f;                  // raised, so that they show above the rim
    // Rounded up, so that the first unit already shows a prop: 1 of 10 gives (3 + 9) / 10 = 1, 4
    // of 10 gives 2, and 7 of 10 gives all 3. Nothing wanted shows nothing.
    const int packed = int(units.size()), shown = wanted > 0 ? (packed * kProps + wanted - 1) / wanted : 0;
    const int places = std::min(packed, shown * kOfProp); // if there are fewer places than units, each product still gets its share
    const Engine::Object* filled = bag.FindChild("Filled");
    for (int i = 0; i < kProps; ++i)
    {
        Solids prop;
        for (int unit = i * kOfProp; unit < std::min((i + 1) * kOfProp, places); ++unit)
        {
            Solids leaning; // so that the fronts can be read from above
            // The index spreads the places over the whole list: 10 units in 6 places take numbers
            // 0, 1, 3, 5, 6 and 8. It stays below `packed` because `unit` is below `places`.
            Append(leaning, units[size_t(unit * packed / places)], {}, FromEuler({-32, 24 * (Variation(unit + 3) - 0.5f), 0}));
            const Engine::Bounds bounds = Engine::BoundsOf(leaning);
            // Measured after leaning, since the lean changes the height and depth. The tightest
            // axis decides the scale, and the 1 keeps small goods from being blown up.
            const glm::vec3 share = kRoom / bounds.Size(), foot(bounds.Centre().x, bounds.low.y, bounds.Centre().z);
            const float scale = std::min({1.0f, share.x, share.y, share.z});
            // Places 0 to 2 form the row at z = -0.09 and 3 to 5 the one at +0.09. The middle prop
            // therefore has one unit in each row.
            const glm::vec3 at(kRoom.x * float(unit % kRow - 1), kFloor, kRoom.z * (unit < kRow ? -0.5f : 0.5f));
            Append(prop, leaning, at - foot * scale, {1, 0, 0, 0}, scale);
        }
        // A prop past `shown` gets no units, as `places` ends at shown * kOfProp, so its old
        // solids are cleared as well as hidden.
        filled->Child(size_t(i))->Get<Engine::Model>()->SetSolids(std::move(prop));
        filled->Child(size_t(i))->SetActive(i < shown);
    }
}

Engine::Tree BuildBagGlow()
{
    constexpr Colour kGold = 0xFFE066;
    // The disc's underside is 5 mm above the origin, so it doesn't share a plane with the ground.
    Engine::Tree glow = Thing("Bag's glow", WithoutShadow({
        Glowing(Part(Shape::Cylinder, {0, 0.008f, 0}, {1.15f, 0.006f, 1.15f}, kGold.WithAlpha(0.55f)), 1.1f)}));
    glow->AddChild("Stars")->Add<Engine::Particles>(Engine::ParticleEffect{
        .colours = {kGold, Palette::kWhite}, .count = 6, .loops = true, .life = {1.3f, 1.8f}, .size = {0.1f, 0.17f}, .grow = 0.2f,
        .from = {0, 0.35f}, .area = {0.8f, 0.2f}, .drift = {0, 0.55f, 0}});
    return glow;
}
}
