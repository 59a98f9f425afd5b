#pragma once
#include "engine/core/Event.h"
#include "engine/ui/Widget.h"

namespace Engine
{
/// Shows a part of its one child, the list; the rest comes by finger, wheel or code.
class ScrollView : public Widget
{
public:
    explicit ScrollView(Flow flow = Flow::Column) : _axis(flow == Flow::Row ? 0 : 1)
    {
        _clips = true;
        SetCatchesTouches(true);
    }

    /// 0 at the start (top or left), 1 at the end; 0 when everything fits.
    float Position() const;
    void SetPosition(float position);
    float Distance() const { return _distance; } ///< canvas units from the start
    void SetDistance(float distance);
    void Show(const Widget* item); ///< scrolls as far as it must for the item to be seen

    void SetInertia(bool inertia) { _hasInertia = inertia; } ///< off: it stops when the finger leaves
    bool IsScrolling() const { return _canScroll; }
    void SetScrolling(bool scrolling) { _canScroll = scrolling; } ///< off: it stands still

protected:
    glm::vec2 Measure(float room) override;
    void Arrange(const glm::vec2& size) override;
    void CutOffChildren(DrawList& list) const override;
    void DrawAbove(DrawList& list) const override;
    void Touched(Touch touch, const Pointer& pointer) override;
    bool WantsDrag(const glm::vec2& way) const override;
    bool TurnWheel(float notches) override;
    bool Animate(float seconds) override;

private:
    Widget* List() const { return ChildCount() ? static_cast<Widget*>(Child(0)) : nullptr; }
    float Range() const; // how far it can scroll
    void MoveTo(float distance);

    int _axis; // 0 x, 1 y
    float _distance = 0, _speed = 0, _dragged = 0;
    float _idle = 0; // seconds; then the scroll bar fades
    bool _hasInertia = true, _canScroll = true, _isHeld = false, _hasList = false;
};
}
