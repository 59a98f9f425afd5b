// Litter and spills.
#include "bench/shopkeeper/Chores.h"
#include "game/play/hands/InteractionSystem.h"
#include "game/services/cleaning/Litter.h"
#include "game/services/cleaning/MopInteraction.h"
#include "game/services/cleaning/Spillage.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/services/cleaning/tools/Mop.h"
#include "game/services/cleaning/tools/TrashBag.h"
#include "game/staff/EMS.h"

namespace Marrowby::Chores
{
namespace
{
using Engine::Key;

// A spill that is still there after 15 of them is given up, and MopSpill reports a stumble.
constexpr int kMostStrokes = 15; // of a second each
// With a cleaner hired, the keeper steps in only from the fourth piece on.
constexpr size_t kPiecesLeftToCleaner = 3;

/// Of the pieces that no cleaner has claimed. If a cleaner keeps up, he leaves all of them.
template <class Dirt> Dirt* NearestOf(const DirtEmitter<Dirt>& emitter, const Keeper& keeper)
{
    // Claimed pieces count here too: with four on the floor and three of them claimed, he still
    // goes for the last one.
    if (EMS::Get().IsEmployeeHired(EmployeeType::Cleaner) && emitter.All().size() <= kPiecesLeftToCleaner) return nullptr;
    std::vector<Dirt*> pieces;
    for (const auto& piece : emitter.All())
        if (!piece->IsClaimed()) pieces.push_back(piece.Get());
    const auto distance = [&](const Dirt* piece) { return glm::distance(piece->Owner()->Position(), keeper.world.At()); };
    // The minimum of an empty range is undefined, so the empty case has to be answered first.
    // Callers take null as nothing to do.
    return pieces.empty() ? nullptr : std::ranges::min(pieces, {}, distance);
}

/// He looks at a patch that is still wet, and steps forward or back until the mop's head is on it.
void BringMopToDirt(Keeper& keeper, const Spillage& spill)
{
    const std::vector<MopInteraction*> patches = spill.Owner()->GetAllInChildren<MopInteraction>();
    // The search result is used without a test, so at least one patch must be dirty. MopSpill
    // comes here only after isGone has failed.
    const glm::vec3 wet = (*std::ranges::find_if(patches, &MopInteraction::IsDirty))->Owner()->Position();
    keeper.world.LookAt(wet);
    const Mop* mop = Keeper::Holds<Mop>();
    if (!mop) return;
    // The dot product keeps only the part of the distance that lies along his view. A patch 0.5
    // ahead of the head gives a short step with W, one 0.5 behind it a step with S; within 0.2 he
    // stays where he is.
    const float ahead = glm::dot(wet - mop->Owner()->Child(0)->Position(), keeper.world.Player()->Forward());
    if (std::abs(ahead) > 0.2f) keeper.world.Strike(ahead > 0 ? Key::W : Key::S, 0.1);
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
    // The order matters: PickLitter already walks and presses keys, so the bag must have room
    // before it is called.
    return tool && tool->CanPickTrash() && PickLitter(keeper);
}

bool BinLitter(Keeper& keeper)
{
    if (!InteractionSystem::Get().IsLitterInHold()) return false;
    keeper.Bin();
    return true;
}

bool MopSpill(Keeper& keeper)
{
    // The spill can vanish while the world advances, so isGone tests this reference before it
    // reads anything through it.
    const Engine::Ref spill(NearestOf(TrashManager::Get().spillageEmitter, keeper));
    if (!spill) return false;
    keeper.AimAt(*spill);
    // The key stays down through all strokes and is released after the loop, whichever way that
    // ends.
    Engine::Input::Current().Press(Key::E);
    const auto isGone = [&] { return !spill || spill->IsClaimed() || !spill->SpillRemaining(); };
    // Each pass first lets up to a second go by and stops early once the spill is gone. The mop is
    // moved only if that second didn't finish the job.
    for (int strokes = 0; strokes < kMostStrokes && !keeper.world.AdvanceUntil(isGone, 1); ++strokes) BringMopToDirt(keeper, *spill);
    Engine::Input::Current().Release(Key::E);
    keeper.world.Advance(0.2);
    // A spill that a cleaner has claimed in the meantime counts as gone, so it is no stumble.
    if (!isGone()) Keeper::Stumble("the spill stays");
    return true;
}

bool PutMopAway(Keeper& keeper)
{
    if (!InteractionSystem::Get().IsMopInHold()) return false;
    keeper.Press(Key::X);
    keeper.Await("empty hands", std::not_fn(Keeper::InHands));
    return true;
}
}
