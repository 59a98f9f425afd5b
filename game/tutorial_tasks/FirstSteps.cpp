/*
 * Leads a new player through the rows of kSteps, one hint at a time, and destroys its owner when
 * they are done or no longer needed. Update adds up the time spent on the current step and moves
 * on when it suffices; Show fills the hint with the words for the device in use.
 */
#include "game/tutorial_tasks/FirstSteps.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "game/foundation/Prefs.h"
#include "game/game_ui/SoundManager.h"
#include "game/game_ui/UIManager.h"
#include "game/player/FirstPersonController.h"
#include "game/player/FirstPersonInputs.h"
#include "game/player/PlayerInput.h"
#include "game/store_world/BuildPanel.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
struct Step { const char* icon; const char* byKeys; const char* byTouch; float seconds; }; // until it counts as done
constexpr glm::vec2 kPlace{0, 226}; // above what the device says, the name of a box and the buttons for building
constexpr Step kSteps[] = {
    {"👟", "FirstWalkByKeys", "FirstWalk", 0.7f},
    {"👀", "FirstLookByMouse", "FirstLook", 0.4f},
    {"🏪", "FirstOpenByKeys", "FirstOpen", 0},
};
}

Node FirstSteps::Layout()
{
    Node hint = At{kBottom, kPlace}(Row{.look = Surface::Pill, .height = 84, .gap = 18, .padX = 34, .shown = false, .as = &_hint}(
        Icon{.icon = kSteps[0].icon, .size = 50, .as = &_icon},
        Label{.term = "", .tint = Tint::White, .as = &_text}));
    hint->SetTakesTouches(false);
    return hint;
}

// Steps 0 and 1 read the inputs of this moment, so resting gives false; the last one asks whether
// the store is open.
bool FirstSteps::IsDoing(size_t step) const
{
    const auto* inputs = _player->Get<FirstPersonInputs>();
    return step == 0 ? inputs->move != glm::vec2(0) : step == 1 ? inputs->look != glm::vec2(0) : UIManager::Get().hasShopOpened;
}

void FirstSteps::Update()
{
    if (!_player || !_player->IsControlsActive()) return;
    _hint->SetAlpha(UIManager::Get().buildPanel->IsPanelActive() ? 0 : 1); // its buttons are in the same place
    const bool isNew = Prefs::DayCount() <= 1 && !UIManager::Get().dayEnded;
    // Time counts only in frames where the player does it, and a break doesn't reset it: walking
    // for 0.4 s twice passes the 0.7 s of the first step.
    if (IsDoing(_step) && (_doneFor += Time::Delta()) > kSteps[_step].seconds)
    {
        _doneFor = 0;
        ++_step;
        // Hiding it makes the branch below call Show in the same frame, with the next step's
        // words.
        _hint->SetActive(false);
        SoundManager::Get().PlaySound(SoundType::Alert_Completed);
    }
    // The end of the table is tested first, because Show would read past it.
    if (!isNew || _step == std::size(kSteps) || UIManager::Get().hasShopOpened) Owner()->Destroy();
    else if (!_hint->IsActive() || _isForKeys != (_input->CurrentControlScheme() == ControlScheme::KeyboardMouse)) Show();
}

void FirstSteps::Show()
{
    const Step& step = kSteps[_step];
    _isForKeys = _input->CurrentControlScheme() == ControlScheme::KeyboardMouse;
    _icon->SetPicture(step.icon);
    _text->SetTerm(_isForKeys ? step.byKeys : step.byTouch);
    // A change of device while the hint is visible swaps its words without popping it up again.
    if (_hint->IsActive()) return;
    _hint->SetActive(true);
    _hint->SetLocalScale(0);
    Tween::Scale(_hint.Get(), 1, 0.3f, {.delay = 0.3f, .ease = Ease::OutBack});
}
}
