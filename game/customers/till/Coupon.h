#pragma once
#include "engine/objects/Object.h"
#include "game/customers/till/CouponData.h"

namespace Marrowby
{
/// A printed coupon: in a customer's hand, or held up at the till. Invisible until it has its data.
class Coupon : public Engine::Component
{
public:
    void UpdateData(const CouponData& data);
    const CouponData& Data() const { return _data; }
    void ShowStamp(bool isAccepted); ///< a second later it drops out of sight

private:
    CouponData _data;
    Engine::Ref<Engine::Object> _paper;
};
}
