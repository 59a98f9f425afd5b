#pragma once
#include "game/arcade/ArcadeGame.h"
#include "game/arcade/snake/Snake.h"

namespace Marrowby
{
/// Shows a `Snake` as a head and a string of beads on a chequered board. It enters when the fee is paid.
class ZodiacSnakeArcade : public ArcadeGame
{
public:
    ZodiacSnakeArcade();

    const Snake& Rules() const { return _snake; }

    void ResetGameSettings() override;
    void StartGame() override;
    void Play(float seconds) override;
    void Animate(float seconds) override;
    void Steer(SwipeDirection direction) override { _snake.ChangeDirection(direction); }

protected:
    void Awake() override;

private:
    void UpdateScore(int points);
    void DiePlayer();
    void ShowHead(float seconds);
    void ShowBody(float seconds);
    void ShowFruit();

    Snake _snake;
    float _length = 0;  // cells of the body as it is shown: it grows smoothly
    float _heading = 0; // degrees from the right
    std::optional<Snake::Cell> _shownFruit;

    Engine::Ref<Engine::Object> _toys, _head, _tongue, _fruit, _dizzyStars;
    std::vector<Engine::Ref<Engine::Object>> _links;
};
}
