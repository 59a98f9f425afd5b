#pragma once
#include "game/models/street/Solids.h"

namespace Marrowby
{
/// One house in the street. Its front faces +z and stands on the object's own x axis.
struct House
{
    enum class Roof : uint8_t { Gable, Flat, Terrace };

    std::string name;
    float width = 7;
    int storeys = 2; ///< above the ground floor
    Colour wall, trim = Palette::kPaper, roofing = 0xC8553D, accent = 0x3E8FC4;
    Roof roof = Roof::Gable;
    std::string shop, emoji; ///< words on the sign of the shop in the ground floor; without them people live there
    std::array<const char*, 4> goods = {}; ///< in its window
    int seed = 0;
    bool castsShadow = true; ///< off beside the store, whose walls let the sun through, and would let a shadow through as well
};

/// Striped cloth that reaches 1 m out of a wall; its upper edge is at the wall.
Solids Awning(float width, Colour colour);

Engine::Tree BuildHouse(const House& house);

/// Two buildings that share a place: the game shows one of them.
constexpr float kSharedPlaceWidth = 9.6f;
Engine::Tree BuildOldArcade();
Engine::Tree BuildClothingShop();
}
