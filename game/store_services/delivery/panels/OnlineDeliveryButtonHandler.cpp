/*
 * Lays out a round HUD button with a progress ring and a time label, and moves it in and out of
 * the HUD's vertical grid. Layout fills the pointers to the label and the ring, so it has to run
 * before ShowTime uses them.
 */
#include "game/store_services/delivery/panels/OnlineDeliveryButtonHandler.h"
#include "game/foundation/SceneRef.h"
#include "game/game_ui/HUDButtonHolder.h"
#include "game/game_ui/KeyShortcut.h"
#include "game/store_services/delivery/panels/SpeedUpDeliveryUIPanel.h"

namespace Marrowby
{
using namespace Engine;

Node OnlineDeliveryButtonHandler::Layout()
{
    constexpr float kRing = 140;
    Node button = RoundButton{.name = "NextCourier", .icon = "🛵", .press = [] { SceneRef<SpeedUpDeliveryUIPanel>()->CallOpenPanel(); }};
    button->Add<KeyShortcut>(Key::K, "K", At{kTopRight, {22, 16}});
    Node time = Row{.look = Surface::Pill, .height = 42, .padX = 14}(Label{.term = "", .role = TextRole::HudSmall, .as = &_iconTimerText});
    // The label lies over the button, so it must let touches through to it.
    time->SetCatchesTouches(false);
    return Overlay{.width = kRing, .height = kRing}(Dial{.size = kRing, .as = &_ring}, std::move(button),
                                                    At{kBottom, {0, -12}}(std::move(time)));
}

void OnlineDeliveryButtonHandler::SetShown(bool isShown)
{
    HUDButtonHolder& holder = *HUDButtonHolder::Instance();
    if (isShown) holder.AddButtonToVerticalGrid(WidgetOf(this));
    else holder.RemoveButtonFromVerticalGrid(WidgetOf(this));
}

void OnlineDeliveryButtonHandler::ShowTime(const std::string& time, float progress)
{
    // Both pointers were set by the `.as` entries in Layout.
    _iconTimerText->SetText(time);
    _ring->SetFill(progress);
}
}
