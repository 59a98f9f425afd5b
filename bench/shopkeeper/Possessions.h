#pragma once
#include "game/foundation/types/ItemType.h"
#include <array>
#include <string>

namespace Marrowby
{
/// Everything that the player has at one moment, wherever it is: even in baskets, in boxes and on order. Plain data, so that one process
/// can leave it to the next.
struct Possessions
{
    float cash = 0, tips = 0, owedByCourier = 0;
    int energy = 0, xp = 0, day = 0, minutesLeft = 0;
    int rackValue = 0, counters = 0;
    int upgrades = 0, services = 0; ///< how many were bought
    int staff = 0;                  ///< one for each employee, and one for each of his levels
    std::array<int, Engine::kCountOf<ItemType>> units{};
    std::array<float, Engine::kCountOf<ItemType>> prices{};

    static Possessions Now();
    std::string DifferenceTo(const Possessions& other) const; ///< "cash 12.5 for 40, Apple 24 for 12"
    bool operator==(const Possessions&) const = default;
};
}
