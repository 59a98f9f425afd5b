#pragma once
#include "game/models/street/StoreParts.h"

namespace Marrowby
{
/// Little flags on a string, from one point to another.
void AddBunting(Solids& flags, const glm::vec3& from, const glm::vec3& to);

/// What belongs to the store from the beginning: the laptop table, the bin, baskets, the kitten, plants and bunting.
Engine::Tree BuildFurniture(StoreParts& parts);

/// The store's computer on its table. Whoever uses it stands in front.
Engine::Tree BuildLaptopTable();
/// "Head" and "Tail" are objects of their own.
Engine::Tree BuildKitten();
}
