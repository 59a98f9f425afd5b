#pragma once
#include "engine/objects/Component.h"
#include <glm/glm.hpp>

namespace Marrowby
{
class FirstPersonInputs;

enum class ControlScheme : uint8_t { Touch, KeyboardMouse };

/// Steers the player with keys and mouse; sits beside the input record.
///
/// WASD or arrows walk, shift runs, space jumps, T rolls like a cart and walks again, E is the action button. A click into the store locks
/// the mouse and does nothing else: from then on it turns the view, and its left button is an action button as well. Escape frees it, and
/// so does a panel for as long as it is open.
class PlayerInput : public Engine::Component
{
public:
    PlayerInput();
    ControlScheme CurrentControlScheme() const { return _scheme; }

protected:
    void Awake() override;
    void Update() override;
    void OnDisable() override;
    void OnApplicationPause(bool paused) override;

private:
    void ChangeTo(ControlScheme scheme);
    void LockMouse();
    void Walk();
    void Look();
    void PressActionButton();

    FirstPersonInputs* _inputs = nullptr;
    ControlScheme _scheme = ControlScheme::KeyboardMouse; // until the first touch; the next start continues with the last one
    bool _isWalking = false, _isLooking = false, _hasFreedMouse = false, _wantsAction = false;
};

/// Asks the scene's player. False if there is none.
bool IsPlayedWithKeys();
}
