/*
 * Holds the shipped content against limits: prices, levels, energy, deliveries and tasks. The
 * largest check simulates a player day by day: measured customer rates give takings, these give
 * cash and experience, and purchases bring further experience and licences, which change the mean
 * price of the following days. The other checks are sums and comparisons over the same tables. A
 * failure can therefore mean that a number in the content needs tuning, and the messages name the
 * place or the effect on the player.
 */
#include "game/economy/EMSStatsImporter.h"
#include "game/economy/EconomyContent.h"
#include "game/economy/remote/JsonABTestRecords.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/ordering/DeliveryRules.h"
#include "game/rewards/presents/PresentRules.h"
#include "tests/economy/Economy.h"

using namespace Marrowby;

namespace
{
/// What `bench-shopkeeper --habit careful --verbose` measured, from that level on. The prices in content/economy were tuned by it.
struct Measured
{
    int level;
    float customers; ///< a day
    float units;     ///< in a basket
};

// Must stay sorted by level and begin at level 1, because the lookup takes the last row that isn't
// above the player's level.
constexpr Measured kMeasured[] = {{1, 38, 2.4f}, {4, 29, 5.5f}, {9, 37, 5}, {13, 58, 5}, {17, 62, 5}, {24, 65, 5.2f}};
constexpr float kXpOfCleaningAndTalking = 0.03f; // of what customers bring
constexpr float kCashForStock = 0.3f;            // of a day's takings, never spent on growth
constexpr float kExtraIncome = 1.1f;             // times the takings
constexpr float kStartCash = 40;
constexpr int kStartEnergy = 100;

/// What a player does with advertisements and energy, as the shopkeeper did.
struct Style
{
    const char* name;
    float daysWithExtra; ///< their share
    float markup;        ///< on average
    float sideIncome;    ///< presents, tasks, passes, tips and the courier less wages, as a share of the takings
};

template <class Row> std::vector<Row> ShippedRows(const std::string& test, const char* field)
{
    // Reads the first variant of the test alone.
    const Engine::Json tests = Engine::LoadContentJson("json_tests/" + test + ".json");
    return Engine::FromJson<std::vector<Row>>(tests["testVariants"][0][field], test);
}

std::vector<KeyTaskDataJson> Goals() { return ShippedRows<KeyTaskDataJson>("KeyTasks", "tasksJson"); }

/// Plays day by day and buys the cheapest thing that is on offer as soon as it can. It prefers a licence that costs up to twice as much.
class PatientPlayer
{
public:
    explicit PatientPlayer(const Style& style) : _style(style)
    {
        const ShopData& shop = _content.shop;
        // Starts at index 2: the player owns the first licence from the beginning, and index 0 is
        // no purchase either.
        for (const ProductLicense& licence : std::span(shop.oldLicenses).subspan(size_t(_licences) + 1))
            _wishes.push_back({licence.name, licence.level, licence.price, licence.xp, true});
        for (const auto* steps : {&shop.expansions, &shop.storage, &shop.cashCounter})
            for (const License& step : *steps) _wishes.push_back({step.name, step.level, step.price, step.xp});
        const ShopCustomizationSO& looks = _content.looks;
        // Coverings that cost nothing are no goal to save for. The others bring no experience.
        for (const auto* coverings : {&looks.exteriorTop, &looks.exteriorWalls, &looks.interiorFloors, &looks.interiorWalls})
            for (const auto& covering : *coverings)
                if (covering.cost > 0) _wishes.push_back({"a covering", 4, covering.cost});
        WishForTraining();
        // A licence is ranked at half its price: one for $300 counts as 150 and comes before an
        // expansion for $200. Everything must be on the list by now, since buying follows this
        // order.
        std::ranges::stable_sort(_wishes, {}, [](const Wish& wish) { return wish.isLicence ? wish.price / 2 : wish.price; });
    }

