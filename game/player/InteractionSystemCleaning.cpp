// Litter and the tool that collects it, spills and the mop.
#include "game/foundation/economy/ShopDataManager.h"
#include "game/game_ui/ActionPanelManager.h"
#include "game/game_ui/SoundManager.h"
#include "game/game_ui/UIManager.h"
#include "game/player/InteractionSystem.h"
#include "game/player/ScreenArrowHandler.h"
#include "game/store_services/cleaning/Litter.h"
#include "game/store_services/cleaning/Spillage.h"
#include "game/store_services/cleaning/TrashBin.h"
#include "game/store_services/cleaning/TrashManager.h"
#include "game/store_services/cleaning/tools/CleaningToolManager.h"
#include "game/store_services/cleaning/tools/Mop.h"
#include "game/store_services/cleaning/tools/TrashBag.h"
#include "game/tutorial_tasks/AlertSystem.h"

namespace Marrowby
{
namespace
{
int LitterToolLevel() { return ShopDataManager::Get().GetServiceUpgradeLevel(ServicesType::LitterUpgrade); }

/// None when it is something else, or on its way, or a cleaner has come for it.
Litter* AsLooseLitter(Interactable* thing)
{
    auto* litter = dynamic_cast<Litter*>(thing);
    return litter && !litter->inMovingState && !litter->isBeingPicked ? litter : nullptr;
}
}

// Litter

void InteractionSystem::Update()
{
    const bool holdsTool = interactionPicked && interactionPicked->interactionType == InteractionType::LitterBag;
    // The vacuum collects each frame whatever litter is in view, without a press. At the other
    // levels the player has to press for each piece.
    if (holdsTool && LitterToolLevel() == TrashBag::kVacuumLevel) VacuumHoverInteraction(false);
}

TrashBag* InteractionSystem::IdleLitterTool() const
{
    // Also none while the held thing is moving or being emptied, so a caller can't add litter to a
    // tool that is just being dumped.
    return IsHeldMoving() || _litterDump ? nullptr : dynamic_cast<TrashBag*>(interactionPicked.Get());
}

void InteractionSystem::LitterAndTrashBagInteractionClicked(bool checkUI)
{
    // Fetched before anything is taken up, because TakeIntoHand() turns interactionInView to the
    // tool.
    Litter* litter = AsLooseLitter(interactionInView.Get());
    if (!litter || !MayPress(litter, checkUI)) return;
    TrashBag* tool = IdleLitterTool();
    // With empty hands a tool is fetched first. With a tool in hand this part is skipped, and with
    // anything else in hand nothing happens at all.
    if (!interactionPicked)
    {
        CleaningToolManager& tools = CleaningToolManager::Get();
        tool = tools.cleaningToolSO.IsToolAvailable(ToolType::TrashBag) ? tools.UseTrashBag() : nullptr;
        if (!tool)
        {
            // Without a tool the piece itself goes into the hand; it is still what is aimed at, so
            // PickUpClicked() takes it.
            litter->BinTheLitter(nullptr, false);
            return PickUpClicked();
        }
        if (LitterToolLevel() == TrashBag::kBagLevel) SoundManager::Get().PlaySound(SoundType::TrashBagOpened);
        TakeIntoHand(*tool);
    }
    // Also a new tool may be full: what it holds outlasts a restart.
    if (tool && !Collect(*litter, *tool))
        Refuse(LitterToolLevel() > 0 ? LocalizationType::TrashBagFull : LocalizationType::LitterPickLimit);
}

void InteractionSystem::VacuumHoverInteraction(bool checkUI)
{
    Litter* litter = AsLooseLitter(interactionInView.Get());
    // The result is ignored: a full vacuum stays quiet, while a refusal here would be repeated
    // each frame.
    if (TrashBag* tool = IdleLitterTool(); tool && litter && MayPress(litter, checkUI)) Collect(*litter, *tool);
}

// Returns false, with nothing changed, when the tool can't take more; the caller decides whether
// to tell the player.
bool InteractionSystem::Collect(Litter& litter, TrashBag& tool)
{
    if (!tool.CanPickTrash()) return false;
    Engine::Object* placeInTool = tool.GetTrashReference(litter.litterType);
    // Tells whether the tool is full after this piece, which the litter is told as it sets off.
    const bool isFull = tool.PickTrash();
    litter.SetCollider(false);
    ClearInteractionTrriger();
    litter.BinTheLitter(placeInTool, isFull);
    return true;
}

void InteractionSystem::TakeIntoHand(Interactable& tool)
{
    ClearInteractionTrriger();
    // PickUpClicked() takes what is in view, so the tool is put there first, after the old aim has
    // been cleared.
    interactionInView = &tool;
    PickUpClicked();
}

void InteractionSystem::LeaveLitter()
{
    if (TrashBag* tool = IdleLitterTool()) tool->ShowFullBag();
}

void InteractionSystem::DumpLitter(TrashBin& bin)
{
    // A second press during the emptying is ignored.
    if (!isLitterInHold || _litterDump) return;
    if (AlertSystem& tutorial = AlertSystem::Get(); tutorial.IsActiveAndNotCompleted(AlertName::LitterDump))
    {
        // With recycling on, the tutorial accepts only the recycling bin. The refusal comes before
        // the step is completed, so the step stays open and the litter stays in hand.
        if (TrashManager::Get().IsRecyclingEnabled() && !bin.isRecycleBin) return Refuse(LocalizationType::UseRecycle);
        tutorial.OnAlertStepCompleted();
        if (tutorial.screenArrowHandler) tutorial.screenArrowHandler->SetEnableUIArrow(false);
    }
    UIManager::Get().actionPanelManager->SetLitterExitButton(false);
    _litterDump = StartRoutine(DumpHeldLitter(&bin));
}

/// Claw and vacuum turn into a full bag first.
Engine::Routine InteractionSystem::DumpHeldLitter(Engine::Ref<TrashBin> bin)
{
    // A tool that has to turn takes half a second in all, 0.4 before the dump and 0.1 after it.
    // Others, and a single piece of litter, are dumped without a wait.
    constexpr float kTurnSeconds = 0.4f, kLetGoSeconds = 0.1f;
    const Engine::Ref<TrashBag> tool = dynamic_cast<TrashBag*>(interactionPicked.Get());
    const bool turns = tool && !tool->CanDumpDirectly();
    if (turns)
    {
        tool->ShowFullBag();
        co_await Engine::Seconds(kTurnSeconds);
        // During the wait the bin or the tool may have gone, or the hand may hold something else;
        // then nothing is dumped.
        if (!bin || !tool || interactionPicked != tool.Get()) co_return;
    }
    bin->DumpItem(interactionPicked->Owner());
    if (turns) co_await Engine::Seconds(kLetGoSeconds);
    // The tool is checked again because it may have gone in the second wait. It is null from the
    // start when a single piece was held.
    if (tool) tool->IsTrashFilled = false;
    LetGo();
}

// Spills

void InteractionSystem::SpillageInteractionClicked(bool checkUI)
{
    const auto* spill = dynamic_cast<Spillage*>(interactionInView.Get());
    // Needs empty hands and a spill that nobody is cleaning yet.
    if (!spill || spill->isBeingCleaned || interactionPicked || !MayPress(spill, checkUI)) return;
    CleaningToolManager& tools = CleaningToolManager::Get();
    Mop* mop = tools.cleaningToolSO.IsToolAvailable(ToolType::Mop) ? tools.UseMop() : nullptr;
    // Leaves before anything below is touched, so without a mop the sign, the tutorial and the
    // camera stay as they were.
    if (!mop) return Refuse(LocalizationType::BuyMop);

    SoundManager::Get().PlaySound(SoundType::Mop_Opening);
    TrashManager::Get().spillageEmitter.SetSpillageCleanUpSign(false);
    AlertSystem::Get().CompleteIfActive(AlertName::Spillage_spill);
    // The mop brings its own limit for looking down. LeaveMop() has to lift both of these again.
    onChangeCameraBottomClamp.Raise(true, mop->cameraBottomClampValue);
    onLockCameraToBottomClamp.Raise(true, mop->cameraBottomClampValue);
    TakeIntoHand(*mop);
    UIManager::Get().actionPanelManager->SetMopExitButton(true);
}

void InteractionSystem::LeaveMop()
{
    // The mop can't be left in the middle of cleaning or while it is still moving.
    if (!isMopInHold || IsCleaningSpillage() || IsHeldMoving()) return;
    UIManager::Get().actionPanelManager->SetMopExitButton(false);
    ClearInteractionTrriger();
    // The hand is emptied before TriggerInteractionOutView() below, whose report would otherwise
    // still offer the buttons for the mop.
    interactionPicked = nullptr;
    onChangeCameraBottomClamp.Raise(false, 0);
    onChangeCameraTopClamp.Raise(false, 0);
    onLockCameraToBottomClamp.Raise(false, 0);
    TrashManager::Get().spillageEmitter.SetSpillageCleanUpSign(true);
    ExitMop.Raise();
    TriggerInteractionOutView();
}

void InteractionSystem::StartMopping()
{
    auto* spill = dynamic_cast<Spillage*>(interactionInView.Get());
    auto* mop = dynamic_cast<Mop*>(interactionPicked.Get());
    // Mopping needs the mop in hand, a spill in view and a finger held down. The last check keeps
    // a second routine from starting beside the first.
    if (!mop || !spill || spill->isBeingCleaned || !isMouseOverLookArea || IsCleaningSpillage()) return;
    SoundManager::Get().mopCleaning = true;
    mop->CleanMop(true);
    mop->SetCollider(true);
    onChangeCameraTopClamp.Raise(true, mop->cameraTopClampValue);
    onLockCameraToBottomClamp.Raise(true, mop->cameraBottomClampValue);
    CleanMop.Raise(true);
    // Set before the routine starts, since its first step already reads the spill.
    _spillage = spill;
    _mopping = StartRoutine(FollowMopping());
}

/// The spill shrinks where the mop touches it; the ring only shows that.
Engine::Routine InteractionSystem::FollowMopping()
{
    do
    {
        // The first pass needs no check, as StartMopping() has just made it. After each frame the
        // spill is tested for being there before it is used. The loop ends when the finger lifts,
        // the aim moves off, or the spill is gone or used up.
        ShowHoldFill(_spillage->SpillRemainingTime());
        co_await Engine::NextFrame();
    } while (isMouseOverLookArea && _spillage && interactionInView == _spillage.Get() && _spillage->SpillRemaining());
    StopMopping();
}

void InteractionSystem::StopMopping()
{
    // May be called at any time; without mopping in progress it changes nothing.
    if (!IsCleaningSpillage()) return;
    std::exchange(_mopping, {}).Stop();
    ShowHoldFill(0);
    SoundManager::Get().mopCleaning = false;
    // The mop may no longer be in hand when this runs, so it is looked up again.
    if (auto* mop = dynamic_cast<Mop*>(interactionPicked.Get())) mop->CleanMop(false);
    CleanMop.Raise(false);
    onChangeCameraTopClamp.Raise(false, 0);

    Spillage* spill = std::exchange(_spillage, nullptr).Get();
    // A spill that is only partly mopped stays on the floor and can be taken up again later. Just
    // one that is used up is removed and cleared from the aim.
    if (!spill || spill->SpillRemaining()) return;
    spill->CleanTheSpillage(false);
    ClearInteractionTrriger();
}
}
