#pragma once
#include "game/models/arcade/ToyModels.h"
#include <optional>

namespace Marrowby
{
struct Balloon
{
    int number; ///< in its run
    BalloonKind kind;
    glm::vec2 at;

    int Points() const;
};

/// How hard the game is after a number of pops.
struct BalloonDifficulty
{
    float speed;         ///< metres a second
    float spawnInterval; ///< seconds
    int normalSpawnProb, bonusSpawnProb; ///< percent; the rest are penalties

    static BalloonDifficulty AtStep(int step);
    BalloonKind KindOf(int draw) const; ///< 0 to 99
};

/// The rules of the balloon game: balloons rise ever faster. Popping a penalty costs a heart, and so does letting any other balloon reach
/// the top. Places are metres from the middle of the screen.
class BalloonSpawner
{
public:
    static constexpr int kHearts = 3;
    static constexpr float kSpikes = 0.24f; ///< the height of their tips

    void ResetSettings();
    std::vector<Balloon> CustomUpdate(float seconds);   ///< returns those that burst at the top
    std::optional<Balloon> Pop(const glm::vec2& point); ///< the nearest within a finger's reach

    const std::vector<Balloon>& Balloons() const { return _activeBalloons; }
    int Hearts() const { return _hearts; }
    BalloonDifficulty Difficulty() const { return BalloonDifficulty::AtStep(_step); }

private:
    void SpawnBalloon();
    void OnBalloonPopped();
    void DeductLive() { _hearts = std::max(_hearts - 1, 0); }

    std::vector<Balloon> _activeBalloons;
    int _hearts = kHearts, _step = 0, _spawned = 0;
    int _difficultyIncPoints = 0; // pops since the last step
    float _timer = 0;             // seconds since the last balloon
};
}
