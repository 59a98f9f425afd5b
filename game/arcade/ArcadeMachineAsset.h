#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/economy/FurnitureTypes.h"
#include "game/store_world/fixtures/ShopAsset.h"

namespace Marrowby
{
/// A machine that the player sets up and plays at.
class ArcadeMachineAsset : public ShopAsset
{
public:
    explicit ArcadeMachineAsset(ArcadeMachineType type) : ShopAsset(InteractionType::ArcadeMachine), arcadeMachineType(type) {}

    void Activate() { NOT_BUILT("playing at an arcade machine"); }

    ActionVerb Verb() const override { return ActionVerb::Play; }
    std::optional<float> FrontYaw() const override { return 180; }
    Box* CancelAsset(bool isNewAsset, const glm::vec3& startPos, const glm::vec3& startRot) override;
    void AddData() override;

    const ArcadeMachineType arcadeMachineType;
    bool isMachineBuilding = false; ///< the press that set it down isn't over

protected:
    LocalizationType Hint() const override { return LocalizationType::TapToPlay; }
    void OnPointerClick(const Engine::Pointer& pointer) override;
};
}
