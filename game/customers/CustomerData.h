#pragma once
#include "game/customers/PurchasedItem.h"
#include "game/foundation/types/VIP.h"
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Marrowby
{
/// What is saved about a customer who carries goods.
struct CustomerStateData
{
    std::vector<PurchasedItem> purchasedItems = {};
    int skinIndex = 0;
    std::vector<ItemType> itemTypesPurchased = {};
    ENGINE_FIELDS(purchasedItems, skinIndex, itemTypesPurchased)
};

struct VipCustomerStateData
{
    int skinIndex = -1; ///< below 0: no visit is going on
    int itemsToBuy = 0;
    std::vector<PurchasedItem> purchasedItems = {};
    std::vector<ItemType> itemTypesPurchased = {};
    std::optional<VIP> abTestData = {}; ///< the rules of this visit
    ENGINE_FIELDS(skinIndex, itemsToBuy, purchasedItems, itemTypesPurchased, abTestData)
};

/// The content of the customers' file.
struct CustomerData
{
    std::vector<CustomerStateData> customerStateDatas = {};
    VipCustomerStateData vipCustomerStateData = {};
    ENGINE_FIELDS(customerStateDatas, vipCustomerStateData)
};

std::string EncodeCustomerData(CustomerData data);
/// None when the text isn't such a record. Units without a product or a sane price are dropped, and so are customers left with none.
std::optional<CustomerData> DecodeCustomerData(std::string_view text);
}
