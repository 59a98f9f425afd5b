#include "game/customers/tips/TipJarHudIcon.h"
#include "engine/tween/Tween.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/customers/tips/TipJarPanelBase.h"
#include "game/customers/tips/TipJarSkins.h"
#include "game/game_ui/HUDButtonHolder.h"
#include "game/game_ui/KeyShortcut.h"

namespace Marrowby
{
using namespace Engine;

Node TipJarHudIcon::Layout()
{
    constexpr float kRing = 140, kButton = 104, kJar = 80;
    Node button = RoundButton{.name = "TipJar", .icon = "", .press = [] { TipJarManager::Get().Panel()->OpenPanel(); }, .size = kButton,
                              .as = &_button};
    button->Add<KeyShortcut>(Key::J, "J");
    _button->Icon()->SetSize(glm::vec2(kJar));
    return Overlay{.width = kRing, .height = kRing}(
        Dial{.size = kRing, .as = &_fillIconImage},
        Overlay{.width = kRing, .height = kRing, .as = &_circle}(At{kTop, {0, 9}}(Icon{.icon = "🪙", .size = 34})),
        std::move(button),
        Icon{.icon = "🪙", .size = 44, .shown = false, .as = &_coinImage},
        At{kTopRight, {10, 10}}(Badge{.text = "!", .shown = false, .whole = &_fullBadge}));
}

void TipJarHudIcon::Awake() { TipJarManager::Get().TipCollected.Add(this, &TipJarHudIcon::OnTipCollection); }

void TipJarHudIcon::SetShown(bool shown)
{
    HUDButtonHolder& holder = *HUDButtonHolder::Instance();
    Widget* icon = WidgetOf(this);
    if (shown) UpdateFillBarFill();
    if (shown == holder.IsButtonInVeriticalGrid(icon)) return;
    if (shown) holder.AddButtonToVerticalGrid(icon);
    else holder.RemoveButtonFromVerticalGrid(icon);
}

void TipJarHudIcon::UpdateFillBarFill()
{
    const TipJarManager& jars = TipJarManager::Get();
    _button->Icon()->SetPicture(TipJarPicture(AppliedTipJarSkin().skinType, jars.Fill()));
    _fillIconImage->SetFill(jars.Fill());
    _circle->SetLocalEuler({0, 0, -360 * jars.Fill()});
    _fullBadge->SetActive(jars.IsFilled());
}

void TipJarHudIcon::OnTipCollection()
{
    constexpr float kDropSeconds = 0.66f, kDropFrom = 130, kDropTo = 24;
    Image* coin = _coinImage.Get();
    Tween::StopAll(coin);
    coin->SetActive(true);
    coin->SetOffset({0, kDropFrom});
    Tween::Offset(coin, {0, kDropTo}, kDropSeconds, {.ease = Ease::InQuad}).Then([this] {
        _coinImage->SetActive(false);
        Tween::PunchScale(_button.Get(), glm::vec3(0.15f), 0.35f, {.frequency = 4}); });
}
}