    // Counts the levels whose first point of experience has been reached.
    int Level() const { return int(std::ranges::count_if(_content.shop.levels, [&](const auto& level) { return level.xps.x <= _xp; })); }
    int DaysSincePurchase() const { return day - _lastPurchase; }
    // Divides by the income of the last day, so it has a meaning only once a day has been played.
    float DaysOfIncomeInHand() const { return _cash / _income; }
    bool HasEveryLicence() const { return std::ranges::none_of(_wishes, &Wish::isLicence); }

    void PlayADay()
    {
        ++day;
        // At level 6 the first row above is 9, so the row for level 4 applies. Level 1 finds the
        // first row.
        const Measured& rates = *std::prev(std::ranges::upper_bound(kMeasured, Level(), {}, &Measured::level));
        const float units = rates.customers * rates.units, takings = units * Mean(&Item::oldMarketPrice) * (1 + _style.markup);
        // With every advertisement watched, a day brings 1 + 1.1 + 0.4 = 2.5 times the takings,
        // less what the sold goods cost to buy.
        _income = takings * (1 + _style.daysWithExtra * kExtraIncome + _style.sideIncome) - units * Mean(&Item::oldUnitPrice);
        _cash += _income;
        _xp += rates.customers * float(_content.shop.customerProcessXp) * (1 + kXpOfCleaningAndTalking);
        // Ends without a line break, as each purchase of the day adds its name to the same line.
        diary += fmt::format("\nday {}: level {}, takings {:.0f}, {:.0f} in hand", day, Level(), takings, _cash);
        while (Buy(_cash - kCashForStock * takings)) _lastPurchase = day;
    }

    int day = 0;
    std::string diary;

private:
    struct Wish
    {
        std::string name;
        int level;
        float price;
        int xp = 0;
        bool isLicence = false;
    };

    void WishForTraining()
    {
        EMSDataSetFile staff{.csvFile = "staff/stats.csv"};
        EMSStatsImporter::ImportEMSData({&staff, 1});
        // The service must be in the content, as its level is used for every training below.
        const auto hiring = std::ranges::find(_content.shop.services, ServicesType::HiringEmployeeOrCashier, &Service::service);
        using enum EmployeeType;
        for (const EmployeeType type : {Cashier, ShopShelver, StorageShelver, Cleaner})
        {
            // One employee of each type is trained, the first in the list.
            const EmployeeBasicStats& stats = staff.GetSO(type).front().basicStats;
            // Each step leads from this level to the next, so the top level itself has no cost.
            for (int level = 0; level < stats.TopLevel(); ++level)
                _wishes.push_back({"training", hiring->level, float(stats.GetUpgradeCost(level))});
        }
    }

    /// Of the products that it may sell.
    float Mean(float Item::*price) const
    {
        // The starting licence must cover at least one product, or this would divide by zero.
        float sum = 0, products = 0;
        for (const Item& item : _content.items.items)
            if (item.oldLicense > 0 && item.oldLicense <= _licences) sum += item.*price, ++products;
        return sum / products;
    }

    bool Buy(float spare)
    {
        // Takes the first open wish in the order of the list, even when a later one could be paid
        // at once. If it is too dear the player saves, and nothing else is bought.
        const auto wish = std::ranges::find_if(_wishes, [&](const Wish& one) { return one.level <= Level(); });
        if (wish == _wishes.end() || wish->price > spare) return false;
        _cash -= wish->price;
        _xp += float(wish->xp);
        // Adds one for a licence and zero for anything else; the mean prices then include its
        // products.
        _licences += wish->isLicence;
        // The name is noted before the erase, which makes the iterator invalid.
        diary += ", " + wish->name;
        _wishes.erase(wish);
        return true;
    }

    const Style _style;
    const EconomyContent _content = EconomyContent::Load();
    std::vector<Wish> _wishes; // in the order in which it buys
    float _cash = kStartCash, _income = 0, _xp = 0;
    // Counts the licence owned at the start, so products of licence 1 are sold from day one.
    int _licences = 1, _lastPurchase = 0;
};
}

