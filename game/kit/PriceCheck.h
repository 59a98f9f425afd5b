#pragma once
#include "engine/objects/Component.h"

namespace Marrowby
{
enum class PurchaseType : int32_t;

/// For a button with a price: it is pale while the player can't afford it. When pressed, it still says what is missing.
class PriceCheck : public Engine::Component
{
public:
    void SetPrice(float price, PurchaseType currency);

protected:
    void LateUpdate() override;

private:
    float _price = 0;
    PurchaseType _currency{};
};
}
