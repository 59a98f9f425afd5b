/*
 * Fades its widget out and in as panels report that they cover or uncover the store.
 */
#include "game/kit/OverlayFade.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Panel.h"
#include "game/kit/Panels.h"

namespace Marrowby
{
void OverlayFade::Awake()
{
    Panels::PanelOverlaysStatusChange.Add(this, &OverlayFade::OnPanelOverlaysStatusChange);
    // The event reports only later changes, so a widget made while a panel is already open has to
    // take over the present state here.
    OnPanelOverlaysStatusChange(Panels::FullScreenVisible(), Panels::FullScreenMode());
}

void OverlayFade::OnPanelOverlaysStatusChange(bool status, FullScreenType type)
{
    constexpr float kSeconds = 0.3f;
    const bool hidden = status && (type == FullScreenType::AllUIDisable || type == _hiddenBy);
    Engine::Widget* widget = Engine::WidgetOf(this);
    widget->SetTakesTouches(!hidden);
    Engine::Tween::StopAll(widget);
    // Real time, so that the fade also runs while the game time stands still. The widget stops
    // taking touches at once, not when the fade ends.
    Engine::Tween::Alpha(widget, hidden ? 0 : 1, kSeconds, {.realTime = true});
}
}
