#include "tests/store/KeptStore.h"

using namespace Marrowby;

// Its long version, with the reasons of the unhappy: bench/contentment.cpp
TEST(KeptStoreTest, WhereThePlayerOnlyOrdersWhatRunsLowCustomersAreContentAndTheStoreIsSoonEmpty)
{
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
    EXPECT_LT(unhappy, 0.06 * happy) << "staff or deliveries don't keep up with the customers";
}
