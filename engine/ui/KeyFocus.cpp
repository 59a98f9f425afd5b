#include "engine/ui/KeyFocus.h"
#include "engine/ui/DrawList.h"
#include "engine/ui/Interface.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "engine/visual/Screen.h"

namespace Engine
{
namespace
{
constexpr float kSliderSteps = 20;
constexpr float kOverlap = 12;         // canvas units by which neighbours may reach into each other
constexpr float kMissCost = 120;       // what lies beside the arrow's path counts as this much farther,
constexpr float kAsideCost = 3;        // and each unit beside it as this many along it
constexpr float kOffMiddleCost = 0.1f; // decides among equals

ScrollView* ViewAround(const Widget& widget)
{
    for (Widget* w = widget.ParentWidget(); w; w = w->ParentWidget())
        if (auto* view = dynamic_cast<ScrollView*>(w)) return view;
    return nullptr;
}

float SquareUnits(const glm::vec2& size) { return size.x * size.y; }

/// How far it is from one control to another in a direction; none when the other lies elsewhere.
std::optional<float> WayBetween(const Rect& from, const Rect& to, const glm::vec2& direction)
{
    const int along = direction.x != 0 ? 0 : 1, across = 1 - along;
    const float gap = direction[along] > 0 ? to.low[along] - from.high[along] : from.low[along] - to.high[along];
    if (gap < -kOverlap) return {};
    const float aside = std::max(to.low[across] - from.high[across], from.low[across] - to.high[across]);
    return gap + (aside < 0 ? 0 : kMissCost + kAsideCost * aside) + kOffMiddleCost * std::abs(to.Centre()[across] - from.Centre()[across]);
}

void Nudge(Slider& slider, float direction)
{
    if (slider.Steps()) return slider.Steps()(int(direction));
    const float before = slider.Value(), step = direction * (slider.To() - slider.From()) / kSliderSteps;
    const Ref<Slider> still(&slider);
    slider.SetValue(before + step);
    if (still && slider.Value() == before) slider.SetValue(before + glm::sign(step)); // few whole numbers: the step was rounded away
}

/// A line around a rounded rectangle, inside its edge.
void DrawOutline(DrawList& list, const Rect& place, float radius, float width, const Colour& colour)
{
    const glm::vec2 low = place.low, high = place.high;
    for (const glm::vec2& corner : {low, high, glm::vec2(low.x, high.y), glm::vec2(high.x, low.y)})
    {
        const glm::vec2 centre = glm::clamp(corner, low + radius, glm::max(low + radius, high - radius));
        const DrawList::State before = list.state;
        list.CutOff({glm::min(corner, centre), glm::max(corner, centre)});
        list.Dial({centre - radius, centre + radius}, colour, 1, width);
        list.state = before;
    }
    const float inset = radius - 1; // the bars reach under the corners, which leaves no seam
    for (const float y : {low.y, high.y - width}) list.Box({{low.x + inset, y}, {high.x - inset, y + width}}, colour, colour, 0);
    for (const float x : {low.x, high.x - width}) list.Box({{x, low.y + inset}, {x + width, high.y - inset}}, colour, colour, 0);
}

/// Whether the control or something on its face looks like that: a present's card shows "Take".
bool Shows(Widget& control, Surface look)
{
    bool found = false;
    control.VisitShown([&](const Widget& part) { found |= part.Look() == look; });
    return found;
}
}

/// Nothing covers it, or it is only scrolled out of a list that nothing covers.
bool KeyFocus::IsInReach(const Widget& widget) const
{
    const ScrollView* view = ViewAround(widget);
    if (!view || view->Contains(widget.Centre())) return _interface.IsOnTop(widget);
    for (const Widget* w = &widget; w != view; w = w->ParentWidget())
        if (!w->TakesTouches() || w->Alpha() <= 0) return false;
    return view->IsScrolling() && IsInReach(*view);
}

std::vector<Widget*> KeyFocus::Controls() const
{
    std::vector<Widget*> controls = _interface.ShownControls();
    std::erase_if(controls, [this](const Widget* w) {
        const bool isBackground = SquareUnits(w->PlacedSize()) > SquareUnits(Screen::Units()) / 2; // for a press beside a card
        return isBackground || !w->IsInteractableInHierarchy() || !IsInReach(*w); });
    return controls;
}

Widget* KeyFocus::Current() const
{
    Widget* widget = _current.Get();
    return widget && widget->IsActiveInHierarchy() && _interface.IsOnTop(*widget) ? widget : nullptr;
}

void KeyFocus::Appear()
{
    std::vector<Widget*> controls = Controls();
    std::erase_if(controls, [this](const Widget* w) { return !_interface.IsOnTop(*w); }); // the lists stay where they are
    const auto rank = [](Widget* w) {
        if (dynamic_cast<const Slider*>(w)) return 0;
        if (Costs::Something(*w)) return 5; // last, so that pressing Enter twice never spends anything
        if (Shows(*w, Surface::Primary)) return 1;
        if (const auto* toggle = dynamic_cast<const Toggle*>(w); toggle && toggle->IsOn()) return 2;
        return w->Look() == Surface::Danger || Shows(*w, Surface::GiftTaken) ? 4 : 3; };
    if (!controls.empty()) Take(*std::ranges::min_element(controls, {}, rank));
}

/// A list is left only at its end, and entered only where it is seen.
Widget* KeyFocus::Neighbour(const Widget& from, const glm::vec2& direction) const
{
    const ScrollView* list = ViewAround(from);
    const Rect area = from.Area();
    Widget* best = nullptr;
    std::pair<bool, float> least;
    for (Widget* control : Controls())
    {
        const std::optional<float> way = control == &from ? std::nullopt : WayBetween(area, control->Area(), direction);
        const bool leavesList = !list || ViewAround(*control) != list;
        if (!way || (leavesList && !_interface.IsOnTop(*control))) continue;
        if (const std::pair cost(leavesList, *way); !best || cost < least) best = control, least = cost;
    }
    return best;
}

void KeyFocus::Move(Key arrow)
{
    const bool wasShown = Current();
    if (!wasShown) Appear();
    Widget* current = Current();
    if (!current) return;
    const glm::vec2 direction(float(arrow == Key::Right) - float(arrow == Key::Left), float(arrow == Key::Up) - float(arrow == Key::Down));
    auto* slider = dynamic_cast<Slider*>(current);
    if (!wasShown && !(slider && slider->Steps())) return; // the first key only shows the focus, unless the panel is about those steps
    if (slider && direction.x != 0 && slider->IsInteractableInHierarchy()) return Nudge(*slider, direction.x);
    if (Widget* next = Neighbour(*current, direction)) Take(next);
}

void KeyFocus::Take(Widget* widget)
{
    _current = widget;
    for (ScrollView* view = ViewAround(*widget); view; view = ViewAround(*view))
    {
        if (!view->IsScrolling()) continue;
        const Widget* card = widget; // the card that it belongs to should be seen as well
        while (card->ParentWidget() != view && SquareUnits(card->ParentWidget()->Size()) <= SquareUnits(view->Size()) / 2)
            card = card->ParentWidget();
        view->Show(card);
        view->Show(widget);
    }
}

void KeyFocus::TurnTab(int steps)
{
    const ToggleGroup* group = nullptr;
    std::vector<Toggle*> tabs;
    for (Widget* control : Controls())
    {
        auto* toggle = dynamic_cast<Toggle*>(control);
        const ToggleGroup* own = toggle ? toggle->GetInParents<ToggleGroup>() : nullptr;
        if (!group) group = own;
        if (own && own == group) tabs.push_back(toggle);
    }
    if (tabs.empty()) return;
    const int count = int(tabs.size()), chosen = int(std::ranges::find_if(tabs, &Toggle::IsOn) - tabs.begin());
    const bool wasShown = Current();
    _interface.Tap(*tabs[size_t(chosen == count ? 0 : (chosen + steps + count) % count)]);
    if (wasShown) Appear();
}

/// In two colours, so that it can be seen on light and on dark.
void KeyFocus::Draw(DrawList& list) const
{
    constexpr float kGap = 10, kLeastRadius = 20;
    constexpr Colour kRing = 0x1C86E8, kRim = 0xFFFFFF;
    const Widget* widget = Current();
    if (!widget) return;
    const Rect area = widget->Area(), outer{area.low - kGap, area.high + kGap};
    const float roundest = std::min(outer.Size().x, outer.Size().y) / 2;
    const float radius = std::min(std::max(Theme::Of(widget->Look()).radius, kLeastRadius) + kGap, roundest);
    DrawOutline(list, outer, radius, kGap, kRim);
    DrawOutline(list, {outer.low + 2.f, outer.high - 2.f}, radius - 2, kGap - 4, kRing);
}
}
