#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// What a press on the action button would do. It is written on the button: Open has the term "ActionOpen" in content/texts. Beside the
/// reticle there is room for more: "ActionMoveByKeys" also says that the key must be held.
ENGINE_ENUM(ActionVerb,
            None, Open, Close, Use, Pet, Take, Stock, Store, Move, Place, Load, Park, Push, Throw, ThrowAway, Price, Refill, Remove, Serve,
            Help, Play, Wrap, Insert, Pack, Give, Mop, Talk, Wake, Claim);
}
