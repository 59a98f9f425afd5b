/*
 * Wipes one zone of a spill halfway and checks that both models left in the zone are partly
 * see-through.
 */
#include "game/foundation/types/DirtTypes.h"
#include "game/models/services/DirtModel.h"

namespace Marrowby
{
TEST(DirtModelTest, AHalfWipedStainAndTheWetFloorAroundItAreTooClearForAnOutline)
{
    const Engine::Tree spill = BuildSpill(SpillageType{});
    Engine::Object& zone = *spill->FindChild("Zones")->Child(0);
    WipeZone(zone, 0.5f);
    const std::vector<Engine::Model*> seen = zone.GetAllInChildren<Engine::Model>();
    // Without this count an empty list would pass the loop below.
    EXPECT_EQ(seen.size(), 2u);
    for (const Engine::Model* model : seen) EXPECT_LT(model->Opacity(), 1);
}
}
