/*
 * Runs a ball that is picked up, charged, thrown at a hoop and fetched back when it gets lost. The
 * frozen rigid body is what marks it as held; `_isInHand` follows later, once the ball has reached
 * the hands. Throw releases the ball and clears the two flags of the last throw, then FixedUpdate
 * watches the rim for a goal and the court for a lost ball. Collisions end the streak unless the
 * throw has already scored.
 */
#include "game/arcade/yard/Basketball.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "engine/visual/Camera.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/SoundManager.h"
#include "game/kit/Toasts.h"
#include "game/kit/ads/AdsCaller.h"
#include "game/kit/hands/Hands.h"
#include "game/models/arcade/HoopModel.h"
#include "game/models/services/Sparkles.h"
#include "game/models/street/PlayYard.h"

namespace Marrowby
{
using Engine::Tween;

namespace
{
constexpr const char* BasketballHighScorePref = "BasketBallHighScore";

constexpr float startValue = 9, endValue = 12; // newton seconds of a throw: uncharged, and charged for `duration`
constexpr float duration = 3;                  // seconds
constexpr float kThrownUpwards = 45;           // degrees above the view

constexpr glm::vec3 kBallInHands{0, 0.42f, 0}; // from the hands, which are where the bottom of a box is, out of sight
constexpr float kPickSeconds = 0.36f, kRespawnSeconds = 0.5f;
constexpr glm::vec3 kLeftByTheNet{0.12f, 0.5f, 0.12f}; // share of its speed
constexpr float kOutOfReach = 2, kLongestFlight = 5;   // metres above the ground, and seconds that it may stay up there
}

void Basketball::Awake()
{
    _outline = Get<Engine::Outline>();
    _basketballRb = Get<Engine::RigidBody>();
    ShowStreak(*_hoop, HighScore(), 0);
}

int Basketball::HighScore() { return Engine::Preferences::GetInt(BasketballHighScorePref); }

// In the hands

bool Basketball::IsHeld() const { return _basketballRb->IsFrozen(); }

void Basketball::OnPointerClick(const Engine::Pointer& pointer)
{
    if (IsTap(pointer)) Hands::Get().Tapped(*this);
}

void Basketball::OnBasketBallPicked()
{
    _basketballRb->SetFrozen(true);
    Owner()->SetLayer(Engine::kLayerHeld);
    // Ends any tween still at work on the ball, so that nothing competes with the move to the
    // hands.
    Tween::StopAll(Owner());
    Tween::LocalRotation(Owner(), glm::vec3(0), kPickSeconds);
    Tween::LocalPosition(Owner(), kBallInHands, kPickSeconds).Then([this] { _isInHand = true; });
    Toasts::PopOutToastMsg();
}

void Basketball::LateUpdate()
{
    if (_isInHand) KeepOutOfWalls();
}

/// Nearer and smaller it looks the same, and a throw starts on this side of the wall.
void Basketball::KeepOutOfWalls()
{
    constexpr uint32_t kWalls = Engine::LayerMask(Engine::kLayerDefault, Engine::kLayerObstacle, Engine::kLayerWall);
    // The aim is worked out from the parent's place for the ball and not from the ball itself,
    // which this method moves: otherwise each frame would add to the shift of the last.
    const glm::vec3 eye = Engine::Camera::Live()->Owner()->Position(), way = Owner()->Parent()->ToWorld(kBallInHands) - eye;
    const float reach = glm::length(way) + HoopPlaces::kBallRadius;
    const Engine::Hit wall = Engine::Physics::Raycast(eye, glm::normalize(way), reach, kWalls, Engine::Triggers::Ignore);
    // Scales the distance and the size alike, so the far side of the ball just touches the wall.
    // If the reach is 1 m, of which 0.1 m is the radius, a wall at 0.5 m puts the centre at 0.45 m
    // and shrinks the radius to 0.05 m.
    const float nearness = wall ? wall.distance / reach : 1;
    Owner()->SetPosition(eye + way * nearness);
    Owner()->SetLocalScale(nearness);
}

void Basketball::Release()
{
    if (!IsHeld()) return;
    _isInHand = false;
    // Stops a pick-up that is still under way, which would otherwise go on pulling the ball after
    // it was let go.
    Tween::StopAll(Owner());
    Owner()->SetParent(_hoop->Parent());
    // KeepOutOfWalls may have left it smaller.
    Owner()->SetLocalScale(1);
    _basketballRb->SetFrozen(false);
    Halt();
}

void Basketball::Halt() const
{
    _basketballRb->SetVelocity({0, 0, 0});
    _basketballRb->SetAngularVelocity({0, 0, 0});
}

float Basketball::ShareOfFullThrow(float timer) { return std::clamp(timer / duration, 0.0f, 1.0f); }

void Basketball::Throw(float timer)
{
    // Comes first because it unfreezes the body and takes away its speed, so the impulse alone
    // decides the flight.
    Release();
    SoundManager::Get().PlaySound(SoundType::BoxThrow);
    const glm::quat view = Engine::Camera::Live()->Owner()->Rotation();
    const glm::vec3 direction = view * Engine::FromEuler({-kThrownUpwards, 0, 0}) * glm::vec3(0, 0, 1);
    // Half of the full charge, 1.5 seconds, gives 10.5 newton seconds; beyond 3 seconds the
    // strength stays at 12.
    _basketballRb->AddImpulse(direction * std::lerp(startValue, endValue, ShareOfFullThrow(timer)));
    // A ball that is merely dropped keeps both flags, so after a goal it can be picked up and
    // dropped without ending the streak.
    _playerHitGoal = _cameFromBelow = false;
}

// In the air

void Basketball::FixedUpdate()
{
    WatchTheRim();
    if (IsHeld() || Owner()->Position().y < kOutOfReach) _lastLowAt = Engine::Time::Now();
    if (!isBasketballinRespawnPhase && IsLost()) HitOutSideCollider();
}

void Basketball::WatchTheRim()
{
    const glm::vec3 fromRim = _hoop->ToLocal(Owner()->Position()) - HoopPlaces::kRim;
    // The height is stored even while the ball is held, so that carrying it past the rim isn't
    // taken for a crossing at the first step after a throw.
    const bool wasAbove = std::exchange(_heightOverRim, fromRim.y) > 0, isAbove = fromRim.y > 0;
    if (wasAbove == isAbove || IsHeld() || std::hypot(fromRim.x, fromRim.z) > HoopPlaces::kRimRadius) return;
    // A goal is a fall from above to below between two steps, within the radius of the rim. Having
    // once risen through it, the ball can't score until the next throw.
    if (isAbove) _cameFromBelow = true;
    else if (!_cameFromBelow && !_playerHitGoal) ScoreGoal();
}

void Basketball::ScoreGoal()
{
    // Allows one goal for each throw, and lets the ball land afterwards without ending the streak.
    _playerHitGoal = true;
    // Equalling the best isn't a record: with a best of 4, the fifth goal in a row is the first to
    // be stored. ShowStreak comes after that, so it reads the new best.
    const bool isRecord = ++_basketballGoalCount > HighScore();
    if (isRecord) Engine::Preferences::SetInt(BasketballHighScorePref, _basketballGoalCount);
    ShowStreak(*_hoop, HighScore(), _basketballGoalCount);

    _basketballRb->SetVelocity(_basketballRb->Velocity() * kLeftByTheNet);
    SoundManager::Get().PlaySound(SoundType::Ball_Goal, hapticForce::Light);
    SwingNet();
    Sparkle(*_hoop, _hoop->ToWorld(HoopPlaces::kRim), isRecord ? 0xFFD04A : 0x8BE063, isRecord ? 3 : 1.6f);
    AdsCaller::Get().ActionFinished();
}

void Basketball::SwingNet() const
{
    Engine::Object* net = _hoop->FindChild("Net");
    Tween::StopAll(net);
    Tween::PunchScale(net, {-0.1f, 0.45f, -0.1f}, 0.8f, {.frequency = 3});
    Tween::PunchRotation(net, {9, 0, 5}, 3, {.frequency = 2});
}

void Basketball::OnCollisionEnter(Engine::Collider& other)
{
    constexpr float kQuietestBounce = 0.4f; // metres a second
    if (IsHeld() || other.Owner()->Layer() == Engine::kLayerPlayer) return;
    if (glm::length(_basketballRb->Velocity()) > kQuietestBounce) SoundManager::Get().PlaySound(SoundType::Ball_Bounce);
    // Since it was picked up the ball has been on the layer of held things, and it stays there in
    // flight until it first touches something other than the player.
    Owner()->SetLayer(Engine::kLayerInteraction);
    if (other.Owner()->Layer() == Engine::kLayerDefault && !_playerHitGoal) EndStreak();
}

void Basketball::EndStreak()
{
    // Later bounces of the same miss find the streak at 0 and stay silent.
    if (std::exchange(_basketballGoalCount, 0) == 0) return;
    SoundManager::Get().PlaySound(SoundType::Ball_StreakLost, hapticForce::Heavy);
    ShowStreak(*_hoop, HighScore(), 0);
}

// Out of the court

/// While held it counts as being where the player stands, who may look out of the gate.
bool Basketball::IsLost() const
{
    const glm::vec3 place = (IsHeld() ? Hands::Get().PlayerTransform() : Owner())->Position();
    return !PlayYard::kCourt.Contains(place) || Engine::Time::Now() - _lastLowAt > kLongestFlight;
}

void Basketball::HitOutSideCollider()
{
    // Keeps FixedUpdate from reporting the same loss again before Respawn has run.
    isBasketballinRespawnPhase = true;
    if (IsHeld()) Hands::Get().DropClicked();
    Delay("Respawn", kRespawnSeconds, [this] { Respawn(); });
}

void Basketball::Respawn()
{
    Sparkle(*_hoop, Owner()->Position(), Palette::kOrange);
    Owner()->SetPosition(PlayYard::kBallPlace + glm::vec3(0, 1, 0));
    Halt();
    // Starts the flight time afresh, so that IsLost doesn't judge the ball by the flight that has
    // just ended.
    _lastLowAt = Engine::Time::Now();
    isBasketballinRespawnPhase = false;
}

LocalizationType Basketball::Hint() const { return LocalizationType::InteractPickBall; }
}
