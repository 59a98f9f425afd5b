#pragma once
#include "game/kit/hands/VirtualZone.h"

namespace Engine
{
class Widget;
}

namespace Marrowby
{
/// The look area: its output is how fast a finger moves over it.
///
/// An anchor trails along behind each finger. The distance between the two is the output, which is therefore smooth, and zero for a resting
/// finger.
class UIVirtualLookTouchZone : public VirtualZone
{
public:
    Engine::Ref<Engine::Widget> handleRect; ///< a mark below the finger, centred in the area; may be none

    void FingerDown(const Engine::Pointer& finger) override;
    void FingerMoved(const Engine::Pointer& finger) override;
    void FingerLeft(const Engine::Pointer& finger) override;
    void FingerUp(const Engine::Pointer& finger) override;
    void OnControlsStatusChange(bool isActive) override;

protected:
    void Start() override;
    void Update() override;

private:
    struct Finger
    {
        int id;
        glm::vec2 anchor, position, before;
        bool isFollowed = true; // otherwise it counts again once lifted
    };

    void ShowHandle(bool shown, const glm::vec2& at);
    void Output(const glm::vec2& value);

    std::vector<Finger> _fingers;
    glm::vec2 _targetOut{0};
};
}
