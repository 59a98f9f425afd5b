/*
 * Turns the path of a held finger into swipe events. A press stores the start and begins a
 * repeated check of that finger's position; lifting it stops the check and makes a last one. Both
 * go through Swipe, which compares the position with the start and the direction with the last one
 * reported.
 */
#include "game/kit/world/SwipeWorldUI.h"
#include "engine/input/Input.h"

namespace Marrowby
{
SwipeDirection DirectionOf(const glm::vec2& way)
{
    // A way of exactly 50 still counts as no swipe.
    constexpr float kShortest = 50;
    if (glm::length(way) <= kShortest) return SwipeDirection::None;
    const float angle = glm::degrees(std::atan2(way.y, way.x));
    // Each quarter owns its upper limit: {60, 60} lies at 45 degrees and is Right, a little
    // steeper is Up. Left is what remains on both sides of 180.
    if (angle > -45 && angle <= 45) return SwipeDirection::Right;
    if (angle > 45 && angle <= 135) return SwipeDirection::Up;
    if (angle > -135 && angle <= -45) return SwipeDirection::Down;
    return SwipeDirection::Left;
}

void SwipeWorldUI::OnPointerDown(const Engine::Pointer& pointer)
{
    constexpr double _swipeInterval = 0.05; // seconds
    if (!Interactable()) return;
    ButtonWorldUI::OnPointerDown(pointer);
    _startTouchPosition = pointer.position;
    // A new press replaces the check of an earlier finger, so one finger at a time is followed.
    CancelDelayed("follow");
    Repeat("follow", _swipeInterval, _swipeInterval, [this, finger = pointer.id] { FollowFinger(finger); });
}

void SwipeWorldUI::FollowFinger(int finger)
{
    const auto& held = Engine::Input::Current().Pointers();
    const auto found = std::ranges::find(held, finger, &Engine::Pointer::id);
    if (found != held.end()) Swipe(found->position);
}

void SwipeWorldUI::OnPointerUp(const Engine::Pointer& pointer)
{
    CancelDelayed("follow");
    Swipe(pointer.position);
    // Lets the next press report the same direction again.
    _lastSwipeDirection = SwipeDirection::None;
}

void SwipeWorldUI::Swipe(const glm::vec2& position)
{
    const SwipeDirection direction = DirectionOf(position - _startTouchPosition);
    if (direction == SwipeDirection::None || direction == _lastSwipeDirection) return;
    _lastSwipeDirection = direction;
    // The next turn is measured from here, not from where the finger went down.
    _startTouchPosition = position;
    switch (direction)
    {
    case SwipeDirection::Right: return onSwipeRight.Raise();
    case SwipeDirection::Up: return onSwipeUp.Raise();
    case SwipeDirection::Down: return onSwipeDown.Raise();
    case SwipeDirection::Left: return onSwipeLeft.Raise();
    case SwipeDirection::None: break;
    }
}
}
