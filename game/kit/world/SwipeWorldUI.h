#pragma once
#include "game/kit/world/ButtonWorldUI.h"
#include <glm/glm.hpp>

namespace Marrowby
{
enum class SwipeDirection : uint8_t { None, Right, Up, Down, Left };

/// Which way a finger has gone, or None if it has hardly moved. Canvas units.
SwipeDirection DirectionOf(const glm::vec2& way);

/// A button in the 3D world that also notices swipes, while the finger is down and when it is lifted. A finger that keeps its direction is
/// reported once.
class SwipeWorldUI : public ButtonWorldUI
{
public:
    Engine::Event<> onSwipeUp, onSwipeDown, onSwipeLeft, onSwipeRight;

protected:
    void OnPointerDown(const Engine::Pointer& pointer) override;
    void OnPointerUp(const Engine::Pointer& pointer) override;

private:
    void FollowFinger(int finger);
    void Swipe(const glm::vec2& position);

    glm::vec2 _startTouchPosition{0};
    SwipeDirection _lastSwipeDirection = SwipeDirection::None;
};
}
