/*
 * Spreads one finished sale over the records that depend on it. `CreditSale` updates income, cash,
 * experience and statistics, then passes the bill and the goods on to the tutorial and the daily
 * tasks. Nothing here recognises a sale that was booked before, so it has to be called once for
 * each customer.
 */
#include "game/customers/counters/SaleCredit.h"
#include "game/economy/Purse.h"
#include "game/economy/Season.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/foundation/types/ItemType.h"
#include "game/foundation/types/TaskReports.h"
#include "game/kit/tutorial/AlertSystem.h"

namespace Marrowby
{
namespace
{
/// What the sale adds to a step of the tutorial; none when that step counts something else.
std::optional<float> TutorialProgress(AlertName step, float bill, std::span<const PurchasedItem> goods)
{
    using enum AlertName;
    // Steps that count checkouts advance by 1 whatever the bill; steps that count earnings advance
    // by the bill, so a sale of 12.5 adds 12.5.
    if (step == Complete2Checkouts || step == Complete5Checkouts || step == Complete10Checkouts) return 1;
    if (step == Earn200 || step == Earn250 || step == Earn600) return bill;
    if (step != SellProducts) return std::nullopt;
    // The product that counts depends on the economy in use: milk in this one, bottled water in
    // the others.
    const bool sellsMilk = ShopDataManager::Get().economyExperience == EconomyExperience::Experience_v1130;
    const auto sold = std::ranges::count(goods, sellsMilk ? ItemType::Milk : ItemType::Bottled_Water, &PurchasedItem::itemType);
    // Two matching items give 2. Without a match there is no value rather than 0, so the tutorial
    // isn't updated at all.
    return sold > 0 ? std::optional(float(sold)) : std::nullopt;
}

void CreditTutorialAndTasks(float bill, std::span<const PurchasedItem> goods)
{
    AlertSystem& tutorial = AlertSystem::Get();
    // Without an active step there is no progress to report, but the daily tasks below still count
    // the sale.
    if (const auto progress = tutorial.activeAlert ? TutorialProgress(*tutorial.activeAlert, bill, goods) : std::nullopt)
        tutorial.UpdateAlertProgress(*progress, false);
    TaskReports::UpdateTaskProgress(DailyTaskId::DailyCheckout, 1);
    TaskReports::UpdateTaskProgress(DailyTaskId::DailyEarn, bill);
}
}

void CreditSale(float bill, std::span<const PurchasedItem> goods, bool isCustomerSatisfied)
{
    Prefs::SetInDayCustomerIncome(RoundOff(Prefs::InDayCustomerIncome() + bill, 2)); // otherwise a long day drifts by cents
    Purse::AddCash(bill, CashSourceType::Customers, false, true);
    // Experience is a set amount for each customer times the season's factor; the size of the bill
    // plays no part.
    Purse::AddUpdate_UserXp(Prefs::CustomerProcessXp() * Season::customerXpFactor, false, false);

    Prefs::AddLevelBaseStatsInt(LevelBasedStatsType::CustomersProcessed, 1);
    Prefs::AddDayBaseStatsInt(DayBasedStatsType::CustomersProcessed, 1);
    // Exactly one of the two counters rises with each sale, in step with the day's processed
    // customers.
    Prefs::AddDayBaseStatsInt(isCustomerSatisfied ? DayBasedStatsType::CustomersSatisfied : DayBasedStatsType::CustomersUnsatisfied, 1);
    Season::onCustomerServed.Raise();
    Purse::AddUpdate_CustomerProcessCount(1);
    CreditTutorialAndTasks(bill, goods);
}
}
