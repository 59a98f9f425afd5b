/*
 * Puts a gift's icon on the HUD and moves it in and out of the vertical grid. AddTo returns it
 * hidden; ActivateIcon fits it to a look and adds it to the grid, the two update methods then feed
 * its bar or timer, and DeactivateIcon takes it out again.
 */
#include "game/rewards/presents/RVHUDIcon.h"
#include "engine/tween/Tween.h"
#include "game/kit/HUDButtonHolder.h"
#include "game/kit/HudIcon.h"
#include "game/rewards/presents/PresentParts.h"

namespace Marrowby
{
using namespace Engine;

RVHUDIcon* RVHUDIcon::AddTo(Widget& hud, Setup setup)
{
    Widget* icon = hud.Put(Made<RVHUDIcon>(std::move(setup)));
    icon->SetActive(false);
    return icon->Get<RVHUDIcon>();
}

Node RVHUDIcon::Layout()
{
    Node icon = Made<HudIcon>(HudIcon::Setup{.name = _setup.name, .icon = GiftIcon(_setup.gift), .press = _setup.press, .key = _setup.key,
                                             .keyName = _setup.keyName, .smallIcon = LookOf(_setup.gift).icon, .takesAd = true});
    _icon = icon->Get<HudIcon>();
    return icon;
}

void RVHUDIcon::ActivateIcon(const Look& look)
{
    _icon->SetPressable(look.takesPresses);
    // The same widget serves one look after another, so a bar or time left over from the last look
    // has to be wiped.
    if (!look.hasBar) _icon->SetProgress({});
    if (!look.hasTimer) _icon->SetTime({});
    HUDButtonHolder& holder = *HUDButtonHolder::Instance();
    // An offer that turns into a running booster activates its icon a second time; the check keeps
    // it from being added twice.
    if (!holder.IsButtonInVeriticalGrid(WidgetOf(this))) holder.AddButtonToVerticalGrid(WidgetOf(this));
    // It waves once as it appears, and then leaves the player in peace.
    if (look.hasBar) Tween::PunchScale(&_icon->Picture(), glm::vec3(0.25f), 1.2f, {.frequency = 4});
}

void RVHUDIcon::DeactivateIcon()
{
    HUDButtonHolder& holder = *HUDButtonHolder::Instance();
    if (holder.IsButtonInVeriticalGrid(WidgetOf(this))) holder.RemoveButtonFromVerticalGrid(WidgetOf(this));
}

void RVHUDIcon::UpdateRvTimer(float seconds) { _icon->SetTime(Countdown(seconds)); }
void RVHUDIcon::UpdateRvProgressBar(float fraction) { _icon->SetProgress(std::clamp(fraction, 0.0f, 1.0f)); }
}
