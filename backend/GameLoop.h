#pragma once
#include "backend/Painter.h"
#include "backend/Window.h"
#include "backend/audio/SoundDevice.h"
#include "backend/audio/VibrationMotor.h"

union SDL_Event;

namespace Backend
{
/// Shows the game in a window, frame after frame, until it is closed.
class GameLoop
{
public:
    struct Settings
    {
        glm::ivec2 size{1280, 720}; ///< of the window
        double seconds = 0;         ///< after which it closes by itself; 0: never
        std::string picture;        ///< a PNG file for the last frame
    };

    explicit GameLoop(Settings settings);
    /// False when the picture couldn't be written.
    bool Run();

private:
    void HearEvents();
    void HearWindow(int event);
    void WaitForNextFrame(double frameBegan);

    Settings _settings;
    Window _window;
    Painter _painter;
    int _turnsPerFrame = -1; // screen refreshes; at first it's up to the driver
    bool _isFullScreen = false; // as the window was last told
    SoundDevice _sound;
    VibrationMotor _vibration;
};
}
