#pragma once
#include "game/store_world/FixtureTypes.h"
#include "game/store_world/boxes/UnitBox.h"

namespace Marrowby
{
/// A box of a season's wraps for racks.
class FilmBox : public UnitBox
{
public:
    FilmType GetFilmType() const;
    int GetFilmIndex() const; ///< in the catalogue
    bool IsValidRack(RackType rackType, VariationType rackVariationType, DesignType rackDesignType) const;
};
}
