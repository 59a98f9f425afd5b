#pragma once
#include "game/models/goods/Category.h"

namespace Marrowby
{
/// The colours of a present: what a season or a pass gives comes wrapped in them.
struct BoxWrap
{
    Engine::Colour paper, ribbon;

    constexpr Category AsCategory() const { return {"", "", ribbon, ribbon}; }
};
}
