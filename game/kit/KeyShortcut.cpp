/*
 * Draws the names of keys as pills and ties keys to buttons. The shortcut adds its pill once in
 * Awake and then only shows or hides it as the controls change.
 */
#include "game/kit/KeyShortcut.h"
#include "game/kit/hands/PlayerInput.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
bool IsLetter(Key key) { return key >= Key::A && key <= Key::Z; } // other keyboards have them in other places
std::string CapText(Key key, const std::string& name) { return IsLetter(key) ? "{" + name + "}" : name; }
}

Node KeyCap(Key key, const std::string& name)
{
    constexpr float kHeight = 36;
    const bool isLetter = IsLetter(key);
    // A letter gets a square cap of 36 by 36, while a longer name widens it, with 9 on both sides.
    Node cap = Row{.look = Surface::KeyCap, .width = isLetter ? kHeight : kFit, .height = kHeight, .padX = isLetter ? 0.f : 9}(
        Label{.term = CapText(key, name), .role = TextRole::KeyCap});
    cap->SetCatchesTouches(false);
    return cap;
}

void KeyShortcut::Awake()
{
    Widget* button = WidgetOf(this);
    const bool isRound = button->GetArrangement().flow == Flow::Overlay; // otherwise the name ends the button's row
    // Below a round button the pill hangs over the edge by 18; in a long one half the lip lifts it
    // to the middle of the face.
    const glm::vec2 offset(0, isRound ? -18 : Theme::Of(button->Look()).lipHeight / 2);
    const bool isLetter = IsLetter(_key);
    _cap = button->Put(_place.value_or(At{kBottom, offset})(
        Row{.look = Surface::Pill, .width = isLetter ? 46 : kFit, .height = 38, .padX = isLetter ? 0.f : 14}(
            Label{.term = CapText(_key, _name), .role = TextRole::HudSmall})));
    _cap->SetCatchesTouches(false);
    if (auto* pressed = dynamic_cast<Button*>(button)) pressed->SetKey(_key);
}

void KeyShortcut::Update() { _cap->SetActive(IsPlayedWithKeys()); }

Node WithKeyAtCorner(Key key, std::string name, Node button)
{
    // The cast is unchecked, so the node must hold a Button. The key is set here because the
    // shortcut sits on the overlay below, where Awake finds no button to give it to.
    static_cast<Button&>(*button).SetKey(key);
    Node whole = Overlay{}(std::move(button));
    // Longer names such as "Enter" are raised by 20, single letters by 10.
    const glm::vec2 offset(-8, name.size() > 1 ? 20 : 10);
    whole->Add<KeyShortcut>(key, std::move(name), At{kTopLeft, offset});
    return whole;
}
}
