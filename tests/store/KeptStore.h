#pragma once
#include "game/foundation/types/CustomerTypes.h"
#include "game/foundation/types/ItemType.h"
#include "tests/world/TestWorld.h"
#include <map>

namespace Marrowby
{
class CustomerBase;

/// A good store whose staff does the work. Its player opens it, orders what runs low, and ends the day.
///
///     KeptStore store(25);
///     const KeptStore::Day day = store.PlayDay();
class KeptStore
{
public:
    struct Day
    {
        int happy = 0, unhappy = 0, visits = 0;
        std::map<std::string, int> complaints; ///< of the unhappy: why, and how many
        double takings = 0, spent = 0;         ///< on goods
        std::map<std::string, double> missing; ///< products on no shelf, on average over the opening hours, by where their boxes are
        double longestMissing = 0; ///< opening seconds for which one of them has been missing, counted across days
        int missingAtClosing = 0, boxesLyingAbout = 0;
        double secondsToEmpty = 0; ///< from closing time until the day can be ended
    };

    /// Has all that this level may buy: every product with a shelf and a box in reserve, all staff, a counter of each kind.
    explicit KeptStore(int level);
    Day PlayDay();

    TestWorld world;

private:
    static constexpr const char* kNothingFound = "found nothing, or dirt";
    struct Visit
    {
        CustomerStateType state = CustomerStateType::Roaming;
        ItemType missed = ItemType::None;
        std::string complaint = kNothingFound;
    };

    void BuyEverything(int level);
    void Furnish();
    void FillShelves();
    void Employ(int level);
    void OrderWhatRunsLow();
    void LookForMissingProducts();
    void Watch();
    void EndDay();
    void ClosePanels();

    Day _today;
    std::map<const CustomerBase*, Visit> _visits; // as the last frame left them
    double _looks = 0;
    std::map<ItemType, double> _missingFor; // opening seconds
};
}
