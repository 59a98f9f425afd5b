#pragma once
#include "game/arcade/ArcadeGame.h"
#include "game/arcade/flyers/Flight.h"
#include "game/models/street/Solids.h"

namespace Marrowby
{
/// Shows a `Flight`: the craft, the pipes and the scenery that scrolls behind them. Plane and sleigh add their own touches.
class FlyerArcade : public ArcadeGame
{
public:
    const Flight& Rules() const { return _flight; }

    void ResetGameSettings() override;
    void TapToStartGame() override;
    void Play(float seconds) override;
    void Animate(float seconds) override;
    void Press() override;

protected:
    explicit FlyerArcade(Craft craft);
    void Awake() override;
    virtual void OnJump() = 0;
    float Scrolled(float seconds) const; ///< metres by which the ground moves

    Engine::Ref<Engine::Object> _player;

private:
    struct Tile { Engine::Ref<Engine::Object> object; float speed; }; // as a share of the ground's
    struct PipeToys { Engine::Ref<Engine::Object> whole, up, coin; std::vector<Engine::Ref<Engine::Object>> downs; };

    void AddStrip(int count, float speed, const glm::vec3& at, Solids (*look)(int seed, bool isWinter));
    PipeToys AddPipe(int seed);
    void MoveBackgrounds(float seconds);
    void ShowPipe(const Pipe& pipe, const PipeToys& toys) const;
    void ShowPlayer(float seconds);
    void CatchGem(const Pipe& pipe) const;
    void DiePlayer();

    const Craft _craft;
    Flight _flight;
    bool _isStarted = false;
    float _tilt = 0; // degrees, nose up

    std::vector<Tile> _tiles;
    std::vector<PipeToys> _obstacles;
    Engine::Ref<Engine::Object> _flash, _dizzyStars;
};
}
