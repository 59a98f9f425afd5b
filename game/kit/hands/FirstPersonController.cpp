#include "game/kit/hands/FirstPersonController.h"
#include "engine/camera/CameraBrain.h"
#include "engine/core/Assert.h"
#include "engine/objects/Object.h"
#include "engine/physics/Physics.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/ControlsPanelManager.h"
#include "game/kit/SoundManager.h"
#include "game/kit/Toasts.h"
#include "game/kit/hands/FirstPersonInputs.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/hands/PlayerInput.h"
#include "game/store/racks/Rack.h"

using Engine::Time;

namespace Marrowby
{
namespace
{
constexpr float kPressedDown = -2;         // m/s on the ground, so that the body follows it down a step
constexpr float kLowest = -2;              // any lower, and the body has fallen through a gap
constexpr float kTouchThreshold = 0.01f;   // square of the look input: a resting finger trembles
constexpr float kFrameOfTouch = 60;        // touch input is meant for this many frames a second
constexpr float kLongestTouch = 1 / 15.0f; // seconds: in a longer frame, the input is the whole distance, not the speed
constexpr float kHalfViewRange = 65;       // degrees up and down, over which floating things rise
constexpr float kBackwardSeconds = 0.35f;

// Driving: the body's radius, and how far its middle is ahead of the feet, follow the cart's motion.
constexpr float kCartRadius = 0.8f, kSteeredRadius = 0.3f, kCartMiddle = 0.6f, kMiddleBack = 0.26f, kMiddleForward = 0.4f, kCartEase = 5;

/// How much of the remaining way to cover in this frame, at that rate per second.
float Part(float rate) { return std::clamp(Time::Delta() * rate, 0.0f, 1.0f); }

float WithThreeDecimals(float value) { return std::nearbyint(value * 1000) / 1000; }
}

void FirstPersonController::Awake()
{
    _controller = Get<Engine::CharacterMover>();
    _input = Get<FirstPersonInputs>();
    _playerInput = Get<PlayerInput>();
    ENGINE_ASSERT(_controller && _input && CameraTarget, "the player needs a mover, an input record and a pivot for the view");
    _tempTopClamp = topClamp;
    _tempBottomClamp = bottomClamp;
    _jumpTimeoutDelta = JumpTimeout;
}

void FirstPersonController::OnEnable()
{
    if (const auto& controls = SceneRef<ControlsPanelManager>())
        _listening.push_back(controls->OnControlsStatusChange.Add([this](bool isActive) { SwitchControls(isActive); }));
    Hands& hands = Hands::Get();
    _listening.push_back(hands.onChangeCameraTopClamp.Add([this](bool change, float clampValue) {
        topClamp = change ? clampValue : _tempTopClamp; }));
    _listening.push_back(hands.onChangeCameraBottomClamp.Add([this](bool change, float clampValue) {
        bottomClamp = change ? clampValue : _tempBottomClamp; }));
}

void FirstPersonController::OnDisable() { _listening.clear(); }

void FirstPersonController::SwitchControls(bool active)
{
    _isControlsActive = active;
    _input->move = _input->look = {0, 0};
    NoteWalking(0);
}

float FirstPersonController::Pace() const { return _isControlsActive && canMove && Grounded ? _speed / MoveSpeed : 0; }

bool FirstPersonController::IsCurrentDeviceMouse() const
{
    return _playerInput && _playerInput->CurrentControlScheme() == ControlScheme::KeyboardMouse;
}

void FirstPersonController::Update()
{
    if (isControllingTrolley) MoveTrolley();
    else
    {
        JumpAndGravity();
        GroundedCheck();
        Move();
    }
    if (Owner()->Position().y < kLowest) Owner()->SetPosition({0, 0, 0});
}

void FirstPersonController::LateUpdate()
{
    const Engine::CameraBrain* brain = Engine::CameraBrain::Current();
    if (_isControlsActive && !(brain && brain->IsBlending())) CameraRotation();
}

// Walking

void FirstPersonController::JumpAndGravity()
{
    if (!Grounded || skipJump)
    {
        _jumpTimeoutDelta = JumpTimeout;
        _input->jump = false;
    }
    else
    {
        if (_verticalVelocity < 0) _verticalVelocity = kPressedDown;
        // The ground still counts as near for a while after take-off, when no second jump may start.
        if (_input->jump && _jumpTimeoutDelta <= 0 && _verticalVelocity < 0)
        {
            _verticalVelocity = std::sqrt(JumpHeight * _jumpBoost * -2 * Gravity);
            SoundManager::Get().PlaySound(SoundType::PlayerJump, hapticForce::Light);
        }
        if (_jumpTimeoutDelta >= 0) _jumpTimeoutDelta -= Time::Delta();
    }
    _verticalVelocity += Gravity * Time::Delta();
}

void FirstPersonController::GroundedCheck()
{
    const glm::vec3 probe = Owner()->Position() - glm::vec3(0, GroundedOffset, 0);
    // Whatever reaches up beside the probe isn't ground, or players could climb a rack by jumping repeatedly.
    const auto isBelow = [&](const Engine::Collider& c) { return c.ClosestPoint(probe).y < probe.y; };
    Grounded = Engine::Physics::AnyInSphere(probe, GroundedRadius, isBelow, GroundLayers);
}

void FirstPersonController::Move()
{
    if (!_isControlsActive) return;
    const glm::vec2 move = _input->move;
    const bool walks = glm::dot(move, move) >= 1e-10f;
    NoteWalking(canMove && Grounded ? _walked : 0);

    const float target = walks ? (_input->sprint ? SprintSpeed : MoveSpeed) * _moveBoost * _movePart * glm::length(move) : 0;
    _speed = WithThreeDecimals(_walked + (target - _walked) * Part(SpeedChangeRate));
    if (!canMove) return;

    const glm::vec3 way = walks ? glm::normalize(Owner()->Right() * move.x + Owner()->Forward() * move.y) * _speed : glm::vec3(0);
    const float fall = _verticalVelocity - Gravity * Time::Delta() / 2; // the frame's average: jumps are equally high at any frame rate
    _controller->Move(KeptOffShelves(*Owner(), (way + glm::vec3(0, fall, 0)) * Time::Delta()));
    _walked = glm::length(glm::vec2(_controller->Velocity().x, _controller->Velocity().z));
}

/// For the sounds of steps and of the trolley's wheels: none in the air or against a wall, whatever the player wants.
void FirstPersonController::NoteWalking(float speed) const
{
    constexpr float kSlowest = 0.4f; // metres a second
    SoundManager::Get().playerIsWalking = _input->move != glm::vec2(0) && speed > kSlowest;
}

void FirstPersonController::MoveBackward()
{
    const glm::vec3 back = -Owner()->Forward();
    Engine::Tween::Value(this, 0, 1, kBackwardSeconds, [this, back, gone = 0.0f](float part) mutable {
        _controller->Move(back * (part - std::exchange(gone, part))); });
}

void FirstPersonController::ModifyAbilities(float MovePercentage, float JumpPercentage)
{
    _moveBoost = 1 + MovePercentage / 100;
    _jumpBoost = 1 + JumpPercentage / 100;
}

void FirstPersonController::ResetAbilities() { _moveBoost = _jumpBoost = 1; }

void FirstPersonController::SetLoad(float movePart, float turnPart)
{
    _movePart = movePart;
    _turnPart = turnPart;
}

// Looking

float FirstPersonController::ClampAngle(float lfAngle, float lfMin, float lfMax)
{
    if (lfAngle < -360) lfAngle += 360;
    if (lfAngle > 360) lfAngle -= 360;
    return std::clamp(lfAngle, lfMin, lfMax);
}

void FirstPersonController::StandAt(const glm::vec3& feet, float yaw, float pitch)
{
    constexpr float kRadius = 0.3f;
    const auto isSolid = [](const Engine::Collider& collider) { return !collider.IsTrigger(); };
    const uint32_t layers = Engine::kAllLayers & ~Engine::LayerMask(Engine::kLayerPlayer);
    Engine::Tween::StopAll(this); // a turn that has begun
    if (Engine::Physics::AnyInSphere(feet + glm::vec3(0, 2 * kRadius, 0), kRadius, isSolid, layers)) return;
    Owner()->SetPose(feet, Engine::FromEuler({0, yaw, 0}));
    SetLookPitch(pitch);
}

void FirstPersonController::SetLookPitch(float pitch)
{
    _cameraTargetPitch = ClampAngle(pitch > 180 ? pitch - 360 : pitch, topClamp, bottomClamp);
    CameraTarget->SetLocalEuler({_cameraTargetPitch, 0, 0});
}

/// In steps, so that walking and looking around still count meanwhile.
void FirstPersonController::LookAlong(const glm::vec3& way)
{
    constexpr float kSeconds = 0.2f;
    const float turn = std::remainder(glm::degrees(std::atan2(way.x, way.z)) - Owner()->Euler().y, 360.0f);
    const float tilt = -glm::degrees(std::asin(way.y)) - _cameraTargetPitch;
    Engine::Tween::Value(this, 0, 1, kSeconds, [this, turn, tilt, done = 0.0f](float part) mutable {
        const float step = part - std::exchange(done, part);
        SetLookPitch(_cameraTargetPitch + tilt * step);
        Owner()->SetLocalRotation(Owner()->LocalRotation() * Engine::FromEuler({0, turn * step, 0})); });
}

void FirstPersonController::CameraRotation()
{
    const glm::vec2 look = _input->look;
    const bool byMouse = IsCurrentDeviceMouse();
    const bool turns = glm::dot(look, look) >= (byMouse ? 1e-10f : kTouchThreshold);
    if (turns)
    {
        const float degrees = RotationSpeed * _turnPart * (byMouse ? 1 : std::min(Time::Delta(), kLongestTouch) * kFrameOfTouch);
        SetLookPitch(_cameraTargetPitch + look.y * degrees);
        Owner()->SetLocalRotation(Owner()->LocalRotation() * Engine::FromEuler({0, look.x * degrees, 0}));
    }
    trolleyMovement.Raise(turns ? -look.x : 0, _input->move.y);
    HangLevitating();
}

/// Things hang with the middle of their collider at the holder.
void FirstPersonController::HangLevitating()
{
    if (!levitateHolder) return;
    const float up = std::clamp((kHalfViewRange - _cameraTargetPitch) / (2 * kHalfViewRange), 0.0f, 1.0f);
    const glm::vec3& place = levitateHolder->LocalPosition();
    levitateHolder->SetLocalPosition({place.x, std::lerp(levitateYMin, levitateYMax, up), place.z});
    levitateHolder->SetLocalEuler({0, 0, 0});
    for (Engine::Object* held : levitateHolder->Children())
    {
        const auto* box = held->Get<Engine::BoxCollider>();
        const glm::vec3& at = held->LocalPosition();
        held->SetLocalPosition({at.x, box ? -box->Centre().y : 0, at.z});
        held->SetLocalEuler({0, 0, 0});
    }
}

// Driving

/// Whether a body of that size would touch nothing but what it can step over.
bool FirstPersonController::HasRoomFor(float radius, const glm::vec3& centre) const
{
    constexpr float kTouching = 0.03f;                 // metres: what the cart leans on isn't in its way
    constexpr float kBeside[] = {0.35f, 0.85f, 1.35f}; // metres above the feet: crates and signs as well as racks
    const glm::vec3 middle = Owner()->ToWorld(centre);
    const float feet = Owner()->Position().y, head = feet + 2 * centre.y;
    const auto isInTheWay = [&](const Engine::Collider& collider) {
        const Engine::Bounds bounds = collider.WorldBounds();
        if (bounds.high.y < feet + _controller->stepHeight || bounds.low.y > head) return false;
        return std::ranges::any_of(kBeside, [&](float height) {
            const glm::vec3 place(middle.x, feet + height, middle.z);
            return glm::distance(collider.ClosestPoint(place), place) < radius - kTouching; }); };
    return !Engine::Physics::AnyInSphere(middle, radius + centre.y, isInTheWay, GroundLayers);
}

void FirstPersonController::ToggleControlMode()
{
    if (!isControllingTrolley && !HasRoomFor(kCartRadius, centerToBe)) return Toasts::ShowToast(LocalizationType::NoRoomToRoll, false);
    isControllingTrolley = !isControllingTrolley;
    if (isControllingTrolley)
    {
        Toasts::ShowNews(LocalizationType::RollOrWalk); // for players who have hit the key by mistake
        _walkingRadius = _controller->Radius();
        _walkingCentre = _controller->Centre();
        return;
    }
    _controller->SetRadius(_walkingRadius); // a cart's width wouldn't fit through the door
    _controller->SetCentre(_walkingCentre);
    _trolleySpeed = 0;
}

/// The body takes the cart's size only where there is room: beside a rack it would get wedged.
void FirstPersonController::MoveTrolley()
{
    const float h = _input->move.x, v = _input->move.y;
    float radius = std::lerp(_controller->Radius(), kCartRadius, Part(kCartEase));
    glm::vec3 centre = glm::mix(_controller->Centre(), centerToBe, Part(kCartEase));
    if (h != 0)
    {
        radius = std::lerp(kSteeredRadius, kCartRadius, std::min(std::abs(h), 1.0f));
        centre = _controller->Centre();
        centre.z = kCartMiddle + std::clamp(v, -1.0f, 1.0f) * (v < 0 ? kMiddleBack : kMiddleForward);
    }
    if (HasRoomFor(radius, centre))
    {
        _controller->SetRadius(radius);
        _controller->SetCentre(centre);
    }
    HandleMovement(v);
    HandleSteering(h);
    const glm::vec3 velocity = Owner()->Forward() * _trolleySpeed - glm::vec3(0, trollygravity * Time::Delta(), 0);
    _controller->Move(velocity * Time::Delta());
    // Pushing against a rack must not build up speed: the cart would have to lose it again before it could back off.
    const float made = glm::dot(_controller->Velocity(), Owner()->Forward());
    _trolleySpeed = std::clamp(_trolleySpeed, std::min(made, 0.0f), std::max(made, 0.0f));
}

void FirstPersonController::HandleMovement(float verticalInput)
{
    NoteWalking(std::abs(_trolleySpeed));
    const float step = (verticalInput != 0 ? trollyacceleration : trollydeceleration) * Time::Delta();
    const float missing = trollymoveSpeed * verticalInput - _trolleySpeed;
    _trolleySpeed += std::clamp(missing, -step, step);
}

void FirstPersonController::HandleSteering(float horizontalInput)
{
    const float degrees = trollyturnSpeed * horizontalInput * Time::Delta();
    const glm::quat before = Owner()->Rotation();
    Owner()->SetRotation(Engine::FromEuler({0, degrees, 0}) * before);
    if (!HasRoomFor(_controller->Radius(), _controller->Centre())) Owner()->SetRotation(before);
}
}
