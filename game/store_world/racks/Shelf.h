#pragma once
#include "game/foundation/economy/ItemType.h"
#include "game/player/Interactable.h"
#include "game/store_world/FixtureTypes.h"
#include "game/store_world/PlacementResult.h"

namespace Marrowby
{
class Rack;

/// Base of the shelves of racks. One aims at it with a box in the hands; with empty hands, at its rack.
class Shelf : public Interactable
{
public:
    explicit Shelf(Rack* rack);

    Rack* GetRack() const { return _interactableRack.Get(); }
    RackType GetRackType() const;
    VariationType GetRackVariationType() const;
    DesignType GetRackDesignTypeType() const;

    ItemType itemType = ItemType::None; ///< what it is meant for; a shelf of products keeps it when it gets empty
    bool isShelverPlacing = false;

private:
    const Engine::Ref<Rack> _interactableRack;
};
}
