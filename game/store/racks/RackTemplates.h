#pragma once
#include "engine/objects/Template.h"
#include "game/foundation/types/FixtureTypes.h"

namespace Marrowby
{
struct Furniture;

/// One kind of rack, as the layout keeps it.
struct RacksData
{
    RackType rackType;
    VariationType variationType;
    DesignType designType;
    std::string reference;      ///< key and name of its template
    Engine::Template rack = {}; ///< none until it is loaded
    int quantity = 0;           ///< that the player owns
};

/// Every kind that is sold, given away or made by a film.
std::vector<RacksData> RackTemplateEntries(const std::vector<Furniture>& catalogue);

/// Registers their templates and those of the films.
void AddRackTemplates(const std::vector<Furniture>& catalogue);
}
