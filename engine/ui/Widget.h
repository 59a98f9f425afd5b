#pragma once
#include "engine/input/Input.h"
#include "engine/objects/Object.h"
#include "engine/ui/Theme.h"
#include <concepts>

namespace Engine
{
class DrawList;
class Widget;

/// A built piece of interface that stands nowhere yet.
using Node = std::unique_ptr<Widget>;

enum class Flow : uint8_t { Column, Row, Overlay, Grid };
enum class Align : uint8_t { Start, Center, End, Stretch };
constexpr float kFit = 0;   ///< as large as the content
constexpr float kFill = -1; ///< takes what the others leave; 2 * kFill takes two shares

/// How a widget takes its place and arranges what is in it.
struct Arrangement
{
    Flow flow = Flow::Column;
    float width = kFit, height = kFit;
    float gap = 0, padX = 0, padY = 0;
    Align align = Align::Center; ///< the children across the flow
    Align pack = Align::Center;  ///< the children along the flow, when none of them fills
    int columns = 0;             ///< of a Grid; 0: as many as fit
    glm::vec2 anchor{0.5f};      ///< its own place in an Overlay: 0, 0 is the lower left corner
};

struct Rect
{
    glm::vec2 low{0}, high{0};
    glm::vec2 Size() const { return high - low; }
    glm::vec2 Centre() const { return (low + high) * 0.5f; }
    bool Contains(const glm::vec2& p) const { return p.x >= low.x && p.y >= low.y && p.x < high.x && p.y < high.y; }
    bool Overlaps(const Rect& other) const { return glm::all(glm::lessThan(low, other.high)) && glm::all(glm::lessThan(other.low, high)); }
    friend bool operator==(const Rect&, const Rect&) = default;
};

/// What happens between a finger and the widget that it pressed.
enum class Touch : uint8_t
{
    Down,
    Drag,
    Leave,  ///< slid off the widget; the finger still belongs to it
    Enter,  ///< and back
    Up,     ///< lifted, wherever
    Cancel  ///< a scroll view took the finger over
};

/// A part of the interface: an object whose place comes from a layout.
///
/// Lengths and positions are canvas units, x right and y up; the screen is 1080 high and as wide as its shape. Tweens may change
/// offset, alpha, local scale and local rotation (about z) every frame: that needs no new layout.
class Widget : public Object
{
public:
    explicit Widget(const Arrangement& arrangement = {}, Surface look = Surface::None);
    ~Widget() override;

    // Layout
    const Arrangement& GetArrangement() const { return _arrangement; }
    void SetArrangement(const Arrangement& arrangement);
    glm::vec2 Size() const;                                 ///< as laid out
    const glm::vec2& PlacedSize() const { return _size; }   ///< as last laid out; for drawing
    void SetSize(const glm::vec2& size);
    void SetWidth(float width) { SetSize({width, _arrangement.height}); }
    void SetHeight(float height) { SetSize({_arrangement.width, height}); }

    // Motion
    const glm::vec2& Offset() const { return _offset; } ///< from the place that the layout gives it
    void SetOffset(const glm::vec2& offset) { _offset = offset; }
    float Alpha() const { return _alpha; }              ///< of the widget and all in it
    void SetAlpha(float alpha) { _alpha = alpha; }
    void SetPivot(const glm::vec2& pivot) { _pivot = pivot; }

    Surface Look() const { return _look; }
    void SetLook(Surface look) { _look = look; }

    // Touches
    /// A widget that catches touches keeps them from what lies below it. Those with a look do, unless told otherwise.
    bool CatchesTouches() const { return _catches; }
    void SetCatchesTouches(bool catches) { _catches = catches; }
    /// Off: nothing in it catches touches.
    bool TakesTouches() const { return _takesTouches; }
    void SetTakesTouches(bool takes) { _takesTouches = takes; }
    /// Off: it and all in it look grey and can't be pressed, but keep touches from what lies below.
    bool IsInteractable() const { return _interactable; }
    void SetInteractable(bool interactable) { _interactable = interactable; }
    bool IsInteractableInHierarchy() const;
    bool IsHovered() const; ///< the mouse is on it

