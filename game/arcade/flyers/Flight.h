#pragma once
#include "game/arcade/flyers/Pipe.h"
#include <array>

namespace Marrowby
{
/// The rules of a flyer game: the craft hops on the spot while pipes come towards it; each one passed is a point. Metres from the middle of
/// the screen, and seconds.
class Flight
{
public:
    explicit Flight(Craft craft);

    static constexpr float kCraftX = -0.17f, kCraftRadius = 0.021f, kGround = -0.212f;
    static constexpr float _playerJumpForce = 0.44f, _gravity = -1.6f;
    static constexpr size_t kPipes = 4;

    void Reset();
    void Jump() { _rise = _playerJumpForce; }
    int Step(float seconds); ///< returns the points won; does nothing after a crash

    bool HasCrashed() const { return _hasCrashed; }
    float Height() const { return _height; }
    float Rise() const { return _rise; } ///< metres a second
    float Speed() const { return _playerCurrSpeed; }
    const std::array<Pipe, kPipes>& Pipes() const { return _obstacles; }

private:
    void Fall(float seconds);
    void MoveObstacles(float seconds);
    void Recycle(Pipe& pipe, const Pipe& last);
    void ChooseVariant(Pipe& pipe);
    void Meet(Pipe& pipe);
    void UpdateScore();

    const Craft _craft;
    std::array<Pipe, kPipes> _obstacles;
    float _height = 0, _rise = 0;
    bool _hasCrashed = false;
    int _score = 0;
    size_t _currDifficultyLvlIndex = 0;
    float _playerCurrSpeed = 0, _playerTargetSpeed = 0, _obstacleCurrDist = 0;
    int _previousVariant = 4; // kept between runs
};
}
