#pragma once
#include "game/kit/world/SwipeWorldUI.h"
#include <deque>
#include <optional>

namespace Marrowby
{
/// The rules of the snake game. The head glides from the middle of one cell to the next; there it takes the next turn and looks ahead: a
/// fruit scores, the wall or the body ends the run. Places are cells, counted from the lower left.
class Snake
{
public:
    using Cell = glm::ivec2;
    static constexpr Cell kGrid{11, 8};      ///< small enough that the body soon gets in the way
    static constexpr float _moveSpeed = 4.5f; ///< cells a second

    Snake();

    void MoveToStartPosition(float seconds); ///< comes in from the left, and waits there
    void ChangeDirection(SwipeDirection direction); ///< quick turns are taken a cell apart; going on or back isn't a turn
    int Move(float seconds);                 ///< returns the points won

    bool IsDead() const { return _untilDeath && *_untilDeath <= 0; }
    const std::deque<Cell>& Cells() const { return _snakeGridIndexes; } ///< head first
    const Cell& Direction() const { return _inputQueue.front(); }
    const std::optional<Cell>& Fruit() const { return _fruit; } ///< none when the snake fills the grid
    bool IsFruitNear() const;
    glm::vec2 PointBehindHead(float cells) const; ///< along the body

    static bool IsValidPosition(const Cell& cell);
    bool IsCollidingWithBody(const Cell& cell) const; ///< including the tail, although it is about to leave

private:
    void MoveSnakeOnGrid();
    bool LookAhead(); // true: the fruit is there
    void SpawnRandomFruitOnGrid(std::optional<Cell> but = {});

    std::deque<Cell> _snakeGridIndexes, _inputQueue; // the first in the queue is the current direction
    std::optional<Cell> _fruit;
    float _progress;                  // of the head from its cell to the next, in cells
    std::optional<float> _untilDeath; // seconds
};
}
