#pragma once
#include "engine/core/Single.h"
#include <glm/glm.hpp>
#include <bitset>
#include <cstdint>
#include <string>
#include <vector>

namespace Engine
{
enum class Key : uint8_t
{
    None,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
    Point, ///< before the decimals; also a comma
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Left, Right, Up, Down, Home, End, PageUp, PageDown,
    Space, Enter, Escape, Tab, Backspace, Delete, Shift, Control, Alt,
    MouseRight, MouseMiddle, ///< the left mouse button is a pointer
    Count
};

/// A finger on the screen, or the mouse with its left button held.
///
/// Positions are canvas units: the screen is 1080 high, x is right, y is up, the origin is the lower left corner.
struct Pointer
{
    int id = 0;
    glm::vec2 position{0};
    glm::vec2 movement{0};  ///< in this frame; of an event: since the last one
    glm::vec2 pressedAt{0};
    double pressedTime = 0; ///< Time::UnscaledNow() of the press
};

constexpr int kMouse = -1; ///< pointer id; fingers count from 0

/// What the player does with keys, mouse and fingers. The window reports to it; tests do the same by code.
class Input : public Single<Input>
{
public:
    // What the game reads; it doesn't change during a frame.
    bool IsHeld(Key key) const { return _held[size_t(key)]; }
    bool WentDown(Key key) const { return _down[size_t(key)]; }
    bool WentUp(Key key) const { return _up[size_t(key)]; }
    /// -1, 0 or 1, by which of the two keys are held.
    float Axis(Key negative, Key positive) const { return float(IsHeld(positive)) - float(IsHeld(negative)); }

    const std::vector<Pointer>& Pointers() const { return _pointers; } ///< held now, in the order of pressing
    const glm::vec2& MousePosition() const { return _mouse; }
    const glm::vec2& MouseMovement() const { return _mouseMovement; }  ///< in this frame, even while the mouse is locked
    float Wheel() const { return _wheel; }                             ///< notches in this frame, up is positive

    /// A locked mouse is hidden and only turns the view; its left button presses at the screen's centre.
    void SetMouseLocked(bool locked) { _mouseLocked = locked; }
    bool IsMouseLocked() const { return _mouseLocked; }
    /// While the game waits for a click in the world to lock the mouse, that click presses nothing there.
    void SetClickLocksMouse(bool locks) { _clickLocksMouse = locks; }
    bool DoesClickLockMouse() const { return _clickLocksMouse; }

    // What the window or a test reports; the game sees it from the next frame on.
    void Press(Key key);               ///< again while it is held: the keyboard repeats it
    void Release(Key key);
    void PointerDown(int id, const glm::vec2& position);
    void PointerMove(int id, const glm::vec2& position);
    void PointerUp(int id);
    void MouseMove(const glm::vec2& position, const glm::vec2& movement);
    void TurnWheel(float notches);
    void Type(std::string_view text);  ///< as the keyboard's language writes it
    void ReleaseAll();                 ///< the window lost the keyboard

    /// Called by the application.
    void BeginFrame();

    // For the interface: everything that happened in this frame, in order.
    enum class Touch : uint8_t { Down, Move, Up };
    struct PointerEvent { Touch touch; Pointer pointer; };
    const std::vector<PointerEvent>& PointerEvents() const { return _pointerEvents; }
    struct Stroke { Key key = Key::None; std::string text; }; ///< a key that was struck, or text
    const std::vector<Stroke>& Strokes() const { return _strokes; }

private:
    using Keys = std::bitset<size_t(Key::Count)>;
    Pointer* Find(int id);

    Keys _held, _down, _up, _nextHeld, _nextDown, _nextUp;
    std::vector<Pointer> _pointers, _nextPointers;
    std::vector<PointerEvent> _pointerEvents, _nextPointerEvents;
    std::vector<Stroke> _strokes, _nextStrokes;
    glm::vec2 _mouse{0}, _mouseMovement{0}, _nextMouse{0}, _nextMouseMovement{0};
    float _wheel = 0, _nextWheel = 0;
    bool _mouseLocked = false, _clickLocksMouse = false;
};
}
