/*
 * Gathers the templates of racks, fixtures, counters, trolleys and boxes behind one call, so that
 * its caller needs none of their headers.
 */
#include "game/store_world/store_world_scene.h"
#include "game/customers/counters/CounterTemplates.h"
#include "game/player/trolley/TrolleyTemplates.h"
#include "game/store_world/boxes/BoxTemplates.h"
#include "game/store_world/fixtures/FixtureTemplates.h"
#include "game/store_world/racks/RackTemplates.h"

namespace Marrowby
{
void AddStoreTemplates()
{
    AddRackTemplates();
    AddFixtureTemplates();
    AddCounterTemplates();
    AddTrolleyTemplates();
    AddBoxTemplates();
}
}
