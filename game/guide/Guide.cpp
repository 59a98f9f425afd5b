#include "game/guide/Guide.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/till/CheckoutPanel.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/guide/Assistant.h"
#include "game/guide/GuideHand.h"
#include "game/guide/GuidePin.h"
#include "game/guide/IntroStory.h"
#include "game/guide/StoreFacts.h"
#include "game/kit/Panels.h"
#include "game/kit/ToastPanel.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/hands/Interactable.h"
#include "game/kit/hands/PlayerInput.h"
#include "game/kit/hands/UIVirtualLookTouchZone.h"
#include "game/kit/hands/UIVirtualTouchZone.h"
#include "game/kit/tutorial/AlertStep.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/ordering/PriceChangePanel.h"
#include "game/ordering/ProductUpgradePanel.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
/// Shows a finger how to drag.
Node SlidingHand(const glm::vec2& way, Ref<Widget>* as)
{
    Node hand = Icon{.icon = "pointing hand", .size = 150};
    Tween::Offset(hand.get(), way, 0.9f, {.ease = Ease::InOutSine, .repeat = TweenSettings::kForever, .backAndForth = true});
    return Overlay{.shown = false, .as = as}(std::move(hand));
}

/// Panels that leave the HUD visible would cut his bubble in half, and it would cover a machine's screen or the stand's tag.
bool IsAssistantInTheWay(bool isPricing, bool speaksOfNoPanel)
{
    if (isPricing) return !AlertSystem::Get().IsActive(AlertName::SliderPriceChange);
    const Interactable* aimedAt = Hands::Get().interactionInView.Get();
    const auto aimsAt = [=](InteractionType type) { return aimedAt && aimedAt->interactionType == type; };
    return aimsAt(InteractionType::ArcadeMachine) || aimsAt(InteractionType::FreeGoods) || (speaksOfNoPanel && Panels::IsAnyPanelActive());
}

/// On the first day he explains the panel for prices.
bool IsCardOverAssistant(bool isPricing)
{
    return Panels::FullScreenVisible() && (!isPricing || AlertSystem::Get().IsAllStepCompleted_FTUE());
}

/// Players who know what is wanted do it in their own time: the hand comes back only now and then.
bool IsTimeToRemind()
{
    constexpr double kEvery = 45, kStays = 5; // seconds
    return std::fmod(Time::Now(), kEvery) < kStays;
}

/// Red is for customers whom nobody serves, not for a closed store or the night.
bool IsAlarm(LocalizationType message)
{
    if (message == LocalizationType::Onboarding34) return !Hands::anyCounterActivatedByUser;
    return message == LocalizationType::CustomerInteractionTutorial;
}
}

Node Guide::Layout()
{
    Node hands = Overlay{.width = kFill, .height = kFill}(
        At{kRight, {-520, -120}}(SlidingHand({260, 0}, &_lookHand)), At{kBottomLeft, {160, 140}}(SlidingHand({0, 110}, &_moveHand)));
    hands->SetTakesTouches(false);
    return hands;
}

void Guide::Start() { AlertSystem::Get().OnAlertStepCompletedEvent.Add(_assistant.Get(), &Assistant::StepCompleted); }

