#pragma once
#include "engine/input/Input.h"
#include "engine/objects/Component.h"
#include <optional>

namespace Engine
{
class Widget;

/// On a button: it spends something or starts an advertisement. So does every button that looks like Surface::Energy.
struct Costs : Component
{
    static bool Something(const Widget& button);
};

/// Keeps presses from what they weren't meant for. For half a second:
/// - a panel that has just opened takes none: the player has yet to see it;
/// - whatever a closing panel uncovers doesn't take the second half of a double press: the same key again, or a finger or the mouse in
///   the same place. After a panel that closed by itself, it takes none at all;
/// - nothing that costs something takes the second half of one that has just paid.
///
/// Escape always counts. Walking and looking don't ask.
class PressGuard
{
public:
    struct Press
    {
        Key key = Key::None; ///< none: a finger or the mouse
        glm::vec2 at{0};
    };

    void PanelOpened(Widget& panel); ///< or a part of one that has changed by itself
    void PanelClosed();
    /// Whether a press counts for a widget; none: for the store.
    bool Takes(const Press& press, const Widget* pressed) const;

    /// Lives while a control does what a press wants of it.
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
    void Pays(); ///< it costs something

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
