/*
 * Builds the sign that floats over a VIP and brings it up to date after each frame's movement.
 * ShowAt ties it to a figure or, with none, lets LateUpdate hide it. LateUpdate also places the
 * sign among the others, opens or closes the timer when the answer of CanShowPopup changes, and
 * refreshes the dial and text only while the timer is open.
 */
#include "game/customers/vip/VipTimerPopup.h"
#include "engine/text/Texts.h"
#include "engine/tween/Tween.h"
#include "game/customers/vip/VipCustomerManager.h"
#include "game/kit/Burst.h"
#include "game/kit/Panels.h"
#include "game/kit/hands/Hands.h"
#include "game/models/people/BelowFigures.h"
#include "game/models/people/InFrontOfPeople.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kPopupEnableDisableDistance = 6; // metres
constexpr float kPopupSeconds = 0.2f;
constexpr glm::vec3 kAboveTheHat{0, 0.14f, 0};
}

// Cuts off fractions and takes anything below zero as zero. 299.7 becomes 299 and gives 04 and 59;
// 3900 gives 01 and 05, with the seconds dropped.
std::string VipTimeText(float seconds)
{
    const int whole = std::max(int(seconds), 0), hours = whole / 3600, minutes = whole % 3600 / 60;
    const std::string first = fmt::format("{:02}", hours > 0 ? hours : minutes);
    const std::string second = fmt::format("{:02}", hours > 0 ? minutes : whole % 60);
    return Term(hours > 0 ? "HoursAndMinutes" : "MinutesAndSeconds", {{"VALUE", first}, {"VALUE2", second}});
}

VipTimerPopup::VipTimerPopup(Widget& hud)
{
    Node sign = Row{.look = Surface::Offer, .height = 88, .gap = 12, .padX = 24}(
        Icon{.icon = "👑", .size = 60}, Label{.term = "VipSign", .role = TextRole::Heading},
        Row{.look = Surface::Pill, .height = 64, .gap = 12, .padX = 16, .shown = false, .as = &_popupTrans}(
            Dial{.size = 42, .as = &_timerImg}, Label{.term = "", .role = TextRole::HudSmall, .as = &_timerTxt}));
    sign->Add<InFrontOfPeople>();
    hud.Put(Pinned{.to = nullptr, .fullSizeAt = 6, .shown = false, .as = &_pin}(Floating(std::move(sign))));
    _pin->SetTakesTouches(false);
    // Starts at no size, so that the first opening grows like the later ones.
    _popupTrans->SetLocalScale(0);
}

void VipTimerPopup::ShowAt(Object* focusPoint)
{
    _focusPoint = focusPoint;
    _pin->SetSiblingIndex(0); // behind the HUD's figures
    _pin->PinTo(focusPoint, kAboveTheHat);
}

void VipTimerPopup::LateUpdate()
{
    _pin->SetActive(_focusPoint && !Panels::FullScreenVisible());
    _pin->OvertakeFartherPin(); // the staff have signs as well
    _pin->SetOffset({0, MoveBelowFigures(*_pin)});
    if (CanShowPopup() != _isOpened) TogglePopUp(!_isOpened);
    if (_isOpened) UpdateTimer();
}

bool VipTimerPopup::CanShowPopup() const
{
    return _focusPoint && VipCustomerManager::Get().VipCustomerAbTest().ExperienceType() == VipCustomerExpType::vipLimitedTime &&
           glm::distance(Hands::Get().PlayerTransform()->Position(), _focusPoint->Position()) <= kPopupEnableDisableDistance;
}

// Switches the pill on before it grows and off only after it has shrunk. An unfinished change is
// stopped first, and the last step reads _isOpened, so it follows the latest wish.
void VipTimerPopup::TogglePopUp(bool enable)
{
    _isOpened = enable;
    if (enable) _popupTrans->SetActive(true);
    Tween::StopAll(_popupTrans.Get());
    Tween::Scale(_popupTrans.Get(), enable ? 1 : 0, kPopupSeconds).Then([this] { _popupTrans->SetActive(_isOpened); });
}

void VipTimerPopup::UpdateTimer()
{
    const VipCustomerManager& manager = VipCustomerManager::Get();
    const float left = manager.DeSpawnTimerInSeconds(), whole = float(manager.VipCustomerAbTest().vipTime);
    // Without a full time the dial stays empty instead of dividing by zero. With 75 of 300 seconds
    // left it is a quarter full.
    _timerImg->SetFill(whole > 0 ? std::clamp(left / whole, 0.0f, 1.0f) : 0);
    _timerTxt->SetText(VipTimeText(left));
}
}
