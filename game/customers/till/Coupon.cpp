/*
 * Builds the paper of a coupon from its data, and later stamps it and lets it fall. UpdateData has
 * to come before ShowStamp, which works on the paper made there.
 */
#include "game/customers/till/Coupon.h"
#include "engine/text/Texts.h"
#include "engine/tween/Tween.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/StoreLooks.h"
#include "game/foundation/Amounts.h"
#include "game/foundation/types/StoreName.h"
#include "game/models/goods/CouponModel.h"

namespace Marrowby
{
void Coupon::UpdateData(const CouponData& data)
{
    _data = data;
    // New data means a new paper, so the old one goes first and two never hang on the same owner.
    if (_paper) _paper->DestroyImmediate();
    const std::string& logo = ShopDataManager::Get().GetCustomizationLogo(SelectedLook(CustomizationType::Logo)).icon;
    // The printed day is at least 1: a coupon that ran out on day -4 shows day 1.
    const CouponText text{.store = logo + " " + StoreName(),
                          .customer = data.customerName,
                          .balance = Money(float(data.balance)),
                          .day = Engine::Term("DayNumber", {{"VALUE", std::to_string(std::max(data.expirationDay, 1))}})};
    _paper = Owner()->Attach(BuildCoupon(text, LookOf(data.customerPicture.genderType, data.customerPicture.skinType)));
}

void Coupon::ShowStamp(bool isAccepted)
{
    using Engine::Tween;
    constexpr glm::vec3 kStampPlace{-0.06f, 0.022f, 0.014f}; // below the day, so that a mistake can still be seen
    constexpr float kStampSeconds = 0.15f, kStaySeconds = 1, kDropSeconds = 0.4f, kDrop = 0.5f;
    Engine::Object* stamp = Place(*_paper, BuildStamp(isAccepted), kStampPlace);
    stamp->SetLocalScale(0);
    Tween::Scale(stamp, 1, kStampSeconds, {.ease = Engine::Ease::OutBack});
    // The fall waits a second so that the stamp can be read, takes 0.4 seconds and ends with the
    // paper destroyed.
    Tween::LocalPosition(_paper.Get(), Engine::Axis::Y, -kDrop, kDropSeconds, {.delay = kStaySeconds, .ease = Engine::Ease::InQuad})
        .Then([paper = _paper.Get()] { paper->Destroy(); });
}
}
