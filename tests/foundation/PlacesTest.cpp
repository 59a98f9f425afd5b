/*
 * Checks that the strips of each expansion join on to the first area without gaps and together
 * fill the whole one.
 */
#include "game/foundation/types/Places.h"
#include <gtest/gtest.h>

namespace Marrowby
{
using namespace Places;

namespace
{
// The strips must come in the order of opening, since a strip's end becomes the edge where the
// next on its side has to begin.
template <size_t Count> void ExpectNoGaps(const Area& first, const Area& whole, const std::array<Strip, Count>& strips)
{
    float left = first.left, right = first.right;
    for (const Strip& strip : strips)
    {
        float& edge = strip.IsLeft() ? left : right;
        EXPECT_NEAR(strip.wall, edge, 0.001f); // each begins where the store ended before
        edge = strip.end;
    }
    EXPECT_NEAR(left, whole.left, 0.001f);
    EXPECT_NEAR(right, whole.right, 0.001f);
}
}

TEST(PlacesTest, EachExpansionContinuesTheStoreUntilAllOfItIsOpen)
{
    ExpectNoGaps(kFirstSalesFloor, kSalesFloor, kShopStrips);
    ExpectNoGaps(kFirstStorageRoom, kStorageRoom, kStorageStrips);
}
}
