/*
 * Shows a game of snake whose rules are worked out by `_snake`. Play advances those rules and
 * answers points or death with sound, tweens and events, while Animate poses the head, the links
 * and the fruit from what the rules say. Awake builds the toys, ResetGameSettings hides them and
 * clears what was shown, and Animate does nothing until StartGame has switched them on again.
 */
#include "game/arcade/snake/ZodiacSnakeArcade.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "game/kit/SoundManager.h"
#include "game/models/arcade/ScreenModels.h"
#include "game/models/arcade/ToyModels.h"
#include "game/models/services/Sparkles.h"

namespace Marrowby
{
using Engine::Tween;

namespace
{
constexpr float _gridCellSize = 0.064f, kToyCellSize = 0.052f; // metres: on the screen, and as the toys are made
constexpr float kLinksInCell = 3;
constexpr float _rotationSpeed = 3;     // of the head, turns a second
constexpr float _scaleDuration = 0.3f;  // seconds to grow by a cell
constexpr float kDizzySeconds = 0.9f;
constexpr const char* kFruits[] = {"🍎", "🍊", "🍓", "🍇", "🍉", "🍑"};

// The middle of the grid is the origin: on a grid 11 cells wide, cell 5 lands on 0 and cell 6 on
// 0.052. Fractions of a cell work too, which lets the body glide between cells.
glm::vec3 GridIndexToWorldPos(const glm::vec2& cell, float z) { return {(cell - glm::vec2(Snake::kGrid - 1) * 0.5f) * kToyCellSize, z}; }
}

ZodiacSnakeArcade::ZodiacSnakeArcade()
    : ArcadeGame({.howToPlay = "ArcadeSwipeToTurn", .howToPlayByKeys = "ArcadeKeysToTurn", .isScoreOnFrame = true, .pauseStopsTheStore = true,
                  .hasHomeBtn = true})
{
}

void ZodiacSnakeArcade::Awake()
{
    Owner()->Attach(Thing("Board", SnakeBoard(Snake::kGrid, _gridCellSize)));
    _toys = Owner()->AddChild("Snake");
    _toys->SetLocalScale(_gridCellSize / kToyCellSize);
    _head = _toys->Attach(BuildSnakeHead());
    _tongue = _head->FindChild("Tongue");
    _fruit = _toys->Attach(Thing("Fruit", {}));
    _dizzyStars = AddDizzyStars(*_toys);
}

void ZodiacSnakeArcade::ResetGameSettings()
{
    _snake = {};
    _length = _heading = 0;
    // Otherwise a fruit in the same cell as the last one shown would keep its old picture.
    _shownFruit.reset();
    Tween::StopAll(_head.Get());
    // A death leaves the head squashed, and a punch that is cut short may leave it at an odd size.
    _head->SetLocalScale(1);
    _toys->SetActive(false);
}

void ZodiacSnakeArcade::StartGame()
{
    _toys->SetActive(true);
    Animate(0);
}

void ZodiacSnakeArcade::Play(float seconds)
{
    if (const int points = _snake.Move(seconds)) UpdateScore(points);
    if (_snake.IsDead()) DiePlayer();
}

void ZodiacSnakeArcade::UpdateScore(int points)
{
    SoundManager::Get().PlaySound(SoundType::Arcade_Snake_Eating, hapticForce::Medium);
    Tween::StopAll(_head.Get());
    Tween::PunchScale(_head.Get(), glm::vec3(0.35f), 0.5f, {.frequency = 3});
    // The fruit still stands where it was eaten, as only ShowFruit moves it.
    Sparkle(*Owner(), _fruit->Position(), 0xFFB02E, 0.2f);
    onScored.Raise(points);
}

void ZodiacSnakeArcade::DiePlayer()
{
    constexpr glm::vec3 kSmashed{0.55f, 1.35f, 1};
    SoundManager::Get().PlaySound(SoundType::Arcade_Snake_Death, hapticForce::Medium);
    Tween::StopAll(_head.Get());
    Tween::Scale(_head.Get(), kSmashed, 0.1f, {.ease = Engine::Ease::OutBack});
    onDied.Raise(kDizzySeconds);
}

void ZodiacSnakeArcade::Animate(float seconds)
{
    if (!_toys->IsActive()) return;
    _snake.MoveToStartPosition(seconds);
    ShowHead(seconds);
    ShowBody(seconds);
    ShowFruit();
}

void ZodiacSnakeArcade::ShowHead(float seconds)
{
    const glm::vec2 direction(_snake.Direction());
    const float most = 360 * _rotationSpeed * seconds;
    // The remainder picks the shorter way round: from 180 to -90 it gives 90, not -270. At 60
    // frames a second a frame turns by at most 18 degrees, so a right angle takes five.
    _heading += std::clamp(std::remainder(glm::degrees(std::atan2(direction.y, direction.x)) - _heading, 360.0f), -most, most);
    _head->SetLocalPosition(GridIndexToWorldPos(_snake.PointBehindHead(0), 0.022f));
    _head->SetLocalEuler({0, 0, _heading});
    _tongue->SetActive(_snake.IsFruitNear() && !_snake.IsDead());
    _tongue->SetLocalEuler({0, 0, 9 * float(std::sin(Engine::Time::Now() * 40))});
    _dizzyStars->SetActive(_snake.IsDead());
    _dizzyStars->SetLocalPosition(_head->LocalPosition() + glm::vec3(0, 0.025f, -0.045f));
}

void ZodiacSnakeArcade::ShowBody(float seconds)
{
    // The head's own cell isn't part of the body. Cells() must hold at least that one, or the
    // unsigned subtraction wraps.
    _length = std::min(_length + seconds / _scaleDuration, float(_snake.Cells().size() - 1));
    const float links = _length * kLinksInCell;
    while (float(_links.size()) < links) _links.push_back(_toys->Attach(BuildSnakeLink(int(_links.size()), 0.9f * kToyCellSize)));
    for (size_t i = 0; i < _links.size(); ++i)
    {
        // Two cells of body make six links: the last gets 1 here and is drawn at 0.55 of its size,
        // while the first three are at full size. Links left over from a longer snake are hidden
        // and kept for later.
        const float toTheTip = links - float(i);
        _links[i]->SetActive(toTheTip >= 1);
        _links[i]->SetLocalPosition(GridIndexToWorldPos(_snake.PointBehindHead(float(i + 1) / kLinksInCell), 0.034f));
        _links[i]->SetLocalScale(std::clamp(0.4f + 0.15f * toTheTip, 0.4f, 1.0f));
    }
}

void ZodiacSnakeArcade::ShowFruit()
{
    _fruit->SetActive(_snake.Fruit().has_value());
    _fruit->SetLocalScale(1 + 0.1f * float(std::sin(Engine::Time::Now() * kFullTurn)));
    // Stores the new cell while comparing the old one, so the picture and the place are set only
    // when the fruit changes.
    if (std::exchange(_shownFruit, _snake.Fruit()) == _snake.Fruit() || !_shownFruit) return;
    _fruit->Get<Engine::Model>()->SetSolids({Emoji(kFruits[_snake.Cells().size() % std::size(kFruits)], kToyCellSize)});
    _fruit->SetLocalPosition(GridIndexToWorldPos(*_shownFruit, 0.03f));
}
}
