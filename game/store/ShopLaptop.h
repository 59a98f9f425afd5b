#pragma once
#include "game/foundation/types/ActionVerb.h"
#include "game/foundation/types/Places.h"
#include "game/kit/hands/Interactable.h"

namespace Marrowby
{
/// The table with the store's computer. Its stars show the counter's upgrades.
class ShopLaptop : public Interactable
{
public:
    /// The tables are in the order of the upgrades; there is at least one.
    explicit ShopLaptop(std::vector<Engine::Object*> levelWiseLaptopTables);

    void SetLevel(int level); ///< the level shows as stars on the largest table; none beyond the sixth is used
    /// Waiting customers keep out of this area.
    bool IsPointWithinSafeArea(const glm::vec3& point) const { return _safeArea.Contains(point); }

    using Interactable::BaseInteract;
    bool CanBeAimedAt(float distance) const override;
    void BaseInteract(bool status) override;
    ActionVerb Verb() const override { return ActionVerb::Use; }

protected:
    void OnEnable() override;
    void OnPointerClick(const Engine::Pointer& pointer) override;
    LocalizationType Hint() const override;

private:
    std::vector<Engine::Ref<Engine::Outline>> _levelWiseLaptopTables;
    Places::Area _safeArea{};
};
}
