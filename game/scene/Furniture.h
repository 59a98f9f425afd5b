#pragma once
#include "game/scene/StoreParts.h"

namespace Marrowby
{
/// What belongs to the store from the beginning: the laptop table, the bin, the kitten, plants and decorations.
Engine::Tree BuildFurniture(StoreParts& parts);

/// The store's computer on its table; who uses it stands at its front.
Engine::Tree BuildLaptopTable();
Engine::Tree BuildBin(Colour colour, std::string emoji);
/// "Head" and "Tail" are objects of their own.
Engine::Tree BuildKitten();
}
