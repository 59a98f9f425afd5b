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

/// The oldest piece that no cleaner has claimed.
template <class Dirt> Dirt* UnclaimedOf(const DirtEmitter<Dirt>& emitter)
{
    const auto piece = std::ranges::find_if_not(emitter.All(), &Dirt::IsClaimed);
    return piece == emitter.All().end() ? nullptr : piece->Get();
}
}

bool PickLitter(Keeper& keeper)
{
    Litter* litter = UnclaimedOf(TrashManager::Get().litterEmitter);
    if (!litter) return false;
    keeper.AimAt(*litter);
    keeper.Press(Key::E);
    keeper.world.Advance(0.8); // it flies into the hand
    return true;
}

bool BinLitter(Keeper& keeper)
{
    if (!InteractionSystem::Get().isLitterInHold) return false;
    const auto* tool = Keeper::Holds<TrashBag>();
    if (tool && tool->CanPickTrash() && PickLitter(keeper)) return true;
    keeper.Bin();
    return true;
}

bool MopSpill(Keeper& keeper)
{
    constexpr double kLongestMopping = 12; // seconds
    const Engine::Ref spill(UnclaimedOf(TrashManager::Get().spillageEmitter));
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
