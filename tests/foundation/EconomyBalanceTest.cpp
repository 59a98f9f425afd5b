/*
 * A simulated player works through the real economy content day by day, to show that prices,
 * experience and unlock levels fit together. Each day brings profit and experience from measured
 * rates; purchases then change the shop data, which feeds the next day's profit. The first test
 * checks the pace of that run, the others check box prices and the unlock levels of tasks
 * directly. A change to the content can therefore fail here without any change to code.
 */
#include "game/foundation/economy/EconomyContent.h"
#include "game/remote_config/JsonABTestRecords.h"
#include <numeric>

using namespace Marrowby;

namespace
{
/// What `bench-shopkeeper --habit careful --verbose` measured, from a level on. The prices in content/economy were tuned by it.
struct Measured
{
    int level;
    float customers; ///< a day
    float units;     ///< in a basket
};

// Rows must stay sorted by level and begin at level 1, because Rates searches them by halves and
// steps back one row.
constexpr Measured kMeasured[] = {{1, 38, 2.2f}, {4, 35, 3.3f}, {6, 33, 4.4f}, {10, 40, 4.4f}, {15, 55, 4.4f}, {24, 53, 5.3f}, {36, 52, 6}};
constexpr float kXpOfCleaningAndTalking = 0.03f; // of what customers bring
constexpr float kCashForStock = 0.3f;            // of a day's profit, never spent on growth
constexpr float kPaidBackByTask = 0.3f;          // of a licence's price
constexpr float kStartCash = 40;
constexpr int kStartEnergy = 100, kEnergyALevel = 8; // from tasks and the managers' pass, without any advertisement

/// Plays day by day and buys, in turn, whatever is unlocked and affordable.
struct PatientPlayer
{
    EconomyContent content = EconomyContent::Load();
    // This refers into the player's own content, so a copied player would still change the shop of
    // the one it was copied from.
    ShopData& shop = content.shop;
    float cash = kStartCash, xp = 0;
    int day = 0, lastPurchase = 0, spentEnergy = 0;
    std::vector<std::string> diary; // "day 3: level 2", "day 3: ProductLicense2"

    // Each threshold reached counts as one level. With thresholds 0, 50 and 120, an xp of 60 gives
    // level 2.
    int Level() const { return int(std::ranges::count_if(shop.levels, [&](const auto& l) { return l.xps.x <= xp; })); }

    // Level 12 finds the row of 15 as the first one above it, and steps back to the row of 10.
    const Measured& Rates() const { return *std::prev(std::ranges::upper_bound(kMeasured, Level(), {}, &Measured::level)); }

    /// The tips and the courier pay the wages.
    float ProfitOfADay() const
    {
        // Customers are taken to buy all owned products equally, so the average margin counts. At
        // level 1, 38 customers with 2.2 units and a margin of 0.5 bring 41.8. At least one
        // product must be owned, or this divides zero by zero.
        float profit = 0, products = 0;
        for (const Item& item : content.items.items)
        {
            if (item.oldLicense == 0 || !shop.oldLicenses[item.oldLicense].purchased) continue;
            profit += item.oldMarketPrice - item.oldUnitPrice;
            ++products;
        }
        return Rates().customers * Rates().units * profit / products;
    }

    int Energy() const { return kStartEnergy + kEnergyALevel * (Level() - 1) - spentEnergy; }

    // Only the first unowned step is considered, so a locked or dear one holds back those after
    // it. With 100 cash and a daily profit of 80, 24 stays reserved for stock and up to 76 can be
    // spent.
    template <class Step> bool Buy(std::vector<Step>& steps, float extra = 0)
    {
        const auto next = std::ranges::find(steps, false, &Step::purchased);
        if (next == steps.end() || next->level > Level() || next->price + extra > cash - kCashForStock * ProfitOfADay()) return false;
        cash -= next->price + extra;
        xp += float(next->xp);
        Bought(next->purchased, next->name);
        return true;
    }

    /// With a rack for its products; the tutorial gives the first one.
    bool BuyLicence()
    {
        // The index doubles as the licence number that products carry. Once all are owned it
        // equals the size of the list, and finding no product for it ends the buying.
        const auto next = std::ranges::find(shop.oldLicenses, false, &ProductLicense::purchased) - shop.oldLicenses.begin();
        const auto product = std::ranges::find(content.items.items, next, &Item::oldLicense);
        if (product == content.items.items.end()) return false;
        const auto rack = std::ranges::find(shop.furnitures, product->rackType, &Furniture::rackType);
        if (!Buy(shop.oldLicenses, next == 2 ? 0 : rack->unitPrice)) return false;
        // The task pays only after the purchase, so the full price must be at hand first. A
        // licence of 100 with a rack of 20 takes 120 and returns 30.
        cash += kPaidBackByTask * shop.oldLicenses[size_t(next)].price;
        return true;
    }

    bool BuyService()
    {
        // Unlike Buy, this passes over services that are locked or cost too much energy and takes
        // the first one that fits.
        const auto next = std::ranges::find_if(
            shop.services, [&](const Service& s) { return !s.purchased && s.level <= Level() && s.energy <= Energy(); });
        if (next == shop.services.end()) return false;
        spentEnergy += next->energy;
        Bought(next->purchased, next->keyTitle);
        return true;
    }

    // The flag is a reference into the shop data; setting it is what keeps the step from being
    // bought again.
    void Bought(bool& purchased, const std::string& name)
    {
        purchased = true;
        lastPurchase = day;
        diary.push_back(fmt::format("day {}: {} at level {}", day, name, Level()));
    }

