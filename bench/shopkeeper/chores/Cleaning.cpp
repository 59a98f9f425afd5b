// Litter and spills.
#include "bench/shopkeeper/Chores.h"
#include "game/player/InteractionSystem.h"
#include "game/store_services/cleaning/Litter.h"
#include "game/store_services/cleaning/Spillage.h"
#include "game/store_services/cleaning/TrashBin.h"
#include "game/store_services/cleaning/TrashManager.h"
#include "game/store_services/cleaning/tools/TrashBag.h"

namespace Marrowby::Chores
{
namespace
{
using Engine::Key;

/// Of the pieces that no cleaner has claimed.
template <class Dirt> Dirt* NearestOf(const DirtEmitter<Dirt>& emitter, const Keeper& keeper)
{
    std::vector<Dirt*> pieces;
    for (const auto& piece : emitter.All())
        if (!piece->IsClaimed()) pieces.push_back(piece.Get());
    const auto distance = [&](const Dirt* piece) { return glm::distance(piece->Owner()->Position(), keeper.world.At()); };
    return pieces.empty() ? nullptr : std::ranges::min(pieces, {}, distance);
}
}

bool PickLitter(Keeper& keeper)
{
    Litter* litter = NearestOf(TrashManager::Get().litterEmitter, keeper);
    if (!litter) return false;
    keeper.AimAt(*litter);
    keeper.Press(Key::E);
    keeper.world.Advance(0.8); // it flies into the hand
    return true;
}

bool PickMoreLitter(Keeper& keeper)
{
    const auto* tool = Keeper::Holds<TrashBag>();
    return tool && tool->CanPickTrash() && PickLitter(keeper);
}

bool BinLitter(Keeper& keeper)
{
    if (!InteractionSystem::Get().isLitterInHold) return false;
    keeper.Bin();
    return true;
}

bool MopSpill(Keeper& keeper)
{
    constexpr double kLongestMopping = 12; // seconds
    const Engine::Ref spill(NearestOf(TrashManager::Get().spillageEmitter, keeper));
    if (!spill) return false;
    keeper.AimAt(*spill);
    Engine::Input::Current().Press(Key::E);
    const bool isGone = keeper.world.AdvanceUntil([&] { return !spill || spill->IsClaimed() || !spill->SpillRemaining(); }, kLongestMopping);
    keeper.world.Advance(0.2);
    Engine::Input::Current().Release(Key::E);
    if (!isGone) Keeper::Stumble("the spill stays");
    return true;
}

bool PutMopAway(Keeper& keeper)
{
    if (!InteractionSystem::Get().isMopInHold) return false;
    keeper.Press(Key::X);
    keeper.Await("empty hands", std::not_fn(Keeper::InHands));
    return true;
}
}
