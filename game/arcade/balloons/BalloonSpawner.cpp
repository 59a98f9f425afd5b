/*
 * Holds the balloon game's rules without any drawing or sound. CustomUpdate moves the balloons,
 * adds new ones and hands back those that burst at the top; Pop answers a touch. Both take hearts,
 * and pops of anything but penalties raise the step from which speed, pace and mix are derived.
 * The caller must watch Hearts itself, as nothing here stops at zero.
 */
#include "game/arcade/balloons/BalloonSpawner.h"
#include "engine/core/Random.h"
#include "game/models/arcade/CabinetModel.h"
#include <algorithm>

namespace Marrowby
{
namespace
{
constexpr BalloonDifficulty kEasiest{.speed = 0.12f, .spawnInterval = 0.95f, .normalSpawnProb = 80, .bonusSpawnProb = 10};
constexpr BalloonDifficulty kHardest{.speed = 0.36f, .spawnInterval = 0.2f, .normalSpawnProb = 40, .bonusSpawnProb = 30};
constexpr int _difficultyIncAfterPoints = 10; // pops per step, and steps from the easiest to the hardest, where even the quickest lose

constexpr glm::vec2 _screenBottomPosition{0.29f, -0.3f}; // half the width of the line on which they begin, and its height
// Compared with a balloon's middle, so bursting starts at 0.24 - 0.035 = 0.205, when its upper
// part meets the spikes.
constexpr float kBurstsAt = BalloonSpawner::kSpikes - 0.035f, kOutOfSight = 0.34f;
constexpr float kFingerReach = 0.055f;
}

int Balloon::Points() const
{
    switch (kind)
    {
    case BalloonKind::Normal: return 1;
    case BalloonKind::Bonus: return 2;
    case BalloonKind::Penalty: break;
    }
    return 0;
}

BalloonDifficulty BalloonDifficulty::AtStep(int step)
{
    // Steps past the tenth count as the tenth. Step 5 gives speed 0.24, interval 0.575, 60 percent
    // normal and 20 bonus. The percentages are divided as integers: their ranges, -40 and 20,
    // divide evenly by 10, and others would lose their fractions.
    const auto between = [steps = std::min(step, _difficultyIncAfterPoints)]<class T>(T BalloonDifficulty::*value) {
        return kEasiest.*value + (kHardest.*value - kEasiest.*value) / T(_difficultyIncAfterPoints) * T(steps); };
    using Self = BalloonDifficulty;
    return {between(&Self::speed), between(&Self::spawnInterval), between(&Self::normalSpawnProb), between(&Self::bonusSpawnProb)};
}

BalloonKind BalloonDifficulty::KindOf(int draw) const
{
    if (draw <= normalSpawnProb) return BalloonKind::Normal;
    return draw <= normalSpawnProb + bonusSpawnProb ? BalloonKind::Bonus : BalloonKind::Penalty;
}

/// The timer and the pops since the last step carry over into the next run.
void BalloonSpawner::ResetSettings()
{
    _activeBalloons.clear();
    _hearts = kHearts;
    _step = _spawned = 0;
}

std::vector<Balloon> BalloonSpawner::CustomUpdate(float seconds)
{
    const BalloonDifficulty difficulty = Difficulty();
    // Moves the old balloons before a new one is added, so that a newcomer is first seen on its
    // starting line.
    for (Balloon& balloon : _activeBalloons) balloon.at.y += difficulty.speed * seconds;
    _timer += seconds;
    // One call adds at most one balloon. After a long frame the missed intervals are dropped, so
    // no cluster appears at once.
    if (_timer >= difficulty.spawnInterval)
    {
        _timer = std::fmod(_timer, difficulty.spawnInterval); // keeps the remainder, so that the pace is the same at any frame rate
        SpawnBalloon();
    }

    std::vector<Balloon> burst;
    // Penalties drift out of sight at no cost. The others are copied to the result before they are
    // erased, and each takes a heart.
    std::erase_if(_activeBalloons, [&](const Balloon& balloon) {
        if (balloon.kind == BalloonKind::Penalty) return balloon.at.y > kOutOfSight;
        if (balloon.at.y < kBurstsAt) return false;
        burst.push_back(balloon);
        DeductLive();
        return true; });
    return burst;
}

void BalloonSpawner::SpawnBalloon()
{
    const BalloonKind kind = Difficulty().KindOf(Engine::Random::Int(0, 100));
    const float x = Engine::Random::Float(-_screenBottomPosition.x, _screenBottomPosition.x);
    _activeBalloons.push_back({_spawned++, kind, {x, _screenBottomPosition.y}});
}

std::optional<Balloon> BalloonSpawner::Pop(const glm::vec2& point)
{
    if (std::abs(point.y) > ArcadePlaces::kScreen.y / 2) return std::nullopt; // the frame hides what is there
    const auto distance = [&](const Balloon& balloon) { return glm::distance(balloon.at, point); };
    const auto nearest = std::ranges::min_element(_activeBalloons, {}, distance);
    if (nearest == _activeBalloons.end() || distance(*nearest) > kFingerReach) return std::nullopt;

    // Copied first, because erasing invalidates what the iterator points to.
    const Balloon popped = *nearest;
    _activeBalloons.erase(nearest);
    if (popped.kind == BalloonKind::Penalty) DeductLive();
    else OnBalloonPopped();
    return popped;
}

void BalloonSpawner::OnBalloonPopped()
{
    // Ten pops make a step, so the hardest level is reached after 100. _step may grow further,
    // since AtStep caps it.
    if (++_difficultyIncPoints < _difficultyIncAfterPoints) return;
    _difficultyIncPoints = 0;
    ++_step;
}
}
