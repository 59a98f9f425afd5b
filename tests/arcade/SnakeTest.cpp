/*
 * Plays games of Snake through its own calls and checks where the head ends, when it dies and what
 * it scores. Begin() resets the shared snake and score; a test gives turns with ChangeDirection
 * and then lets Step() feed small ticks to Move until the head has changed its cell or died,
 * adding up the points. A turn is taken in the cell that the head is entering, so it has to be
 * given before that step.
 */
#include "tests/arcade/Players.h"
#include <gtest/gtest.h>

namespace Marrowby
{
namespace
{
using Cell = Snake::Cell;
using enum SwipeDirection;

struct SnakeTest : testing::Test
{
    SnakeTest() { Begin(); }

    void Begin()
    {
        snake = {};
        snake.MoveToStartPosition(1);
        score = 0;
    }
    Cell Head() const { return snake.Cells().front(); }
    /// Until the head is in its next cell, or dead. Returns the seconds.
    float Step(float tick = 0.005f)
    {
        float seconds = 0;
        // The tick that carries the head over is counted as well. For a dead snake the loop
        // doesn't run and the result is 0.
        for (const Cell from = Head(); Head() == from && !snake.IsDead(); seconds += tick) score += snake.Move(tick);
        return seconds;
    }
    /// Turns that way in the cell that the head is moving to.
    void StepAndTurn(SwipeDirection way)
    {
        snake.ChangeDirection(way);
        Step();
    }

    Snake snake;
    int score = 0;
};

TEST_F(SnakeTest, QuickTurnsAreTakenACellApartAndNeverBackwards)
{
    // The snake sets out from (3, 4) to the right, so without a swipe it gets to (6, 4). Up and
    // Left lead over (4, 4) and (4, 5) to (3, 5), a cell for each turn. A swipe backwards or in
    // the way already taken is dropped and uses up no cell.
    const struct { std::vector<SwipeDirection> swipes; Cell afterThreeSteps; } kCases[] = {
        {{}, {6, 4}}, {{Left}, {6, 4}}, {{Up}, {4, 6}}, {{Up, Down}, {4, 6}}, {{Up, Left}, {3, 5}},
        {{Right, Right, Down, Down, Right}, {5, 3}}};
    for (const auto& [swipes, expected] : kCases)
    {
        Begin();
        for (const SwipeDirection swipe : swipes) snake.ChangeDirection(swipe);
        for (int i = 0; i < 3; ++i) Step();
        EXPECT_EQ(Head(), expected) << swipes.size();
    }
}

TEST_F(SnakeTest, TheWallEndsItAtTheSameMomentWhateverTheFrameRate)
{
    for (const float tick : {1 / 120.0f, 1 / 30.0f, 1 / 3.0f})
    {
        Begin();
        float seconds = 0;
        while (!snake.IsDead()) seconds += Step(tick);
        EXPECT_EQ(Head(), Cell(10, 4));
        // Time passes in whole ticks, so the end may be seen up to one tick late: with 1/3 s,
        // 1.877 to 2.212 passes.
        EXPECT_NEAR(seconds, 1.878f + tick / 2, tick / 2 + 0.001f);
    }
}

TEST_F(SnakeTest, AFruitScoresACellAheadAndTheTailIsDeadlyThoughItIsAboutToLeave)
{
    while (score == 0) StepAndTurn(WayToFruit(snake, *snake.Fruit()));
    EXPECT_EQ(Head() + snake.Direction(), snake.Fruit());
    EXPECT_EQ(snake.Cells().size(), 3u);

    for (int turn = 0; turn < 3 && Head() + snake.Direction() != snake.Cells().back(); ++turn) // round a square, towards the middle
    {
        const Cell way = snake.Direction(), toMiddle = Cell(5, 4) - Head() - way;
        const auto isTurn = [&](SwipeDirection to) { return StepOf(to).x * way.y != StepOf(to).y * way.x; };
        // After a turn the neck lies opposite to the way travelled before it, so turning towards
        // that side closes a square of 2 by 2 cells.
        const Cell wanted = turn == 0 ? toMiddle : snake.Cells()[1] - Head();
        StepAndTurn(std::ranges::max({Right, Up, Down, Left}, {}, [&](SwipeDirection to) {
            return isTurn(to) ? glm::dot(glm::vec2(StepOf(to)), glm::vec2(wanted)) : -100; }));
    }
    ASSERT_EQ(snake.Cells().size(), 4u);
    ASSERT_EQ(Head() + snake.Direction(), snake.Cells().back());
    EXPECT_NEAR(Step(), 0.25f, 0.01f);
    EXPECT_TRUE(snake.IsDead());
}

TEST_F(SnakeTest, NoFirstFruitLiesWhereTheFirstStepWouldSwallowItWithoutAPoint)
{
    for (int i = 0; i < 1000; ++i) ASSERT_NE(Snake().Fruit(), Cell(4, 4));
}

/// He acts two cells, 0.43 s, after what he saw: he steers an imagined snake that is that far ahead, and doesn't know where the next fruit
/// will be. A turn that is more than half a cell late is missed.
TEST_F(SnakeTest, ABeginnerLasts20SecondsInHalfOfHisTries)
{
    int longTries = 0;
    for (int i = 0; i < 40; ++i)
    {
        Begin();
        Step();
        // Choices wait here for two steps: one is pushed and one popped in each round, so the
        // length stays 2.
        std::deque<SwipeDirection> plan{None, None};
        float seconds = 0;
        while (seconds < 20 && !snake.IsDead())
        {
            Snake foreseen = snake;
            for (const SwipeDirection way : plan)
            {
                foreseen.ChangeDirection(way);
                foreseen.Move(1 / Snake::_moveSpeed);
            }
            const bool isLate = Engine::Random::Float(-kBeginner.sloppiness, kBeginner.sloppiness) * Snake::_moveSpeed > 0.5f;
            plan.push_back(isLate ? None : WayToFruit(foreseen, *snake.Fruit()));
            snake.ChangeDirection(plan.front());
            plan.pop_front();
            seconds += Step();
        }
        longTries += !snake.IsDead();
    }
    EXPECT_GE(longTries, 20);
}
}
}
