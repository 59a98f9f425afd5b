/*
 * Converts the customers' saved record to JSON text and back. Encoding writes the whole record,
 * including a block of VIP rules when no visit is going on. Decoding repairs what it can: bad
 * units and customers without goods are left out, an unusable VIP visit becomes no visit, and only
 * text that isn't a JSON object fails as a whole.
 */
#include "game/customers/CustomerData.h"
#include "engine/storage/Json.h"
#include "game/foundation/saves/FileType.h"
#include "game/foundation/types/ItemType.h"
#include "game/models/goods/CounterModel.h"

namespace Marrowby
{
namespace
{
constexpr size_t kMostSavedCustomers = 64; // more than any store holds
constexpr float kHighestSavedPrice = 1e6f;
constexpr int kVipConfigKey = 32; // the number of the VIP's rules among the remotely tuned ones

// A list that is missing or isn't an array counts as empty.
template <class T> std::vector<T> EntriesOf(const Engine::Json& record, const char* name)
{
    const auto list = record.find(name);
    return list != record.end() && list->is_array() ? Engine::ReadEntries<T>(*list, kCustomersFile) : std::vector<T>();
}

/// Reads the lists entry by entry, so that one bad unit doesn't cost the whole basket. None when the rest can't be read.
template <class Record> std::optional<Record> ReadBasket(Engine::Json json)
{
    if (!json.is_object()) return std::nullopt;
    Record record;
    record.purchasedItems = EntriesOf<PurchasedItem>(json, "purchasedItems");
    record.itemTypesPurchased = EntriesOf<ItemType>(json, "itemTypesPurchased");
    // The price test is negated so that a NaN, which fails every comparison, is dropped as well.
    // Prices of 0 and 1e6 stay, -1 and 2e6 go.
    std::erase_if(record.purchasedItems, [](const PurchasedItem& item) {
        return item.itemType == ItemType::None || !(item.price >= 0 && item.price <= kHighestSavedPrice); });
    // Keeps no more units than the till has places to lay them.
    record.purchasedItems.resize(std::min<size_t>(record.purchasedItems.size(), TillPlaces::kItemPoints));

    // The lists are taken out because the read below rejects the whole record on an error, and a
    // bad unit must not reach it.
    json.erase("purchasedItems");
    json.erase("itemTypesPurchased");
    try { Engine::ReadJson(json, record, kCustomersFile); }
    catch (const Engine::JsonError&) { return std::nullopt; }
    return record;
}
}

std::string EncodeCustomerData(CustomerData data)
{
    constexpr int kIndent = 4;
    if (!data.vipCustomerStateData.abTestData) data.vipCustomerStateData.abTestData.emplace(); // the file always contains its fields
    Engine::Json json = Engine::ToJson(data);
    Engine::Json& written = json["vipCustomerStateData"]["abTestData"];
    // The key is 0 without a visit and 32 during one; the written rules are then merged in behind
    // it.
    Engine::Json rules{{"_key", data.vipCustomerStateData.skinIndex < 0 ? 0 : kVipConfigKey}};
    rules.update(written);
    written = std::move(rules);
    // Text that isn't valid UTF-8 gets replacement characters here instead of making the dump
    // throw.
    return json.dump(kIndent, ' ', false, Engine::Json::error_handler_t::replace);
}

std::optional<CustomerData> DecodeCustomerData(std::string_view text)
{
    Engine::Json json;
    try { json = Engine::ParseJson(text, kCustomersFile); }
    catch (const Engine::JsonError&) { return std::nullopt; }
    if (!json.is_object()) return std::nullopt;

    CustomerData data;
    for (Engine::Json& entry : EntriesOf<Engine::Json>(json, "customerStateDatas"))
    {
        std::optional<CustomerStateData> customer = ReadBasket<CustomerStateData>(std::move(entry));
        if (customer && !customer->purchasedItems.empty() && data.customerStateDatas.size() < kMostSavedCustomers)
            data.customerStateDatas.push_back(std::move(*customer));
    }
    // If the entry is missing, the index operator yields null, which `ReadBasket` turns down.
    const auto vip = ReadBasket<VipCustomerStateData>(std::move(json["vipCustomerStateData"]));
    // Otherwise the default stays, whose `skinIndex` of -1 means no visit. The index has to be
    // tested because encoding writes rules even then.
    if (vip && vip->skinIndex >= 0 && vip->abTestData) data.vipCustomerStateData = *vip;
    return data;
}
}
