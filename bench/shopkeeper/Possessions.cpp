/*
 * Adds up what the player owns into one plain record, and puts the difference between two records
 * into words. Now gathers it from the saved preferences, the managers, the goods and racks in the
 * world, and the orders still on their way. Sitting takes such records before the game ends and
 * compares them with what the next start finds, so a thing must count the same wherever it is at
 * the moment.
 */
#include "bench/shopkeeper/Possessions.h"
#include "engine/storage/Json.h"
#include "game/computer/ServiceRules.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/ordering/OrderSystem.h"
#include "game/play/UIManager.h"
#include "game/services/delivery/DeliveryData.h"
#include "game/staff/EMSDataManager.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "tests/store/Belongings.h"

namespace Marrowby
{
namespace
{
/// The queue loads them only when the splash ends, and by then a cashier may have sold something.
std::vector<OrderItemAsync> OrderedLines()
{
    // Before the first load the lines are read from the saved text instead, where no text means no
    // orders.
    if (OrderSystem::Get().firstLoaded) return OrderSystem::Get().Lines();
    const std::string saved = Prefs::OrderData();
    return saved.empty() ? std::vector<OrderItemAsync>() : Engine::FromJsonText<OrderData>(saved, "orders").orderedItems;
}
}

Possessions Possessions::Now()
{
    const ShopDataManager& economy = ShopDataManager::Get();
    const Belongings belongings = Belongings::InWorld();
    Possessions all{.cash = Prefs::UserCash(), .tips = TipJarManager::Get().CollectedAmount(),
                    .owedByCourier = Prefs::OnlineDeliveryReward(), .energy = Prefs::UserEnergy(), .xp = Prefs::UserXp(),
                    .day = Prefs::DayCount(), .minutesLeft = int(UIManager::Get().RemainingDayTime()), .rackValue = belongings.rackCents};
    for (const CashCounterType type : {CashCounterType::Moveable, CashCounterType::Self})
        all.counters += ShopAssetManager::Get().GetCashCounterCountOfType(type) + BoxDataManager::Get().GetCashCounterCount(type);
    all.upgrades = int(economy.GetPurchasedLicenses().size()) + economy.GetTotalShopExpansionPurchased() +
                   economy.GetTotalStorageExpansionPurchased() + economy.GetTotalCashCounterUpgradePurchased();
    // The stage of an offer counts beside the purchase, so a step forward in either shows.
    for (const int index : OfferedServices()) all.services += economy.GetService(index).purchased + OfferOfService(index).stage;
    // Somebody hired with a statsLevel of 2 adds 3.
    for (const auto& place : EMSDataManager::Get().employeesPlayerData) all.staff += place->IsHiredOrWorking() + place->statsLevel;

    // Sets the counts, while the loops below add to them: it has to come first.
    for (const auto& [type, units] : belongings.units) all.units[size_t(type)] = units;
    for (const DeliveryOrder& line : DeliveryDataManager::Order()) all.units[size_t(line.type)] += line.purchased;
    for (const Item& item : economy.Items()) all.prices[size_t(item.itemType)] = item.salePrice;
    for (const OrderItemAsync& line : OrderedLines())
    {
        // Goods that were delivered are no longer on order; counting their line too would double
        // them.
        if (line.delivered) continue;
        if (line.type == OrderType::CashCounter) all.counters += line.quantity;
        if (line.type == OrderType::Furniture) all.rackValue += line.quantity * Belongings::CentsFor(economy.GetRack(line.index));
        // Lines are in packs, the record in units: a quantity of 3 with a unitCount of 12 adds 36.
        if (line.type == OrderType::Product)
            all.units[size_t(line.index)] += line.quantity * economy.GetItem(ItemType(line.index)).unitCount;
    }
    return all;
}

// Goes through the fields by hand, while operator== is made by the compiler. A new field needs its
// line here too, or two records could differ with nothing to tell.
std::string Possessions::DifferenceTo(const Possessions& other) const
{
    std::vector<std::string> differences;
    // Compares exactly, even the floats: an amount has to come back from the save just as it was.
    const auto compare = [&](std::string_view name, auto here, auto there) {
        if (here != there) differences.push_back(fmt::format("{} {} for {}", name, here, there)); };
    compare("cash", cash, other.cash);
    compare("tips", tips, other.tips);
    compare("owed by the courier", owedByCourier, other.owedByCourier);
    compare("energy", energy, other.energy);
    compare("experience", xp, other.xp);
    compare("day", day, other.day);
    compare("minutes left", minutesLeft, other.minutesLeft);
    compare("racks worth", rackValue, other.rackValue);
    compare("counters", counters, other.counters);
    compare("upgrades", upgrades, other.upgrades);
    compare("services", services, other.services);
    compare("staff", staff, other.staff);
    for (size_t type = 0; type < units.size(); ++type)
    {
        compare(Engine::NameOf(ItemType(type)), units[type], other.units[type]);
        compare(fmt::format("price of {}", ItemType(type)), prices[type], other.prices[type]);
    }
    // Empty when nothing differs.
    return fmt::format("{}", fmt::join(differences, ", "));
}
}
