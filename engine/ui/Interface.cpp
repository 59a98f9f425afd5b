/*
 * Leads each frame's pointer events, wheel and keys to widgets, runs their animations and draws
 * the canvases. A press chooses its widget once, and the finger keeps it until it is lifted,
 * handed to a list or let go. Strokes go to the field being typed in, or else to the key focus and
 * then to buttons that answer to the key; the press guard can refuse both presses and keys.
 * `_canvases` runs from the lowest to the topmost, so the search for what is hit goes backwards
 * and drawing goes forwards. Handlers may destroy widgets, hence the references that are tested
 * again after a call.
 */
#include "engine/ui/Interface.h"
#include "engine/core/Log.h"
#include "engine/objects/World.h"
#include "engine/text/Texts.h"
#include "engine/time/Time.h"
#include "engine/ui/Button.h"
#include "engine/ui/DrawList.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TouchArea.h"
#include "engine/ui/WorldPointer.h"
#include "engine/visual/Screen.h"

namespace Engine
{
namespace
{
constexpr float kWideScreen = 2;   // phones of this shape have a notch and round corners
constexpr float kDragDistance = 18; // canvas units after which a press becomes scrolling
constexpr int kKeyFinger = -2;      // Enter or Space, held on a control
constexpr const char* kWidget = "A widget";

/// The joystick and the look area, whose fingers also press the things of the store.
bool Steers(const Widget* widget)
{
    const auto* area = dynamic_cast<const TouchArea*>(widget);
    // No widget gives false, since a dynamic_cast of null is null; Press and IsTooSoonAt count on
    // that.
    return area && area->PassesThrough();
}

/// It may be scrolled before its buttons take presses.
Widget* ListAround(Widget* widget)
{
    while (widget && !dynamic_cast<ScrollView*>(widget)) widget = widget->ParentWidget();
    return widget;
}

/// False in a panel that is closing, for example.
bool IsWithinReach(const Widget* widget)
{
    while (widget && widget->TakesTouches()) widget = widget->ParentWidget();
    return !widget;
}
}

float Interface::Margin() const { return Screen::Aspect() > kWideScreen ? Theme::kNotchMargin : Theme::kScreenMargin; }

/// The whole layout depends on the screen's size and on the language.
void Interface::FollowSettings()
{
    const glm::ivec2 pixels = Screen::Size();
    if (pixels == _pixels && _language == Texts::Version()) return;
    _pixels = pixels;
    _language = Texts::Version();
    for (const Ref<Canvas>& c : _canvases) if (c) c->ChangedWithin();
    if (!World::Exists()) return;
    for (Object* top : World::Current().Top().Children()) // a widget that was taken off its canvas may join one again
        if (auto* widget = dynamic_cast<Widget*>(top)) widget->ChangedWithin();
}

void Interface::Show(Canvas* canvas, bool shown)
{
    // Taking it out first means that showing a canvas twice only raises it among its equals. It
    // also drops destroyed ones, which the search below would otherwise dereference.
    std::erase_if(_canvases, [&](const Ref<Canvas>& c) { return !c || c == canvas; });
    if (!shown) return;
    // Among equals the newest goes on top: with orders 0, 1, 1, 2 another 1 lands just before the
    // 2.
    const auto above = std::ranges::find_if(_canvases, [&](const Ref<Canvas>& c) { return c->Order() > canvas->Order(); });
    _canvases.insert(above, canvas);
    canvas->ChangedWithin(); // the settings may have changed meanwhile
}

// Fingers

Widget* Interface::TopAt(const glm::vec2& position) const
{
    for (size_t i = _canvases.size(); i-- > 0;)
    {
        Canvas* canvas = _canvases[i].Get();
        if (!canvas || (_isPaused && !canvas->WorksWhilePaused())) continue;
        canvas->LayOut();
        if (Widget* hit = canvas->TopAt(position)) return hit;
    }
    return nullptr;
}

bool Interface::IsOnTop(const Widget& widget) const
{
    const Widget* top = TopAt(widget.Centre());
    return top && top->IsIn(&widget);
}

/// Finds what is a little too small for a finger and lies next to it.
Widget* Interface::FindNear(const glm::vec2& position) const
{
    Widget* nearest = nullptr;
    float least = Theme::kTouch;
    for (const Ref<Canvas>& canvas : _canvases)
    {
        if (canvas) canvas->VisitShown([&](Widget& w) {
            if (!w.CanBePressed() || !w.Reaches(position)) return;
            const float distance = glm::distance(w.Centre(), position);
            // `least` starts at the touch size and shrinks with each find. The costly look through
            // the canvases comes last.
            if (distance > least || !IsOnTop(w)) return;
            least = distance;
            nearest = &w; });
    }
    return nearest;
}

Widget* Interface::FindLookArea() const
{
    for (size_t i = _canvases.size(); i-- > 0;)
    {
        Widget* found = nullptr;
        if (_canvases[i]) _canvases[i]->VisitShown([&](Widget& w) {
            const auto* area = dynamic_cast<const TouchArea*>(&w);
            if (area && area->TakesLockedMouse()) found = &w; });
        if (found) return found;
    }
    return nullptr;
}

void Interface::Press(Pointer pointer)
{
    // Taken before a locked mouse is moved to the middle of the screen, so the guard judges the
    // pointer's own place.
    const PressGuard::Press press{.at = pointer.position};
    const bool isLocked = pointer.id == kMouse && Input::Current().IsMouseLocked();
    if (isLocked) pointer.position = pointer.pressedAt = Screen::Units() * 0.5f;
    Widget* widget = TopAt(pointer.position);
    const auto passes = [](Widget* w) { return !w || Steers(w); };
    if (isLocked && passes(widget)) widget = FindLookArea();
    else if (!widget || (!widget->CanBePressed() && !dynamic_cast<TouchArea*>(widget)))
        if (Widget* near = FindNear(pointer.position)) widget = near;

    // The click that locks the mouse is spent on that: it reaches neither a widget nor a thing of
    // the store.
    const bool onlyLocks = pointer.id == kMouse && !isLocked && Input::Current().DoesClickLockMouse() && passes(widget);
    const bool isMeant = pressGuard.Takes(press, passes(widget) ? nullptr : widget);
    // A press that comes too soon still steers or scrolls: the joystick gets it, and in place of a
    // button the list around it. Without a list nothing is pressed.
    const Ref<Widget> pressed(onlyLocks ? nullptr : isMeant || Steers(widget) ? widget : ListAround(widget));
    const bool meetsStore = passes(widget) && !onlyLocks && isMeant && !_isPaused;
    const Ref<Object> thing = meetsStore ? WorldPointer::ObjectAt(pointer.position) : nullptr;
    if (InputField* field = Focus(); field && field != widget) field->Unfocus(); // which may destroy what is pressed
    _fingers.push_back({pointer.id, pressed, thing, true, isLocked});
    if (pressed) pressed->Touched(Touch::Down, pointer);
    if (thing) WorldPointer::Press(*thing, pointer);
}

void Interface::Drag(Finger& finger, const Pointer& pointer)
{
    Widget* widget = finger.widget.Get();
    if (!widget || !widget->IsActiveInHierarchy()) return;
    const glm::vec2 way = pointer.position - pointer.pressedAt;
    // Past the drag distance, a widget that has no use for this direction gives the finger to the
    // nearest list that has: a button in a list, dragged by (3, 20), is cancelled and the list
    // gets Down.
    if (!widget->WantsDrag(way) && glm::length(way) > kDragDistance)
    {
        for (Widget* w = widget->ParentWidget(); w; w = w->ParentWidget())
        {
            if (!dynamic_cast<ScrollView*>(w) || !w->WantsDrag(way)) continue;
            const Ref<Widget> view(w);
            finger.widget = view;
            widget->Touched(Touch::Cancel, pointer);
            if (view) view->Touched(Touch::Down, pointer);
            return;
        }
    }
    const Ref<Widget> dragged(widget);
    const bool isInside = widget->Contains(pointer.position);
    // The exchange stores the new state, so Enter and Leave come once per crossing. Either may
    // destroy the widget, hence `dragged`.
    if (std::exchange(finger.isInside, isInside) != isInside) widget->Touched(isInside ? Touch::Enter : Touch::Leave, pointer);
    if (dragged) dragged->Touched(Touch::Drag, pointer);
}

void Interface::Route(const Input::PointerEvent& event)
{
    const auto finger = std::ranges::find(_fingers, event.pointer.id, &Finger::id);
    switch (event.touch)
    {
    case Input::Touch::Down:
        _keyFocus.Clear();
        Press(event.pointer);
        break;
    case Input::Touch::Move:
        if (finger != _fingers.end() && !finger->isLockedMouse) Drag(*finger, event.pointer);
        break;
    case Input::Touch::Up:
    {
        if (finger == _fingers.end()) break;
        // Copied and erased before the handlers run, so that a LetGo from one of them can't reach
        // this finger again, nor can a changed list spoil it.
        const Finger lifted = *finger;
        _fingers.erase(finger);
        Lift(lifted, event.pointer);
        break;
    }
    }
}

void Interface::Lift(const Finger& finger, Pointer pointer)
{
    const PressGuard::Doing doing(pressGuard, {.at = pointer.position});
    if (finger.isLockedMouse) pointer.position = pointer.pressedAt = Screen::Units() * 0.5f;
    // This counts even if the widget was switched off meanwhile, but not if another finger has closed its panel.
    if (finger.widget) finger.widget->Touched(IsWithinReach(finger.widget.Get()) ? Touch::Up : Touch::Cancel, pointer);
    if (!finger.thing) return;
    // Asked before Release, which may change the scene. A click counts only where the finger is
    // lifted over the thing that it pressed.
    const bool isOver = WorldPointer::ObjectAt(pointer.position) == finger.thing.Get();
    WorldPointer::Release(*finger.thing, pointer);
    if (isOver && finger.thing) WorldPointer::Click(*finger.thing, pointer);
}

void Interface::LetGo()
{
    const std::vector<Pointer>& held = Input::Current().Pointers();
    for (const Finger& finger : std::exchange(_fingers, {}))
    {
        const auto known = std::ranges::find(held, finger.id, &Pointer::id);
        const Pointer pointer = known != held.end() ? *known : Pointer{.id = finger.id};
        if (finger.widget) Guard(kWidget, [&] { finger.widget->Touched(Touch::Cancel, pointer); });
        if (finger.thing) WorldPointer::Release(*finger.thing, pointer);
    }
}

// Doesn't ask whether the widget can be pressed or the guard would allow it; PressByKey comes here
// only after both checks.
void Interface::Tap(Widget& widget, Key key)
{
    const Ref<Widget> tapped(&widget);
    const glm::vec2 centre = widget.Centre();
    const PressGuard::Doing doing(pressGuard, {.key = key, .at = centre});
    const Pointer pointer{.id = 0, .position = centre, .pressedAt = centre, .pressedTime = Time::UnscaledNow()};
    widget.Touched(Touch::Down, pointer);
    if (tapped) tapped->Touched(Touch::Up, pointer);
}

// Keys

bool Interface::HasPanel() const
{
    const Widget* top = TopAt(Screen::Units() * 0.5f);
    return top && !dynamic_cast<const TouchArea*>(top);
}

std::vector<Widget*> Interface::ShownControls() const
{
    std::vector<Widget*> controls;
    for (const Ref<Canvas>& canvas : _canvases)
        if (canvas) canvas->VisitShown([&](Widget& w) { if (w.CanBePressed()) controls.push_back(&w); });
    return controls;
}

void Interface::ReadKeys()
{
    const Input& input = Input::Current();
    // Fixed before the loop: the Enter that ends the typing must not press a button as well, and a
    // field focused by a stroke of this frame gets none of the rest.
    const bool isTyping = Focus();
    for (const Input::Stroke& stroke : input.Strokes())
    {
        Guard(kWidget, [&] {
            if (InputField* field = Focus(); field && isTyping && !_isPaused) field->Strike(stroke);
            if (isTyping || Focus() || stroke.key == Key::None || Ignores(stroke.key) || Navigate(stroke.key)) return;
            if (!input.WentDown(stroke.key)) return;
            if (!PressByKey(stroke.key) && stroke.key == Key::Enter && HasPanel()) _keyFocus.Appear(); });
    }
    // Both keys must be up, since they share one finger: letting go of Space while Enter is held
    // presses nothing yet.
    if (!input.IsHeld(Key::Enter) && !input.IsHeld(Key::Space)) Guard(kWidget, [&] { LiftKey(); });
    if (_keyFocus.IsSet() && !HasPanel()) _keyFocus.Clear();
}

/// True when the key was meant for the focus.
bool Interface::Navigate(Key key)
{
    const Input& input = Input::Current();
    if (key == Key::Enter || key == Key::Space)
    {
        Widget* widget = _keyFocus.Current();
        // A slider isn't pressed by Enter or Space, so the key remains free for a button that
        // answers to it.
        if (!widget || dynamic_cast<Slider*>(widget)) return false;
        // Repeats of a held key, and the second of the two keys, are used up here without another
        // press.
        if (!input.WentDown(key) || std::ranges::count(_fingers, kKeyFinger, &Finger::id)) return true;
        _fingers.push_back({kKeyFinger, widget, nullptr, true, false}); // like a finger, so that plus and minus repeat
        widget->Touched(Touch::Down, {.id = kKeyFinger, .position = widget->Centre(), .pressedAt = widget->Centre()});
        return true;
    }
    const bool isArrow = key == Key::Left || key == Key::Right || key == Key::Up || key == Key::Down;
    if ((!isArrow && key != Key::Tab) || !HasPanel()) return false;
    if (isArrow) _keyFocus.Move(key);
    else if (input.WentDown(key)) _keyFocus.TurnTab(input.IsHeld(Key::Shift) ? -1 : 1);
    return true;
}

void Interface::LiftKey()
{
    const auto finger = std::ranges::find(_fingers, kKeyFinger, &Finger::id);
    if (finger == _fingers.end()) return;
    const Ref<Widget> widget = finger->widget;
    _fingers.erase(finger);
    const PressGuard::Doing doing(pressGuard, {.key = Key::Enter}); // or Space
    // If a panel has meanwhile covered the widget, the press is cancelled.
    if (widget) widget->Touched(IsOnTop(*widget) ? Touch::Up : Touch::Cancel, {.id = kKeyFinger, .position = widget->Centre()});
}

/// Only the topmost of those that answer to the key, and none that a panel covers.
Button* Interface::ButtonOf(Key key) const
{
    Button* topmost = nullptr;
    // Controls come in drawing order, so the last match is the topmost.
    for (Widget* control : ShownControls())
        if (auto* button = dynamic_cast<Button*>(control); button && button->AnswersTo(key) && CanPress(*button)) topmost = button;
    return topmost;
}

bool Interface::PressByKey(Key key)
{
    Button* button = ButtonOf(key);
    // Escape only moves the focus to a button that forfeits, so another key has to confirm it.
    // Either way the key counts as used.
    if (button && button->Forfeits() && key == Key::Escape) _keyFocus.Take(button);
    else if (button) Tap(*button, key);
    return button;
}

// Double presses

/// A held key that has once come too soon stays ignored until it is pressed anew.
bool Interface::Ignores(Key key)
{
    // Reset first, so that a new press is judged afresh, while a repeat of the held key finds its
    // bit still set.
    if (Input::Current().WentDown(key)) _ignoredKeys.reset(size_t(key));
    if (IsTooSoonFor(key)) _ignoredKeys.set(size_t(key));
    return _ignoredKeys.test(size_t(key));
}

bool Interface::IsTooSoonFor(Key key) const
{
    // The guard is asked about the widget that the key would act on: the focus, then a button,
    // then whatever panel lies in the middle.
    const Widget* pressed = key == Key::Enter || key == Key::Space ? _keyFocus.Current() : nullptr;
    if (!pressed) pressed = ButtonOf(key);
    if (!pressed && HasPanel()) pressed = TopAt(Screen::Units() * 0.5f);
    return !pressGuard.Takes({.key = key}, pressed);
}

bool Interface::IsTooSoonAt(const glm::vec2& place) const
{
    const Widget* pressed = TopAt(place);
    return !pressGuard.Takes({.at = place}, Steers(pressed) ? nullptr : pressed);
}

// The frame

void Interface::Frame(float realSeconds, bool paused)
{
    // Set first, because TopAt and ReadKeys go by it.
    _isPaused = paused;
    const Input& input = Input::Current();
    for (const Input::PointerEvent& event : input.PointerEvents()) Guard(kWidget, [&] { Route(event); });
    if (input.MouseMovement() != glm::vec2(0)) _hovered = input.IsMouseLocked() ? nullptr : TopAt(input.MousePosition());
    if (input.Wheel() != 0)
        for (Widget* w = TopAt(input.MousePosition()); w && !w->TurnWheel(input.Wheel());) w = w->ParentWidget();
    ReadKeys();

    // By index and with the size read anew, because Animate may call StartMotion and make the
    // vector grow. Finished ones are only emptied here and removed after the loop.
    for (size_t i = 0; i < _moving.size(); ++i)
    {
        bool goesOn = false;
        if (Widget* w = _moving[i].Get(); w && w->IsActiveInHierarchy()) Guard(kWidget, [&] { goesOn = w->Animate(realSeconds); });
        else goesOn = w; // when it is shown again
        if (!goesOn) _moving[i] = nullptr;
    }
    std::erase_if(_moving, [](const Ref<Widget>& w) { return !w; });
}

void Interface::StartMotion(Widget* widget)
{
    // A widget listed twice would be animated twice a frame. A call from its own Animate adds
    // nothing, so there the returned value decides.
    if (std::ranges::find(_moving, widget) == _moving.end()) _moving.push_back(widget);
}

void Interface::SetFocus(InputField* field) { _focus = field; }
// SetFocus takes nothing but input fields, so the cast back holds.
InputField* Interface::Focus() const { return static_cast<InputField*>(_focus.Get()); }

float Interface::MostOpaque(Surface look) const
{
    float most = 0;
    for (const Ref<Canvas>& canvas : _canvases)
        if (canvas) canvas->VisitShown([&](Widget& w) { if (w.Look() == look) most = std::max(most, w.Alpha()); });
    // With no such widget it is 0. The upper limit lets HidesStore compare with exactly 1.
    return std::clamp(most, 0.f, 1.f);
}

float Interface::Backdrop() const { return MostOpaque(Surface::Veil); }
bool Interface::HidesStore() const { return MostOpaque(Surface::Scene) == 1; }

void Interface::Draw(DrawList& list)
{
    _texts.BeginFrame();
    for (const Ref<Canvas>& canvas : _canvases)
    {
        if (!canvas) continue;
        canvas->LayOut();
        canvas->DrawTree(list);
    }
    // Last, so that the focus is drawn over every canvas.
    _keyFocus.Draw(list);
}
}
