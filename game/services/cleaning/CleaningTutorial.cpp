#include "game/services/cleaning/CleaningTutorial.h"
#include "engine/storage/Preferences.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/TaskReports.h"
#include "game/kit/Panels.h"
#include "game/kit/SplashScreenManager.h"
#include "game/kit/TutorialPanelManager.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/hands/Interactable.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/services/cleaning/TrashManager.h"

namespace Marrowby
{
namespace
{
bool IsMarked(AlertName step) { return Engine::Preferences::GetInt(std::string(Engine::NameOf(step))) > 0; }

/// Whichever step the tutorial is at, only this one is affected.
void FinishStep(AlertName step)
{
    AlertSystem::Get().CompleteIfActive(step);
    Engine::Preferences::SetInt(std::string(Engine::NameOf(step)), 1);
}

/// Once, when the player is about to pick up the first litter: any earlier, it would interrupt other work.
Engine::Routine ExplainCleaning()
{
    constexpr const char* kShown = "CleaningTutorialShown";
    if (Engine::Preferences::Has(kShown)) co_return;
    co_await Engine::Until([] {
        const Interactable* aimedAt = Hands::Get().interactionInView.Get();
        return aimedAt && aimedAt->interactionType == InteractionType::Litter && !Hands::Get().interactionPicked &&
               AlertSystem::Get().IsActiveAndNotCompleted(AlertName::LitterPick) && Panels::IsPlayerFree(); });
    Engine::Preferences::SetInt(kShown, 1);
    TutorialPanelManager& cards = TutorialPanelManager::Get();
    const bool recycles = TrashManager::Get().IsRecyclingEnabled();
    cards.EnqueueToOpenTutorialPanel(recycles ? TutorialPanelType::Cleaning : TutorialPanelType::CleaningSimple);
    cards.InitiateEnqueuedPanelsOpening();
}

void CompleteMechanicTask(KeyTaskId task) { TaskReports::CompleteTask(KeyTaskType::Mechanic, task); }
}

bool CleaningTutorial::IsLitterPick() { return Prefs::LitterPick() > 0; }

bool CleaningTutorial::IsSpillClean() { return Prefs::SpillClean() > 0 || IsMarked(AlertName::Spillage_clean); }

void CleaningTutorial::Start()
{
    TrashManager& cleaning = TrashManager::Get();
    cleaning.litterEmitter.TrashAddOrRemoved.Add(this, &CleaningTutorial::PointAtWhatIsLeft);
    cleaning.spillageEmitter.TrashAddOrRemoved.Add(this, &CleaningTutorial::PointAtWhatIsLeft);
    StartRoutine(ExplainCleaning());
    if (const SceneRef<SplashScreenManager> splash; splash)
        splash->onSplashScreenLoadingCompleted.Add(this, &CleaningTutorial::OnSplashScreenEnded);
}

/// The step to the bin isn't resumed after a restart: the hands are empty.
void CleaningTutorial::OnSplashScreenEnded()
{
    if (!TrashManager::Get().isCleaningServiceActive() || !IsLitterPick()) return;
    FinishStep(AlertName::LitterDump);
    CompleteMechanicTask(KeyTaskId::CleaningLitter);
}

void CleaningTutorial::SpawnTutorialArrow(const Litter& litter) const
{
    if (!TrashManager::Get().isCleaningServiceActive() || IsLitterPick()) return;
    AlertSystem::Get().ChangeLookTransformForAlert(AlertName::LitterPick, litter.Owner()->Position());
    AlertSystem::Get().ActivateLitterTutorial();
    TaskReports::UnlockMechanicTask(KeyTaskId::CleaningLitter);
}

void CleaningTutorial::SpawnTutorialArrow(const Spillage& spill) const
{
    if (!TrashManager::Get().isSpillServiceActive() || IsMarked(AlertName::Spillage_spill)) return;
    AlertSystem::Get().ChangeLookTransformForAlert(AlertName::Spillage_spill, spill.Owner()->Position());
    AlertSystem::Get().ActivateSpillageTutorial();
    TaskReports::UnlockMechanicTask(KeyTaskId::CleaningSpills);
}

/// A cleaner may have taken the piece that a lesson pointed at.
void CleaningTutorial::PointAtWhatIsLeft()
{
    const auto point = [](AlertName step, const auto& pieces) {
        if (!pieces.empty() && !IsMarked(step)) AlertSystem::Get().ChangeLookTransformForAlert(step, pieces.back()->Owner()->Position()); };
    point(AlertName::LitterPick, TrashManager::Get().litterEmitter.All());
    point(AlertName::Spillage_spill, TrashManager::Get().spillageEmitter.All());
}

void CleaningTutorial::OnDumped(bool isLitterRecycled)
{
    if (!TrashManager::Get().isCleaningServiceActive()) return;
    if (isLitterRecycled && !IsLitterPick()) SkipLitterLesson();
    if (IsMarked(AlertName::LitterDump)) CompleteMechanicTask(KeyTaskId::CleaningLitter);
}

/// Even if the lesson hasn't had its turn yet: it would point at nothing. And if the clean-up service has ended it: the goal is still open.
void CleaningTutorial::OnSpillCleaned() const
{
    SkipSpillLesson();
    CompleteMechanicTask(KeyTaskId::CleaningSpills);
}

void CleaningTutorial::OnCleanerPicks()
{
    SkipLitterLesson();
    CompleteMechanicTask(KeyTaskId::CleaningLitter);
}

void CleaningTutorial::OnCleanerMops()
{
    SkipSpillLesson();
    CompleteMechanicTask(KeyTaskId::CleaningSpills);
}

// The second step first: otherwise it would begin when the first one ends.

void CleaningTutorial::SkipLitterLesson()
{
    FinishStep(AlertName::LitterDump);
    FinishStep(AlertName::LitterPick);
}

void CleaningTutorial::SkipSpillLesson()
{
    FinishStep(AlertName::Spillage_clean);
    FinishStep(AlertName::Spillage_spill);
    Prefs::SetSpillClean(1);
}
}
