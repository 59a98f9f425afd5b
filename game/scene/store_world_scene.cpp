/*
 * Registers the templates of the store group by group, then the pictures of the services. Only the
 * racks depend on the furniture list that is passed in.
 */
#include "game/scene/store_world_scene.h"
#include "game/customers/counters/CounterTemplates.h"
#include "game/economy/GoodsPictures.h"
#include "game/store/boxes/BoxTemplates.h"
#include "game/store/fixtures/FixtureTemplates.h"
#include "game/store/racks/RackTemplates.h"
#include "game/store/trolley/TrolleyTemplates.h"

namespace Marrowby
{
void AddStoreTemplates(const std::vector<Furniture>& racks)
{
    AddRackTemplates(racks);
    AddFixtureTemplates();
    AddCounterTemplates();
    AddTrolleyTemplates();
    AddBoxTemplates();
    AddServicePictures();
}
}
