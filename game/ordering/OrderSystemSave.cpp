#include "engine/core/Dates.h"
#include "engine/storage/Json.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/foundation/saves/ProgressFile.h"
#include "game/foundation/types/ItemType.h"
#include "game/ordering/DeliveryRules.h"
#include "game/ordering/OrderSystem.h"

namespace Marrowby
{
namespace
{
constexpr const char* kOrderTimePattern = "%Y-%m-%d %H:%M:%S";

bool CanBeDelivered(const OrderItemAsync& line)
{
    if (line.quantity < 1 || line.quantity > kMostBoxesInALine) return false;
    if (line.type == OrderType::Product) return Engine::IsDeclared(ItemType(line.index)) && ItemType(line.index) != ItemType::None;
    if (line.type == OrderType::Furniture) return size_t(line.index) < ShopDataManager::Get().mainShopDataSo.shop.furnitures.size();
    return line.type == OrderType::CashCounter && Engine::IsDeclared(CashCounterType(line.index));
}

/// Whether it is for goods that this version doesn't have yet. They come after the next update.
bool IsOfLaterVersion(const OrderItemAsync& line)
{
    if (line.quantity < 1 || line.quantity > kMostBoxesInALine) return false;
    if (line.type == OrderType::Product) return line.index >= Engine::kCountOf<ItemType>;
    return line.type == OrderType::Furniture && line.index >= int(ShopDataManager::Get().mainShopDataSo.shop.furnitures.size());
}

/// A store that may have only one till gets a refund for the second one instead.
bool IsWithdrawnTill(const OrderItemAsync& line)
{
    const bool isSecondTill = line.type == OrderType::CashCounter && CashCounterType(line.index) == CashCounterType::Moveable;
    return isSecondTill && !ShopDataManager::Get().mayHaveSecondTill;
}

std::vector<OrderItemAsync> ReadSavedLines()
{
    constexpr const char* kSource = "the saved orders";
    const std::string text = Prefs::OrderData();
    if (text.empty()) return {};
    try
    {
        const Engine::Json queue = Engine::ParseJson(text, kSource);
        if (queue.contains("orderedItems")) return Engine::ReadEntries<OrderItemAsync>(queue["orderedItems"], kSource);
    }
    catch (const Engine::JsonError& e) { Engine::Log::Error("JSON parse error: {}", e.what()); }
    return {};
}

/// Whole seconds, like the time stamp; 0 when that can't be read.
double SecondsSinceOrdersWereSaved()
{
    const std::optional<std::tm> stamp = Engine::ParseDate(Prefs::OrderTime(), kOrderTimePattern);
    return stamp ? double(std::chrono::floor<std::chrono::seconds>(Engine::Time::Utc() - Engine::Time::FromLocal(*stamp)).count()) : 0;
}
}

void OrderSystem::NoteTimeLeft()
{
    const double left = _maxOrderTime - Engine::Time::Now() + Engine::Time::kSlack;
    if (Head()) _orderData.orderedItems[GetCurrentOrderIndex()].timer = int(std::max(left, 0.0));
}

void OrderSystem::SaveData()
{
    if (!firstLoaded) return;
    NoteTimeLeft();
    OrderData all = _orderData;
    std::ranges::copy(_ofLaterVersions, std::back_inserter(all.orderedItems));
    Prefs::SetOrderData(Engine::ToJsonText(all));
    // The timers don't account for an ongoing pause yet.
    Prefs::SetOrderTime(Engine::DateText(Engine::Time::Local(_absence ? _absence->since : Engine::Time::Utc()), kOrderTimePattern));
}

void OrderSystem::LoadOrderData()
{
    if (!std::exchange(firstLoaded, false)) return;
    _orderData = {};
    _absence.reset();
}

/// Called when the splash ends: the boxes have a pavement to fall on, the player hears them, and he can't have ordered yet.
void OrderSystem::LoadData()
{
    NoteTimeLeft();
    const OrderData orderedMeanwhile = std::exchange(_orderData, {}); // possible only if loading outlasted the splash
    _ofLaterVersions.clear();
    for (OrderItemAsync line : ReadSavedLines())
    {
        if (IsOfLaterVersion(line))
        {
            _ofLaterVersions.push_back(line);
            continue;
        }
        if (!CanBeDelivered(line))
        {
            ProgressFile::ReportLost(fmt::format("An order ({} {}, {} boxes)", line.type, line.index, line.quantity));
            continue;
        }
        line.deliveryInitiated = line.delivered = line.delivered || IsWithdrawnTill(line);
        line.timer = std::clamp(line.timer, 0, kLongestDelivery);
        line.id = ++_lastId;
        _orderData.orderedItems.push_back(line);
    }
    ProcessQueue();
    TimeCalculation(SecondsSinceOrdersWereSaved());
    NoteTimeLeft();

    std::ranges::copy(orderedMeanwhile.orderedItems, std::back_inserter(_orderData.orderedItems));
    ProcessQueue();
    firstLoaded = true;
    SaveData();
}
}
