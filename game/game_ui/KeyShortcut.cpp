#include "game/game_ui/KeyShortcut.h"
#include "engine/ui/Interface.h"
#include "game/player/PlayerInput.h"

namespace Marrowby
{
using namespace Engine;

void KeyShortcut::Awake()
{
    Widget* button = WidgetOf(this);
    const bool isRound = button->GetArrangement().flow == Flow::Overlay; // else the name ends the button's row
    const glm::vec2 offset(0, isRound ? -18 : Theme::Of(button->Look()).lipHeight / 2);
    _cap = button->Put(At{kBottom, offset}(
        Row{.look = Surface::Pill, .height = 38, .padX = 14}(Label{.term = _name, .role = TextRole::HudSmall})));
    _cap->SetCatchesTouches(false);
}

void KeyShortcut::Update()
{
    const bool byKeys = _player && _player->CurrentControlScheme() == ControlScheme::KeyboardMouse;
    _cap->SetActive(byKeys);
    auto* button = dynamic_cast<Button*>(Owner());
    if (!byKeys || !button || !Input::Current().WentDown(_key) || Interface::Current().Focus()) return;
    for (const Widget* w = button; w; w = w->ParentWidget()) if (!w->TakesTouches()) return; // it fades out
    button->Click();
}
}
