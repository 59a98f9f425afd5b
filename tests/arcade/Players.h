#pragma once
#include "engine/core/Random.h"
#include "game/arcade/ArcadeControls.h"
#include "game/arcade/flyers/Flight.h"
#include "game/arcade/snake/Snake.h"
#include <algorithm>

namespace Marrowby
{
constexpr float kBeginnersSloppiness = 0.12f; ///< seconds by which he presses too early or too late, at most

/// Plays a flyer game. He judges where the craft will be when his finger comes down, which is `reaction` seconds after he has made up
/// his mind, give or take `sloppiness`.
struct Pilot
{
    float reaction = 0, sloppiness = 0;
    std::optional<float> untilPress = {};

    bool Presses(const Flight& flight, float seconds)
    {
        const float heightThen = flight.Height() + (flight.Rise() + Flight::_gravity * reaction / 2) * reaction;
        const Pipe& pipe = NextPipe(flight);
        const float aim = std::min((pipe.Top() + pipe.Bottom()) / 2 - 0.03f, pipe.Bottom() + 0.09f); // half a hop below the middle
        if (!untilPress && heightThen < aim) untilPress = reaction + Engine::Random::Float(-sloppiness, sloppiness);
        if (!untilPress || (*untilPress -= seconds) > 0) return false;
        untilPress.reset();
        return true;
    }
    const Pipe& NextPipe(const Flight& flight) const
    {
        const float passed = Flight::kCraftX - 0.06f + flight.Speed() * reaction;
        return *std::ranges::min_element(flight.Pipes(), {}, [&](const Pipe& pipe) { return pipe.x < passed ? 100 : pipe.x; });
    }
};

/// The way that is free and leads closest to the fruit. He doesn't think further than that.
inline SwipeDirection WayToFruit(const Snake& snake, const Snake::Cell& fruit)
{
    using enum SwipeDirection;
    const Snake::Cell from = snake.Cells().front() + snake.Direction();
    return std::ranges::min({Right, Up, Down, Left}, {}, [&](SwipeDirection way) {
        const Snake::Cell to = from + StepOf(way);
        const glm::ivec2 left = glm::abs(fruit - to);
        return Snake::IsValidPosition(to) && !snake.IsCollidingWithBody(to) ? left.x + left.y : 1000; });
}
}
