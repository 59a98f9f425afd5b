/*
 * Checks that the getters of Item choose between the current and the old fields, and limit the
 * level, by what the ShopDataManager of the running world says.
 */
#include "engine/Application.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/remote/JsonABTestRecords.h"
#include "tests/world/Managers.h"

using namespace Marrowby;

TEST(EconomyRecordsTest, AProductReadsTheFieldsOfTheEconomyInForce)
{
    Engine::Application app;
    // Each field has a figure of its own, so the tuple from read shows which one a getter took.
    Item item{.unitPrice = 1, .marketPrice = 2, .oldUnitPrice = 3, .oldMarketPrice = 4, .license = 5, .oldLicense = 6, .productLevel = 7};
    const auto read = [&item] { return std::tuple(item.UnitPrice(), item.MarketPrice(), int(item.License()), item.ProductLevel()); };

    Engine::World::Current().LoadScene(BuildManagers);
    ShopDataManager* manager = &ShopDataManager::Get();
    EXPECT_EQ(read(), std::tuple(3, 4, 6, 7));
    manager->economyExperience = EconomyExperience::Experience_v1130;
    EXPECT_EQ(read(), std::tuple(3, 4, 5, 7)); // new prices wait for the test that says how they are set
    ProductPriceSystemAbTest prices;
    prices.experienceType = ProductPricingExpType::productUpgrade;
    manager->productPriceSystemABTestValues = &prices;
    // The current prices need both the newer economy and a test that sets the way of pricing,
    // whereas the licence needed only the economy.
    EXPECT_EQ(read(), std::tuple(1, 2, 5, 7));

    manager->economyExperience = EconomyExperience::Experience_v192;
    // In this economy levels are brought into the range 1 to 5, while the 7 above was returned as
    // it stood.
    for (const auto& [stored, level] : {std::pair(0, 1), std::pair(3, 3), std::pair(7, 5)})
    {
        item.SetProductLevel(stored);
        EXPECT_EQ(item.ProductLevel(), level);
    }
}
