/*
 * Holds the screen's size and quality settings as static values, which the setters limit to a
 * usable range. Units are derived from the size at each call, and only a change of size raises an
 * event.
 */
#include "engine/visual/Screen.h"

namespace Engine
{
namespace
{
constexpr float kHeight = 1080, kLeastWidth = 1440;

glm::ivec2 s_size(1280, 720);
float s_scale = 1;
int s_frameRate = 0, s_renderFrameInterval = 1;
bool s_isFullScreen = false;
}

glm::ivec2 Screen::Size() { return s_size; }
glm::vec2 Screen::Units() { return glm::vec2(s_size) / PixelsPerUnit(); }
// The tighter direction decides: 1280 x 720 gives 720 / 1080 = 0.667, so 1920 x 1080 units; 720 x
// 1280 gives 720 / 1440 = 0.5, so 1440 x 2560.
float Screen::PixelsPerUnit() { return std::min(float(s_size.y) / kHeight, float(s_size.x) / kLeastWidth); }
float Screen::Aspect() { return float(s_size.x) / float(s_size.y); }

void Screen::SetSize(glm::ivec2 pixels)
{
    pixels = glm::max(pixels, glm::ivec2(1)); // a window may shrink to nothing
    if (pixels == s_size) return;
    // Set before the event, so that listeners read the new size.
    s_size = pixels;
    OnResized().Raise();
}

Event<>& Screen::OnResized()
{
    static Event<> event;
    return event;
}

float Screen::ResolutionScale() { return s_scale; }
void Screen::SetResolutionScale(float scale) { s_scale = glm::clamp(scale, 0.25f, 1.0f); }
int Screen::FrameRate() { return s_frameRate; }
void Screen::SetFrameRate(int framesPerSecond) { s_frameRate = std::max(framesPerSecond, 0); }
int Screen::RenderFrameInterval() { return s_renderFrameInterval; }
void Screen::SetRenderFrameInterval(int interval) { s_renderFrameInterval = std::max(interval, 1); }
bool Screen::IsFullScreen() { return s_isFullScreen; }
void Screen::SetFullScreen(bool isFull) { s_isFullScreen = isFull; }
}
