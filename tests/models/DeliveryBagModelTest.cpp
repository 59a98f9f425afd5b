/*
 * Checks that six copies of each product, packed by FillDeliveryBag, stay inside the bag.
 */
#include "game/models/services/DeliveryBagModel.h"
#include "engine/visual/ModelBounds.h"
#include "game/economy/EconomyContent.h"

namespace Marrowby
{
TEST(DeliveryBagModelTest, NoPackedProductSticksOutOfTheShutBag)
{
    // The bag's origin is the middle of its floor: x and z reach half the size to both sides, y
    // only upwards.
    const glm::vec3 low = kDeliveryBagSize * glm::vec3(-0.5f, 0, -0.5f), high = kDeliveryBagSize * glm::vec3(0.5f, 1, 0.5f);
    const Engine::Tree bag = BuildDeliveryBag();
    for (const Item& item : EconomyContent::Load().items.items)
    {
        FillDeliveryBag(*bag, std::vector<Solids>(6, item.model.Build()->Get<Engine::Model>()->Solids()), 6);
        const Engine::Bounds packed = Engine::LocalBoundsOf(*bag->FindChild("Filled"));
        EXPECT_TRUE(glm::all(glm::greaterThan(packed.low, low)) && glm::all(glm::lessThan(packed.high, high))) << item.name;
    }
}
}