void Guide::LateUpdate()
{
    const AlertSystem& tutorial = AlertSystem::Get();
    const AlertStep* step = tutorial.ShownStep();
    Reconsider(step);
    const bool counts = step && _advice && (_advice->isForStep || _advice->term == step->localization);
    const bool isSideFlow = step && step->name >= AlertName::EmsTutorialHire;
    const bool isUrgent = _advice && _advice->term == NameOf(tutorial.UrgentMessage()) && IsAlarm(tutorial.UrgentMessage());
    const bool isPricing = _pricePanel->IsPanelActive();
    const bool isInTheWay = IsAssistantInTheWay(isPricing, isSideFlow && step->subSteps.empty());
    const bool isServing = Hands::anyCounterActivatedByUser && CashCounterManager::Get().AnyCustomerInAnyCounterQueue();
    const bool wouldCoverTill = isSideFlow && isServing; // at the screen's edge the pin covers the total
    _assistant->Follow(_advice && !_advice->term.empty() && !isInTheWay ? &*_advice : nullptr,
                       isUrgent, counts ? int(step->progressTargetValue) : 0);
    _pin->Follow(_advice && !wouldCoverTill ? _advice->mark : std::nullopt);
    _hand->Follow(_advice && _advice->errand ? &*_advice->errand : _advice && _advice->showsPresses ? step : nullptr);
    const bool hasOtherWork = isServing || (_assistant->HasBeenRead() && !IsTimeToRemind());
    const bool isHandAway = hasOtherWork && !StoreFacts::IsComputerOpen();
    WidgetOf(_hand.Get())->SetAlpha(isHandAway ? 0 : 1);
    _assistant->SetFaded(IsCardOverAssistant(isPricing || _upgradePanel->IsPanelActive()) || _hand->HasCaption());
    _assistant->TakePlace(std::array{_pin->Area(), _toast ? _toast->Area() : Rect{}, _checkout ? _checkout->PromptArea() : Rect{},
                                     isHandAway ? Rect{} : _hand->Area()});
    TeachFingers();
    const bool hadStep = std::exchange(_hasStep, step != nullptr);
    if (hadStep && !step) _pin->StopGlance();
    if (step && std::exchange(_introduced, step->name) != step->name) Introduce(*step);
}

/// Within a step the words change only for a reason that lasts: not while a panel closes or a box is on its way into the bin.
void Guide::Reconsider(const AlertStep* step)
{
    constexpr double kLasting = 0.6, kBetweenLooks = 0.25; // seconds; a look round a grown store takes its time
    const LocalizationType urgent = AlertSystem::Get().UrgentMessage();
    if (!step || !step->showMsg)
    {
        const bool isOther = std::exchange(_urgent, urgent) != urgent;
        if (!isOther && !_advised && Time::Now() < _nextLook) return;
        _nextLook = Time::Now() + kBetweenLooks;
        _advised.reset();
        _advice = urgent == LocalizationType::None ? step ? std::nullopt : AdviceInNeed() : AdviceFor(urgent);
        return;
    }
    Advice now = AdviceFor(*step);
    const bool isSameStep = std::exchange(_advised, step->name) == step->name;
    if (isSameStep && now.term != _advice->term && Time::Now() < _heldTrueAt + kLasting) return;
    _advice = std::move(now);
    _heldTrueAt = Time::Now();
}

void Guide::Introduce(const AlertStep& step)
{
    const bool knowsTheWay = step.name == AlertName::PickUpDelivery && Preferences::GetInt("PickUpDeliveryArrow") == 1;
    // A side flow comes in the middle of other work.
    const Hands& hands = Hands::Get();
    const bool wouldDisturb = step.name >= AlertName::EmsTutorialHire && hands.interactionInView;
    _pin->StopGlance();
    if (step.name == AlertName::Welcome3) _story->Owner()->SetActive(true);
    else if (!knowsTheWay && !wouldDisturb && !step.IsProgressTask()) _pin->Glance();
}

/// The touch areas for looking and walking appear with their steps.
void Guide::TeachFingers()
{
    if (!_lookArea || !_moveArea) return;
    const AlertSystem& tutorial = AlertSystem::Get();
    const auto hasCome = [&](AlertName name) { return !tutorial.activeAlert || *tutorial.activeAlert >= name; };
    _lookArea->Owner()->SetActive(hasCome(AlertName::LookAround));
    _moveArea->Owner()->SetActive(hasCome(AlertName::MoveAround));
    const bool showsFingers = tutorial.ShownStep() && !IsPlayedWithKeys();
    _lookHand->SetActive(showsFingers && tutorial.IsActive(AlertName::LookAround));
    _moveHand->SetActive(showsFingers && tutorial.IsActive(AlertName::MoveAround));
}
}
