/*
 * Decides in each frame what the tutorial shows, and passes it to the assistant, the pin and the
 * hand. LateUpdate reads the state from AlertSystem, turns an urgent message or the current step
 * into advice, and hands out the parts that each helper needs. It also introduces a step when it
 * changes, and lets the touch areas and sliding hands appear with their steps.
 */
#include "game/tutorial_tasks/guide/Guide.h"
#include "engine/storage/Preferences.h"
#include "engine/tween/Tween.h"
#include "game/player/PlayerInput.h"
#include "game/player/UIVirtualLookTouchZone.h"
#include "game/player/UIVirtualTouchZone.h"
#include "game/tutorial_tasks/AlertSystem.h"
#include "game/tutorial_tasks/IntroStory.h"
#include "game/tutorial_tasks/guide/AlertStep.h"
#include "game/tutorial_tasks/guide/Assistant.h"
#include "game/tutorial_tasks/guide/GuideHand.h"
#include "game/tutorial_tasks/guide/GuidePin.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
/// Shows a finger how to drag.
Node SlidingHand(const glm::vec2& way, Ref<Widget>* as)
{
    Node hand = Icon{.icon = "pointing hand", .size = 150};
    // The tween moves the icon inside the overlay, so the overlay keeps the place that Layout
    // gives it.
    Tween::Offset(hand.get(), way, 0.9f, {.ease = Ease::InOutSine, .repeat = TweenSettings::kForever, .backAndForth = true});
    return Overlay{.shown = false, .as = as}(std::move(hand));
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
    const bool isUrgent = tutorial.UrgentMessage() != LocalizationType::None;
    std::optional<Advice> advice;
    // An urgent message wins over the step, even over one that shows a message of its own.
    if (isUrgent) advice = AdviceFor(tutorial.UrgentMessage());
    else if (step && step->showMsg) advice = AdviceFor(*step);

    // Progress belongs to the step's own words. With any other advice, such as an urgent one, the
    // target is 0 and the assistant leaves the count alone.
    const bool counts = step && advice && advice->term == step->localization;
    _assistant->Follow(advice ? &*advice : nullptr, isUrgent, counts ? int(step->progressTargetValue) : 0);
    _pin->Follow(advice ? advice->mark : std::nullopt);
    _hand->Follow(advice && advice->showsPresses ? step : nullptr);
    TeachFingers();
    // Runs once per change of step; frames without a step keep the last name, so the same step
    // isn't introduced again after a gap.
    if (step && std::exchange(_introduced, step->name) != step->name) Introduce(step->name);
}

// Needs a shown step, which LateUpdate has checked before the call.
void Guide::Introduce(AlertName step)
{
    const bool knowsTheWay = step == AlertName::PickUpDelivery && Preferences::GetInt("PickUpDeliveryArrow") == 1;
    if (step == AlertName::Welcome3) _story->Owner()->SetActive(true);
    else if (!knowsTheWay && !AlertSystem::Get().ShownStep()->IsProgressTask()) _pin->Glance();
}

/// The areas for looking and for walking come with their steps.
void Guide::TeachFingers()
{
    if (!_input) return;
    const AlertSystem& tutorial = AlertSystem::Get();
    // Relies on the order of AlertName: an area stays on from its step onwards, and also when no
    // alert is active.
    const auto hasCome = [&](AlertName name) { return !tutorial.activeAlert || *tutorial.activeAlert >= name; };
    _lookArea->Owner()->SetActive(hasCome(AlertName::LookAround));
    _moveArea->Owner()->SetActive(hasCome(AlertName::MoveAround));
    const bool showsFingers = tutorial.ShownStep() && _input->CurrentControlScheme() == ControlScheme::Touch;
    _lookHand->SetActive(showsFingers && tutorial.IsActive(AlertName::LookAround));
    _moveHand->SetActive(showsFingers && tutorial.IsActive(AlertName::MoveAround));
}
}
