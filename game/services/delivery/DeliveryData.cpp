/*
 * Keeps the courier's record as JSON text in the preferences. Each read decodes that text anew, so
 * a caller changes its own copy and has to pass it to SetDeliveryData for the change to last. The
 * text is stored before onChanged is raised, so listeners who read the record get the new one.
 */
#include "game/services/delivery/DeliveryData.h"
#include "engine/core/Log.h"
#include "engine/storage/Json.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/foundation/types/ItemType.h"
#include "game/services/delivery/DeliveryOrderRules.h"

namespace Marrowby
{
namespace
{
std::vector<DeliveryOrder> SoundLinesOf(std::vector<DeliveryOrder> lines)
{
    std::vector<DeliveryOrder> sound;
    for (DeliveryOrder& line : lines)
    {
        // The first line of a product that passes both tests wins. Of two lines for one product
        // with 9 and 4 units, the 9 is over the limit of 6 and goes, so the 4 is still new and
        // stays.
        const bool isNew = line.type != ItemType::None && std::ranges::count(sound, line.type, &DeliveryOrder::type) == 0;
        const bool fits = line.quantity > 0 && line.quantity <= DeliveryOrderLimit::MaxPerOrder;
        if (!isNew || !fits || sound.size() == DeliveryOrderLimit::MaxOrder) continue;
        // IsFull tests for equality, so 7 packed of 4 has to become 4.
        line.purchased = std::clamp(line.purchased, 0, line.quantity);
        sound.push_back(std::move(line));
    }
    return sound;
}
}

std::optional<DeliveryData> DecodeDeliveryData(std::string_view text)
{
    if (text.empty()) return std::nullopt;
    try
    {
        auto record = Engine::FromJsonText<DeliveryData>(text, "CourierServiceData");
        record.deliveryOrder = SoundLinesOf(std::move(record.deliveryOrder));
        if (record.hasCourier && !record.deliveryOrder.empty()) return record;
    }
    catch (const Engine::JsonError& error)
    {
        Engine::Log::Warning("{}", error.what());
    }
    return std::nullopt;
}

std::optional<DeliveryData> DeliveryDataManager::DeliveryData() { return DecodeDeliveryData(Prefs::CourierServiceData().value_or("")); }

void DeliveryDataManager::SetDeliveryData(const std::optional<Marrowby::DeliveryData>& record)
{
    Prefs::SetCourierServiceData(record ? Engine::ToJsonText(*record) : "");
    onChanged.Raise();
}

std::vector<DeliveryOrder> DeliveryDataManager::Order() { return DeliveryData().value_or(Marrowby::DeliveryData()).deliveryOrder; }

void DeliveryDataManager::NoteBagPicked()
{
    std::optional<Marrowby::DeliveryData> record = DeliveryData();
    // A second call finds the flag already cleared and returns, without saving or raising
    // onChanged again.
    if (!record || !std::exchange(record->hasBag, false)) return;
    SetDeliveryData(record);
    Engine::Log::Info("Online Delivery hasBag: {0}", "False");
}
}
