#pragma once
#include "game/kit/hands/Interactable.h"

namespace Engine
{
class RigidBody;
}

namespace Marrowby
{
/// The ball of the court. Goals in a row make a streak, which ends when a throw lands without one; the best is stored. A ball that leaves
/// the court, even in the player's hands, returns to its place.
class Basketball : public Interactable
{
public:
    explicit Basketball(Engine::Object& hoop) : Interactable(InteractionType::BasketBall), _hoop(&hoop) { isPickable = true; }

    void OnBasketBallPicked(); ///< it already hangs below the hand
    void Throw(float timer);   ///< seconds for which the throw was charged
    static float ShareOfFullThrow(float timer);
    void Release();            ///< it falls out of the hand
    bool IsInHand() const { return _isInHand; } ///< false while it isn't held or is still on its way there

    int Streak() const { return _basketballGoalCount; }
    static int HighScore();

    bool isBasketballinRespawnPhase = false; ///< on its way back to its place

protected:
    LocalizationType Hint() const override;
    void Awake() override;
    void FixedUpdate() override;
    void LateUpdate() override;
    void OnCollisionEnter(Engine::Collider& other) override;
    void OnPointerClick(const Engine::Pointer& pointer) override;

private:
    bool IsHeld() const;
    void KeepOutOfWalls();
    void Halt() const;
    void WatchTheRim();
    void ScoreGoal();
    void SwingNet() const;
    void EndStreak();
    bool IsLost() const;
    void HitOutSideCollider();
    void Respawn();

    bool _isInHand = false;
    int _basketballGoalCount = 0;
    bool _playerHitGoal = false;  // since the last throw
    bool _cameFromBelow = false;  // up through the rim: falling back isn't a goal
    float _heightOverRim = -1;    // metres, at the last step
    double _lastLowAt = 0;        // when it was last within reach

    Engine::Ref<Engine::Object> _hoop;
    Engine::Ref<Engine::RigidBody> _basketballRb;
};
}
