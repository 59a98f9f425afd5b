#pragma once
#include "engine/text/TextCache.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/KeyFocus.h"
#include "engine/ui/PressGuard.h"

namespace Engine
{
class Button;
class InputField;

/// All that lies on the screen over the store: which widget a finger meets, what moves, what is drawn.
class Interface : public Single<Interface>
{
public:
    Interface() { FollowSettings(); }

    float Margin() const; ///< to keep from the left and right edge, in canvas units (Screen::Units)

    /// Whether any widget that catches touches lies there.
    bool IsOver(const glm::vec2& position) const { return TopAt(position) != nullptr; }
    Widget* TopAt(const glm::vec2& position) const;
    /// Whether a finger in the middle of a widget would meet it, and not something that lies over it.
    bool IsOnTop(const Widget& widget) const;
    bool CanPress(const Widget& widget) const { return widget.IsInteractableInHierarchy() && IsOnTop(widget); }
    Widget* Hovered() const { return _hovered.Get(); } ///< below the mouse; none while that is locked

    /// A short press in the middle of a widget, by a finger or by that key. It is over when the call returns.
    void Tap(Widget& widget, Key key = Key::None);

    PressGuard pressGuard;           ///< panels tell it when they open and close
    bool IsTooSoonFor(Key key) const; ///< whether a press now would be ignored
    bool IsTooSoonAt(const glm::vec2& place) const;

    /// The field that the keyboard writes into; none: the keys belong to the game.
    void SetFocus(InputField* field);
    InputField* Focus() const;

    /// A panel lies over the middle of the screen: arrows, Enter, Space and Tab work its controls.
    bool HasPanel() const;
    Widget* KeyFocused() const { return _keyFocus.Current(); } ///< what Enter and Space press
    std::vector<Widget*> ShownControls() const;                ///< in the order of drawing, including covered ones

    /// How much of the store is hidden behind a panel, 0 to 1. At 1 it may be drawn small and blurred.
    float Backdrop() const;
    bool HidesStore() const; ///< a picture covers all of it: it needn't be drawn
    void Draw(DrawList& list);
    TextCache& Texts() { return _texts; }
    const std::vector<Ref<Canvas>>& Canvases() const { return _canvases; } ///< shown ones, the lowest first

    // Called by the application
    void Frame(float realSeconds, bool paused); ///< fingers and keys, then what moves by itself
    void LetGo();                               ///< the game is about to pause: takes all fingers off, which presses nothing

private:
    friend class Widget;
    friend class Canvas;
    struct Finger
    {
        int id;
        Ref<Widget> widget;
        Ref<Object> thing; // of the 3D world
        bool isInside, isLockedMouse;
    };

    void Route(const Input::PointerEvent& event);
    void Press(Pointer pointer);
    void Drag(Finger& finger, const Pointer& pointer);
    void Lift(const Finger& finger, Pointer pointer);
    Widget* FindNear(const glm::vec2& position) const;
    Widget* FindLookArea() const;
    void ReadKeys();
    Button* ButtonOf(Key key) const;
    bool Navigate(Key key);
    bool PressByKey(Key key);
    bool Ignores(Key key);
    void LiftKey();
    void Show(Canvas* canvas, bool shown);
    void StartMotion(Widget* widget);
    void FollowSettings();
    float MostOpaque(Surface look) const;

    std::vector<Ref<Canvas>> _canvases;
    std::vector<Finger> _fingers;
    std::vector<Ref<Widget>> _moving;
    Ref<Widget> _focus, _hovered;
    KeyFocus _keyFocus{*this};
    std::bitset<size_t(Key::Count)> _ignoredKeys;
    TextCache _texts;
    glm::ivec2 _pixels{0};
    int _language = 0; // Texts::Version() of the last layout
    bool _isPaused = false;
};
}
