/*
 * Builds the HUD icon whose press opens the speed-up panel, puts it in the button holder's
 * vertical grid or takes it out, and passes time and progress on to it. Layout has to run before
 * ShowTime, because it sets the icon that ShowTime writes to.
 */
#include "game/services/delivery/panels/OnlineDeliveryButtonHandler.h"
#include "game/foundation/SceneRef.h"
#include "game/kit/HUDButtonHolder.h"
#include "game/kit/HudIcon.h"
#include "game/services/delivery/panels/SpeedUpDeliveryUIPanel.h"

namespace Marrowby
{
using namespace Engine;

Node OnlineDeliveryButtonHandler::Layout()
{
    const Action callHim = [] { SceneRef<SpeedUpDeliveryUIPanel>()->CallOpenPanel(); };
    Node icon = Made<HudIcon>(HudIcon::Setup{"NextCourier", "🛵", callHim, Key::K, "K"});
    _icon = icon->Get<HudIcon>();
    return icon;
}

void OnlineDeliveryButtonHandler::SetShown(bool isShown)
{
    HUDButtonHolder& holder = *HUDButtonHolder::Instance();
    if (isShown) holder.AddButtonToVerticalGrid(WidgetOf(this));
    else holder.RemoveButtonFromVerticalGrid(WidgetOf(this));
}

void OnlineDeliveryButtonHandler::ShowTime(const std::string& time, float progress)
{
    _icon->SetTime(time);
    _icon->SetProgress(progress);
}
}
