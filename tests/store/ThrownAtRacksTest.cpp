/*
 * Checks that boxes come to rest outside the visible parts of racks, whether they are thrown at
 * them or start inside them. Both tests let physics run for some seconds and then measure the
 * overlap from the rack's model rather than from its colliders, so a collider that is smaller than
 * what is seen shows up as depth.
 */
#include "engine/visual/Model.h"
#include "game/foundation/types/ItemType.h"
#include "game/store/racks/Rack.h"
#include "tests/play/hands/HandsWorld.h"

using namespace Marrowby;

namespace
{
struct ThrownAtRacksTest : HandsWorld
{
    /// How deep the box has sunk into the visible parts of the rack, in metres.
    static float SunkInto(const Engine::Object& rack, const Box& box)
    {
        constexpr int kSteps = 6;
        const Engine::BoxCollider& shape = *box.Collider();
        float deepest = 0;
        for (const Engine::Solid& solid : rack.Get<Engine::Model>()->Solids())
        {
            const float reach = solid.shape == Engine::Shape::Box ? 1 : 0.6f; // round ones don't fill their corners
            for (int i = 0; i < kSteps * kSteps * kSteps; ++i)
            {
                // Turns the counter into one of 216 grid points from corner to corner of the
                // solid: 0 gives -0.5 on all axes, 7 gives (-0.3, -0.3, -0.5) and 215 gives 0.5 on
                // all.
                const glm::vec3 share = glm::vec3(i % kSteps, i / kSteps % kSteps, i / kSteps / kSteps) / (kSteps - 1.0f) - 0.5f;
                const glm::vec3 point = rack.ToWorld(solid.position + solid.rotation * (share * solid.size * reach));
                const glm::vec3 inside = shape.Size() / 2.0f - glm::abs(box.Owner()->ToLocal(point) - shape.Centre());
                // The smallest of the three is the way to the nearest face, and it is negative for
                // a point outside the box. As the maximum starts at 0, a rack that isn't touched
                // yields 0.
                deepest = std::max(deepest, std::min({inside.x, inside.y, inside.z}));
            }
        }
        return deepest;
    }
};
}

TEST_F(ThrownAtRacksTest, WhatIsSeenOfARackStopsBoxes)
{
    using enum RackType;
    using enum VariationType;
    const struct { RackType type; VariationType variation; } racks[] = {
        {VegetableRack, Single}, {VegetableRack, Corner}, {VegetableRack, DisplayDouble}, {Deli, Single}, {Deli, DisplaySingle},
        {Fridge, Single}, {DryRack, Corner}, {DryRack, DisplaySingle}, {Freezer, Single}};
    for (const auto& [type, variation] : racks)
    {
        Engine::Object& rack = *Layout().CreateRack(type, variation, DesignType::Default)->MainTransform();
        rack.SetPosition(kOpenPlace + glm::vec3(0, 0, 2.2f));
        for (const float pitch : {-25.0f, 0.0f, 15.0f})
            for (const float aside : {-0.5f, 0.1f, 0.6f})
            {
                world.Player()->SetPosition(kOpenPlace);
                ProductBox* box = Hold(ItemType::Flour);
                const glm::vec3 eye = world.At() + glm::vec3(0, 1.68f, 0);
                world.LookAt(eye + Engine::FromEuler({pitch, 0, 0}) * glm::vec3(aside, 0, 2.2f));
                world.Advance(0.3);
                Hub().DropClicked();
                world.Advance(3);
                EXPECT_LT(SunkInto(rack, *box), 0.06f) << fmt::format("{} {} at {}, {}", type, variation, pitch, aside);
                Clear(*box);
                world.Frame();
            }
        // The next rack goes to the same place, so this one has to be gone at once.
        rack.DestroyImmediate();
    }
}

TEST_F(ThrownAtRacksTest, ABoxThatWasSavedInsideCratesComesOut)
{
    const Engine::Object& rack = *RackOf(RackType::VegetableRack)->MainTransform();
    for (const float across : {-0.35f, 0.0f, 0.3f})
        for (const float along : {-0.25f, 0.0f, 0.25f})
        {
            // The height is inside the crates, so the box starts in an overlap that a throw
            // wouldn't produce. It gets 6 seconds to work its way out.
            ProductBox* box = BoxAt(ItemType::Flour, rack.ToWorld({across, 0.49f, along}));
            world.Advance(6);
            EXPECT_LT(SunkInto(rack, *box), 0.06f) << across << ", " << along;
            EXPECT_NO_THROW(Take(*box));
            EXPECT_EQ(Hub().interactionPicked, box);
            Clear(*box);
            world.Frame();
        }
}
