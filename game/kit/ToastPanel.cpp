#include "game/kit/ToastPanel.h"
#include "engine/tween/Tween.h"
#include "engine/visual/Screen.h"
#include "game/economy/Purse.h"
#include "game/kit/HUDButtonHolder.h"
#include "game/kit/Panels.h"
#include "game/kit/Toasts.h"
#include "game/models/people/InFrontOfPeople.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kToastHeight = 84;
}

Node ToastPanel::Layout()
{
    Node toast = At{kTop, {0, -100}}(Row{.look = Surface::Toast, .height = kToastHeight, .gap = 14, .padX = 34, .padY = 6, .as = &_container}(
        Icon{.icon = "💡", .size = 44, .as = &_toastIconImage},
        Label{.term = "", .tint = Tint::White, .wrap = true, .as = &ToastText}));
    toast->SetLocalScale(0);
    toast->SetTakesTouches(false);
    toast->Add<InFrontOfPeople>();
    return At{kTop}(Overlay{}(std::move(toast))); // as wide as it may get
}

void ToastPanel::Awake()
{
    _refused = Purse::onRefused.Add([](LocalizationType reason) { Toasts::ShowToast(reason, false); });
}

void ToastPanel::Show(bool isPositive)
{
    _container->SetLook(isPositive ? Surface::Toast : Surface::ToastBad);
    _toastIconImage->SetPicture(isPositive ? "💡" : "cross");
    if (std::exchange(_isShown, true)) return;
    Tween::StopAll(_container.Get());
    if (_container->LocalScale().x == 1) return; // one hint gives way to the next within a frame: no flicker
    _container->SetLocalScale(0);
    Tween::Scale(_container.Get(), 1, 0.3f, {.delay = 0.5f, .ease = Ease::OutBack});
}

void ToastPanel::Hide()
{
    if (!std::exchange(_isShown, false)) return;
    Tween::StopAll(_container.Get());
    Tween::Scale(_container.Get(), 0, 0.1f);
}

/// It is level with the balances, which it is often about, and with the offers: on a narrow screen, it stands between them.
void ToastPanel::LateUpdate()
{
    constexpr float kAir = 16, kNarrowest = 500; // in less room, its words would be too small: it covers the offers instead
    if (!_isShown) return;
    const bool areBalancesSeen = !Panels::FullScreenVisible() || Panels::FullScreenMode() == FullScreenType::ControlsUIDisable;
    const HUDButtonHolder* icons = HUDButtonHolder::Instance();
    const bool areOffersSeen = areBalancesSeen && icons && icons->HasHorizontalIcons();
    const float left = areBalancesSeen ? balances->Area().high.x + kAir : 0;
    const float beforeOffers = areOffersSeen ? icons->gridHorizontalHolder2->Area().low.x - kAir : 0;
    const float right = beforeOffers - left >= kNarrowest ? beforeOffers : Screen::Units().x - kAir;
    _container->ParentWidget()->SetWidth(right - left);
    const float width = _container->Size().x, centred = (Screen::Units().x - width) / 2;
    _container->SetOffset({std::max(std::min(centred, right - width), left) - centred, _container->Offset().y});
}

bool ToastPanel::Covers(const Widget& widget) const
{
    const Rect area = widget.Area();
    const float top = _container->Area().high.y;
    return _isShown && area.low.y < top && area.high.y > top - kToastHeight;
}
}
