#pragma once
#include "engine/core/Event.h"
#include "engine/objects/Component.h"

namespace Engine
{
class Image;
struct Pointer;
}

namespace Marrowby
{
class DeedFace;

/// The large button that acts on what the player holds and aims at; sits on a touch area.
///
/// While it is held, InteractionSystem may let it repeat its press, or charge a throw.
class UIVirtualActionButton : public Engine::Component
{
public:
    Engine::Event<> buttonStateOutputEvent;   ///< pressed, or pressed again
    Engine::Event<> buttonStateOutputEventUP;
    Engine::Ref<Engine::Image> basketBallFillImage; ///< the ring that closes while a throw is charged
    Engine::Ref<DeedFace> face;                     ///< says what a press would do
    float delayBetweenActions = 0.1f;         ///< seconds

    // Set by the interaction hub.
    bool isContinualAction = false;
    bool isContinualActionBall = false;

    void Press();
    void Release(); ///< does nothing unless it is pressed
    void OutputAction() { buttonStateOutputEvent.Raise(); }

protected:
    void Awake() override;
    void Start() override;
    void OnDisable() override;
    void Update() override;
    void LateUpdate() override;

private:
    void FingerDown(const Engine::Pointer&) { Press(); }
    void FingerUp(const Engine::Pointer&) { Release(); }
    void FollowKey(bool isDown) { isDown ? Press() : Release(); }
    void SetPressed(bool pressed);
    void ShowCharge(float part);

    bool _isPressed = false;
    double _nextAction = 0; // when the press repeats
    float _timer = 0;       // seconds of charging
    float _charge = 0;      // as shown
};
}
