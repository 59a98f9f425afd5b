#pragma once
#include "game/models/goods/Category.h"

namespace Marrowby
{
/// The colours of a present, in which gifts from a season or a pass come wrapped.
struct BoxWrap
{
    Engine::Colour paper, ribbon;

    constexpr Category AsCategory() const { return {"", "", ribbon, ribbon}; }
};
}
