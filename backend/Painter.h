#pragma once
#include "backend/picture/SceneRenderer.h"
#include "backend/ui/Backdrop.h"
#include "backend/ui/InterfaceRenderer.h"
#include "engine/time/Deadline.h"

namespace Backend
{
/// Draws all that the game shows into the window whose context is current: the store, its blurred form behind a panel, the interface.
class Painter
{
public:
    /// False when nothing has changed: then nothing was drawn, and the last picture stays.
    bool Draw(glm::ivec2 size);
    void DrawAll() { _isLost = true; } ///< next time, because the window has lost its picture
    /// Call it while a picture covers the store: does part of the work that would hold up the store's first frames.
    void GetReady(glm::ivec2 size);

private:
    /// What lies over the store.
    struct Cover
    {
        glm::ivec2 size{0};   // of the screen
        bool isWhole = false; // nothing of the store is seen
        float veil = 0;       // how much of it is hidden behind a panel
        bool operator==(const Cover&) const = default;
    };
    bool PrepareStore(const Cover& cover);
    void DrawStore(bool isNew);
    void TidyMemory();

    SceneRenderer _scene;
    InterfaceRenderer _interface;
    Backdrop _backdrop;
    Cover _cover;                    // in the last picture
    Engine::Deadline _storeStays{0}; // until then, the store behind a panel stays as it was last drawn
    Engine::Deadline _memoryStays{0}; // until then, memory isn't tidied again
    Engine::FrameShare _readyShare{0.010, 0.1}; // short enough for the picture over the store to keep moving smoothly
    bool _isLost = true;
};
}
