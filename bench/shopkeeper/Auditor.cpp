/*
 * Checks the game's books against what the shopkeeper saw and paid. After each frame it compares
 * the balance and the bookings with those of the frame before, then strikes arrived boxes off the
 * list of those owed. Purchases add to that list through Expect, and what is still on it when no
 * order is left is reported as lost. Findings go to the diary, whose current page also collects
 * income, spending and boxes.
 */
#include "bench/shopkeeper/Auditor.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/ordering/MarketGoods.h"
#include "game/ordering/OrderSystem.h"
#include "game/play/UIManager.h"
#include "game/store/BoxDataManager.h"
#include "game/store/boxes/Box.h"

namespace Marrowby
{
namespace
{
/// Sums are rounded to cents, and large balances have no room for those.
double Leeway(double balance) { return 0.1 + 2 * std::abs(balance) * std::numeric_limits<float>::epsilon(); }
}

// Starts from the present balance, bookings and boxes, so the first frame counts only what changes
// from now on.
Auditor::Auditor(Diary& diary, bool isVerbose)
    : _diary(diary), _isVerbose(isVerbose), _cash(Prefs::UserCash()), _booked(Prefs::UserUnSavedCash()),
      _boxes(BoxDataManager::Get().boxesWeHave())
{
    ExpectWhatIsOnOrder();
}

void Auditor::ExpectWhatIsOnOrder()
{
    // The list is built anew, so calling this again doesn't expect the same boxes twice.
    _owed.clear();
    for (const OrderItemAsync& line : OrderSystem::Get().Lines())
        if (!line.delivered) Expect({line.index, uint8_t(line.quantity), line.type});
}

void Auditor::AfterFrame()
{
    FollowCash();
    FollowDeliveries();
    if (!UIManager::Get().dayEnded) return;
    Diary::Page& today = _diary.today; // the game forgets them while its summary is open
    today.takings = std::max(today.takings, double(Prefs::InDayCustomerIncome()));
    today.happy = std::max(today.happy, Prefs::GetDayBaseStatsInt(DayBasedStatsType::CustomersSatisfied));
    today.unhappy = std::max(today.unhappy, Prefs::GetDayBaseStatsInt(DayBasedStatsType::CustomersUnsatisfied));
}

// A line of three boxes goes in three times, because Receive strikes off one entry for each box.
void Auditor::Expect(const OrderItem& line) { _owed.insert(_owed.end(), line.quantity, line); }
void Auditor::ReportMissing(std::string_view what) { _diary.ReportLoss(fmt::format("{} was paid and never came", what)); }

void Auditor::NotePurchase(std::string_view what)
{
    _diary.NotePurchase();
    if (_isVerbose) fmt::print("    buys {}\n", what);
}

void Auditor::Compare(std::string_view what, double shown, double booked)
{
    // The leeway grows with the larger sum: at a balance of 1,000,000 it is 0.1 + 0.24, about 34
    // cents.
    if (std::abs(shown - booked) > Leeway(std::max(_cash, std::abs(_booked))))
        _diary.ReportLoss(fmt::format("{} said ${:.2f}, but the balance changed by ${:.2f}", what, shown, booked));
}

void Auditor::FollowCash()
{
    const float cash = Prefs::UserCash(), booked = Prefs::UserUnSavedCash();
    // A copy to the cloud restarts the books.
    const bool isSent = _booked != 0 && std::abs(booked - (double(cash) - _cash)) <= Leeway(cash);
    // If the bookings go from 50 to 10 while the balance rises by 10, they were restarted and the
    // change is 10, not -40. If they go from 50 to 60, it is 10 as well.
    const double change = double(booked) - (isSent ? 0 : _booked);
    (change > 0 ? _diary.today.income : _diary.today.spent) += std::abs(change);
    Compare("the books", change, double(cash) - _cash);
    // Only now, since the comparison above needs the balance of the last frame.
    _cash = cash;
    _booked = booked;
}

void Auditor::FollowDeliveries()
{
    const std::vector<Engine::Ref<Box>>& boxes = BoxDataManager::Get().boxesWeHave();
    if (boxes != _boxes)
    {
        for (const auto& box : boxes)
            if (box && !box->Owner()->Parent() && std::ranges::find(_boxes, box) == _boxes.end()) Receive(*box);
        _boxes = boxes;
    }
    // This comes after the new boxes were received. Otherwise a box that arrives in the same frame
    // as the last order ends would be reported missing.
    if (OrderSystem::Get().Head()) return;
    for (const OrderItem& box : std::exchange(_owed, {})) ReportMissing(fmt::format("{} {}", box.orderType, box.index));
}

void Auditor::Receive(const Box& box)
{
    BoxData contents;
    box.Describe(contents);
    const auto owed = std::ranges::find_if(_owed, std::bind_front(IsSameGoods, OrderItem{contents.itemIndex, 1, contents.orderType}));
    // A box that nobody is waiting for is neither counted nor reported.
    if (owed == _owed.end()) return;
    _owed.erase(owed);
    ++_diary.today.boxes;
}
}
