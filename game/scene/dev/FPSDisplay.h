#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// The frame rate of game time over the last half second, the lowest, highest and average one, and for how long it has been shown.
class FPSDisplay : public Engine::Component
{
public:
    Engine::Node Layout();

    float CurrentFPS() const { return _currentFPS; }
    void ResetFPS(); ///< the lowest and the highest

protected:
    void Awake() override;
    void Update() override;

private:
    static constexpr int kNoMinimum = 1000;
    void EndWindow();

    Engine::Ref<Engine::Text> _rateText, _playTimeText;
    double _playTime = 0, _windowTime = 0; // seconds
    float _accum = 0, _currentFPS = 0;
    int _frames = 0;
    int _minFPS = kNoMinimum, _maxFPS = 0, _totalFPS = 0, _countedWindows = 0;
};
}
