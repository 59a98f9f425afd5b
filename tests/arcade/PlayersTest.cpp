// Whether it pays to get better at a game, and whether anybody can play it for ever.
#include "tests/arcade/Players.h"
#include <gtest/gtest.h>

namespace Marrowby
{
namespace
{
using Engine::Random::Float;

constexpr int kTries = 40;
constexpr float kForEver = 600; // seconds

struct Attempt { float seconds = 0; int score = 0; };

template <Craft craft> Attempt Fly(const Skill& skill)
{
    constexpr float kTick = 1 / 60.0f;
    Attempt attempt;
    Flight flight(craft);
    flight.Jump();
    for (Pilot pilot{skill}; attempt.seconds < kForEver && !flight.HasCrashed(); attempt.seconds += kTick)
    {
        if (pilot.Presses(flight, kTick)) flight.Jump();
        attempt.score += flight.Step(kTick);
    }
    return attempt;
}

/// Taps where he expects the highest balloon by now: he needs time to find it, and again to tap.
Attempt Pop(const Skill& skill)
{
    constexpr float kTick = 0.02f;
    const float miss = skill.sloppiness / 3; // metres
    Attempt attempt;
    BalloonSpawner game;
    const auto wait = [&] {
        for (float left = skill.reaction; left > 0; left -= kTick, attempt.seconds += kTick) game.CustomUpdate(kTick); };
    while (attempt.seconds < kForEver && game.Hearts() > 0)
    {
        wait();
        const std::optional<Balloon> seen = Highest(game, false);
        wait();
        if (!seen || game.Hearts() == 0) continue;
        const glm::vec2 expected = seen->at + glm::vec2(0, game.Difficulty().speed * skill.reaction);
        if (const auto popped = game.Pop(expected + glm::vec2(Float(-miss, miss), Float(-miss, miss)))) attempt.score += popped->Points();
    }
    return attempt;
}

/// A slip is a turn that comes a cell too late.
Attempt Slither(const Skill& skill)
{
    constexpr float kTick = 0.01f, kSlips = 15, kThoughtless = 4;
    Attempt attempt;
    Snake snake;
    snake.MoveToStartPosition(1);
    while (attempt.seconds < kForEver && !snake.IsDead())
    {
        for (const Snake::Cell from = snake.Cells().front(); snake.Cells().front() == from && !snake.IsDead(); attempt.seconds += kTick)
            attempt.score += snake.Move(kTick);
        const bool slips = Float(0, 1) < kSlips * skill.sloppiness * skill.sloppiness;
        const bool isCareful = Float(0, 1) > kThoughtless * skill.sloppiness;
        if (!slips && snake.Fruit()) snake.ChangeDirection(WayToFruit(snake, *snake.Fruit(), isCareful));
    }
    return attempt;
}

struct Game { const char* name; Attempt (*play)(const Skill& skill); };
void PrintTo(const Game& game, std::ostream* out) { *out << game.name; }

struct PlayersTest : testing::TestWithParam<Game> {};
}

// Luck matters more than the difference between neighbours, so each player is compared with the next but one.
TEST_P(PlayersTest, WhoPlaysClearlyBetterHasTheHigherMedianAndNobodyPlaysForEver)
{
    std::vector<int> medians;
    for (const Skill& skill : kPlayers)
    {
        std::vector<int> scores;
        for (int i = 0; i < kTries; ++i)
        {
            const Attempt attempt = GetParam().play(skill);
            EXPECT_LT(attempt.seconds, kForEver) << skill.reaction;
            scores.push_back(attempt.score);
        }
        std::ranges::sort(scores);
        medians.push_back((scores[kTries / 2 - 1] + scores[kTries / 2]) / 2);
        if (medians.size() > 2) EXPECT_GT(medians.back(), medians.end()[-3]) << testing::PrintToString(scores);
    }
}

INSTANTIATE_TEST_SUITE_P(Games, PlayersTest,
                         testing::Values(Game{"FlappyPlane", Fly<Craft::Plane>}, Game{"SantaFlight", Fly<Craft::Sleigh>},
                                         Game{"LovePop", Pop}, Game{"ZodiacSnake", Slither}),
                         [](const auto& info) { return info.param.name; });
}
