#pragma once
#include "backend/picture/SceneRenderer.h"
#include "backend/ui/Backdrop.h"
#include "backend/ui/InterfaceRenderer.h"
#include "engine/time/Deadline.h"

namespace Backend
{
/// Draws all that the game shows, into the window whose context is current: the store, what calms it behind a panel, the interface.
class Painter
{
public:
    /// False when nothing has changed: then the last picture goes on standing there, and nothing was drawn.
    bool Draw(glm::ivec2 size);
    void DrawAll() { _isLost = true; } ///< next time, because the window has lost its picture
    /// While a picture covers the store: does a part of what its first frames would take long for.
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
    Engine::Deadline _storeStays{0}; // as it was drawn behind a panel, so long
    Engine::Deadline _memoryStays{0}; // as it is, so long
    Engine::FrameShare _readyShare{0.010, 0.1}; // the picture before the store goes on moving smoothly
    bool _isLost = true;
};
}
