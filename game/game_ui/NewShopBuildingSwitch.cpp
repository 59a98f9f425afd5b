/*
 * Shows either the clothing shop or the old arcade across the street, as the A/B test says,
 * whenever the test's values arrive while this component is enabled.
 */
#include "game/game_ui/NewShopBuildingSwitch.h"
#include "game/remote_config/ABTestData.h"
#include "game/remote_config/RemoteServicesManager.h"
#include "game/scene/StoreParts.h"

namespace Marrowby
{
void NewShopBuildingSwitch::OnEnable() { _fetched = RemoteServicesManager::Get().onAbTestFetched.Add([this] { UpdateNewShopBuilding(); }); }

void NewShopBuildingSwitch::OnDisable() { _fetched.End(); }

void NewShopBuildingSwitch::UpdateNewShopBuilding()
{
    const StoreParts* parts = Engine::World::Current().Find<StoreParts>();
    // Without store parts or a place across the street there is nothing to switch.
    if (!parts || !parts->acrossTheStreet.place) return;
    const bool isNew = ABTestData::GetABTestBoolValue(ABTestType::NewShopAcrossTheStreet);
    parts->acrossTheStreet.clothingShop->SetActive(isNew);
    parts->acrossTheStreet.oldArcade->SetActive(!isNew);
}
}
