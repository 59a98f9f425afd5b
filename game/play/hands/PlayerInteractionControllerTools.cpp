// What the hands do with the ball, with litter, its tool and the mop.
#include "game/arcade/yard/Basketball.h"
#include "game/play/hands/InteractionSystem.h"
#include "game/play/hands/PlayerInteractionController.h"
#include "game/play/hands/UIVirtualActionButton.h"
#include "game/services/cleaning/Litter.h"
#include "game/services/cleaning/tools/Mop.h"
#include "game/services/cleaning/tools/TrashBag.h"

namespace Marrowby
{
// Having picked the ball isn't enough, since it must also have arrived in the hand. With nothing
// picked, or something else, the cast gives null and the answer is false.
bool InteractionSystem::BallInHand() const
{
    const auto* ball = dynamic_cast<const Basketball*>(interactionPicked.Get());
    return ball && ball->IsInHand();
}

// The cast isn't checked, so callers must pass a Basketball.
bool InteractionSystem::TakeBall(Interactable& ball) { return !static_cast<Basketball&>(ball).isBasketballinRespawnPhase; }

// Throw needs interactionPicked, so it comes before DropClicked.
void InteractionSystem::ThrowBall(float timer)
{
    if (!_uIVirtualActionButton->isContinualActionBall) return; // the end of the press that took it
    static_cast<Basketball&>(*interactionPicked).Throw(timer);
    DropClicked();
}

// Tries the casts in turn, hangs the tool's owner below the holder for its type, and only then
// tells the tool that it was picked. The holder is switched on first because DropTool and LeaveMop
// switch some of them off. A tool of another type is left as it is.
void PlayerInteractionController::TakeTool(Interactable& tool)
{
    const auto hangBelow = [&tool](const Engine::Ref<Engine::Object>& holder) {
        holder->SetActive(true);
        tool.Owner()->SetParent(holder.Get()); };
    if (auto* ball = dynamic_cast<Basketball*>(&tool))
    {
        hangBelow(boxHolder);
        ball->OnBasketBallPicked();
    }
    else if (auto* litter = dynamic_cast<Litter*>(&tool))
    {
        hangBelow(litterHolder);
        litter->OnLitterPicked();
    }
    else if (auto* bag = dynamic_cast<TrashBag*>(&tool))
    {
        hangBelow(litterBagHolder);
        bag->OnTrashBagPicked();
    }
    else if (auto* mop = dynamic_cast<Mop*>(&tool))
    {
        hangBelow(mopHolder);
        mop->OnMopEquipped();
    }
}

// Hides both litter holders whatever is dropped; mopHolder is left to LeaveMop. For the ball it
// also ends the charging mode, which the button doesn't clear itself.
void PlayerInteractionController::DropTool(Interactable& tool)
{
    litterHolder->SetActive(false);
    litterBagHolder->SetActive(false);
    if (auto* ball = dynamic_cast<Basketball*>(&tool))
    {
        InteractionSystem::Get()._uIVirtualActionButton->isContinualActionBall = false;
        ball->Release();
    }
}

void PlayerInteractionController::LeaveMop()
{
    mopHolder->SetActive(false);
    _interactionPicked = nullptr;
}

// With empty hands or another tool the cast gives null and nothing happens.
void PlayerInteractionController::RestMop()
{
    if (auto* mop = dynamic_cast<Mop*>(_interactionPicked.Get())) mop->CleanMop(false);
}
}
