#pragma once
#include "game/arcade/ArcadeGame.h"
#include "game/arcade/balloons/BalloonSpawner.h"
#include <map>

namespace Marrowby
{
/// Shows a `BalloonSpawner` as balloons that sway up to a row of spikes, and the hearts that are left.
class LovePopArcade : public ArcadeGame
{
public:
    LovePopArcade();

    const BalloonSpawner& Rules() const { return _balloonSpawner; }

    void ResetGameSettings() override;
    void StartGame() override { _livesBar->SetActive(true); }
    void TapToStartGame() override;
    void Play(float seconds) override;
    void Touch(const glm::vec2& point) override;

protected:
    void Awake() override;

private:
    void ShowBalloons();
    void PopAnim(const Balloon& balloon);
    void UpdateScore(const Balloon& popped);
    void PenaltyBalloonExplosionEffects();
    void OnBalloonExploded();
    void DiePlayer();

    BalloonSpawner _balloonSpawner;

    std::map<int, Engine::Ref<Engine::Object>> _toys; // by the number of their balloon
    std::vector<Engine::Ref<Engine::Object>> _filledHearts;
    Engine::Ref<Engine::Object> _ballonsParent, _livesBar, _legend, _redOverlay;
};
}
