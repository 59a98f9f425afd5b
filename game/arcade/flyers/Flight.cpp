/*
 * Simulates a run without showing it. Step cuts the elapsed time into short slices; in each the
 * craft falls, the pipes move left and every pipe is tested against the craft. Points raise the
 * level, which sets the wanted speed, the spacing and the motions that pipes may get when they
 * return on the right. A crash stops all of it until Reset.
 */
#include "game/arcade/flyers/Flight.h"
#include "engine/core/Random.h"
#include "game/models/arcade/CabinetModel.h"
#include "game/models/arcade/ToyModels.h"

namespace Marrowby
{
namespace Random = Engine::Random;

namespace
{
// Reaching startAt points adds incSpeed to the target speed. The rows must stay in rising order of
// startAt, as only the next one is checked.
struct DifficultyLevel { DifficultyType type; int startAt; float incSpeed; };

// No pipe moves in a beginner's first twenty seconds. At the last speed nobody gets far, so no run lasts for ever.
constexpr DifficultyLevel _difficultyLevels[] = {
    {.type = DifficultyType::Easy, .startAt = 0, .incSpeed = 0},
    {.type = DifficultyType::Medium, .startAt = 8, .incSpeed = 0.04f},
    {.type = DifficultyType::Hard, .startAt = 16, .incSpeed = 0.04f},
    {.type = DifficultyType::Hard, .startAt = 40, .incSpeed = 0.06f},
    {.type = DifficultyType::Hard, .startAt = 60, .incSpeed = 0.06f},
    {.type = DifficultyType::Hard, .startAt = 80, .incSpeed = 0.08f},
    {.type = DifficultyType::Hard, .startAt = 100, .incSpeed = 0.1f},
    {.type = DifficultyType::Hard, .startAt = 120, .incSpeed = 0.12f},
    {.type = DifficultyType::Hard, .startAt = 140, .incSpeed = 0.14f},
    {.type = DifficultyType::Hard, .startAt = 160, .incSpeed = 0.16f},
};
constexpr float _playerInitialSpeed = 0.2f, _playerMaxSpeed = 1, _accRate = 0.02f;
constexpr float _obstacleMinDist = 0.36f, _obstacleMaxDist = 0.46f, kFirstObstacleX = 0.5f;
constexpr float kObstacleHeights = 0.07f; // the plane's pipes, up and down
constexpr float _yValues[kSleighObstacles] = {-0.04f, -0.04f, -0.04f, 0.02f, -0.011f, 0.0005f, 0.02f};
constexpr float kCeiling = 0.24f;
// At the top speed of 1 m/s a slice moves a pipe by about 8 mm, so it can't jump over the 6 cm in
// which its point is won either.
constexpr float kLongestStep = 1 / 120.0f; // so that the craft can't slip through a corner on a slow computer
}

Flight::Flight(Craft craft) : _craft(craft) { Reset(); }

void Flight::Reset()
{
    _height = _rise = 0;
    _hasCrashed = false;
    _score = 0;
    _currDifficultyLvlIndex = 0;
    _playerCurrSpeed = _playerTargetSpeed = _playerInitialSpeed;
    _obstacleCurrDist = _obstacleMaxDist;
    float x = kFirstObstacleX;
    for (Pipe& pipe : _obstacles)
    {
        // Assigning a whole new Pipe also brings back its point and clears its coin and motion.
        pipe = {.craft = _craft, .x = x};
        if (_craft == Craft::Sleigh) ChooseVariant(pipe);
        x += Random::Float((_obstacleMinDist + _obstacleMaxDist) / 2, _obstacleMaxDist);
    }
}

int Flight::Step(float seconds)
{
    const int before = _score;
    for (float left = seconds; left > 0 && !_hasCrashed; left -= kLongestStep)
    {
        const float step = std::min(left, kLongestStep);
        Fall(step);
        _playerCurrSpeed = std::min(_playerCurrSpeed + _accRate * step, _playerTargetSpeed);
        MoveObstacles(step);
        for (Pipe& pipe : _obstacles) Meet(pipe);
    }
    // Points won in earlier slices still count when a later one ends in a crash.
    return _score - before;
}

void Flight::Fall(float seconds)
{
    // Adding half of gravity's gain makes the height independent of the slice length. The ceiling
    // holds the height but not _rise, so the craft stays up there until gravity has used the rise
    // up.
    _height = std::min(_height + (_rise + _gravity * seconds / 2) * seconds, kCeiling);
    _rise += _gravity * seconds;
    _hasCrashed |= _height < kGround + kCraftRadius;
}

void Flight::MoveObstacles(float seconds)
{
    for (Pipe& pipe : _obstacles)
    {
        pipe.x -= _playerCurrSpeed * seconds;
        pipe.secondsInMotion += seconds;
    }
    // Pipes are at least 0.36 apart, so no more than one can leave in a slice.
    const auto [front, last] = std::ranges::minmax_element(_obstacles, {}, &Pipe::x);
    if (front->x < -ArcadePlaces::kHidden) Recycle(*front, *last);
}

/// A pipe that gets no new motion continues its old one.
void Flight::Recycle(Pipe& pipe, const Pipe& last)
{
    pipe.x = last.x + Random::Float(_obstacleMinDist, _obstacleCurrDist);
    pipe.hasPoint = true;
    const PipeMotion motion = MotionFor(_difficultyLevels[_currDifficultyLvlIndex].type, Random::Float(0, 1));
    if (motion != PipeMotion::None) pipe.Start(motion);

    if (_craft == Craft::Sleigh) ChooseVariant(pipe);
    else pipe.height = motion == PipeMotion::None ? Random::Float(-kObstacleHeights, kObstacleHeights) : last.height;
}

void Flight::ChooseVariant(Pipe& pipe)
{
    // Adding at least 1 but less than the full count, modulo that count, can't give the previous
    // variant again.
    pipe.variant = _previousVariant = (_previousVariant + Random::Int(1, kSleighObstacles)) % kSleighObstacles;
    pipe.height = _yValues[pipe.variant];
}

void Flight::Meet(Pipe& pipe)
{
    constexpr float kPointReach = 0.03f, kCoinReach = 0.04f;
    constexpr float kSideReach = kTowerWidth / 2 + 0.8f * kCraftRadius; // nose and tail may graze
    const float distance = std::abs(pipe.x - kCraftX);
    if (distance > kSideReach) return;
    // Tested before the points, so a crash in the same slice wins nothing.
    _hasCrashed |= _height + kCraftRadius > pipe.Top() || _height - kCraftRadius < pipe.Bottom();
    if (_hasCrashed) return;
    // The flag is cleared only within reach, and then keeps the following slices from scoring the
    // same pipe again.
    if (distance < kPointReach && std::exchange(pipe.hasPoint, false)) UpdateScore();
    if (std::hypot(distance, _height - pipe.CoinHeight()) < kCoinReach && std::exchange(pipe.hasCoin, false)) UpdateScore();
}

void Flight::UpdateScore()
{
    ++_score;
    const size_t next = _currDifficultyLvlIndex + 1;
    // Testing for equality is enough because the score rises by one at a time.
    if (next == std::size(_difficultyLevels) || _score != _difficultyLevels[next].startAt) return;
    _currDifficultyLvlIndex = next;
    _playerTargetSpeed = std::min(_playerTargetSpeed + _difficultyLevels[next].incSpeed, _playerMaxSpeed);
    // At 8 points the target is 0.24 and the longest spacing 0.46 - 0.24 * 0.1 = 0.436; at 160
    // points it is down to the shortest, 0.36.
    _obstacleCurrDist = std::lerp(_obstacleMaxDist, _obstacleMinDist, _playerTargetSpeed / _playerMaxSpeed);
}
}
