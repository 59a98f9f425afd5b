// The way through the steps.
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "engine/core/Log.h"
#include "engine/input/Input.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Time.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/StaticDataManager.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/ControlsPanelManager.h"
#include "game/kit/HUDButtonHolder.h"
#include "game/kit/Panels.h"
#include "game/kit/PrivacyPanelHandler.h"
#include "game/kit/SplashScreenManager.h"
#include "game/kit/ads/EventsTracker.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/tutorial/AlertList.h"
#include "game/kit/tutorial/TutorialFunnel.h"

namespace Marrowby
{
using Engine::Time;

namespace
{
// Seconds
constexpr double kAfterRestart = 1.3, kBetweenSteps = 0.7, kBeforeGreeting = 0.3;
constexpr double kGreetingLasts = 3.5, kGreetingLeast = 0.8; // including the time in which the assistant appears
constexpr float kWalkingPractice = 1;
constexpr float kLookingPractice = 0.4f; // of frames in which the view turns: hands move in jerks
constexpr double kBetweenWatches = 0.25;

// Welcome3 comes at once and Instruction after 0.3 s, whatever the caller asks for. Other steps
// wait for the usual time: 1.3 s when the place in the list is looked up, 0.7 s from one step to
// the next.
double DelayBefore(AlertName name, double usual)
{
    return name == AlertName::Welcome3 ? 0 : name == AlertName::Instruction ? kBeforeGreeting : usual;
}

bool IsAnythingPressed()
{
    const Engine::Input& input = Engine::Input::Current();
    return !input.Strokes().empty() || !input.PointerEvents().empty();
}
}

AlertSystem::AlertSystem() : _list(std::make_unique<AlertList>(TutorialContent::OfGame())) {}
// Defined here because the header only declares AlertList, and the unique_ptr needs the complete
// type to delete it.
AlertSystem::~AlertSystem() = default;

// The beginning

void AlertSystem::OnAwake()
{
    if (auto* splash = Engine::World::Current().Find<SplashScreenManager>(true))
        splash->onSplashScreenPanelClosed.Add(this, &AlertSystem::ShowPrivacyPanelPolicy);
    ShopDataManager::onTablesChanged.Add(this, &AlertSystem::UpdatePriceUpgradeFtue);
}

void AlertSystem::ShowPrivacyPanelPolicy()
{
    Engine::World::Current().Find<PrivacyPanelHandler>(true)->OpenPrivacyPolicyPanel({this, &AlertSystem::SetCanStartAlerts});
}

// Gives the language's half of the start. Before Begin, the search returns at once and only the
// flag counts; Update picks it up from there.
void AlertSystem::StartCustom()
{
    _isLanguageSelected = true;
    FindFirstPendingStep();
}

void AlertSystem::Begin()
{
    // Comes first: FindFirstPendingStep does nothing without it, and the flows waiting in AddFlow
    // go on once it is set.
    _hasBegun = true;
    // Goes to the list directly, as the Choose of this class would also activate a step. The
    // variant has to be in place before HasReachedEnd looks at the last two steps, since it can
    // change which ones these are.
    _list->Choose(VariantSet::Economy, IsSecondExperience(VariantSet::Economy));
    if (HasReachedEnd())
    {
        MarkFirstDayAsDone();
        // With these marks AddFlow takes the tip jar flow as completed and doesn't add it for
        // players who are through.
        for (const AlertStep& step : _list->StepsOf(SideFlow::TipJar)) MarkCompleted(step.name);
    }
    FindFirstPendingStep();
    // Otherwise the controls come on in Advance, when Welcome3 is completed. Players who did that
    // in an earlier session don't pass there again.
    if (IsStepCompleted(AlertName::Welcome3)) ActivateControls();
    if (IsAllStepCompleted_FTUE()) ActivateEmsTutorial();
}

/// Looks only at the last two steps, so that players who have reached the end stay there when an update changes earlier ones. The last one
/// alone may have been done ahead of its turn, like an expansion that was bought early.
bool AlertSystem::HasReachedEnd() const
{
    // A list with a single step is judged by that one, and an empty list counts as finished.
    const auto isDone = [this](const AlertStep& step) { return IsStepCompleted(step.name); };
    return std::ranges::all_of(_list->Steps() | std::views::reverse | std::views::take(2), isDone);
}

void AlertSystem::ActivateControls()
{
    const auto& controls = SceneRef<ControlsPanelManager>();
    if (controls && !Hands::anyCounterActivatedByUser) controls->ControlsStatusChange(true);
}

// Every frame

void AlertSystem::Update()
{
    // The conditions are polled because they may come true in any order. Begin sets _hasBegun, so
    // this happens once.
    if (!_hasBegun && _canStartAlerts && _isLanguageSelected && StaticDataManager::AllDataLoaded() &&
        !Engine::World::Current().Find<PrivacyPanelHandler>(true))
        Begin();
    UpdateHolds();
    if (IsActiveAndNotCompleted(AlertName::Instruction))
    {
        // Negative while the delay before the greeting still runs, so neither limit applies then.
        // A press 0.5 s after it shows is ignored, one at 1 s ends it, and without a press it ends
        // after 3.5 s.
        const double shownFor = Time::Now() - _showsAt;
        if (shownFor > kGreetingLasts || (shownFor > kGreetingLeast && IsAnythingPressed())) OnAlertStepCompleted();
    }
    if (!ActiveStep() || Time::Now() < _nextWatch) return;
    _nextWatch = Time::Now() + kBetweenWatches;
    WatchActiveStep();
}

void AlertSystem::UpdateHolds()
{
    // IsActiveAndNotCompleted won't do here: it is false while _pauseAlert is set, and that would
    // change what is worked out below.
    const auto isPending = [this](AlertName name) { return IsActive(name) && !IsStepCompleted(name); };
    const bool teachesUpgrade = isPending(AlertName::EmsTutorialUpgrade);
    // Can only be set during the upgrade step, but then lasts until the strike is over, even if
    // another step has become active meanwhile.
    _pauseAlert = (teachesUpgrade || _pauseAlert) && IsStaffOnStrike();
    // The flag follows the cashier's first customer during the upgrade step and keeps its value
    // during the hiring step. With any other step it is cleared.
    if (teachesUpgrade) pauseEmsUpgradeAlert = !Prefs::CashierCustomerProcessed();
    else if (!IsActive(AlertName::EmsTutorialHire)) pauseEmsUpgradeAlert = false;
    // A pause outside a strike thus lasts only until the next call of this method.
    if (_isPaused && !IsStaffOnStrike()) ResumeActiveAlert();
    _waitsForCourier = isPending(AlertName::OnlineDeliveryHandoverBox) && !IsCourierThere();
    const HUDButtonHolder* icons = HUDButtonHolder::Instance();
    const bool isAboutTasks = ActiveStep() && std::ranges::count(ActiveStep()->subSteps, AlertSubStepName::QuestBtn) > 0;
    _waitsForIcons = isAboutTasks && icons && !icons->AreRowsInside(); // at the till there is no button to point at
}

/// For what nothing reports. Some steps are marked while their panel is open, and wait until it is closed.
void AlertSystem::WatchActiveStep()
{
    // Update has checked ActiveStep, so there is a value here.
    const AlertName name = *activeAlert;
    // A step can be active and already marked, for example when its count was reached during an
    // urgent message. It then waits for the screen to be free; for an unmarked one, the store is
    // asked whether the work is done.
    if (IsStepCompleted(name) ? UrgentMessage() == LocalizationType::None && !Panels::IsAnyPanelActive() : IsWorkDone(name))
        OnAlertStepCompleted();
    else HelpOut();
}

// From step to step

const AlertStep* AlertSystem::ActiveStep() const { return _hasBegun && activeAlert ? _list->Find(*activeAlert) : nullptr; }

bool AlertSystem::IsHeld() const
{
    return _isPaused || _pauseAlert || _waitsForCourier || _waitsForIcons ||
           (IsActive(AlertName::EmsTutorialUpgrade) && pauseEmsUpgradeAlert);
}

const AlertStep* AlertSystem::ShownStep() const
{
    return !IsHeld() && UrgentMessage() == LocalizationType::None && Time::Now() >= _showsAt ? ActiveStep() : nullptr;
}

// Starts at the top of the list, so it can also lead back to an earlier step that has been added
// or has returned with a variant. On the way it marks the steps whose work is done, without the
// event or a report. It stops at the first open one; those behind it aren't asked.
void AlertSystem::FindFirstPendingStep()
{
    if (!_hasBegun) return;
    const auto isPending = [this](const AlertStep& step) {
        if (!IsStepCompleted(step.name) && IsWorkDone(step.name)) MarkCompleted(step.name);
        return !IsStepCompleted(step.name); };
    const std::vector<AlertStep>& steps = _list->Steps();
    const auto pending = std::ranges::find_if(steps, isPending);
    // It may have been counted for a step that stood here before.
    if (pending != steps.end() && pending->IsProgressTask() && Prefs::ActiveAlertTaskProgressValue() >= pending->progressTargetValue)
        Prefs::SetActiveAlertTaskProgressValue(0);
    // A step that is active already isn't activated again, as that would restart its presses and
    // its delay.
    if (pending == steps.end()) Activate(nullptr, 0);
    else if (!IsActive(pending->name)) Activate(&*pending, DelayBefore(pending->name, kAfterRestart));
}

void AlertSystem::Activate(const AlertStep* step, double delay)
{
    activeAlert = step ? std::optional(step->name) : std::nullopt;
    _alertSubStepIndex = 0;
    _nextWatch = 0; // before the step is shown, but after the action that led to it is over
    tutorialOverlay.Hide();
    const bool isAtComputer = IsAtComputer(); // there the next press follows at once
    _showsAt = Time::Now() + (isAtComputer ? 0 : delay);
    // The player has the computer open already, so a first press on ShopBtn counts as made. If the
    // step begins with another press, this changes nothing.
    if (isAtComputer) OnAlertSubStepCompleted(AlertSubStepName::ShopBtn);
    if (IsActive(AlertName::LaptopInteractToOpenShop) && Hands::anyCounterActivatedByUser)
        Engine::Preferences::SetInt(CanLeaveCheckoutPref, 1);
    // The holds depend on the active step. Without this call, those of the step before would apply
    // until the next Update.
    UpdateHolds();
}

void AlertSystem::OnAlertStepCompleted() { Advance(true); }

// Completes the active step and goes on through those behind it that are marked already. With A
// active, B marked and C open, A and B both raise the event, and C becomes active. Unlike
// FindFirstPendingStep it only moves forward. Without isReported, the funnel isn't told.
void AlertSystem::Advance(bool isReported)
{
    while (const AlertStep* step = ActiveStep())
    {
        const AlertName done = step->name;
        // There is one stored count for all steps, so the next one that counts has to find it at
        // 0.
        Prefs::SetActiveAlertTaskProgressValue(0);
        if (isReported) TutorialFunnel::StepCompleted(done);
        // Has to come before the event: a listener that adds a flow starts a search for the first
        // open step, which would otherwise stop at this one.
        MarkCompleted(done);
        OnAlertStepCompletedEvent.Raise();
        if (done == AlertName::Welcome3) ActivateControls();
        if (!IsActive(done)) return; // a listener has added a flow, and with that moved on

        const AlertStep* next = _list->After(done);
        Activate(next, next ? DelayBefore(next->name, kBetweenSteps) : 0);
        if (!next || !IsStepCompleted(next->name)) return;
    }
}

bool AlertSystem::CompleteIfActive(AlertName name)
{
    if (!IsActiveAndNotCompleted(name)) return false;
    OnAlertStepCompleted();
    return true;
}

// The mark is stored under the step's name, where IsStepCompleted looks for it. Renaming an
// AlertName therefore loses the marks players have.
void AlertSystem::MarkCompleted(AlertName name) { Engine::Preferences::SetInt(Engine::NameOf(name), 1); }

// If it isn't the step's turn, the mark stays, and the list passes over the step later.
void AlertSystem::Achieve(AlertName name)
{
    if (!CompleteIfActive(name)) MarkCompleted(name);
}

void AlertSystem::LookedAround()
{
    // The missing step needs its own test, because an empty optional compares as less than any
    // name.
    if (!activeAlert || activeAlert == AlertName::Welcome3 || activeAlert > AlertName::LookAround) return;
    // Adds up separate frames, which needn't follow each other: about 25 of them at 60 frames per
    // second.
    if ((_lookedFor += Time::Delta()) > kLookingPractice) Achieve(AlertName::LookAround);
}

void AlertSystem::MovedAround()
{
    if (!activeAlert || activeAlert == AlertName::Welcome3 || activeAlert > AlertName::MoveAround || IsDelayed("MoveAround")) return;
    // Counts one second after the first report, even if the player stops walking. IsDelayed above
    // keeps the reports of the next frames from starting it again.
    Delay("MoveAround", kWalkingPractice, [this] { Achieve(AlertName::MoveAround); });
}

void AlertSystem::UpdateAlertProgress(float incValue, bool reset)
{
    const AlertStep* step = ActiveStep();
    if (!step || !step->IsProgressTask() || IsStepCompleted(step->name)) return;
    // A reset goes to 0 whatever incValue is. Otherwise, with a target of 3 and a stored 2, an
    // increment of 1 gives 3 and completes the step.
    const float progress = reset ? 0 : Prefs::ActiveAlertTaskProgressValue() + incValue;
    Prefs::SetActiveAlertTaskProgressValue(progress);
    if (incValue > 0) TutorialFunnel::Progressed(step->name, progress);
    if (progress < step->progressTargetValue) return;
    // During an urgent message the step is only marked and stays active. WatchActiveStep moves on
    // when the message is gone and no panel is open.
    if (_urgentMessage == LocalizationType::None) return OnAlertStepCompleted();
    TutorialFunnel::StepCompleted(step->name);
    MarkCompleted(step->name);
    Prefs::SetActiveAlertTaskProgressValue(0);
}

void AlertSystem::TrackTutorialStep(TutorialStepType step) { EventsTracker::Get().TrackTutorialStepStatus(step); }

AlertSubStepName AlertSystem::GetCurrentAlertSubStep() const
{
    const AlertStep* step = ActiveStep();
    return step && _alertSubStepIndex < step->subSteps.size() ? step->subSteps[_alertSubStepIndex] : AlertSubStepName::None;
}

void AlertSystem::OnAlertSubStepCompleted(AlertSubStepName name)
{
    const AlertSubStepName current = GetCurrentAlertSubStep();
    // Behind the last press the current one is None, so the index stops at the number of presses.
    if (current != AlertSubStepName::None && (name == current || name == AlertSubStepName::None)) ++_alertSubStepIndex;
}

std::optional<glm::vec3> AlertSystem::GivenPlace(AlertName name) const
{
    const auto given = _givenPlaces.find(name);
    return given == _givenPlaces.end() ? std::nullopt : std::optional(given->second);
}

void AlertSystem::PauseAlerts()
{
    Engine::Log::Info("Alert:: Pause");
    _isPaused = true;
    tutorialOverlay.Hide();
}

void AlertSystem::ResumeActiveAlert()
{
    Engine::Log::Info("Alert:: Resume");
    // Has to be cleared before the search: Activate calls UpdateHolds, which would resume again as
    // long as this is set.
    _isPaused = false;
    FindFirstPendingStep();
}

// The assistant

void AlertSystem::ShowUrgentZadozAlert(LocalizationType type) { _urgentMessage = type; }

LocalizationType AlertSystem::UrgentMessage() const
{
    // Relies on the names of the side flows coming from EmsTutorialHire on. While the step is held
    // it can't be shown, so the message returns.
    const bool isOverruled = IsAboutClosedStore(_urgentMessage) && activeAlert >= AlertName::EmsTutorialHire && !IsHeld();
    return isOverruled ? LocalizationType::None : _urgentMessage;
}

void AlertSystem::HideZadozAlert()
{
    // Read before the exchange below, which clears the message this depends on.
    const bool wasHidden = UrgentMessage() == LocalizationType::None;
    // Without a message this does nothing, so a needless call doesn't end a pause.
    if (std::exchange(_urgentMessage, LocalizationType::None) == LocalizationType::None) return;
    Engine::Log::Info("Alert:: Hide");
    // An overruled message has left the step on screen, and then there is no reason for a break.
    if (!wasHidden) _showsAt = Time::Now() + kAfterRestart;
    ResumeActiveAlert();
}

// For developers

void AlertSystem::SkipTutorialStep() { Advance(false); }

void AlertSystem::SkipAlerts()
{
    MarkFirstDayAsDone();
    for (const AlertStep& step : _list->Steps()) MarkCompleted(step.name);
    // The tip jar flow may not be in the list yet. Marked now, it won't be added later.
    for (const AlertStep& step : _list->StepsOf(SideFlow::TipJar)) MarkCompleted(step.name);
    FindFirstPendingStep();
    ActivateControls();
}

void AlertSystem::SkipAlertsExceptEms()
{
    constexpr int kStaffLevel = 9, kEnergy = 10'000;
    constexpr float kCash = 1'000'000;
    MarkFirstDayAsDone();
    FindFirstPendingStep();
    ActivateControls();

    ShopDataManager& economy = ShopDataManager::Get();
    // Adds only what is missing: if the limit for level 8 is 500 and the player has 120, that is
    // 380.
    if (Prefs::UserLevel() <= kStaffLevel) Purse::AddUpdate_UserXp(economy.GetShopLevelWiseMaxXp(kStaffLevel - 1) - Prefs::UserXp());
    Purse::AddCash(kCash, CashSourceType::None, false);
    Purse::AddEnergy(kEnergy, EnergySourceType::None);
    const std::vector<Service>& services = economy.mainShopDataSo.shop.services;
    // Takes the position in the list of services, not the type of the service.
    economy.ServicesLicensePurchased(
        int(std::ranges::find(services, ServicesType::HiringEmployeeOrCashier, &Service::service) - services.begin()));
    Delay("ActivateEmsTutorial", kAfterRestart, [this] { ActivateEmsTutorial(); }); // the level bar has to catch up
}
}
