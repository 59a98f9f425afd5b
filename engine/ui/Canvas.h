#pragma once
#include "engine/ui/Widget.h"

namespace Engine
{
/// The top of a tree of widgets, over the whole screen. Attach it to the scene.
class Canvas : public Widget
{
public:
    explicit Canvas(int order = 0) : Widget({.flow = Flow::Overlay}), _order(order) {}

    int Order() const { return _order; } ///< higher ones lie above; equal ones in the order in which they were shown
    /// An advertisement goes on while the application is paused.
    bool WorksWhilePaused() const { return _whilePaused; }
    void SetWorksWhilePaused(bool works) { _whilePaused = works; }

protected:
    void OnActiveChanged() override;
    void LayOut() override;

private:
    friend class Interface;
    int _order;
    bool _whilePaused = false;
};

/// Over the whole canvas; what is in it keeps off the screen's edges and a phone's notch.
class SafeArea : public Widget
{
public:
    explicit SafeArea(Surface look = Surface::None) : Widget({.flow = Flow::Overlay, .width = kFill, .height = kFill}, look) {}

protected:
    glm::vec2 Measure(float room) override;

private:
    void KeepOffEdges();
};
}
