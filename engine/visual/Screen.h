#pragma once
#include "engine/core/Event.h"
#include <glm/glm.hpp>

namespace Engine
{
/// The picture's size and quality. Without a window it is 1280 x 720.
class Screen
{
public:
    static glm::ivec2 Size();  ///< in pixels
    /// In canvas units, as pointers, panels and camera points have them: 1080 high, and more where the screen is narrower than 4:3, so
    /// that everything has room.
    static glm::vec2 Units();
    static float PixelsPerUnit();
    static float Aspect();
    static void SetSize(glm::ivec2 pixels);
    static Event<>& OnResized();

    /// The scene is drawn at this share of the screen's size and enlarged; panels and texts stay sharp.
    static float ResolutionScale();
    static void SetResolutionScale(float scale);

    static int FrameRate(); ///< frames a second at most; 0: as many as the screen shows
    static void SetFrameRate(int framesPerSecond);
    static int RenderFrameInterval(); ///< 2: only half as many, for a time in which little moves
    static void SetRenderFrameInterval(int interval);

    static bool IsFullScreen(); ///< as wanted: the window follows
    static void SetFullScreen(bool isFull);
};
}
