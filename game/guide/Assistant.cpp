/*
 * Keeps one bubble in step with the advice it gets in every frame. Follow turns the advice into a
 * key, _said, and redraws only when that key changes; FoldWhenRead then folds the bubble once its
 * time is up. An empty _said means he is away, which StepCompleted, Leave and TakePlace rely on.
 * TakePlace works separately, sliding him below the areas that are taken.
 */
#include "game/guide/Assistant.h"
#include "engine/text/Texts.h"
#include "engine/time/Time.h"
#include "engine/ui/Interface.h"
#include "engine/visual/Screen.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/guide/Advice.h"
#include "game/guide/GuidePin.h"
#include "game/kit/HUDButtonHolder.h"
#include "game/kit/SoundManager.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/hands/PlayerInput.h"
#include "game/kit/tutorial/AlertStep.h"
#include "game/kit/tutorial/AlertSystem.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr double kFoldsAfter = 8, kCheerStays = 1; // seconds
constexpr double kNeverFolds = std::numeric_limits<double>::infinity();
constexpr float kGlide = 1200;        // canvas units a second
constexpr float kClearOfReticle = 120; // canvas units; the ring that closes around it has a radius of 62
}

std::string TermForDevice(const std::string& term)
{
    const std::string byKeys = term + "ByKeys";
    return IsPlayedWithKeys() && Texts::Has(byKeys) ? byKeys : term;
}

void Assistant::Follow(const Advice* advice, bool isUrgent, int target)
{
    if (!AlertSystem::Get().IsAssistantEnabled()) return Leave();
    if (!advice) return Time::Now() < _cheersUntil ? void() : Leave();

    const int done = int(Prefs::ActiveAlertTaskProgressValue());
    const std::string term = TermForDevice(advice->term), said = term + advice->valueTerm + (isUrgent ? "!" : "");
    // The "!" makes a message that turns red count as a new one, although its words are the same.
    if (said != _said)
    {
        _said = said;
        SetValueTerm(advice->valueTerm);
        _done = done;
        _isFolded = false;
        // A deadline of 0 has already passed, so a text that was folded before folds again in this
        // same call. Infinity never passes, even with the time that FoldWhenRead adds.
        _foldsAt = said == _folded ? 0 : advice->takesLong ? Time::Now() + kFoldsAfter : kNeverFolds;
        if (AlertSystem::Get().IsActive(AlertName::Instruction)) SoundManager::Get().PlaySound(SoundType::Zadoz_Intro);
        if (isUrgent) Warn(advice->icon, term);
        else Say(advice->icon, term, target, done);
    }
    // For a new text _done was set above, so the count that Say has just shown isn't sent twice.
    if (target > 0 && std::exchange(_done, done) != done) SetProgress(done);
    FoldWhenRead();
}

/// At the till his text would cover the heads of the queue. It stays until the first sale, because it explains how to make one.
void Assistant::FoldWhenRead()
{
    // Moving the deadline along stops the countdown: if 3 seconds are left when the words are
    // hidden, 3 are left when they return.
    if (AreWordsHidden()) _foldsAt += Time::Delta();
    const bool isLearning = Hands::anyCounterActivatedByUser && Prefs::CustomerProcessed() == 0;
    if (_isFolded || isLearning || Time::Now() < _foldsAt) return;
    _isFolded = true;
    _folded = _said;
    Fold();
}

void Assistant::StepCompleted()
{
    if (!AlertSystem::Get().ShownStep() || !AlertSystem::Get().ShownStep()->showMsg) return;
    SoundManager::Get().PlaySound(SoundType::Alert_Completed, hapticForce::Light);
    if (_said.empty()) return;
    _cheersUntil = Time::Now() + kCheerStays;
    Cheer();
}

void Assistant::Leave()
{
    // Follow may call this in every frame; emptying _said makes Hide run only once.
    if (!std::exchange(_said, {}).empty()) Hide();
}

void Assistant::TakePlace(std::span<const Rect> taken)
{
    constexpr float kRoomForKeys = 640, kRoomForFingers = 740; // canvas units; smaller words are readable on a monitor
    constexpr std::array kAside{0.0f, 150.0f, 300.0f};         // downwards, by as little as possible
    constexpr double kStands = 1.5;                            // seconds that he stays at least: what he avoids moves with the view
    const float rightOfReticle = Screen::Units().x / 2 - kClearOfReticle - Interface::Current().Margin();
    SetRoom(std::min(IsPlayedWithKeys() ? kRoomForKeys : kRoomForFingers, rightOfReticle));

    const HUDButtonHolder& icons = *HUDButtonHolder::Instance();
    const float home = icons.HasHorizontalIcons() ? icons.LowerRow() : icons.UpperRow(), now = WidgetOf(this)->Offset().y;
    const auto isFree = [&](const Rect& part, float aside) {
        // Words and Face are measured where he is now, perhaps in mid-glide. With home 500, now
        // 450 and aside 150, they are tested 100 lower.
        const glm::vec2 way(0, home - aside - now);
        const Rect there{part.low + way, part.high + way};
        return std::ranges::none_of(taken, [&](const Rect& area) { return area.Overlaps(there); }); };
    const auto* nearest = std::ranges::find_if(kAside, [&](float aside) { return isFree(Words(), aside) && isFree(Face(), aside); });
    const bool wouldCoverFaces = Hands::anyCounterActivatedByUser && CashCounterManager::Get().AnyCustomerInAnyCounterQueue();
    const float aside = nearest == kAside.end() || wouldCoverFaces ? 0 : *nearest;
    // He moves down at once, but back up only after his stay, unless faces would be covered.
    // Otherwise he would bob whenever an area flickers in and out.
    if (aside > _aside || (aside < _aside && (wouldCoverFaces || Time::UnscaledNow() > _standsUntil)))
    {
        _aside = aside;
        _standsUntil = Time::UnscaledNow() + kStands;
    }
    SetHushed(!isFree(Words(), _aside) || WouldCoverDeed(Words()));

    const float target = home - _aside, step = kGlide * Time::UnscaledDelta();
    // At 60 frames a second he glides at most 20 units a frame. While he is away he jumps, so he
    // appears in the right place.
    WidgetOf(this)->SetOffset({WidgetOf(this)->Offset().x, _said.empty() ? target : std::clamp(target, now - step, now + step)});
}
}
