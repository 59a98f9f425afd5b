#pragma once
#include "engine/core/Random.h"
#include "game/arcade/ArcadeControls.h"
#include "game/arcade/balloons/BalloonSpawner.h"
#include "game/arcade/flyers/Flight.h"
#include "game/arcade/snake/Snake.h"
#include <algorithm>

namespace Marrowby
{
/// Seconds: how far his actions lag behind what he sees, and by how much he presses too early or too late, at most.
struct Skill { float reaction = 0, sloppiness = 0; };

constexpr Skill kPlayers[] = {{0.33f, 0.15f}, {0.3f, 0.12f}, {0.26f, 0.085f}, {0.22f, 0.055f}, {0.18f, 0.03f}};
constexpr Skill kBeginner = kPlayers[1];

/// Plays a flyer game. He judges where craft and pipe will be when his finger comes down.
struct Pilot
{
    Skill skill = {};
    std::optional<float> untilPress = {};

    bool Presses(const Flight& flight, float seconds)
    {
        const float reaction = skill.reaction;
        const float heightThen = flight.Height() + (flight.Rise() + Flight::_gravity * reaction / 2) * reaction;
        Pipe pipe = NextPipe(flight);
        pipe.secondsInMotion += std::max((pipe.x - Flight::kCraftX) / flight.Speed(), 0.0f);
        const float aim = std::min((pipe.Top() + pipe.Bottom()) / 2 - 0.03f, pipe.Bottom() + 0.09f); // half a hop below the middle
        if (!untilPress && heightThen < aim) untilPress = reaction + Engine::Random::Float(-skill.sloppiness, skill.sloppiness);
        if (!untilPress || (*untilPress -= seconds) > 0) return false;
        untilPress.reset();
        return true;
    }
    const Pipe& NextPipe(const Flight& flight) const
    {
        const float passed = Flight::kCraftX - 0.06f + flight.Speed() * skill.reaction;
        return *std::ranges::min_element(flight.Pipes(), {}, [&](const Pipe& pipe) { return pipe.x < passed ? 100 : pipe.x; });
    }
};

/// The highest one that is well inside the screen: of the penalties, or of the others.
inline std::optional<Balloon> Highest(const BalloonSpawner& game, bool isPenalty)
{
    for (const Balloon& balloon : game.Balloons())
        if ((balloon.kind == BalloonKind::Penalty) == isPenalty && std::abs(balloon.at.y) < 0.21f) return balloon;
    return std::nullopt;
}

/// The free way that leads closest to the fruit. A careful player avoids ways that are cut off from his tail, behind which there is always
/// room; others don't think that far.
inline SwipeDirection WayToFruit(const Snake& snake, const Snake::Cell& fruit, bool isCareful = false)
{
    using enum SwipeDirection;
    using Cell = Snake::Cell;
    constexpr SwipeDirection kWays[] = {Right, Up, Down, Left};
    const Cell from = snake.Cells().front() + snake.Direction();
    const auto isFree = [&](const Cell& cell) { return Snake::IsValidPosition(cell) && !snake.IsCollidingWithBody(cell); };
    const auto leadsToTail = [&](const Cell& start) {
        std::vector<Cell> reached{from, start};
        for (size_t i = 1; i < reached.size(); ++i)
            for (const SwipeDirection way : kWays)
            {
                const Cell next = reached[i] + StepOf(way);
                if (next == snake.Cells().back() && i > 1) return true;
                if (isFree(next) && std::ranges::find(reached, next) == reached.end()) reached.push_back(next);
            }
        return false; };
    return std::ranges::min(kWays, {}, [&](SwipeDirection way) {
        const Cell to = from + StepOf(way);
        const glm::ivec2 left = glm::abs(fruit - to);
        return !isFree(to) ? 1000 : left.x + left.y + (isCareful && !leadsToTail(to) ? 100 : 0); });
}
}