    // Content
    /// Adds a part, a node or a list of nodes; they wake inside the call when this widget is shown.
    template <class Part> Widget* Put(Part&& part);
    void Clear(); ///< destroys all children at once
    Widget* ParentWidget() const;
    /// Calls something with this widget and every shown one in it, in the order of drawing.
    template <class F> void VisitShown(F&& call)
    {
        call(*this);
        for (Widget* child : ShownChildren()) child->VisitShown(call);
    }

    // Where it is, with all offsets, scales and turns
    Rect Area() const;
    glm::vec2 Centre() const { return ToScreen({0, 0}); }
    glm::vec2 ToScreen(const glm::vec2& fromMiddle) const;
    /// Seen from the widget's middle: the offset that a centred child would need to stand there.
    glm::vec2 ToLocal(const glm::vec2& screen) const;
    bool Contains(const glm::vec2& screen) const;
    /// The same with at least Theme::kTouch in width and height, because a finger is wide.
    bool Reaches(const glm::vec2& screen) const;

protected:
    friend class Interface;
    friend class Canvas;

    /// The size that the content needs when `room` is the width on offer.
    virtual glm::vec2 Measure(float room);
    /// Places the children within the size.
    virtual void Arrange(const glm::vec2& size);
    virtual void Draw(DrawList& list) const;      ///< what lies below the children
    virtual void CutOffChildren(DrawList& list) const;
    virtual void DrawAbove(DrawList& list) const {}
    virtual void Touched(Touch touch, const Pointer& pointer) {}
    virtual bool CanBePressed() const { return false; } ///< if so, a press a little beside it also counts
    virtual bool WantsDrag(const glm::vec2& movement) const { return false; } ///< if not, a scroll view may take the finger over
    virtual bool TurnWheel(float notches) { return false; }
    /// Called every frame after StartMotion() until it returns false; real seconds.
    virtual bool Animate(float seconds) { return false; }
    void StartMotion();
    /// Its lower left corner within the parent, and a scale on top of its own; false when it shouldn't be seen.
    virtual bool FindPlace(glm::vec2& place, float& scale) const;
    virtual void LayOut(); ///< of the topmost widget: the whole tree below it
    void Changed();        ///< the content needs another layout

    void OnActiveChanged() override;
    void OnChildrenChanged() override;

    /// For those that place their children themselves.
    static glm::vec2 NeedOf(Widget& child, float room) { return child.Need(room); }
    /// Its surface, a little lighter below the mouse.
    void DrawPressable(DrawList& list) const;
    static void PlaceChild(Widget& child, const glm::vec2& at, const glm::vec2& size) { child.Place(at, size); }
    bool _clips = false;       // children are cut off at the edge, by CutOffChildren
    glm::vec2 _childOffset{0}; // of all children: scrolling

private:
    const std::vector<Widget*>& ShownChildren() const;
    void ChangedWithin();
    glm::vec2 Need(float room);
    void CountColumns(float inner);
    void Place(const glm::vec2& at, const glm::vec2& size);
    void ArrangeLine(const glm::vec2& inner, int axis);
    void Refresh() const;
    bool FindPose(glm::mat2& turn, glm::vec2& origin) const;
    glm::vec2 FromParent(glm::vec2 point) const;
    glm::vec2 ToOwn(const glm::vec2& screen) const;
    Widget* TopAt(const glm::vec2& point);
    void DrawTree(DrawList& list) const;

    Arrangement _arrangement;
    glm::vec2 _offset{0}, _pivot{0.5f};
    float _alpha = 1;
    Surface _look;
    bool _catches, _takesTouches = true, _interactable = true;

    // What is stale needs another layout; then all shown widgets above it are stale as well.
    bool _needStale = true, _placeStale = true;
    bool _wasActive = true;
    mutable bool _shownStale = true;
    mutable std::vector<Widget*> _shown; // children that are switched on: hidden ones cost nothing
    glm::vec2 _at{0}, _size{0};            // lower left corner within the parent
    glm::vec2 _need{0};                    // for a width of `_room`
    float _room = -1;
    int _columns = 1;
};
}
