/*
 * Fades its widget out and takes its touches away while a full-screen panel that concerns it is
 * open.
 */
#include "game/game_ui/OverlayFade.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Panel.h"
#include "game/game_ui/UIManager.h"

namespace Marrowby
{
void OverlayFade::Awake()
{
    UIManager& hub = UIManager::Get();
    hub.PanelOverlaysStatusChange.Add(this, &OverlayFade::OnPanelOverlaysStatusChange);
    // The event only reports changes, so a panel that is open already has to be taken into account
    // here.
    OnPanelOverlaysStatusChange(hub.FullScreenVisible(), hub.FullScreenMode());
}

void OverlayFade::OnPanelOverlaysStatusChange(bool status, FullScreenType type)
{
    constexpr float kSeconds = 0.3f;
    const bool hidden = status && (type == FullScreenType::AllUIDisable || type == _hiddenBy);
    Engine::Widget* widget = Engine::WidgetOf(this);
    widget->SetTakesTouches(!hidden);
    Engine::Tween::StopAll(widget);
    Engine::Tween::Alpha(widget, hidden ? 0 : 1, kSeconds, {.realTime = true});
}
}
