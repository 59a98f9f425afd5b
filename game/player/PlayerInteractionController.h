#pragma once
#include "engine/objects/Component.h"

namespace Marrowby
{
/// Aims, picks up and places for the player. Stands on the player.
class PlayerInteractionController : public Engine::Component
{
};
}
