/*
 * Builds one offer's button in the HUD and switches it between its states. AddTo makes the widget
 * and hides it; Layout fills the references that the other methods write through, so it has to run
 * before them. ActivateIcon picks the visible parts, while the two update methods only feed the
 * countdown and the bar and leave their visibility alone.
 */
#include "game/live_ops/presents/RVHUDIcon.h"
#include "engine/tween/Tween.h"
#include "game/game_ui/HUDButtonHolder.h"
#include "game/game_ui/KeyShortcut.h"
#include "game/live_ops/presents/PresentParts.h"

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
    constexpr float kWide = 114, kButton = 104, kPicture = 84;
    const std::string icon = GiftIcon(_setup.gift);
    Node button = RoundButton{.name = _setup.name, .icon = icon, .press = _setup.press, .size = kButton, .as = &_rvClick};
    button->Add<KeyShortcut>(_setup.key, _setup.keyName, At{kTopRight, {22, 8}});
    // The plain picture further down has the same size, so the gift doesn't jump when ActivateIcon
    // swaps the button for it.
    _rvClick->Icon()->SetSize(glm::vec2(kPicture));
    return Overlay{.width = kWide, .height = 124}(
        At{kTop}(std::move(button)),
        At{kTop}(Overlay{.look = Surface::Pill, .width = kButton, .height = kButton, .as = &_picture}(Icon{.icon = icon, .size = kPicture})),
        At{kBottom}(Row{.as = &_fillBarHolder}(Bar{.width = kWide, .fill = 1, .height = 26, .as = &_fill})),
        At{kBottom, {0, -6}}(Row{.look = Surface::Pill, .height = 40, .padX = 14, .as = &_timerHolder}(
            Label{.term = "", .role = TextRole::HudSmall, .as = &_rvTimer})));
}

void RVHUDIcon::ActivateIcon(const Look& look)
{
    _rvClick->SetActive(look.takesPresses);
    _picture->SetActive(!look.takesPresses);
    _fillBarHolder->SetActive(look.hasBar);
    _timerHolder->SetActive(look.hasTimer);
    HUDButtonHolder& holder = *HUDButtonHolder::Instance();
    // A later call with another Look changes only the parts above. Without this check, it would
    // add the icon to the grid a second time.
    if (!holder.IsButtonInVeriticalGrid(WidgetOf(this))) holder.AddButtonToVerticalGrid(WidgetOf(this));
    // It waves once, as it comes, and then leaves the player in peace.
    if (look.hasBar) Tween::PunchScale(_rvClick->Icon(), glm::vec3(0.25f), 1.2f, {.frequency = 4});
}

void RVHUDIcon::DeactivateIcon()
{
    HUDButtonHolder& holder = *HUDButtonHolder::Instance();
    if (holder.IsButtonInVeriticalGrid(WidgetOf(this))) holder.RemoveButtonFromVerticalGrid(WidgetOf(this));
}

void RVHUDIcon::UpdateRvTimer(float seconds) { _rvTimer->SetText(Countdown(seconds)); }
// Fractions out of range are cut off: 1.2 shows a full bar and -0.1 an empty one.
void RVHUDIcon::UpdateRvProgressBar(float fraction) { _fill->SetFill(std::clamp(fraction, 0.0f, 1.0f)); }
}
