/*
 * Gathers frames into windows of half a second and refreshes the rate at the end of each, while
 * the play time is rewritten on every counted frame. The lowest, highest and average rates are
 * taken from whole windows, not from single frames.
 */
#include "game/scene/dev/FPSDisplay.h"
#include "engine/core/Numbers.h"
#include "engine/time/Time.h"
#include "engine/visual/Screen.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr double kUpdateInterval = 0.5; // seconds
constexpr double kWarmUp = 1.5;         // seconds left out of the records: showing it slows the first frames
constexpr int kTargetFps = 60;
}

Node FPSDisplay::Layout()
{
    return Column{.align = Align::Start}(Label{.term = "", .role = TextRole::HudSmall, .align = Align::Start, .as = &_rateText},
                                         Label{.term = "", .role = TextRole::HudSmall, .align = Align::Start, .as = &_playTimeText});
}

void FPSDisplay::Awake() { Screen::SetFrameRate(kTargetFps); }

void FPSDisplay::ResetFPS()
{
    // The average and the play time carry on.
    _minFPS = kNoMinimum;
    _maxFPS = 0;
}

void FPSDisplay::Update()
{
    const float seconds = Time::UnscaledDelta();
    // Frames of a paused game are left out, so the play time stands still too, and the division
    // below never meets zero.
    if (seconds <= 0 || Time::Scale() <= 0) return;
    _playTime += seconds;
    _windowTime += seconds;
    // At normal speed a frame of 0.02 seconds adds 50, at double speed 100.
    _accum += Time::Scale() / seconds;
    ++_frames;
    if (_windowTime >= kUpdateInterval - Time::kSlack) EndWindow();
    const int played = Truncate(_playTime);
    _playTimeText->SetText(fmt::format("Play Time: {:02}:{:02}", played / 60, played % 60));
}

void FPSDisplay::EndWindow()
{
    _currentFPS = _accum / float(_frames);
    // With windows of exactly 0.5 seconds, those ending at 0.5, 1.0 and 1.5 are left out and the
    // fourth is the first recorded.
    if (_playTime > kWarmUp + Time::kSlack)
    {
        // The records drop the fraction while the current rate is rounded: 59.7 counts as 59 but
        // shows as 60.
        const int whole = Truncate(_currentFPS);
        _minFPS = std::min(_minFPS, whole);
        _maxFPS = std::max(_maxFPS, whole);
        _totalFPS += whole;
        ++_countedWindows;
    }
    _rateText->SetText(fmt::format("FPS: {} ({} ms)\nAvg FPS: {}\nMax FPS: {} | Min FPS: {}", RoundHalfToEven(_currentFPS),
                                   RoundHalfToEven(1000 / _currentFPS), _totalFPS / std::max(_countedWindows, 1), _maxFPS, _minFPS));
    _windowTime = _accum = 0;
    _frames = 0;
}
}
