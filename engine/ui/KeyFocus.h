#pragma once
#include "engine/ui/Widget.h"

namespace Engine
{
class Interface;

/// The control of a panel that the keys work on. The arrow keys move it among those that a finger could press and scroll to it; left and
/// right move a slider; Tab goes to the next of the panel's tabs. There is none until a key asks for it, and none again once the mouse or
/// a finger presses something.
class KeyFocus
{
public:
    explicit KeyFocus(Interface& interface) : _interface(interface) {}

    Widget* Current() const; ///< none while it is hidden or covered
    bool IsSet() const { return bool(_current); } ///< also while it is hidden or covered
    void Clear() { _current = nullptr; }

    void Move(Key arrow);
    void Take(Widget* widget); ///< also scrolls to it
    void Appear();             ///< on the control that a player most likely wants
    void TurnTab(int steps);   ///< of the first group of toggles
    void Draw(DrawList& list) const;

private:
    std::vector<Widget*> Controls() const;
    bool IsInReach(const Widget& widget) const;
    Widget* Neighbour(const Widget& from, const glm::vec2& direction) const;

    Interface& _interface;
    Ref<Widget> _current;
};
}
