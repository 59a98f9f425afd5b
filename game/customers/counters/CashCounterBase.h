#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/SceneRef.h"
#include "game/store_world/FixtureTypes.h"
#include "game/store_world/fixtures/ShopAsset.h"

namespace Marrowby
{
class CustomerAIManager;

/// Base of the counters at which customers pay.
class CashCounterBase : public FurnitureAsset
{
public:
    explicit CashCounterBase(CashCounterType cashCounterType);

    virtual bool CanPick() const; ///< may be moved now
    virtual void Activate() { NOT_BUILT("serving at the till"); }
    void SetLevel(int level) { NOT_BUILT("the level of the counters"); }
    bool HasItems() const { NOT_BUILT("items on the counter"); return false; }
    Engine::Object* FirstItem() const { NOT_BUILT("items on the counter"); return nullptr; }

    using FurnitureAsset::BaseInteract;
    void BaseInteract(bool status) override;
    ActionVerb Verb() const override { return ActionVerb::Serve; }
    std::optional<float> FrontYaw() const override { return 90; }
    Box* CancelAsset(bool isNewAsset, const glm::vec3& startPos, const glm::vec3& startRot) override;
    void OnBuildAssetDropped() override;
    void AddData() override;

    const CashCounterType cashCounterType;
    bool isMachineBuilding = false; ///< the press that set it down isn't over

protected:
    void Awake() override;
    LocalizationType Hint() const override { return LocalizationType::Checkout; }
    void OnPointerClick(const Engine::Pointer& pointer) override;

private:
    SceneRef<CustomerAIManager> _customerManager;
};
}
