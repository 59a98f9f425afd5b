// Litter and the tool that collects it, spills and the mop.
#include "engine/physics/Physics.h"
#include "engine/visual/Camera.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/SoundManager.h"
#include "game/kit/hands/ScreenArrowHandler.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/play/ActionPanelManager.h"
#include "game/play/hands/InteractionSystem.h"
#include "game/play/hands/PlayerInteractionController.h"
#include "game/services/cleaning/Litter.h"
#include "game/services/cleaning/Spillage.h"
#include "game/services/cleaning/TrashBin.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/services/cleaning/tools/CleaningToolManager.h"
#include "game/services/cleaning/tools/Mop.h"
#include "game/services/cleaning/tools/TrashBag.h"

namespace Marrowby
{
namespace
{
/// None if it is something else, is moving, or a cleaner has come for it.
Litter* AsLooseLitter(Interactable* thing)
{
    auto* litter = dynamic_cast<Litter*>(thing);
    return litter && !litter->inMovingState && !litter->isBeingPicked ? litter : nullptr;
}

/// None if it is something else, is wiped away, or a cleaner has come for it.
Spillage* AsLooseSpill(Interactable* thing)
{
    auto* spill = dynamic_cast<Spillage*>(thing);
    return spill && !spill->isBeingCleaned && spill->SpillRemaining() ? spill : nullptr;
}

/// The vacuum needs no aiming: it draws in what lies around the point at which the player looks.
Litter* LitterInDraught()
{
    // The ray only finds the centre of the draught; the litter itself need not be hit. With a
    // reach of 4 and a radius of 0.7, a piece can be drawn in from about 4.7 metres at the
    // farthest.
    constexpr float kReach = 4, kRadius = 0.7f; // metres
    const Engine::Camera* camera = Engine::Camera::Live();
    if (!camera) return nullptr;
    const Engine::Object& eye = *camera->Owner();
    const Engine::Hit hit = Engine::Physics::Raycast(eye.Position(), eye.Forward(), kReach, PlayerInteractionController::_intractLayerMask);
    // Looking into open air gives no centre, so nothing is drawn in even if litter lies close by.
    if (!hit) return nullptr;
    // Takes the first loose piece in the order the physics query returns them, which need not be
    // the nearest. One piece goes per call, so a heap disappears over several frames.
    for (const Engine::Collider* near :
         Engine::Physics::OverlapSphere(hit.point, kRadius, Engine::Bit(Engine::kLayerInteraction), Engine::Triggers::Include))
        if (Litter* litter = AsLooseLitter(near->Get<Litter>())) return litter;
    return nullptr;
}
}

// Polls what needs no fresh press. Both calls return early when there is nothing to do, and
// StartMopping also does so while a spill is already being wiped, so running them each frame
// starts nothing twice.
void InteractionSystem::Update()
{
    if (IsLitterInHold()) VacuumHoverInteraction();
    if (IsMopInHold()) StartMopping(); // also when the aim reaches a spill, or returns to it, while the finger stays down
}

// Litter

TrashBag* InteractionSystem::IdleLitterTool() const
{
    // Being null during a motion or a dump keeps collecting, the vacuum and LeaveLitter away from
    // a tool that DumpHeldLitter is still working with.
    return IsHeldMoving() || _litterDump ? nullptr : dynamic_cast<TrashBag*>(interactionPicked.Get());
}

// With empty hands the press fetches a bag first and then collects; with a litter tool in hand it
// collects at once. If something else is held, the tool stays null and the press passes without a
// message.
void InteractionSystem::LitterAndTrashBagInteractionClicked(bool checkUI)
{
    Litter* litter = AsLooseLitter(interactionInView.Get());
    if (!litter || !MayPress(litter, checkUI)) return;
    TrashBag* tool = IdleLitterTool();
    if (!interactionPicked)
    {
        CleaningToolManager& tools = CleaningToolManager::Get();
        if (!tools.cleaningToolSO.IsToolAvailable(ToolType::TrashBag))
        {
            // With no trash bag available the litter is binned without a tool, and the press goes
            // on as an ordinary pick-up.
            litter->BinTheLitter(nullptr);
            return PickUpClicked();
        }
        // TakeIntoHand puts the bag into interactionInView, so the litter must already be held in
        // a local to be the one collected below. The bag is also used straight from here, because
        // IdleLitterTool would give null if it were still moving into the hand.
        tool = &tools.UseTrashBag();
        TakeIntoHand(*tool);
    }
    // Even a new tool may be full: its contents survive a restart.
    if (tool && !Collect(*litter, *tool)) Refuse(tool->WhyFull());
}

// The result of Collect is dropped on purpose: this runs each frame, and a full vacuum would
// otherwise repeat its refusal as long as litter lay in front of it.
void InteractionSystem::VacuumHoverInteraction()
{
    TrashBag* tool = IdleLitterTool();
    // Passing false means a pointer over a button does not stop the vacuum, while an open panel
    // still does.
    if (!tool || !tool->IsVacuum() || !TakesPresses(false)) return;
    if (Litter* litter = LitterInDraught()) Collect(*litter, *tool);
}

bool InteractionSystem::Collect(Litter& litter, TrashBag& tool)
{
    // Tested before anything changes: on false both the tool and the litter are as they were, and
    // the caller decides whether to tell the player.
    if (!tool.CanPickTrash()) return false;
    tool.PickTrash();
    ClearInteractionTrriger();
    litter.BinTheLitter(&tool);
    return true;
}

// Makes the tool the thing in view and then runs the normal pick-up on it, as if the player had
// aimed at it. The old view must be cleared first, since clearing afterwards could drop the tool
// just set.
void InteractionSystem::TakeIntoHand(Interactable& tool)
{
    ClearInteractionTrriger();
    interactionInView = &tool;
    PickUpClicked();
}

void InteractionSystem::LeaveLitter()
{
    if (TrashBag* tool = IdleLitterTool()) tool->ShowFullBag();
}

void InteractionSystem::DumpLitter(TrashBin& bin)
{
    // A second press while the routine runs is ignored, so one load can't be dumped twice.
    if (!IsLitterInHold() || _litterDump) return;
    if (AlertSystem& tutorial = AlertSystem::Get(); tutorial.IsActiveAndNotCompleted(AlertName::LitterDump))
    {
        // During the lesson a wrong bin is refused before the step is completed, so the lesson
        // stays open and the tool stays in hand. Outside the lesson this check does not apply.
        if (TrashManager::Get().IsRecyclingEnabled() && !bin.isRecycleBin) return Refuse(LocalizationType::UseRecycle);
        tutorial.OnAlertStepCompleted();
        if (tutorial.screenArrowHandler) tutorial.screenArrowHandler->SetEnableUIArrow(false);
    }
    SceneRef<ActionPanelManager>()->SetLitterExitButton(false);
    // While this handle is set, IdleLitterTool gives null, which shuts out collecting until the
    // dump is over.
    _litterDump = StartRoutine(DumpHeldLitter(&bin));
}

/// Claw and vacuum turn into a full bag first.
Engine::Routine InteractionSystem::DumpHeldLitter(Engine::Ref<TrashBin> bin)
{
    constexpr float kTurnSeconds = 0.4f, kLetGoSeconds = 0.1f;
    // Tool and bin are held by Ref because the routine lives across frames, and either may be
    // destroyed while it waits.
    const Engine::Ref<TrashBag> tool = dynamic_cast<TrashBag*>(interactionPicked.Get());
    // A tool that can be dumped directly goes into the bin and is let go without a wait. One that
    // can't takes 0.4 seconds to turn and 0.1 more before the hand opens, 0.5 in all.
    const bool turns = tool && !tool->CanDumpDirectly();
    if (turns)
    {
        tool->ShowFullBag();
        co_await Engine::Seconds(kTurnSeconds);
        // After the wait the world may have changed: if the bin or tool is gone, or something else
        // is in the hand, nothing is dumped and nothing is let go.
        if (!bin || !tool || interactionPicked != tool.Get()) co_return;
    }
    bin->DumpItem(interactionPicked->Owner());
    if (turns) co_await Engine::Seconds(kLetGoSeconds);
    LetGo();
}

// Spills

void InteractionSystem::SpillageInteractionClicked(bool checkUI)
{
    const Spillage* spill = AsLooseSpill(interactionInView.Get());
    if (!spill || interactionPicked || !MayPress(spill, checkUI)) return;
    CleaningToolManager& tools = CleaningToolManager::Get();
    // Refused before the sound, the sign and the camera clamp are touched, so there is nothing to
    // undo.
    if (!tools.cleaningToolSO.IsToolAvailable(ToolType::Mop)) return Refuse(LocalizationType::BuyMop);

    SoundManager::Get().PlaySound(SoundType::Mop_Opening);
    TrashManager::Get().spillageEmitter.SetSpillageCleanUpSign(false);
    AlertSystem::Get().CompleteIfActive(AlertName::Spillage_spill);
    // The bottom clamp lasts as long as the mop is held and is lifted in LeaveMop. The top clamp
    // comes and goes with each wiping.
    onChangeCameraBottomClamp.Raise(true, Mop::cameraBottomClampValue);
    TakeIntoHand(tools.UseMop());
    SceneRef<ActionPanelManager>()->SetMopExitButton(true);
}

// Undoes what taking the mop set up: exit button, camera clamp and clean-up sign. It does nothing
// during wiping, so StopMopping has to come first.
void InteractionSystem::LeaveMop()
{
    if (!IsMopInHold() || IsCleaningSpillage() || IsHeldMoving()) return;
    SceneRef<ActionPanelManager>()->SetMopExitButton(false);
    ClearInteractionTrriger();
    // The hand is emptied before ExitMop is raised, so its listeners already find no mop in
    // interactionPicked.
    interactionPicked = nullptr;
    onChangeCameraBottomClamp.Raise(false, 0);
    onChangeCameraTopClamp.Raise(false, 0);
    TrashManager::Get().spillageEmitter.SetSpillageCleanUpSign(true);
    ExitMop.Raise();
    TriggerInteractionOutView();
}

void InteractionSystem::StartMopping()
{
    Spillage* spill = AsLooseSpill(interactionInView.Get());
    auto* mop = dynamic_cast<Mop*>(interactionPicked.Get());
    if (!mop || !spill || !CanInteract() || !isMouseOverLookArea || IsHeldMoving() || IsCleaningSpillage()) return;
    SoundManager::Get().mopCleaning = true;
    mop->CleanMop(true);
    onChangeCameraTopClamp.Raise(true, Mop::cameraTopClampValue);
    // Set before the routine starts, because FollowMopping reads it in its first step.
    _spillage = spill;
    _mopping = StartRoutine(FollowMopping());
}

/// The spill shrinks where the mop touches it; the ring only shows that.
Engine::Routine InteractionSystem::FollowMopping()
{
    // The first pass needs no test, as StartMopping has just made the same checks. Later the loop
    // ends when the finger leaves the look area, the aim moves off this spill, or the spill is
    // wiped away, destroyed or claimed by a cleaner.
    do
    {
        ShowHoldFill(_spillage->SpillRemainingTime());
        co_await Engine::NextFrame();
    } while (isMouseOverLookArea && _spillage && _spillage == AsLooseSpill(interactionInView.Get()));
    StopMopping();
}

// Takes back everything StartMopping switched on. Calling it when no spill is being wiped has no
// effect.
void InteractionSystem::StopMopping()
{
    if (!IsCleaningSpillage()) return;
    // The member is emptied before the routine is stopped. The caller may be FollowMopping itself,
    // which has nothing left to do after this call.
    std::exchange(_mopping, {}).Stop();
    ShowHoldFill(0);
    SoundManager::Get().mopCleaning = false;
    // The mop may already have left the hand, so the cast is tested while the rest is reset
    // regardless.
    if (auto* mop = dynamic_cast<Mop*>(interactionPicked.Get())) mop->CleanMop(false);
    onChangeCameraTopClamp.Raise(false, 0);
    _spillage = nullptr;
}
}
