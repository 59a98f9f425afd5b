/*
 * Runs the snake on a grid, with _progress telling how far the head has glided from its cell
 * towards the next. MoveToStartPosition brings it in, then Move takes it from cell to cell. Each
 * step moves the body in the direction already checked, then looks ahead in the next one, so a
 * fruit scores and a crash is settled one cell early.
 */
#include "game/arcade/snake/Snake.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "game/arcade/ArcadeControls.h"
#include <algorithm>

namespace Marrowby
{
namespace
{
constexpr int kStartRow = Snake::kGrid.y / 2;
// The head's cell is at x = 3, so it appears at 1 and waits at 2.
constexpr float kEntersFrom = -2, kWaitsAt = -1;          // cells short of the head's: the longer first step gives time to get ready
constexpr float kWallSeconds = 0.1f, kBiteSeconds = 0.25f; // until it is dead
constexpr float kDeepestCrash = 0.25f;                     // cells into what it hits
constexpr int kSmellsFruit = 2;                            // cells
}

Snake::Snake() : _snakeGridIndexes{{3, kStartRow}, {2, kStartRow}, {1, kStartRow}}, _inputQueue{{1, 0}}, _progress(kEntersFrom)
{
    SpawnRandomFruitOnGrid(Cells().front() + Direction()); // the first step doesn't look ahead
}

void Snake::MoveToStartPosition(float seconds)
{
    if (_progress < kWaitsAt) _progress = std::min(_progress + _moveSpeed * seconds, kWaitsAt);
}

void Snake::ChangeDirection(SwipeDirection direction)
{
    const Cell step = StepOf(direction), last = _inputQueue.back();
    // The products are equal for parallel steps. Comparing with the last queued turn lets up and
    // then left, while going right, make a U-turn.
    if (step.x * last.y != step.y * last.x) _inputQueue.push_back(step);
}

int Snake::Move(float seconds)
{
    int points = 0;
    _progress += _moveSpeed * seconds;
    if (_untilDeath) *_untilDeath -= seconds;
    // A long frame may cross several cells. The loop stops once death is certain, so the head's
    // cell is never in a wall.
    while (!_untilDeath && _progress >= 1)
    {
        _progress -= 1;
        MoveSnakeOnGrid();
        points += LookAhead();
    }
    if (_untilDeath) _progress = std::min(_progress, kDeepestCrash);
    return points;
}

void Snake::MoveSnakeOnGrid()
{
    // Must come before the queue moves on, because LookAhead checked this direction and not the
    // next.
    _snakeGridIndexes.push_front(Cells().front() + Direction());
    if (_inputQueue.size() > 1) _inputQueue.pop_front();
    if (Cells().front() == _fruit) SpawnRandomFruitOnGrid();
    else _snakeGridIndexes.pop_back();
}

bool Snake::LookAhead()
{
    const Cell ahead = Cells().front() + Direction();
    // Time already spent past the cell's middle counts: a progress of 0.09 is 0.02 seconds, which
    // leaves 0.08 until death at a wall.
    const float sinceArrival = _progress / _moveSpeed;
    if (!IsValidPosition(ahead)) _untilDeath = kWallSeconds - sinceArrival;
    else if (IsCollidingWithBody(ahead)) _untilDeath = kBiteSeconds - sinceArrival;
    return ahead == _fruit;
}

void Snake::SpawnRandomFruitOnGrid(std::optional<Cell> but)
{
    std::vector<Cell> empty;
    for (int x = 0; x < kGrid.x; ++x)
        for (int y = 0; y < kGrid.y; ++y)
            if (const Cell cell(x, y); cell != but && !IsCollidingWithBody(cell)) empty.push_back(cell);
    _fruit.reset();
    if (empty.empty()) return Engine::Log::Info("The grid is full");
    _fruit = empty[size_t(Engine::Random::Int(0, int(empty.size())))];
}

bool Snake::IsValidPosition(const Cell& cell) { return cell.x >= 0 && cell.y >= 0 && cell.x < kGrid.x && cell.y < kGrid.y; }

bool Snake::IsCollidingWithBody(const Cell& cell) const { return std::ranges::find(Cells(), cell) != Cells().end(); }

bool Snake::IsFruitNear() const
{
    return _fruit && glm::all(glm::lessThanEqual(glm::abs(*_fruit - Cells().front()), Cell(kSmellsFruit)));
}

glm::vec2 Snake::PointBehindHead(float cells) const
{
    const float back = cells - _progress; // from the head's cell
    if (back <= 0) return glm::vec2(Cells().front()) - back * glm::vec2(Direction());
    // Needs two cells or more; the snake starts with three and never shrinks. With three cells and
    // back = 4, index 1 and a share of 3 give a point two cells beyond the tail.
    const size_t index = std::min(size_t(back), Cells().size() - 2); // beyond the tail it continues straight
    return glm::mix(glm::vec2(Cells()[index]), glm::vec2(Cells()[index + 1]), back - float(index));
}
}
