#include "game/tutorial_tasks/guide/Assistant.h"
#include "engine/text/Texts.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Interface.h"
#include "engine/visual/Screen.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/foundation/Prefs.h"
#include "game/game_ui/GameplayPanelHandler.h"
#include "game/game_ui/SoundManager.h"
#include "game/player/PlayerInput.h"
#include "game/tutorial_tasks/AlertSystem.h"
#include "game/tutorial_tasks/guide/Advice.h"
#include "game/tutorial_tasks/guide/AlertStep.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr double kFoldsAfter = 8, kCheerStays = 1; // seconds
constexpr double kNeverFolds = std::numeric_limits<double>::infinity();
constexpr glm::vec2 kBesideTasks{-180, GameplayPanelHandler::kLowerRow - GameplayPanelHandler::kUpperRow}; // from his own place
constexpr float kAssistantGlides = 0.3f;
constexpr float kClearOfReticle = 120; // canvas units; the ring that closes around it has a radius of 62
}

std::string TermForDevice(const std::string& term, const PlayerInput* input)
{
    const std::string byKeys = term + "ByKeys";
    return input && input->CurrentControlScheme() == ControlScheme::KeyboardMouse && Texts::Has(byKeys) ? byKeys : term;
}

void Assistant::Follow(const Advice* advice, bool isUrgent, int target)
{
    MakeRoom();
    if (!AlertSystem::Get().IsAssistantEnabled()) return Leave();
    if (!advice) return Time::Now() < _cheersUntil ? void() : Leave();

    const int done = int(Prefs::ActiveAlertTaskProgressValue());
    const std::string term = TermForDevice(advice->term, _input.Get());
    if (term != _term)
    {
        _term = term;
        _done = done;
        _isFolded = false;
        _foldsAt = term == _foldedTerm ? 0 : advice->takesLong ? Time::Now() + kFoldsAfter : kNeverFolds;
        if (AlertSystem::Get().IsActive(AlertName::Instruction)) SoundManager::Get().PlaySound(SoundType::Zadoz_Intro);
        if (isUrgent) Warn(advice->icon, term);
        else Say(advice->icon, term, target, done);
    }
    if (target > 0 && std::exchange(_done, done) != done) SetProgress(done);
    FoldWhenRead();
}

/// At the till his text would cover the heads of those in line. It stays until the first sale, because it says how that is made.
void Assistant::FoldWhenRead()
{
    const bool isLearning = CashCounterManager::anyCounterActivatedByUser && Prefs::CustomerProcessed() == 0;
    if (_isFolded || isLearning || Time::Now() < _foldsAt) return;
    _isFolded = true;
    _foldedTerm = _term;
    Fold();
}

void Assistant::StepCompleted()
{
    if (!AlertSystem::Get().ShownStep() || !AlertSystem::Get().ShownStep()->showMsg) return;
    SoundManager::Get().PlaySound(SoundType::Alert_Completed, hapticForce::Light);
    if (_term.empty()) return;
    _cheersUntil = Time::Now() + kCheerStays;
    Cheer();
}

void Assistant::Leave()
{
    if (!std::exchange(_term, {}).empty()) Hide();
}

/// He stands where the upper row of icons is, or beside the button of the tasks. There he is level with the reticle, so he keeps
/// to the right of it.
void Assistant::MakeRoom()
{
    const AlertSystem& tutorial = AlertSystem::Get();
    const float rightOfReticle = Screen::Units().x / 2 - kClearOfReticle - Interface::Current().Margin() + kBesideTasks.x;
    SetRoom(tutorial.AssistantCanMove() ? rightOfReticle : kAnyRoom);
    const bool up = tutorial.AssistantCanMove() || _term.empty();
    if (_areRowsUp == up || !tutorial.IsAllStepCompleted_FTUE()) return;
    _areRowsUp = up;
    GameplayPanelHandler::Get().SwapTransformsWRTY(up);
}

void Assistant::Move(bool up)
{
    const glm::vec2 to = up ? glm::vec2(0) : glm::vec2(_isMoveXIn ? kBesideTasks.x : 0, kBesideTasks.y);
    Tween::Offset(WidgetOf(this), to, kAssistantGlides, {.ease = Ease::OutCubic});
}

void Assistant::MoveX(bool inside)
{
    _isMoveXIn = inside;
    Tween::Offset(WidgetOf(this), Axis::X, inside ? kBesideTasks.x : 0, kAssistantGlides, {.ease = Ease::OutCubic});
}
}
