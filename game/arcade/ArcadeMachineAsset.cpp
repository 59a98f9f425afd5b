#include "game/arcade/ArcadeMachineAsset.h"
#include "game/player/InteractionSystem.h"
#include "game/store_world/BoxDataManager.h"
#include "game/store_world/ShopAssetManager.h"

namespace Marrowby
{
Box* ArcadeMachineAsset::CancelAsset(bool isNewAsset, const glm::vec3& startPos, const glm::vec3& startRot)
{
    if (!isNewAsset) return nullptr;
    return TakePlaceBy(BoxDataManager::Get().CreateAndReturnImmediateBox(arcadeMachineType, startPos, startRot));
}

void ArcadeMachineAsset::AddData() { ShopAssetManager::Get().AddArcadeMachine(this); }

void ArcadeMachineAsset::OnPointerClick(const Engine::Pointer& pointer)
{
    if (IsTap(pointer)) InteractionSystem::Get().ArcadeMachineClicked(this, false);
}
}
