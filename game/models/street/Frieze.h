#pragma once
#include "game/models/street/Solids.h"

/// What the band below the ceiling shows, above racks and above what players hang on the walls. All of it faces +z and has its middle on
/// the wall's surface; the same number gives the same picture.
namespace Marrowby::Frieze
{
constexpr float kMiddle = 2.9f; ///< metres above the floor

Solids RoundSign(int number);
Solids Flowers(int number);
/// The land that the goods come from.
Solids Landscape(int number);
/// As large as a landscape.
Solids Banner(std::string text, std::string emoji, Colour colour);

/// For a wall of that length: round signs at its ends, and others between these pictures.
Solids Row(float length, int firstSign, const std::vector<Solids>& pictures);
}
