/*
 * Lays out, locates and draws a tree of widgets, and finds the one below a finger. A change marks
 * a widget and those above it stale; the next layout measures and places them again and skips what
 * is still valid. Drawing and touches walk the same cached list of shown children with the same
 * poses, one forwards and one backwards, so what is drawn last is hit first. Both use the sizes of
 * the last layout, while questions such as Size() or Area() bring the layout up to date first.
 */
#include "engine/ui/Widget.h"
#include "engine/ui/DrawList.h"
#include "engine/ui/Interface.h"
#include "engine/visual/Screen.h"

namespace Engine
{
namespace
{
constexpr float kOverhang = 60; // shadows and badges reach beyond their widget

/// Shares of what the others leave.
float SharesOf(float length) { return length < 0 ? -length : 0; }
}

Widget::Widget(const Arrangement& arrangement, Surface look)
    : _arrangement(arrangement), _look(look), _catches(look != Surface::None) {}

Widget::~Widget() = default;

void Widget::SetArrangement(const Arrangement& arrangement)
{
    _arrangement = arrangement;
    Changed();
}

void Widget::SetSize(const glm::vec2& size)
{
    if (_arrangement.width == size.x && _arrangement.height == size.y) return;
    _arrangement.width = size.x;
    _arrangement.height = size.y;
    Changed();
}

// Null at the top of the tree, also when the parent is an object but not a widget; the walks
// upwards end there.
Widget* Widget::ParentWidget() const { return dynamic_cast<Widget*>(Parent()); }

bool Widget::IsInteractableInHierarchy() const
{
    for (const Widget* w = this; w; w = w->ParentWidget()) if (!w->_interactable) return false;
    return true;
}

bool Widget::IsHovered() const { return Interface::Current().Hovered() == this; }

void Widget::Clear()
{
    // The count is asked again because destroying one child may take others with it and leave the
    // index past the end.
    for (size_t i = ChildCount(); i-- > 0;) if (i < ChildCount()) Child(i)->DestroyImmediate();
}

const std::vector<Widget*>& Widget::ShownChildren() const
{
    // The list is filled again only after a child came, went or was switched. Callers get a
    // reference to the cache, so its content may change with the next call.
    if (std::exchange(_shownStale, false))
    {
        _shown.clear();
        for (Object* child : Children())
            if (auto* widget = dynamic_cast<Widget*>(child); widget && widget->IsActive()) _shown.push_back(widget);
    }
    return _shown;
}

// Layout: Measure() asks from the leaves up, Arrange() places from the top down. Both skip what has not changed.

void Widget::Changed()
{
    // Stops where both flags are set, since those above were marked along with them. One flag
    // isn't enough: between Need() and Place() only the place is still stale.
    for (Widget* w = this; w && !(w->_needStale && w->_placeStale); w = w->ParentWidget())
    {
        w->_needStale = w->_placeStale = true;
        if (!w->IsActive()) break; // its parent hears when it is shown
    }
}

void Widget::OnActiveChanged()
{
    if (std::exchange(_wasActive, IsActive()) == IsActive()) return; // something above it was switched
    if (Widget* parent = ParentWidget()) parent->OnChildrenChanged();
}

void Widget::OnChildrenChanged()
{
    _shownStale = true;
    Changed();
}

// Marks downwards, hidden children included, and leaves what is above unmarked.
void Widget::ChangedWithin()
{
    _needStale = _placeStale = true;
    for (Object* child : Children()) if (auto* widget = dynamic_cast<Widget*>(child)) widget->ChangedWithin();
}

glm::vec2 Widget::Need(float room)
{
    // One answer is kept, for the last room asked; another width measures again.
    if (!_needStale && room == _room) return _need;
    _needStale = false;
    _room = room;
    // A fixed width replaces the room: with a width of 200 in a room of 500 the content is
    // measured for 200. Negative widths, those that fill, are measured for the whole room.
    _need = Measure(_arrangement.width > 0 ? _arrangement.width : room);
    if (_arrangement.width > 0) _need.x = _arrangement.width;
    if (_arrangement.height > 0) _need.y = _arrangement.height;
    return _need;
}

glm::vec2 Widget::Measure(float room)
{
    const Arrangement& a = _arrangement;
    const glm::vec2 pad(a.padX, a.padY);
    const float inner = std::max(0.f, room - 2 * a.padX);
    glm::vec2 need(0);
    int shown = 0;
    // Nothing before the first child and a gap before each later one, so three children with a gap
    // of 24 add 48. It also counts the children, which the grid relies on.
    const auto gap = [&] { return shown++ ? a.gap : 0; };

    switch (a.flow)
    {
    case Flow::Column:
        for (Widget* child : ShownChildren())
        {
            const glm::vec2 size = child->Need(inner);
            need = {std::max(need.x, size.x), need.y + size.y + gap()};
        }
        break;
    case Flow::Row:
    {
        // Those that fill take what the others leave, so the others are asked first.
        float left = inner, shares = 0;
        for (Widget* child : ShownChildren())
        {
            left -= gap();
            if (const float share = SharesOf(child->_arrangement.width)) shares += share;
            else left -= child->Need(inner).x;
        }
        shown = 0;
        for (Widget* child : ShownChildren())
        {
            const float share = SharesOf(child->_arrangement.width);
            // With 500 inside, gaps of 20, a fixed child of 100 and two that fill with -1 and -2,
            // 360 is left: they get 120 and 240. The lower limit for the shares avoids a division
            // by zero when no child fills.
            const float width = std::max(0.f, left) * share / std::max(shares, 1e-6f);
            // The others were asked in the first pass, so their stored need is still right.
            const glm::vec2 size = share > 0 ? glm::vec2(width, child->Need(width).y) : child->_need;
            need = {need.x + size.x + gap(), std::max(need.y, size.y)};
        }
        break;
    }
    case Flow::Overlay:
        for (Widget* child : ShownChildren()) need = glm::max(need, child->Need(inner));
        break;
    case Flow::Grid:
    {
        CountColumns(inner);
        // Three columns in 640 with a gap of 20 are 200 wide each.
        const float width = (inner - a.gap * float(_columns - 1)) / float(_columns);
        glm::vec2 row(0);
        const auto endRow = [&] {
            need = {std::max(need.x, row.x), need.y + (need.y > 0 ? a.gap : 0) + row.y};
            row = {0, 0};
            shown = 0; };
        for (Widget* child : ShownChildren())
        {
            const glm::vec2 size = child->Need(width);
            row = {row.x + size.x + gap(), std::max(row.y, size.y)};
            if (shown == _columns) endRow();
        }
        // The last row may have fewer cells than columns.
        if (shown) endRow();
        break;
    }
    }
    return need + 2.f * pad;
}

void Widget::CountColumns(float inner)
{
    _columns = _arrangement.columns;
    if (_columns > 0) return;
    // Stays at one without children, so that the column width is never divided by zero.
    _columns = 1;
    if (ShownChildren().empty()) return;
    const float width = ShownChildren()[0]->Need(inner).x;
    // The first child stands for all. One more gap is added because n columns have n - 1 gaps: 500
    // inside, a child of 150 and a gap of 20 give 520 / 170, so 3 columns. A child wider than the
    // room still gets one.
    _columns = std::max(1, int((inner + _arrangement.gap) / std::max(1.f, width + _arrangement.gap)));
}

void Widget::Place(const glm::vec2& at, const glm::vec2& size)
{
    // Children are placed relative to this corner, so a mere move is stored here and needs no new
    // arrangement of them.
    _at = at;
    if (!_placeStale && size == _size) return;
    _size = size;
    Arrange(size);
    _placeStale = false;
}

void Widget::Arrange(const glm::vec2& size)
{
    const Arrangement& a = _arrangement;
    const glm::vec2 inner = glm::max(size - 2.f * glm::vec2(a.padX, a.padY), glm::vec2(0));
    switch (a.flow)
    {
    case Flow::Column: ArrangeLine(inner, 1); break;
    case Flow::Row: ArrangeLine(inner, 0); break;
    case Flow::Overlay:
        for (Widget* child : ShownChildren())
        {
            const glm::vec2 need = child->Need(inner.x);
            const bool fillsX = child->_arrangement.width < 0, fillsY = child->_arrangement.height < 0;
            const glm::vec2 own(fillsX ? inner.x : std::min(need.x, inner.x), fillsY ? inner.y : need.y);
            // The anchor divides the free room: a child of 100 in 400 begins at 150 with 0.5 and
            // at 300 with 1. The height isn't limited to the room, so a higher child makes this
            // negative and reaches beyond the edge.
            child->Place(glm::vec2(a.padX, a.padY) + (inner - own) * child->_arrangement.anchor, own);
        }
        break;
    case Flow::Grid:
    {
        // Counted again because the final width may differ from the one that was measured.
        CountColumns(inner.x);
        const float width = (inner.x - a.gap * float(_columns - 1)) / float(_columns);
        std::vector<Widget*> row;
        // y points up, so rows are filled from the top edge downwards. Each cell takes the full
        // column width and the height of the highest in its row.
        float top = size.y - a.padY;
        const auto endRow = [&] {
            float height = 0;
            for (Widget* cell : row) height = std::max(height, cell->Need(width).y);
            for (size_t i = 0; i < row.size(); ++i) row[i]->Place({a.padX + float(i) * (width + a.gap), top - height}, {width, height});
            top -= height + a.gap;
            row.clear(); };
        for (Widget* child : ShownChildren())
        {
            row.push_back(child);
            if (int(row.size()) == _columns) endRow();
        }
        if (!row.empty()) endRow();
        break;
    }
    }
}

/// One after the other along an axis: 0 from left to right, 1 from the top down.
void Widget::ArrangeLine(const glm::vec2& inner, int axis)
{
    const Arrangement& a = _arrangement;
    const int across = 1 - axis;
    const auto lengthOf = [](const Widget* w, int i) { return i ? w->_arrangement.height : w->_arrangement.width; };
    // Starts with one gap too many because the loop takes one for each child. Two children of 100
    // in 500 with a gap of 20 leave 520 - 40 - 200 = 280.
    float spare = inner[axis] + a.gap, shares = 0, flexible = 0;
    for (Widget* child : ShownChildren())
    {
        spare -= a.gap;
        const float length = lengthOf(child, axis), need = length < 0 ? 0 : child->Need(inner.x)[axis];
        spare -= need;
        shares += SharesOf(length);
        if (length == kFit) flexible += need;
    }
    // Where there is too little room in a row, those with texts become narrower and set them smaller.
    float shrunk = 1;
    if (axis == 0 && spare < 0 && flexible > 0)
    {
        // Only children that fit their content give way: a fixed 100 and a fitting 250 in 300 lack
        // 50, so the latter shrinks by 0.8 to 200. What even that can't cover stays negative.
        shrunk = std::max(0.f, 1 + spare / flexible);
        spare = std::min(0.f, spare + flexible);
    }
    // Children that fill use up the spare room, so the line then begins at 0. When it is too long
    // and centred, it sticks out equally at both ends.
    float at = shares > 0 || a.pack == Align::Start || a.pack == Align::Stretch ? 0 : a.pack == Align::End ? spare : spare / 2;
    for (Widget* child : ShownChildren())
    {
        glm::vec2 size(0);
        const float length = lengthOf(child, axis);
        if (length < 0) size[axis] = std::max(0.f, spare) * SharesOf(length) / shares;
        else size[axis] = child->Need(inner.x)[axis] * (length == kFit ? shrunk : 1);
        const float own = lengthOf(child, across);
        const bool isStretched = own < 0 || (own == kFit && a.align == Align::Stretch);
        // A filling child of a row has its height measured for the width it really gets, since
        // texts may wrap.
        const float room = axis == 0 && length < 0 ? size.x : inner.x;
        size[across] = isStretched ? inner[across] : std::min(child->Need(room)[across], inner[across]);

        const float free = inner[across] - size[across]; // a row's children begin at the top, a column's at the left
        const bool isFar = a.align == (axis == 0 ? Align::Start : Align::End);
        // Under Stretch a child of fixed length keeps it and stands in the middle.
        const float side = a.align == Align::Center || a.align == Align::Stretch ? free / 2 : isFar ? free : 0;
        if (axis == 0) child->Place({a.padX + at, a.padY + side}, size);
        else child->Place({a.padX + side, a.padY + inner.y - at - size.y}, size);
        at += size[axis] + a.gap;
    }
}

void Widget::Refresh() const
{
    const Widget* top = this;
    while (const Widget* parent = top->ParentWidget()) top = parent;
    // A size depends on what is above, so the layout runs from the topmost widget. With nothing
    // stale, Need() and Place() return at once.
    const_cast<Widget*>(top)->LayOut();
}

void Widget::LayOut() { Place({0, 0}, Need(Screen::Units().x)); }

glm::vec2 Widget::Size() const
{
    Refresh();
    return _size;
}

// Where it is

bool Widget::FindPlace(glm::vec2& place, float& scale) const
{
    // The scale is left as the caller set it, so it must come in with a value.
    place = _at + _offset;
    return true;
}

bool Widget::FindPose(glm::mat2& turn, glm::vec2& origin) const
{
    float scale = 1;
    if (!FindPlace(origin, scale)) return false;
    turn = glm::mat2(scale);
    static const glm::quat kUpright(1, 0, 0, 0);
    if (LocalRotation() != kUpright) // turned about x or y it is seen from the side, like a card that is flipped
        turn = glm::mat2(glm::vec2(LocalRotation() * glm::vec3(scale, 0, 0)), glm::vec2(LocalRotation() * glm::vec3(0, scale, 0)));
    turn[0] *= LocalScale().x;
    turn[1] *= LocalScale().y;
    const glm::vec2 pivot = _pivot * _size;
    // Keeps the pivot where it was: at a size of 100, a pivot of 0.5 and a scale of 2 the corner
    // moves by 50 - 100 = -50, and the widget reaches from -50 to 150.
    origin += pivot - turn * pivot;
    return true;
}

glm::vec2 Widget::ToScreen(const glm::vec2& fromMiddle) const
{
    Refresh();
    glm::vec2 point = fromMiddle + _size * 0.5f;
    for (const Widget* w = this; w; w = w->ParentWidget())
    {
        glm::mat2 turn(1);
        glm::vec2 origin(0);
        w->FindPose(turn, origin);
        point = origin + turn * point;
        // The scroll offset is in the parent's own units, so it is added before the parent's pose
        // applies in the next round.
        if (const Widget* parent = w->ParentWidget()) point += parent->_childOffset;
    }
    return point;
}

glm::vec2 Widget::FromParent(glm::vec2 point) const
{
    glm::mat2 turn(1);
    glm::vec2 origin(0);
    // A widget scaled to nothing or seen edge-on has no inverse; the point far away makes every
    // test for its box fail.
    if (!FindPose(turn, origin) || std::abs(glm::determinant(turn)) < 1e-6f) return glm::vec2(-1e9f);
    return glm::inverse(turn) * (point - origin);
}

glm::vec2 Widget::ToOwn(const glm::vec2& screen) const
{
    const Widget* parent = ParentWidget();
    // Undoes ToScreen() in the opposite order, from the topmost widget down to this one.
    return FromParent(parent ? parent->ToOwn(screen) - parent->_childOffset : screen);
}

glm::vec2 Widget::ToLocal(const glm::vec2& screen) const
{
    Refresh();
    return ToOwn(screen) - _size * 0.5f;
}

bool Widget::Contains(const glm::vec2& screen) const
{
    Refresh();
    return Rect{{0, 0}, _size}.Contains(ToOwn(screen));
}

bool Widget::Reaches(const glm::vec2& screen) const
{
    Refresh();
    // Half of what is missing goes on each side: a widget of 60 by 200 gains 14 left and right and
    // nothing above or below. This is in its own units, before its scale.
    const glm::vec2 beside = glm::max(Theme::kTouch - _size, glm::vec2(0)) * 0.5f;
    return Rect{-beside, _size + beside}.Contains(ToOwn(screen));
}

Rect Widget::Area() const
{
    Refresh();
    const glm::vec2 half = _size * 0.5f;
    // Begins inside out, so the first corner sets both limits. All four are needed because the
    // widget may be turned.
    Rect area{glm::vec2(1e9f), glm::vec2(-1e9f)};
    for (const glm::vec2& corner : {-half, half, glm::vec2(-half.x, half.y), glm::vec2(half.x, -half.y)})
    {
        const glm::vec2 point = ToScreen(corner);
        area = {glm::min(area.low, point), glm::max(area.high, point)};
    }
    return area;
}

Widget* Widget::TopAt(const glm::vec2& point)
{
    if (!_takesTouches || _alpha <= 0) return nullptr;
    const glm::vec2 own = FromParent(point);
    const bool isInside = Rect{{0, 0}, _size}.Contains(own);
    if (_clips && !isInside) return nullptr;
    const std::vector<Widget*>& shown = ShownChildren();
    // Children are tried even when the point is outside this widget, unless it clips, because they
    // may reach beyond its edge.
    for (size_t i = shown.size(); i-- > 0;) if (Widget* hit = shown[i]->TopAt(own - _childOffset)) return hit;
    return isInside && _catches ? this : nullptr;
}

// Drawing

void Widget::DrawTree(DrawList& list) const
{
    if (_alpha <= 0 && !list.isRehearsal) return;
    glm::mat2 turn(1);
    glm::vec2 origin(0);
    if (!FindPose(turn, origin)) return;

    const DrawList::State before = list.state;
    // The origin is in the parent's units, so it takes the parent's turn, not the combined one set
    // next.
    list.state.origin += before.turn * origin;
    list.state.turn = before.turn * turn;
    // Multiplies down the tree: 0.5 within 0.5 draws at 0.25.
    list.state.alpha *= _alpha;
    list.state.grey |= !_interactable;
    const Rect box{{0, 0}, _size};
    // When this box is out of sight its children aren't drawn either, wherever they stand.
    if (list.IsSeen({box.low - kOverhang, box.high + kOverhang}))
    {
        Draw(list);
        if (!ShownChildren().empty())
        {
            const DrawList::State own = list.state;
            if (_clips) CutOffChildren(list);
            list.state.origin += own.turn * _childOffset;
            for (const Widget* child : ShownChildren()) child->DrawTree(list);
            // Puts back the state from before the children, so their scroll offset doesn't move
            // what DrawAbove() adds.
            list.state = own;
        }
        DrawAbove(list);
    }
    list.state = before;
}

void Widget::Draw(DrawList& list) const
{
    if (_look != Surface::None) list.Surface({{0, 0}, _size}, Theme::Of(_look));
}

void Widget::DrawPressable(DrawList& list) const
{
    constexpr float kLighter = 1.07f;
    if (_look == Surface::None) return;
    list.Surface({{0, 0}, _size}, Theme::Of(_look), IsHovered() ? Colour(kLighter, kLighter, kLighter) : Colour());
}

void Widget::CutOffChildren(DrawList& list) const { list.CutOff({{0, 0}, _size}); }

void Widget::StartMotion() { Interface::Current().StartMotion(this); }
}