TEST(EconomyBalanceTest, WithAndWithoutTheExtraIncomeThereIsAlwaysSomethingToSaveForUpToLevel50)
{
    constexpr Style kStyles[] = {
        {.name = "never takes the extra income", .daysWithExtra = 0, .markup = 0.25f, .sideIncome = 0.2f},
        {.name = "takes it for energy", .daysWithExtra = 0.8f, .markup = 0.08f, .sideIncome = 0.2f},
        {.name = "watches every advertisement", .daysWithExtra = 1, .markup = 0.28f, .sideIncome = 0.4f}};
    for (const Style& style : kStyles)
    {
        SCOPED_TRACE(style.name);
        PatientPlayer player(style);
        // Rising levels end the loop. Should they stall, the checks on days without a new level or
        // purchase stop it.
        for (int daysAtLevel = 0; player.Level() < 50;)
        {
            const int level = player.Level();
            player.PlayADay();
            // Counts days in a row that ended on the level they began with. Below level 10 one
            // such day is allowed, later three.
            daysAtLevel = player.Level() == level ? daysAtLevel + 1 : 0;
            ASSERT_LE(daysAtLevel, level < 10 ? 1 : 3) << "level " << level << " takes too long" << player.diary;
            ASSERT_LE(player.DaysSincePurchase(), level < 15 ? 1 : level < 30 ? 3 : 5) << "nothing is bought" << player.diary;
            ASSERT_LE(player.DaysOfIncomeInHand(), 6) << "cash piles up" << player.diary;
        }
        EXPECT_TRUE(player.HasEveryLicence()) << "at level 50 some licences are still too dear" << player.diary;
        EXPECT_THAT(player.day, testing::AllOf(testing::Ge(75), testing::Le(100))) << "days until level 50" << player.diary;
        // Set this environment variable to print the purchases of each day even when the test
        // passes.
        if (std::getenv("SHOW_DIARY")) fmt::print("{}:{}\n", style.name, player.diary);
    }
}

TEST(EconomyBalanceTest, GoalsAndTheManagersPassBringTheEnergyForEachServiceByItsLevel)
{
    // Indexed by level from 0 to 50; `at` throws if the content names a higher one.
    std::array<int, 51> gained{};
    for (const KeyTaskDataJson& task : Goals())
        if (task.taskID == "PurchaseExpansion" || task.taskID == "PurchaseStorageExpansion" || task.taskID == "PurchaseCapacityUpgrade")
            gained.at(size_t(task.unlockCondition)) += task.energyRewards; // which every store is asked for, however it hires
    // All three tracks of the pass are counted, so the sum is that of a player who owns each of
    // them.
    for (const auto& row : ShippedRows<MSPLevelRewardDataJsonWrapper>("MSP", "rewardsDataJson"))
        gained.at(size_t(row.Shop_Level)) += row.Free_Energy + row.Pro_Energy + row.Elite_Energy;
    for (const Service& service : EconomyContent::Load().shop.services)
    {
        using enum ServicesType; // these are for sale only where staff is hired on the street
        // The price is taken off at the level that unlocks the service, as if it were bought at
        // once.
        if (service.service != ShopShelver && service.service != StorageShelver && service.service != Cleaner)
            gained.at(size_t(service.level)) -= service.energy;
    }
    int energy = kStartEnergy;
    // The balance is carried from level to level, so energy saved early may pay for a later
    // service, but it must not fall below zero on the way.
    for (size_t level = 1; level < gained.size(); ++level)
        EXPECT_GE(energy += gained[level], 0) << "at level " << level << " a player who has reached every goal can't pay for a service";
}

TEST(EconomyBalanceTest, AnAdvertisementWithoutALimitPaysLessThanTheStoreInTheSameTime)
{
    // A day's, as in content/economy/README.md.
    const struct { int level; float profit, takings; } stores[] = {
        {2, 120, 280},    {4, 260, 600},    {6, 600, 1500},    {8, 900, 2200},    {10, 1200, 2500},   {12, 1700, 3400},
        {15, 3300, 6500}, {20, 5300, 9000}, {25, 6200, 10800}, {33, 8500, 14500}, {40, 10900, 17000}, {50, 12100, 18300}};
    // At level 2 a day is worth 120 + 1.1 * 280 = 428 dollars, so twenty of its 558 seconds are
    // worth about 15.34, and the energy from one advertisement has to stay below that.
    constexpr float kAd = 20, kDay = 558; // seconds
    Economy store;
    store.Begin();
    for (const auto& row : stores)
    {
        // Set before the conversion is asked for, so that it is judged at this row's level.
        Prefs::SetUserLevel(row.level);
        const float energy = store.economy->CalculateEnergyToCashValue();
        EXPECT_LT(float(PresentRules::Get().freeEnergy) * energy, (row.profit + kExtraIncome * row.takings) * kAd / kDay)
            << "at level " << row.level << " watching advertisements for energy earns more than serving customers";
    }
}

