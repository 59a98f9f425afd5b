#pragma once
#include "game/store_world/FixtureTypes.h"
#include "game/store_world/boxes/BoxTypes.h"
#include "game/store_world/fixtures/ShopAsset.h"

namespace Marrowby
{
/// Base of the racks that hold stock. A compound rack is several of them below one main transform, named "Left", "Right", "Front" or
/// "Back".
class Rack : public FurnitureAsset
{
public:
    Rack(RackType rackType, VariationType variationType, DesignType design);

    RackType GetRackType() const { return _rackType; }
    VariationType GetVariationType() const { return _variationType; }
    DesignType GetDesignType() const { return _design; }

    // On any side of a compound rack.
    bool IsCustomerOnRack() const;
    bool IsShelverPlacing() const;

    virtual void ToggleItems(bool show) {}
    void ApplyFilm(FilmType filmType); ///< shows how it would look
    void ResetFilm();

    int customersOnRack = 0;
    bool isShelverPlacing = false;
    bool isAccessible = true; ///< not while a spill lies before it

private:
    const RackType _rackType;
    const VariationType _variationType;
    const DesignType _design;
};
}