    void PlayADay()
    {
        ++day;
        const int before = Level();
        cash += ProfitOfADay();
        xp += Rates().customers * float(shop.customerProcessXp) * (1 + kXpOfCleaningAndTalking);
        if (Level() != before)
            diary.push_back(fmt::format("day {}: level {}, {:.0f} cash, {:.0f} a day", day, Level(), cash, ProfitOfADay()));
        // After any purchase the chain starts again at licences, so they come first whenever
        // affordable. It ends when all five refuse.
        while (BuyLicence() || Buy(shop.expansions) || Buy(shop.storage) || Buy(shop.cashCounter) || BuyService())
        {
        }
    }
};
}

TEST(EconomyBalanceTest, APatientPlayerReachesEveryLevelAndBuysEveryStepInItsTurn)
{
    PatientPlayer player;
    player.shop.oldLicenses[0].purchased = true; // the season's, which isn't sold
    for (Service& service : player.shop.services)
    {
        using enum ServicesType; // these are for sale only where staff is hired on the street
        service.purchased = service.service == ShopShelver || service.service == StorageShelver || service.service == Cleaner;
    }
    std::vector<int> daysAtLevel(51);
    // The limit on days ends the run if experience stalls; the level check after the loop then
    // fails.
    while (player.Level() < 50 && player.day < 1000)
    {
        ++daysAtLevel[size_t(player.Level())];
        player.PlayADay();
        const int level = player.Level();
        const auto late = [&](const auto& steps) {
            // A step unlocked at level 4 may wait through level 6 and counts as late at 7.
            return std::ranges::any_of(steps, [&](const auto& s) { return !s.purchased && s.level + 3 <= level; }); };
        ASSERT_FALSE(late(player.shop.oldLicenses) || late(player.shop.expansions) || late(player.shop.storage) ||
                     late(player.shop.cashCounter) || late(player.shop.services))
            << "something is too dear:\n"
            << fmt::format("{}", fmt::join(player.diary, "\n"));
        ASSERT_LE(player.day - player.lastPurchase, level <= 12 ? 2 : 7) << "there is nothing to buy on day " << player.day;
    }
    const std::string diary = fmt::format("{}", fmt::join(player.diary, "\n"));
    EXPECT_EQ(player.Level(), 50) << diary;
    for (int level = 1; level < 50; ++level)
    {
        // Early levels may be passed within a day. From level 5 on, a zero means that one day's
        // experience crossed two thresholds.
        EXPECT_GE(daysAtLevel[size_t(level)], level < 5 ? 0 : 1) << "level " << level << " is skipped\n" << diary;
        EXPECT_LE(daysAtLevel[size_t(level)], level <= 10 ? 2 : 3) << "level " << level << " takes too long\n" << diary;
    }
    if (std::getenv("SHOW_DIARY")) fmt::print("{}\n", diary);
}

TEST(EconomyBalanceTest, ABoxCostsWholeDollars)
{
    for (const Item& item : EconomyContent::Load().items.items)
    {
        const float box = item.oldUnitPrice * float(item.unitCount);
        EXPECT_EQ(box, std::round(box)) << item.name;
    }
}

TEST(EconomyBalanceTest, TasksAskForPurchasesFromTheLevelThatUnlocksThem)
{
    const ShopData shop = EconomyContent::Load().shop;
    const auto levelOf = [&shop](const std::string& task, size_t target)
    {
        // The result of the search is used unchecked, so the content must hold a service of each
        // type asked for.
        const auto service = [&](ServicesType type) { return std::ranges::find(shop.services, type, &Service::service)->level; };
        if (task == "PurchaseExpansion1") return shop.expansions[0].level;
        if (task == "PurchaseExpansion") return shop.expansions.at(target - 1).level;
        if (task == "PurchaseStorageExpansion") return shop.storage.at(target - 1).level;
        if (task == "PurchaseCounterUpgrade" || task == "PurchaseCapacityUpgrade") return shop.cashCounter.at(target - 1).level;
        // Licences are indexed by the target itself, since number 0 is the season's. Expansions,
        // storage and counter steps count targets from 1, hence the subtraction there.
        if (task == "PurchaseLicense") return int(shop.oldLicenses.at(target).level);
        if (task == "StorageLicense") return service(ServicesType::Storage);
        if (task == "Customization") return service(ServicesType::Customization);
        if (task == "CashierLicense") return service(ServicesType::HiringEmployeeOrCashier);
        if (task == "ShopShelverLicense") return service(ServicesType::ShopShelver);
        if (task == "CashCounterLicense" || task == "StoreCapacityLicense") return service(ServicesType::CashCounter);
        if (task == "SecondCashCounterLicense") return service(ServicesType::NewCashCounter);
        // Tasks that ask for no purchase get 0, which leaves them without a lower limit.
        return 0;
    };
    const Engine::Json tests = Engine::LoadContentJson("json_tests/KeyTasks.json");
    // A task may come later than its unlock but not earlier: for a step of level 5, 7 passes and 4
    // fails.
    for (const KeyTaskDataJson& task : Engine::FromJson<std::vector<KeyTaskDataJson>>(tests["testVariants"][0]["tasksJson"], "KeyTasks"))
        EXPECT_GE(task.unlockCondition, levelOf(task.taskID, size_t(task.taskTarget))) << task.taskID << " " << task.taskTarget;
}
