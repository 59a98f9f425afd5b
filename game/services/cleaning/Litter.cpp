/*
 * Takes a piece of litter from its appearance on the floor to its end. A press goes through Hands,
 * and BinTheLitter then sends the piece into the tool; a cleaner ends it with DestroyLitter. Both
 * ways pass through LeaveTheFloor, where the emitter drops the piece from its list and grants the
 * experience.
 */
#include "game/services/cleaning/Litter.h"
#include "engine/physics/Collider.h"
#include "engine/tween/Tween.h"
#include "game/foundation/types/ActionVerb.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/models/services/DirtModel.h"
#include "game/services/cleaning/CleaningReward.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/services/cleaning/tools/TrashBag.h"

namespace Marrowby
{
void Litter::Awake()
{
    constexpr glm::vec3 kAimedAt{0.46f, 0.22f, 0.56f}; // larger than the litter, which is far from the eyes
    Engine::Object* art = Owner()->Attach(BuildLitter(litterType));
    _outline = art->Add<Engine::Outline>();
    _crumbs = art->FindChild("Crumbs");
    Owner()->SetLayer(Engine::kLayerInteraction);
    _collider = Owner()->Add<Engine::BoxCollider>(kAimedAt, glm::vec3(0, kAimedAt.y / 2, 0));
    _collider->SetTrigger(true); // nobody trips over it
}

ActionVerb Litter::Verb() const { return isBeingPicked ? ActionVerb::None : ActionVerb::Take; }
LocalizationType Litter::Hint() const { return isBeingPicked ? LocalizationType::None : LocalizationType::PickTrash; }

void Litter::Appear()
{
    constexpr float kSeconds = 0.1f;
    _collider->SetEnabled(false);
    Owner()->SetLocalScale(0);
    // Nobody can aim at it before it has its full size.
    Engine::Tween::Scale(Owner(), 1, kSeconds).Then([this] { _collider->SetEnabled(true); });
}

void Litter::OnPointerDown(const Engine::Pointer&)
{
    // A locked mouse also presses the action button.
    if (Hands& hands = Hands::Get(); hands.interactionInView == this) hands.Tapped(*this);
}

void Litter::BinTheLitter(TrashBag* tool)
{
    // Only the first call counts, or the reward and the task progress would repeat. From here on
    // DestroyLitter ignores the piece too.
    if (std::exchange(isBeingPickedByUser, true)) return;
    LeaveTheFloor();
    // This only displays the experience, which LeaveTheFloor has just granted through the emitter.
    ShowCleaningReward(Owner()->Position(), TrashManager::Get().cleaningGameplayAbTest->xpPerLitter);
    AlertSystem::Get().CompleteIfActive(AlertName::LitterPick);
    CountLitterForTasks(1);
    if (tool) StartRoutine(GoInto(tool));
}

void Litter::LeaveTheFloor()
{
    constexpr float kCrumbsSeconds = 0.15f;
    _collider->SetEnabled(false);
    if (Engine::Object* crumbs = std::exchange(_crumbs, nullptr).Get())
    {
        // The crumbs stay behind and shrink on the floor, so they must be detached before the
        // litter moves or is destroyed.
        crumbs->SetParent(Owner()->Parent());
        Engine::Tween::Scale(crumbs, 0, kCrumbsSeconds).Then([crumbs] { crumbs->Destroy(); });
    }
    TrashManager::Get().litterEmitter.RemoveLitter(*this);
}

Engine::Routine Litter::GoInto(Engine::Ref<TrashBag> tool)
{
    constexpr float kHopHeight = 0.25f, kHopSeconds = 0.3f;
    // A tool that was taken out for this piece is still coming up. Meanwhile the piece responds to the press.
    if (tool->inMovingState) Engine::Tween::Position(Owner(), Engine::Axis::Y, kHopHeight, kHopSeconds, {.ease = Engine::Ease::OutBack});
    // The wait also ends when the tool is gone, so it has to be checked again before the piece is
    // handed over.
    co_await Engine::Until([tool] { return !tool || !tool->inMovingState; });
    Engine::Tween::StopAll(Owner());
    if (tool) tool->Receive(*Owner());
    else Owner()->Destroy();
}

void Litter::OnLitterPicked()
{
    constexpr float kSeconds = 0.36f;
    inMovingState = true;
    // A growth or a hop that is still running would pull against the move into the hand.
    Engine::Tween::StopAll(Owner());
    Engine::Tween::LocalRotation(Owner(), glm::vec3(0), kSeconds);
    Engine::Tween::LocalPosition(Owner(), glm::vec3(0), kSeconds).Then([this] { inMovingState = false; });
}

void Litter::DestroyLitter()
{
    // The player was first: the piece is on its way into the tool, and destroying it would make it
    // vanish halfway.
    if (isBeingPickedByUser) return;
    LeaveTheFloor();
    Owner()->Destroy();
}
}
