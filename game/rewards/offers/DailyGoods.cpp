/*
 * Draws a day's free goods from the content tables and turns them into one line of saved text and
 * back. Load checks the tables up front so that Next can draw without running out, and Next moves
 * one row on from the day it is called on. FromText tolerates damaged text: what it can't read
 * becomes a default or is dropped.
 */
#include "game/rewards/offers/DailyGoods.h"
#include "engine/core/Assert.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Random.h"
#include "engine/core/Strings.h"
#include "engine/storage/Json.h"
#include "game/foundation/types/ItemType.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr int kMostBoxes = 20; // no table gives more

std::optional<DailyGoods::RewardItem> ReadDailyReward(std::string_view name, std::string_view quantity, std::string_view claimed)
{
    const ItemType product = ParseEnum<ItemType>(name, Letters::AnyCase).value_or(ItemType::None);
    const std::optional<int> boxes = ParseInt(quantity), mark = ParseInt(claimed);
    // Quantities outside 1 to 20 are refused like unreadable ones. A number other than 1 as the
    // mark counts as unclaimed.
    if (product == ItemType::None || !boxes || !mark || *boxes < 1 || *boxes > kMostBoxes) return std::nullopt;
    return DailyGoods::RewardItem{product, *boxes, *mark == 1};
}
}

DailyGoodsTables DailyGoodsTables::Load()
{
    constexpr std::string_view kFile = "daily_goods.json";
    const auto check = [kFile](bool holds, std::string_view place, std::string_view what) {
        if (!holds) throw JsonError(fmt::format("{}: {} {}", kFile, place, what)); };
    const auto tables = LoadContent<DailyGoodsTables>(kFile);
    check(!tables.rewardTable.empty(), "rewardTable", "has no day");
    for (size_t i = 0; i < tables.productPool.size(); ++i)
    {
        const Pool& pool = tables.productPool[i];
        check(pool.fewestBoxes >= 1 && pool.fewestBoxes <= pool.mostBoxes && pool.mostBoxes <= kMostBoxes,
              fmt::format("productPool[{}]", i), fmt::format("must give 1 to {} boxes", kMostBoxes));
    }
    for (size_t day = 0; day < tables.rewardTable.size(); ++day)
        for (const ProductCategory grade : tables.rewardTable[day])
        {
            const auto pool = std::ranges::find(tables.productPool, grade, &Pool::grade);
            const size_t products = pool == tables.productPool.end() ? 0 : pool->products.size();
            // Next removes each product it draws, so a row that names a grade three times needs at
            // least three products in that grade's pool. A grade without a pool counts as having
            // none.
            check(size_t(std::ranges::count(tables.rewardTable[day], grade)) <= products, fmt::format("rewardTable[{}]", day),
                  fmt::format("asks for more products of the grade {} than there are", grade));
        }
    return tables;
}

DailyGoods DailyGoods::Next(std::string today, const DailyGoodsTables& tables) const
{
    // A fresh DailyGoods has -1 and starts at row 0. With 7 rows, day 2 leads to row 3 and day 6
    // wraps to row 0. The remainder needs a table that isn't empty, which Load checks.
    const size_t row = dayIndex < 0 ? 0 : (size_t(dayIndex) + 1) % tables.rewardTable.size();
    DailyGoods next{.date = std::move(today), .dayIndex = int(row), .rewards = {}};
    // A copy, because drawn products are erased from it while the tables stay whole.
    std::vector<DailyGoodsTables::Pool> pools = tables.productPool;
    for (const ProductCategory grade : tables.rewardTable[row])
    {
        const auto pool = std::ranges::find(pools, grade, &DailyGoodsTables::Pool::grade);
        ENGINE_ASSERT(pool != pools.end() && !pool->products.empty(), "daily_goods.json has too few products of a grade");
        const auto drawn = pool->products.begin() + Random::Int(0, int(pool->products.size()));
        // The upper bound of Random::Int is exclusive, hence the + 1: a pool of 2 to 4 boxes can
        // give 4.
        next.rewards.push_back({*drawn, Random::Int(pool->fewestBoxes, pool->mostBoxes + 1), false});
        pool->products.erase(drawn);
    }
    return next;
}

std::string DailyGoods::ToText() const
{
    std::vector<std::string> items;
    for (const RewardItem& item : rewards) items.push_back(fmt::format("{}|{}|{:d}", item.product, item.quantity, item.isClaimed));
    return fmt::format("{0}#{1}:{2}#{3}", date, "DayIndex", dayIndex, fmt::join(items, "|"));
}

DailyGoods DailyGoods::FromText(std::string_view text)
{
    std::vector<std::string_view> parts = Split(text, '#');
    // Empty parts go and the list is brought to three, so the indexing below holds even for empty
    // text, which gives no date, day -1 and no rewards.
    std::erase(parts, std::string_view());
    parts.resize(3);
    const std::vector<std::string_view> day = Split(parts[1], ':'), fields = Split(parts[2], '|');
    DailyGoods goods{.date = std::string(parts[0]), .dayIndex = day.size() > 1 ? ParseInt(day[1]).value_or(-1) : -1, .rewards = {}};
    // Fields come in threes; an incomplete group at the end is dropped without a log entry.
    for (size_t i = 0; i + 2 < fields.size(); i += 3)
    {
        if (const auto reward = ReadDailyReward(fields[i], fields[i + 1], fields[i + 2])) goods.rewards.push_back(*reward);
        else Log::Error("Error parsing reward data. Skipping entry.");
    }
    return goods;
}
}
