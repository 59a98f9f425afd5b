#include "game/kit/hands/PlayerInput.h"
#include "engine/input/Input.h"
#include "engine/objects/Object.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Interface.h"
#include "engine/ui/TouchArea.h"
#include "engine/visual/Screen.h"
#include "game/kit/hands/FirstPersonController.h"
#include "game/kit/hands/FirstPersonInputs.h"
#include "game/kit/hands/Hands.h"

using Engine::Input;
using Engine::Key;

namespace Marrowby
{
namespace
{
constexpr float kDegreesPerStep = 0.06f; // of the mouse: most report 800 to 1000 per inch, so a whole turn takes a hand's length
constexpr std::string_view kControlScheme = "ControlScheme"; // so that players on a phone see the large buttons at once the next time

Engine::Ref<PlayerInput> s_live;

/// By a text field, or by a panel.
bool AreKeysTaken()
{
    const Engine::Interface& interface = Engine::Interface::Current();
    return interface.Focus() || interface.HasPanel() || interface.Backdrop() > 0.5f;
}

/// Whether the store is seen there, not a panel or a button.
bool IsStoreAt(const glm::vec2& point)
{
    const Engine::Widget* top = Engine::Interface::Current().TopAt(point);
    const auto* area = dynamic_cast<const Engine::TouchArea*>(top);
    return !top || (area && area->PassesThrough());
}

void FreeMouse()
{
    Input::Current().SetMouseLocked(false);
    Input::Current().SetClickLocksMouse(false);
}
}

PlayerInput::PlayerInput() { s_live = this; }

void PlayerInput::Awake()
{
    _inputs = Get<FirstPersonInputs>();
    if (Engine::Preferences::GetInt(kControlScheme, int(_scheme)) == int(ControlScheme::Touch)) _scheme = ControlScheme::Touch;
}

void PlayerInput::ChangeTo(ControlScheme scheme)
{
    if (std::exchange(_scheme, scheme) != scheme) Engine::Preferences::SetInt(kControlScheme, int(scheme));
}

void PlayerInput::OnDisable() { FreeMouse(); }

/// No frame of the game sees a key that is released during an advertisement.
void PlayerInput::OnApplicationPause(bool paused)
{
    if (paused) return;
    const Input& input = Input::Current();
    if (!input.IsHeld(Key::Shift)) _inputs->SprintInput(false);
    if (!input.IsHeld(Key::E)) Hands::Get().onActionKey.Raise(false);
}

void PlayerInput::Update()
{
    const Input& input = Input::Current();
    const auto isFinger = [](const Input::PointerEvent& event) { return event.pointer.id != Engine::kMouse; };
    if (std::ranges::any_of(input.PointerEvents(), isFinger)) ChangeTo(ControlScheme::Touch);

    Look(); // before the mouse is locked: its movement until then was towards a panel's button
    LockMouse();
    Walk();
    const bool isFree = Get<FirstPersonController>()->canMove;
    if (input.WentDown(Key::Space) && isFree && !AreKeysTaken()) _inputs->JumpInput(true);
    if (input.WentDown(Key::Shift)) _inputs->SprintInput(true);
    if (input.WentUp(Key::Shift)) _inputs->SprintInput(false);
    if (input.WentDown(Key::T) && isFree && !AreKeysTaken()) Get<FirstPersonController>()->ToggleControlMode();
    PressActionButton();
}

/// Walking players want to look around, unless they have freed the mouse themselves. The wish to lock it lasts: once a panel that needs the
/// mouse has closed, it turns the view again.
void PlayerInput::LockMouse()
{
    Input& input = Input::Current();
    if (!Get<FirstPersonController>()->canMove) return FreeMouse(); // at a till it points at things
    const auto isClickIntoStore = [](const Input::PointerEvent& event) { // even one that was over within a frame
        return event.pointer.id == Engine::kMouse && event.touch == Input::Touch::Down && IsStoreAt(event.pointer.position); };
    const bool isWanted = (_isWalking && !_hasFreedMouse) || std::ranges::any_of(input.PointerEvents(), isClickIntoStore);
    if (isWanted && !_inputs->cursorLocked) _inputs->SetCursorState(true);
    const bool isForPanel = !input.IsMouseLocked() || Engine::Interface::Current().IsTooSoonFor(Key::Escape);
    if (input.WentDown(Key::Escape) && !isForPanel)
    {
        _hasFreedMouse = true;
        _inputs->SetCursorState(false);
    }
    input.SetMouseLocked(_inputs->cursorLocked && IsStoreAt(Engine::Screen::Units() * 0.5f));
    input.SetClickLocksMouse(!_inputs->cursorLocked);
}

void PlayerInput::Look()
{
    const Input& input = Input::Current();
    const glm::vec2 movement = input.MouseMovement();
    const bool looks = input.IsMouseLocked() && _inputs->cursorInputForLook && movement != glm::vec2(0);
    if (looks) ChangeTo(ControlScheme::KeyboardMouse);
    if (looks || _isLooking) _inputs->LookInput(looks ? glm::vec2(movement.x, -movement.y) * kDegreesPerStep : glm::vec2(0));
    _isLooking = looks;
}

void PlayerInput::Walk()
{
    const Input& input = Input::Current();
    glm::vec2 move(input.Axis(Key::A, Key::D) + input.Axis(Key::Left, Key::Right), input.Axis(Key::S, Key::W) + input.Axis(Key::Down, Key::Up));
    const bool walks = move != glm::vec2(0) && !AreKeysTaken();
    // A held key is reported in each frame, because switching the controls off and on forgets earlier input.
    if (walks || _isWalking) _inputs->MoveInput(walks ? glm::normalize(move) : glm::vec2(0));
    _isWalking = walks;
}

void PlayerInput::PressActionButton()
{
    const Input& input = Input::Current();
    if (input.WentDown(Key::E)) _wantsAction = true;
    if (_wantsAction && AreKeysTaken()) _wantsAction = false;
    if (_wantsAction && !Engine::Interface::Current().IsTooSoonFor(Key::E)) // a key that came too soon counts if it is held on
    {
        _wantsAction = false;
        Hands::Get().onActionKey.Raise(true);
    }
    if (!input.WentUp(Key::E)) return;
    _wantsAction = false;
    Hands::Get().onActionKey.Raise(false);
}

bool IsPlayedWithKeys() { return s_live && s_live->CurrentControlScheme() == ControlScheme::KeyboardMouse; }
}
