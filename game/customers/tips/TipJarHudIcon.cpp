/*
 * Keeps the jar button in the HUD's column up to date and drops a coin on it for a tip. The
 * manager decides when it shows and calls SetShown, which also redraws the fill; the coin comes
 * separately, by the TipCollected event.
 */
#include "game/customers/tips/TipJarHudIcon.h"
#include "engine/tween/Tween.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/customers/tips/TipJarPanelBase.h"
#include "game/customers/tips/TipJarSkins.h"
#include "game/kit/HUDButtonHolder.h"
#include "game/kit/HudIcon.h"

namespace Marrowby
{
using namespace Engine;

Node TipJarHudIcon::Layout()
{
    Node icon = Made<HudIcon>(HudIcon::Setup{"TipJar", "🪙", [] { TipJarManager::Get().Panel()->OpenPanel(); }, Key::J, "J"});
    _icon = icon->Get<HudIcon>();
    return Overlay{}(std::move(icon), Icon{.icon = "🪙", .size = 44, .shown = false, .as = &_coinImage});
}

void TipJarHudIcon::Awake() { TipJarManager::Get().TipCollected.Add(this, &TipJarHudIcon::OnTipCollection); }

void TipJarHudIcon::SetShown(bool shown)
{
    HUDButtonHolder& holder = *HUDButtonHolder::Instance();
    Widget* icon = WidgetOf(this);
    // Comes before the early return: an icon that is already in the column still needs its new
    // fill.
    if (shown) UpdateFillBarFill();
    if (shown == holder.IsButtonInVeriticalGrid(icon)) return;
    if (shown) holder.AddButtonToVerticalGrid(icon);
    else holder.RemoveButtonFromVerticalGrid(icon);
}

void TipJarHudIcon::UpdateFillBarFill()
{
    const TipJarManager& jars = TipJarManager::Get();
    _icon->Picture().SetPicture(TipJarPicture(AppliedTipJarSkin().skinType, jars.Fill()));
    _icon->SetProgress(jars.Fill());
    _icon->SetNews(jars.IsFilled() ? "!" : "");
}

void TipJarHudIcon::OnTipCollection()
{
    constexpr float kDropSeconds = 0.66f, kDropFrom = 130, kDropTo = 24;
    Image* coin = _coinImage.Get();
    Tween::StopAll(coin);
    coin->SetActive(true);
    coin->SetOffset({0, kDropFrom});
    // The coin speeds up on its way from offset 130 to 24 and vanishes, and only then does the
    // picture jolt as if hit.
    Tween::Offset(coin, {0, kDropTo}, kDropSeconds, {.ease = Ease::InQuad}).Then([this] {
        _coinImage->SetActive(false);
        Tween::PunchScale(&_icon->Picture(), glm::vec3(0.15f), 0.35f, {.frequency = 4}); });
}
}
