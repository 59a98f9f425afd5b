#pragma once
#include "engine/objects/Object.h"

namespace Marrowby
{
/// What a new store has before it has shelves: places for racks taped onto the floor, a ladder where somebody is still painting, furniture
/// under dust sheets. None of it is solid, each thing makes way for a fixture, and all of it goes once the store has filled up.
Engine::Tree BuildOpeningSoon();
}
