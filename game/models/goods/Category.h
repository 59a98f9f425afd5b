#pragma once
#include "engine/core/Colour.h"
#include "game/foundation/types/FixtureTypes.h"

namespace Marrowby
{
/// How one kind of goods is marked everywhere: racks, boxes, signs. One colour, one picture, one word.
struct Category
{
    const char *term, *emoji;
    Engine::Colour colour, deep; ///< the second is for lettering on white and for edges
};

constexpr Category CategoryOf(RackType type)
{
    switch (type)
    {
    case RackType::VegetableRack: return {"FilterVegetableRack", "🥕", 0x5DB548, 0x2F7D2A};
    case RackType::DryRack: return {"FilterDryRack", "🥫", 0xF0662E, 0xB8431A};
    case RackType::Fridge: return {"FilterFridge", "🥛", 0x3F8FE0, 0x235FA6};
    case RackType::Freezer: return {"FilterFreezer", "🍦", 0x8A6AD8, 0x5B3FA6};
    case RackType::Deli: return {"FilterDeli", "🥗", 0xD9486B, 0xA02A4C};
    case RackType::Storage: return {"SignStock", "📦", 0xF2B134, 0x9A6A10};
    }
    return {};
}
}
