#pragma once
#include "engine/input/Input.h"
#include "engine/objects/Component.h"
#include <optional>

namespace Engine
{
class Widget;

/// Marks a button that spends something or starts an advertisement. Buttons that look like Surface::Energy count without it.
struct Costs : Component
{
    static bool Something(const Widget& button);
};

/// Ignores presses that were meant for something else. For half a second:
/// - a panel that has just opened takes none, because the player hasn't seen it yet;
/// - whatever a closing panel uncovers ignores the second half of a double press: the same key again, or a finger or the mouse in the same
///   place. If the panel closed by itself, it ignores all presses;
/// - after a press that has paid for something, the second half of a double press can't pay again.
///
/// Escape, walking and looking around are never held up.
class PressGuard
{
public:
    struct Press
    {
        Key key = Key::None; ///< none: a finger or the mouse
        glm::vec2 at{0};
    };

    void PanelOpened(Widget& panel); ///< also for a part of a panel that has changed by itself
    void PanelClosed();
    /// Whether a press on that widget counts or, without a widget, one on the store.
    bool Takes(const Press& press, const Widget* pressed) const;

    /// Exists while a control responds to a press: panels that open or close meanwhile, and payments, are put down to that press.
    class Doing
    {
    public:
        Doing(PressGuard& guard, const Press& press) : _guard(guard), _before(std::exchange(guard._doing, press)) {}
        ~Doing() { _guard._doing = _before; }
        Doing(const Doing&) = delete;

    private:
        PressGuard& _guard;
        const std::optional<Press> _before;
    };
    void Pays(); ///< the current press has paid for something

private:
    struct Opened { Ref<Widget> panel; double at; };
    struct Done
    {
        bool IsRepeatedBy(const Press& press) const;
        double at = -1e9;
        std::optional<Press> by = {}; // none: it happened by itself
    };
    Done Now() const;

    std::vector<Opened> _opened;
    Done _closed, _paid;
    std::optional<Press> _doing;
};
}
