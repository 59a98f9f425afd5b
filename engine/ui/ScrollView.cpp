/*
 * Slides one child along one axis behind a window. `_distance`, in canvas units from the start, is
 * the state everything else hangs on, and MoveTo() turns it into the child's offset. Touched()
 * moves the list with the finger and adds up its way; Animate() makes a speed of that while the
 * finger is down, then glides or springs back once it has left. Range() reads sizes already
 * placed, so the public methods call Size() before they use it.
 */
#include "engine/ui/ScrollView.h"
#include "engine/ui/DrawList.h"

namespace Engine
{
namespace
{
constexpr float kWheelStep = 130;     // canvas units a notch
constexpr float kSlowing = 4;         // of the speed, each second: e^-4 is left
constexpr float kSpringBack = 14;     // of the way back, each second
constexpr float kPullBeyond = 0.4f;   // of the finger's way, past an end
constexpr float kSlowest = 20;        // units a second
constexpr float kBarSeconds = 0.8f, kBarFade = 0.3f, kBarWidth = 8, kBarGap = 6;
constexpr float kEdge = 44;           // where more lies beyond an end, the list fades out
constexpr float kShadow = 18;         // of what stands at its sides
}

glm::vec2 ScrollView::Measure(float room)
{
    Widget* list = List();
    return list ? NeedOf(*list, room) : glm::vec2(0);
}

void ScrollView::Arrange(const glm::vec2& size)
{
    if (Widget* list = List())
    {
        glm::vec2 own = NeedOf(*list, size.x);
        own[1 - _axis] = size[1 - _axis];
        // At least as long as the view, so Range() is 0 when everything fits. A list of 1000 in a
        // view of 600 is placed at y = -400: the tops meet and 400 can be scrolled.
        own[_axis] = std::max(own[_axis], size[_axis]);
        PlaceChild(*list, {0, size.y - own.y}, own);
    }
    // The list may have become shorter, which would leave the view beyond its new end.
    MoveTo(std::clamp(_distance, 0.f, Range()));
    if (std::exchange(_hasList, Range() > 0) != _hasList) StartMotion(); // the bar appears for a moment, to show that there is more
}

float ScrollView::Range() const
{
    const Widget* list = List();
    return list ? std::max(0.f, list->PlacedSize()[_axis] - PlacedSize()[_axis]) : 0;
}

void ScrollView::MoveTo(float distance)
{
    // y grows upwards, so a column moves up to show what is further down, while a row moves left.
    _childOffset = _axis == 0 ? glm::vec2(-distance, 0) : glm::vec2(0, distance);
    _distance = distance;
}

float ScrollView::Position() const
{
    Size(); // brings the layout up to date
    const float range = Range();
    return range > 0 ? std::clamp(_distance / range, 0.f, 1.f) : 0;
}

void ScrollView::SetPosition(float position)
{
    Size();
    SetDistance(position * Range());
}

void ScrollView::SetDistance(float distance)
{
    Size();
    // Otherwise a glide would carry on from the new place.
    _speed = 0;
    MoveTo(std::clamp(distance, 0.f, Range()));
}

void ScrollView::Show(const Widget* item)
{
    // In the view's own units: its panel may still be growing.
    const Rect onScreen = item->Area();
    const Rect view{Size() * -0.5f, Size() * 0.5f}, area{ToLocal(onScreen.low), ToLocal(onScreen.high)};
    // Negative when there is room to spare on that side.
    const float before = _axis == 0 ? view.low.x - area.low.x : area.high.y - view.high.y; // hidden at the start
    const float after = _axis == 0 ? area.high.x - view.high.x : view.low.y - area.low.y;
    // The sum is the item's length less the view's. An item of 560 in a view of 600 leaves 20 on
    // each side; one of 100 gets the full 44, and one longer than the view gets 0.
    const float edge = std::clamp(-(before + after) / 2, 0.f, kEdge); // clear of where the list fades out, if there is room
    // The start goes first. In the other direction `-before` is the limit, so an item longer than
    // the view stops with its start at the view's start.
    if (before + edge > 0) SetDistance(_distance - before - edge);
    else if (after + edge > 0) SetDistance(_distance + std::min(after + edge, -before));
}

bool ScrollView::WantsDrag(const glm::vec2& way) const
{
    // Only drags along its own axis, so one across it is left to others; an exact diagonal counts
    // as along.
    return _canScroll && Range() > 0 && std::abs(way[_axis]) >= std::abs(way[1 - _axis]);
}

void ScrollView::Touched(Touch touch, const Pointer& pointer)
{
    switch (touch)
    {
    case Touch::Down:
        _isHeld = true;
        // A touch stops a glide.
        _speed = _dragged = 0;
        break;
    case Touch::Drag:
    {
        if (!_canScroll || Range() <= 0) break;
        float step = _axis == 0 ? -pointer.movement.x : pointer.movement.y;
        // Past an end the list lags behind: 100 units of the finger move it 40.
        if (_distance < 0 || _distance > Range()) step *= kPullBeyond;
        // Collected here because several moves may come before the next Animate().
        _dragged += step;
        MoveTo(_hasInertia ? _distance + step : std::clamp(_distance + step, 0.f, Range()));
        StartMotion();
        break;
    }
    case Touch::Up: case Touch::Cancel: _isHeld = false; break;
    case Touch::Leave: case Touch::Enter: break;
    }
}

bool ScrollView::TurnWheel(float notches)
{
    if (!_canScroll || Range() <= 0) return false;
    // Positive notches lead towards the start: -3 adds 390. SetDistance() clamps, so the wheel
    // never pulls the list beyond an end.
    SetDistance(_distance - notches * kWheelStep);
    _idle = 0;
    StartMotion();
    return true;
}

bool ScrollView::Animate(float seconds)
{
    // The speed below is divided by this time.
    if (seconds <= 0) return true;
    if (_isHeld)
    {
        // With an old speed of 500 and 20 units in 0.02 s: 200 + 600 = 800.
        _speed = _speed * 0.4f + std::exchange(_dragged, 0.f) / seconds * 0.6f; // smoothed: the last move is often a tiny one
        _idle = 0;
        return true;
    }
    _idle += seconds;
    const float end = std::clamp(_distance, 0.f, Range());
    if (_distance != end)
    {
        _speed = 0;
        // The exponential makes the way back independent of the frame rate. From 100 units beyond,
        // about 79 are left after 1/60 s.
        const float left = (_distance - end) * std::exp(-kSpringBack * seconds);
        // It would never quite arrive by itself, so the last half unit is skipped.
        MoveTo(std::abs(left) < 0.5f ? end : end + left);
    }
    else if (_hasInertia && std::abs(_speed) > kSlowest)
    {
        // This may overshoot an end; the next call then drops the speed and springs back.
        MoveTo(_distance + _speed * seconds);
        _speed *= std::exp(-kSlowing * seconds);
        _idle = 0;
    }
    else _speed = 0;
    // Goes on until the bar has faded, 1.1 s after the last movement, and the list is back between
    // its ends.
    return _idle < kBarSeconds + kBarFade || _distance != std::clamp(_distance, 0.f, Range());
}

void ScrollView::CutOffChildren(DrawList& list) const
{
    Rect place{{0, 0}, PlacedSize()};
    const int across = 1 - _axis;
    // Wider across the axis only, so that the items' shadows aren't cut off at the sides.
    place.low[across] -= kShadow;
    place.high[across] += kShadow;
    // The fade grows with what is hidden: 10 units after the start it is 10 wide, and at the start
    // there is none.
    const float start = std::clamp(_distance, 0.f, kEdge), end = std::clamp(Range() - _distance, 0.f, kEdge);
    list.CutOff(place, _axis == 0 ? glm::vec4(start, 0, end, 0) : glm::vec4(0, start, 0, end));
}

void ScrollView::DrawAbove(DrawList& list) const
{
    const float range = Range(), alpha = std::clamp((kBarSeconds + kBarFade - _idle) / kBarFade, 0.f, 1.f);
    if (range <= 0 || alpha <= 0) return;
    const glm::vec2 size = PlacedSize();
    // The bar is to the view as the view is to the list: 600 shown of 1200 gives 300. It is never
    // shorter than 60.
    const float whole = size[_axis], length = std::max(60.f, whole * whole / (whole + range));
    const float at = std::clamp(_distance / range, 0.f, 1.f) * (whole - length);
    const Colour colour(0x9A7558, 0.55f * alpha);
    // It lies outside the view, below a row or to the right of a column, where it is measured from
    // the top.
    const Rect bar = _axis == 0 ? Rect{{at, -kBarGap - kBarWidth}, {at + length, -kBarGap}}
                                : Rect{{size.x + kBarGap, size.y - at - length}, {size.x + kBarGap + kBarWidth, size.y - at}};
    list.Box(bar, colour, colour, kBarWidth / 2);
}
}
