#pragma once
#include "engine/objects/Object.h"

namespace Marrowby
{
/// What a new store has before it has shelves: places for racks taped onto the floor, a ladder where somebody still paints, furniture
/// under dust sheets. Nothing of it is solid, each thing makes way for a fixture, and all of it goes when the store has filled.
Engine::Tree BuildOpeningSoon();
}
