#include "game/foundation/economy/EconomyContent.h"
#include <numeric>

using namespace Marrowby;

namespace
{
// How a patient player does. The prices in content/economy were tuned by these rates.
constexpr float kStartCash = 40;
constexpr float kCustomersOnTheFirstDay = 9, kMoreCustomersALevel = 1.5f, kMostCustomers = 42;
constexpr float kUnitsInTheFirstBaskets = 3.3f, kMoreUnitsALevel = 0.25f, kMostUnits = 5.2f;
constexpr size_t kLicencesOnTheShelves = 6; // the latest ones: there isn't room for all
constexpr float kXpOfCleaningAndTalking = 0.15f, kWages = 0.2f; // shares of what customers bring
constexpr float kFurnitureForALicence = 0.4f; // of its price: racks for its products
constexpr float kCashForStock = 0.3f;         // of a day's profit, never spent on growth

/// Plays day by day and buys, in turn, whatever is unlocked and affordable.
struct PatientPlayer
{
    EconomyContent content = EconomyContent::Load();
    ShopData& shop = content.shop;
    float cash = kStartCash, xp = 0;
    int day = 0;
    std::vector<std::string> diary; // "day 3: level 2", "day 3: ProductLicense2"

    int Level() const { return int(std::ranges::count_if(shop.levels, [&](const auto& l) { return l.xps.x <= xp; })); }

    float ProfitOfADay() const
    {
        std::vector<size_t> owned;
        for (size_t i = 1; i < shop.oldLicenses.size(); ++i) if (shop.oldLicenses[i].purchased) owned.push_back(i);
        if (owned.size() > kLicencesOnTheShelves) owned.erase(owned.begin(), owned.end() - std::ptrdiff_t(kLicencesOnTheShelves));
        float profit = 0, products = 0;
        for (const Item& item : content.items.items)
        {
            if (std::ranges::find(owned, item.oldLicense) == owned.end()) continue;
            profit += item.oldMarketPrice - item.oldUnitPrice;
            ++products;
        }
        const auto risen = [&](float first, float more, float most) { return std::min(first + more * float(Level() - 1), most); };
        return Customers() * risen(kUnitsInTheFirstBaskets, kMoreUnitsALevel, kMostUnits) * profit / products * (1 - kWages);
    }

    float Customers() const { return std::min(kCustomersOnTheFirstDay + kMoreCustomersALevel * float(Level() - 1), kMostCustomers); }

    template <class Step> bool Buy(std::vector<Step>& steps, float extra)
    {
        const auto next = std::ranges::find(steps, false, &Step::purchased);
        if (next == steps.end() || next->level > Level() || next->price * (1 + extra) > cash - kCashForStock * ProfitOfADay()) return false;
        cash -= next->price * (1 + extra);
        xp += float(next->xp);
        next->purchased = true;
        diary.push_back(fmt::format("day {}: {} at level {}", day, next->name, Level()));
        return true;
    }

    void PlayADay()
    {
        ++day;
        const int before = Level();
        cash += ProfitOfADay();
        xp += Customers() * float(shop.customerProcessXp) * (1 + kXpOfCleaningAndTalking);
        if (Level() != before)
            diary.push_back(fmt::format("day {}: level {}, {:.0f} cash, {:.0f} a day", day, Level(), cash, ProfitOfADay()));
        while (Buy(shop.oldLicenses, kFurnitureForALicence) || Buy(shop.expansions, 0) || Buy(shop.storage, 0) || Buy(shop.cashCounter, 0))
        {
        }
    }
};
}

TEST(EconomyBalanceTest, APatientPlayerReachesEveryLevelAndBuysEveryStepInItsTurn)
{
    PatientPlayer player;
    player.shop.oldLicenses[0].purchased = true; // the season's, which isn't sold
    std::vector<int> daysAtLevel(51);
    while (player.Level() < 50 && player.day < 1000)
    {
        ++daysAtLevel[size_t(player.Level())];
        player.PlayADay();
        const int level = player.Level();
        const auto late = [&](const auto& steps) {
            return std::ranges::any_of(steps, [&](const auto& s) { return !s.purchased && s.level + 3 <= level; }); };
        ASSERT_FALSE(late(player.shop.oldLicenses) || late(player.shop.expansions) || late(player.shop.storage) ||
                     late(player.shop.cashCounter))
            << "something is too dear:\n"
            << fmt::format("{}", fmt::join(player.diary, "\n"));
    }
    const std::string diary = fmt::format("{}", fmt::join(player.diary, "\n"));
    EXPECT_EQ(player.Level(), 50) << diary;
    for (int level = 1; level < 50; ++level)
    {
        EXPECT_GE(daysAtLevel[size_t(level)], 1) << "level " << level << " is skipped\n" << diary;
        EXPECT_LE(daysAtLevel[size_t(level)], level <= 10 ? 3 : 20) << "level " << level << " takes too long\n" << diary;
    }
    if (std::getenv("SHOW_DIARY")) fmt::print("{}\n", diary);
}
