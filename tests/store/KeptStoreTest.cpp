/*
 * Plays three days in a row of one level 25 store and judges them by how many customers leave
 * unhappy and how soon the store empties after closing.
 */
#include "tests/store/KeptStore.h"
#include "tests/world/OwnTables.h"

using namespace Marrowby;

// The long version, with the reasons of the unhappy customers: bench/contentment.cpp
TEST(KeptStoreTest, WhereThePlayerOnlyOrdersWhatRunsLowCustomersAreContentAndTheStoreIsSoonEmpty)
{
    // Declared before the store, so that these delivery times already hold when it is built.
    const OwnTables tables{{"smart_configs.json", "delivery_system_abtest",
                            {{"baseTime", 25}, {"growthFactor", 1.15}, {"queuePositionTime", 0.1}}}};
    KeptStore store(25);
    int happy = 0, unhappy = 0;
    for (int day = 0; day < 3; ++day)
    {
        const KeptStore::Day today = store.PlayDay();
        happy += today.happy;
        unhappy += today.unhappy;
        EXPECT_EQ(today.happy + today.unhappy, today.visits) << "each counts once";
        EXPECT_LT(today.secondsToEmpty, 110); // a self checkout may have jammed
    }
    EXPECT_GT(happy, 100);
    EXPECT_LT(unhappy, 0.06 * happy) << "staff doesn't keep up with the customers: has staff/stats.csv made it too slow?";
}
