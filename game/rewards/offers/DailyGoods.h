#pragma once
#include "engine/core/Fields.h"

namespace Marrowby
{
enum class ItemType : int32_t;

ENGINE_ENUM(ProductCategory, Premium, Good, Average);

/// What the daily goods are drawn from: content/daily_goods.json.
struct DailyGoodsTables
{
    struct Pool
    {
        ProductCategory grade{};
        int fewestBoxes = 1, mostBoxes = 1;
        std::vector<ItemType> products;
        ENGINE_FIELDS(grade, fewestBoxes, mostBoxes, products)
    };
    std::vector<std::vector<ProductCategory>> rewardTable; ///< for each day of the round, the grade of each cell
    std::vector<Pool> productPool;
    ENGINE_FIELDS(rewardTable, productPool)

    static DailyGoodsTables Load(); ///< throws a JsonError when they are wrong
};

/// The free goods of one calendar day.
struct DailyGoods
{
    struct RewardItem
    {
        ItemType product;
        int quantity; ///< boxes
        bool isClaimed;
    };
    std::string date; ///< "2026-03-14"
    int dayIndex = -1;
    std::vector<RewardItem> rewards;

    /// Those of the next day in the round, however long ago this one was. No product comes twice.
    DailyGoods Next(std::string today, const DailyGoodsTables& tables) const;

    std::string ToText() const;                        ///< "2026-03-14#DayIndex:2#Sushi|2|0|Milk|4|1"
    static DailyGoods FromText(std::string_view text); ///< what can't be read is left out
};
}
