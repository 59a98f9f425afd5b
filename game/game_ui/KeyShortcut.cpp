/*
 * Hangs a small pill with the key's name on its widget, and shows it only while keyboard and mouse
 * are the current control scheme.
 */
#include "game/game_ui/KeyShortcut.h"
#include "game/player/PlayerInput.h"

namespace Marrowby
{
using namespace Engine;

void KeyShortcut::Awake()
{
    Widget* button = WidgetOf(this);
    const bool isRound = button->GetArrangement().flow == Flow::Overlay; // else the name ends the button's row
    const glm::vec2 offset(0, isRound ? -18 : Theme::Of(button->Look()).lipHeight / 2);
    const bool isLetter = _key >= Key::A && _key <= Key::Z; // another keyboard has another one there
    _cap = button->Put(_place.value_or(At{kBottom, offset})(
        Row{.look = Surface::Pill, .width = isLetter ? 46 : kFit, .height = 38, .padX = isLetter ? 0.f : 14}(
            Label{.term = isLetter ? "{" + _name + "}" : _name, .role = TextRole::HudSmall})));
    _cap->SetCatchesTouches(false);
    // The cast gives null on a widget that is no button, such as the level's notification dot;
    // then no key is bound.
    if (auto* pressed = dynamic_cast<Button*>(button)) pressed->SetKey(_key);
}

void KeyShortcut::Update() { _cap->SetActive(_player && _player->CurrentControlScheme() == ControlScheme::KeyboardMouse); }
}
