#pragma once
#include "engine/core/Event.h"
#include "engine/ui/Widget.h"

namespace Engine
{
/// Shows a part of what it holds; the rest comes by finger, wheel or code.
class ScrollView : public Widget
{
public:
    explicit ScrollView(Flow flow = Flow::Column) : _flow(flow) { _clips = true; }

    Event<> onScrolled;

    /// 0 at the start (top or left), 1 at the end; 0 when everything fits.
    float Position() const;
    void SetPosition(float position);
    void Show(const Widget& child); ///< scrolls as far as it needs to be seen
    float Scrolled() const { return _scrolled; } ///< canvas units from the start
    void SetScrolled(float distance);

    /// With inertia it glides on after the finger left, and springs back at its ends.
    void SetInertia(bool inertia) { _inertia = inertia; }
    void SetScrolling(bool scrolling) { _scrolling = scrolling; } ///< off: it stands still

    Widget* Content() const; ///< the one that holds the list

protected:
    glm::vec2 Measure(float room) override;
    void Arrange(const glm::vec2& size) override;
    void DrawAbove(DrawList& list) const override;
    void Touched(Touch touch, const Pointer& pointer) override;
    bool WantsDrag(const glm::vec2& movement) const override;
    bool TurnWheel(float notches) override;
    bool Animate(float seconds) override;

private:
    float Range() const; // how far it can scroll

    Flow _flow;
    float _scrolled = 0, _speed = 0;
    bool _inertia = true, _scrolling = true, _held = false;
};
}
