#pragma once
#include "engine/core/Layers.h"
#include "engine/objects/Component.h"
#include "game/foundation/Static.h"
#include "game/kit/hands/EventTypes.h"
#include <glm/glm.hpp>

namespace Engine
{
class CharacterMover;
}

namespace Marrowby
{
class FirstPersonInputs;
class PlayerInput;

/// Moves the player's body and turns the view. Sits on the body, beside its mover and its inputs; the origin is at the feet.
///
/// It stands still until the controls panel first switches the controls on.
class FirstPersonController : public Engine::Component
{
public:
    // Walking: metres and seconds
    float MoveSpeed = 4;
    float SprintSpeed = 6;
    float SpeedChangeRate = 10;    ///< how fast it reaches a new speed; part of the difference per second
    float JumpHeight = 1.2f;
    float Gravity = -15;
    float JumpTimeout = 0.1f;      ///< on the ground before the next jump
    float GroundedOffset = -0.14f; ///< of the probe for the ground: its middle lies this much below the feet
    float GroundedRadius = 0.5f;
    uint32_t GroundLayers = Engine::kAllLayers & ~Engine::LayerMask(Engine::kLayerPlayer, Engine::kLayerHeld);
    bool canMove = true;           ///< off while the player serves at a counter or plays
    static inline Static<bool> Grounded{true};
    static inline Static<bool> skipJump; ///< prevents jumps

    // Looking: degrees
    float RotationSpeed = 1;  ///< for one unit of look input
    float bottomClamp = 90;   ///< how far down
    float topClamp = -90;     ///< how far up
    Engine::Ref<Engine::Object> CameraTarget; ///< the pivot that tilts
    /// What floats in front of the player, such as a picture for the wall, hangs from here. It rises with the view.
    Engine::Ref<Engine::Object> levitateHolder;
    float levitateYMin = 0.6f, levitateYMax = 2.2f;

    bool IsControlsActive() const { return _isControlsActive; }
    bool IsCurrentDeviceMouse() const;
    float Pace() const; ///< 1 is walking; 0 in the air

    void SetLookPitch(float pitch); ///< after a scripted move of the camera: positive looks down
    void LookAlong(const glm::vec3& way); ///< turns that way within a moment
    /// Puts the player there, unless something is in the way: a till or a machine may have been moved close to a wall or a rack.
    void StandAt(const glm::vec3& feet, float yaw, float pitch);
    static float ClampAngle(float lfAngle, float lfMin, float lfMax);
    void MoveBackward(); ///< a metre, when the trolley is let go

    /// Sneakers: percentages on top of walking, running and jump height, until they are reset.
    void ModifyAbilities(float MovePercentage, float JumpPercentage);
    void ResetAbilities();
    /// What the player pushes reduces walking and turning to these parts of their speed, whatever else changes them meanwhile.
    void SetLoad(float movePart, float turnPart);

    TrolleyMovement trolleyMovement; ///< in each late frame: how the view turns, and the way forward

    // Driving: the body moves like a cart. The T key changes to it and back.
    bool isControllingTrolley = false;
    float trollymoveSpeed = 10, trollyturnSpeed = 50, trollyacceleration = 5, trollydeceleration = 5, trollygravity = 9.81f;
    glm::vec3 centerToBe{0, 0.85f, 0.6f}; ///< of the body, going straight on
    void ToggleControlMode();

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    void Update() override;
    void LateUpdate() override;

private:
    void SwitchControls(bool active);

    void JumpAndGravity();
    void GroundedCheck();
    void Move();
    void CameraRotation();
    void HangLevitating();

    bool HasRoomFor(float radius, const glm::vec3& centre) const;
    void MoveTrolley();
    void HandleMovement(float verticalInput);
    void HandleSteering(float horizontalInput);
    void NoteWalking(float speed) const;

    Engine::CharacterMover* _controller = nullptr;
    FirstPersonInputs* _input = nullptr;
    PlayerInput* _playerInput = nullptr;
    std::vector<Engine::Subscription> _listening;

    bool _isControlsActive = false;
    float _speed = 0, _verticalVelocity = 0, _jumpTimeoutDelta = 0;
    float _walked = 0; // m/s in the last step of its own; the trolley moves the body as well
    float _cameraTargetPitch = 0, _tempTopClamp = 0, _tempBottomClamp = 0;
    float _moveBoost = 1, _jumpBoost = 1;
    float _movePart = 1, _turnPart = 1;

    float _trolleySpeed = 0;
    glm::vec3 _walkingCentre{0};
    float _walkingRadius = 0;
};
}
