#pragma once
#include "engine/core/Event.h"
#include "engine/core/Fields.h"
#include <optional>
#include <vector>

namespace Marrowby
{
enum class ItemType : int32_t;

/// A line of the courier's order.
struct DeliveryOrder
{
    ItemType type{};
    int quantity = 0, purchased = 0;   ///< units ordered, and in the bag
    std::vector<float> itemPrice = {}; ///< of each unit, when it was packed
    ENGINE_FIELDS(type, quantity, purchased, itemPrice)

    bool IsFull() const { return purchased == quantity; }
    bool operator==(const DeliveryOrder&) const = default;
};

/// What is saved about the courier, from when he sets out until he has got the bag.
struct DeliveryData
{
    bool hasCourier = false;
    bool hasBag = false; ///< it hasn't been put out or picked up for him yet. Once it has, he comes back until his order is filled
    std::vector<DeliveryOrder> deliveryOrder = {};
    float remainingDayTime = 0; ///< game minutes left when he set out
    ENGINE_FIELDS(hasCourier, hasBag, deliveryOrder, remainingDayTime)
};

/// None for an empty or damaged text. Lines that nobody could fill are left out.
std::optional<DeliveryData> DecodeDeliveryData(std::string_view text);

/// The one saved record. Every reader has a copy of its own.
namespace DeliveryDataManager
{
std::optional<Marrowby::DeliveryData> DeliveryData();
void SetDeliveryData(const std::optional<Marrowby::DeliveryData>& record);
std::vector<DeliveryOrder> Order(); ///< empty without a courier
void NoteBagPicked();               ///< it was put out in the store or picked up; does nothing without a courier

inline Engine::Event<> onChanged;
}
}
