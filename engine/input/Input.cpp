/*
 * Collects what the window or a test reports in the _next members and hands it over once a frame,
 * so that what the game reads stays the same in between. Held keys, pointers and the mouse
 * position carry over to the next frame; presses, releases, strokes, events and movements start
 * from nothing again.
 */
#include "engine/input/Input.h"
#include "engine/time/Time.h"
#include <algorithm>
#include <utility>

namespace Engine
{
void Input::Press(Key key)
{
    // A repeat from the keyboard adds a stroke but doesn't count as going down again.
    if (!_nextHeld[size_t(key)]) _nextDown.set(size_t(key));
    _nextHeld.set(size_t(key));
    _nextStrokes.push_back({.key = key});
}

void Input::Release(Key key)
{
    // Also lets ReleaseAll go through every key: those that aren't held report nothing. A key
    // struck and released between two frames shows as down and up in the same frame, though never
    // as held.
    if (!_nextHeld[size_t(key)]) return;
    _nextHeld.reset(size_t(key));
    _nextUp.set(size_t(key));
}

Pointer* Input::Find(int id)
{
    const auto found = std::ranges::find(_nextPointers, id, &Pointer::id);
    return found == _nextPointers.end() ? nullptr : &*found;
}

void Input::PointerDown(int id, const glm::vec2& position)
{
    PointerUp(id); // its release went missing
    _nextPointers.push_back({.id = id, .position = position, .pressedAt = position, .pressedTime = Time::UnscaledNow()});
    _nextPointerEvents.push_back({Touch::Down, _nextPointers.back()});
}

void Input::PointerMove(int id, const glm::vec2& position)
{
    Pointer* pointer = Find(id);
    if (!pointer || pointer->position == position) return;
    const glm::vec2 step = position - pointer->position;
    pointer->position = position;
    pointer->movement += step;
    // The event gets a copy whose movement is this step alone, while the pointer sums up the
    // frame: steps of 2 and 3 give two events and a movement of 5.
    _nextPointerEvents.push_back({Touch::Move, *pointer});
    _nextPointerEvents.back().pointer.movement = step;
}

void Input::PointerUp(int id)
{
    Pointer* pointer = Find(id);
    if (!pointer) return;
    pointer->movement = {0, 0};
    _nextPointerEvents.push_back({Touch::Up, *pointer});
    // Erasing shifts the later pointers, so what Find returned mustn't be used after this.
    _nextPointers.erase(_nextPointers.begin() + (pointer - _nextPointers.data()));
}

void Input::MouseMove(const glm::vec2& position, const glm::vec2& movement)
{
    _nextMouse = position;
    _nextMouseMovement += movement;
    if (!_mouseLocked) PointerMove(kMouse, position);
}

void Input::TurnWheel(float notches) { _nextWheel += notches; }
void Input::Type(std::string_view text) { _nextStrokes.push_back({.text = std::string(text)}); }

void Input::ReleaseAll()
{
    while (!_nextPointers.empty()) PointerUp(_nextPointers.back().id);
    for (size_t key = 0; key < size_t(Key::Count); ++key) Release(Key(key));
}

void Input::BeginFrame()
{
    _held = _nextHeld;
    _down = std::exchange(_nextDown, {});
    _up = std::exchange(_nextUp, {});
    // A copy, not a swap: pointers stay held across frames, and only their movement begins anew.
    _pointers = _nextPointers;
    for (Pointer& p : _nextPointers) p.movement = {0, 0};
    _pointerEvents.swap(_nextPointerEvents);
    _nextPointerEvents.clear();
    _strokes.swap(_nextStrokes);
    _nextStrokes.clear();
    _mouse = _nextMouse;
    _mouseMovement = std::exchange(_nextMouseMovement, glm::vec2(0));
    _wheel = std::exchange(_nextWheel, 0.f);
}
}
