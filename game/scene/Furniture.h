#pragma once
#include "game/scene/StoreParts.h"

namespace Marrowby
{
/// What belongs to the store from the beginning: the laptop table, the bin, baskets, the kitten, plants and bunting.
Engine::Tree BuildFurniture(StoreParts& parts);

/// The store's computer on its table; who uses it stands at its front.
Engine::Tree BuildLaptopTable();
/// "Head" and "Tail" are objects of their own.
Engine::Tree BuildKitten();
}
