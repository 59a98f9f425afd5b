#pragma once
#include <array>

namespace Marrowby
{
// Of the litter and spill tools. Players have the first stage from the beginning.
constexpr std::array kToolEnergy{0, 5, 10, 20};
constexpr std::array kToolCash{0, 50, 100, 150};
constexpr std::array kToolLevels{0, 6, 8, 10}; // of the store
}