TEST(EconomyBalanceTest, ALineOfTwoBoxesComesWithin22Seconds)
{
    const Engine::Json configs = Engine::LoadContentJson("smart_configs.json");
    const auto deliveries = Engine::FromJson<DeliverySystemConfig>(configs["delivery_system_abtest"], "smart_configs.json");
    EXPECT_LE(DeliverySeconds(deliveries, 2, 0), 22)
        << "smart_configs.json: a grown store sells 40 boxes a day, one line comes after the other, and the shelves would stand empty";
}

TEST(EconomyBalanceTest, ABoxCostsWholeDollars)
{
    for (const Item& item : EconomyContent::Load().items.items)
    {
        // A unit price of 1.25 in boxes of 12 gives 15 and passes; 0.35 in boxes of 10 gives 3.50
        // and fails.
        const float box = item.oldUnitPrice * float(item.unitCount);
        EXPECT_EQ(box, std::round(box)) << item.name << ": a box must cost whole dollars, and a unit whole cents, or bills don't add up";
    }
}

TEST(EconomyBalanceTest, ANewStoresCashBuysABoxOfEachProductThatItMaySell)
{
    // Each box is compared with the full starting cash by itself, not the sum of them.
    for (const Item& item : EconomyContent::Load().items.items)
        if (item.oldLicense == 1)
            EXPECT_LE(item.oldUnitPrice * float(item.unitCount), kStartCash) << item.name << " can't be ordered on the first day";
}

TEST(EconomyBalanceTest, TasksAskForPurchasesFromTheLevelThatUnlocksThem)
{
    const ShopData shop = EconomyContent::Load().shop;
    // Gives the level at which the thing a task asks for can be bought. Numbered steps count from
    // 1, hence the minus one, while licences use the target as their index. A target outside the
    // table throws.
    const auto levelOf = [&shop](const std::string& task, size_t target)
    {
        const auto service = [&](ServicesType type) { return std::ranges::find(shop.services, type, &Service::service)->level; };
        if (task == "PurchaseExpansion1") return shop.expansions[0].level;
        if (task == "PurchaseExpansion") return shop.expansions.at(target - 1).level;
        if (task == "PurchaseStorageExpansion") return shop.storage.at(target - 1).level;
        if (task == "PurchaseCounterUpgrade" || task == "PurchaseCapacityUpgrade") return shop.cashCounter.at(target - 1).level;
        if (task == "PurchaseLicense") return int(shop.oldLicenses.at(target).level);
        if (task == "StorageLicense") return service(ServicesType::Storage);
        if (task == "Customization") return service(ServicesType::Customization);
        if (task == "CashierLicense") return service(ServicesType::HiringEmployeeOrCashier);
        if (task == "ShopShelverLicense") return service(ServicesType::ShopShelver);
        if (task == "CashCounterLicense" || task == "StoreCapacityLicense") return service(ServicesType::CashCounter);
        if (task == "SecondCashCounterLicense") return service(ServicesType::NewCashCounter);
        // Tasks that ask for no purchase named above have no level to wait for, so they pass with
        // any condition that isn't negative.
        return 0;
    };
    for (const KeyTaskDataJson& task : Goals())
        EXPECT_GE(task.unlockCondition, levelOf(task.taskID, size_t(task.taskTarget)))
            << "json_tests/KeyTasks.json: " << task.taskID << " " << task.taskTarget << " is asked for before it can be bought";
}
