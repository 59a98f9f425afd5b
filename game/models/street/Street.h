#pragma once
#include "game/models/street/Solids.h"

namespace Marrowby
{
/// The two buildings that a test chooses from.
struct AcrossTheStreet
{
    Engine::Ref<Engine::Object> place; ///< its first child has both as its children
    Engine::Ref<Engine::Object> oldArcade, clothingShop;
};

/// Pavements, road, houses, trees, lamps, cars, and the place at the kerb where deliveries land.
Engine::Tree BuildStreet(AcrossTheStreet& acrossTheStreet);

enum class CarKind : uint8_t { Small, Van };
Engine::Tree BuildCar(CarKind kind, Colour colour, std::string plate);
}
