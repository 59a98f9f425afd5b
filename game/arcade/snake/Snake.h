#pragma once
#include "game/kit/world/SwipeWorldUI.h"
#include <deque>
#include <optional>

namespace Marrowby
{
/// The rules of the snake game. The head glides from the middle of one cell to the next; there it takes the next turn and looks ahead:
/// a fruit scores, the wall or the body is the end. Places are cells, from the lower left one.
class Snake
{
public:
    using Cell = glm::ivec2;
    static constexpr Cell kGrid{11, 8};      ///< so small that it soon matters where one's body lies
    static constexpr float _moveSpeed = 4.5f; ///< cells a second

    Snake();

    void MoveToStartPosition(float seconds); ///< comes in from the left, and waits there
    void ChangeDirection(SwipeDirection direction); ///< quick turns are taken a cell apart; along and against the last one is none
    int Move(float seconds);                 ///< answers the points won

    bool IsDead() const { return _untilDeath && *_untilDeath <= 0; }
    const std::deque<Cell>& Cells() const { return _snakeGridIndexes; } ///< head first
    const Cell& Direction() const { return _inputQueue.front(); }
    const std::optional<Cell>& Fruit() const { return _fruit; } ///< none when the snake fills the grid
    bool IsFruitNear() const;
    glm::vec2 PointBehindHead(float cells) const; ///< along the body

    static bool IsValidPosition(const Cell& cell);
    bool IsCollidingWithBody(const Cell& cell) const; ///< the tail counts, although it is about to leave

private:
    void MoveSnakeOnGrid();
    bool LookAhead(); // true: the fruit is there
    void SpawnRandomFruitOnGrid(std::optional<Cell> but = {});

    std::deque<Cell> _snakeGridIndexes, _inputQueue; // the first of the queue is the direction in force
    std::optional<Cell> _fruit;
    float _progress;                  // of the head from its cell to the next, in cells
    std::optional<float> _untilDeath; // seconds
};
}
