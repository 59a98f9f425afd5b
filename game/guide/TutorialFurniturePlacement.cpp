/*
 * Checks whether the held rack, at the spot where it is aimed, lies wholly within a square around
 * the marked place and can be set down.
 */
#include "game/guide/TutorialFurniturePlacement.h"
#include "game/foundation/types/Places.h"
#include "game/kit/hands/Hands.h"
#include "game/store/fixtures/AssetInteractArea.h"
#include "game/store/racks/ProductRack.h"

namespace Marrowby::TutorialFurniturePlacement
{
bool IsHeldRackInPlace()
{
    const Hands& hands = Hands::Get();
    const auto* rack = dynamic_cast<const ProductRack*>(hands.interactionPicked.Get());
    // Empty hands or another held object leave this null, which ends the check below.
    const auto* area = rack ? rack->MainTransform()->Get<AssetInteractArea>() : nullptr;
    if (!area || !area->isInPlacingMode || hands.isRackColliding) return false;
    constexpr glm::vec3 kMiddle = Places::kSecondRack;
    constexpr float kRoom = Places::kSecondRackRoom;
    constexpr Places::Area kPlace{kMiddle.x - kRoom, kMiddle.x + kRoom, kMiddle.z - kRoom, kMiddle.z + kRoom};
    const Engine::Bounds footprint = area->BoundsAt(area->Aim());
    // Both shapes lie along the axes, so two opposite corners inside mean that all of it is.
    return kPlace.Contains(footprint.low) && kPlace.Contains(footprint.high);
}
}
