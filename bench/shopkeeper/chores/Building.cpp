// Furniture: from the pavement to its place.
#include "bench/shopkeeper/Chores.h"
#include "engine/core/Random.h"
#include "game/play/hands/InteractionSystem.h"
#include "game/store/boxes/FixtureBoxes.h"
#include "tests/store/Spots.h"
#include "tests/store/Survey.h"

namespace Marrowby::Chores
{
namespace
{
constexpr float kHeldAhead = 1.5f; // metres, when he looks down
}

bool FetchFurniture(Keeper& keeper)
{
    for (FurnitureBox* box : Survey::BoxesLyingAbout<FurnitureBox>())
    {
        if (Spots::For(*box).empty()) continue;
        keeper.Take(*box);
        return true;
    }
    return false;
}

bool Build(Keeper& keeper)
{
    using Engine::Key;
    const InteractionSystem& hub = InteractionSystem::Get();
    if (hub.IsBuildAssetInHold()) // it didn't fit, or came out of its box by itself: back into the box
    {
        keeper.Press(Key::X);
        keeper.world.Advance(1);
        return true;
    }
    const auto* box = Keeper::Holds<FurnitureBox>();
    if (!box) return false;
    const std::vector<glm::vec3> spots = Spots::For(*box);
    if (spots.empty()) return false;

    // It shows him its front: a rack's faces the street, a counter's the left.
    const glm::vec3 spot = spots[size_t(Engine::Random::Int(0, std::min(int(spots.size()), 2)))];
    const glm::vec3 ahead = box->furnitureType == FurnitureType::Rack ? glm::vec3(0, 0, 1) : glm::vec3(1, 0, 0);
    keeper.WalkTo(spot - kHeldAhead * ahead);
    keeper.world.LookAt(keeper.world.At() + ahead);
    keeper.Press(Key::F);
    keeper.world.Advance(1);
    keeper.Await(fmt::format("room at {:.1f}, {:.1f}", spot.x, spot.z), [&] { return hub.IsBuildAssetInHold() && !hub.isRackColliding; }, 5);
    keeper.Press(Key::E);
    keeper.Await("empty hands", std::not_fn(Keeper::InHands));
    return true;
}
}
