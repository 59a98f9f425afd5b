/*
 * Shows either the clothing shop or the old arcade, as a remote test decides, at the start and
 * again after each fetch of the tests while the component is enabled.
 */
#include "game/play/NewShopBuildingSwitch.h"
#include "game/economy/remote/RemoteServicesManager.h"
#include "game/foundation/types/ABTestData.h"
#include "game/models/street/StoreParts.h"

namespace Marrowby
{
void NewShopBuildingSwitch::OnEnable() { _fetched = RemoteServicesManager::Get().onAbTestFetched.Add([this] { UpdateNewShopBuilding(); }); }

// The callback captures this component, so it mustn't outlast it.
void NewShopBuildingSwitch::OnDisable() { _fetched.End(); }

void NewShopBuildingSwitch::UpdateNewShopBuilding()
{
    const StoreParts* parts = Engine::World::Current().Find<StoreParts>();
    // Without a place across the street, both houses are left as they are.
    if (!parts || !parts->acrossTheStreet.place) return;
    const bool isNew = ABTestData::GetABTestBoolValue(ABTestType::NewShopAcrossTheStreet);
    parts->acrossTheStreet.clothingShop->SetActive(isNew);
    parts->acrossTheStreet.oldArcade->SetActive(!isNew);
}
}
