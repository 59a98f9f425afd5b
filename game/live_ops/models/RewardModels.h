#pragma once
#include "game/scene/Solids.h"

namespace Marrowby
{
/// A puffy heart, one wide, around its middle; the front towards +z.
Solids Heart(Colour colour, float gloss = 0.6f);
Solids TeddyBear(); ///< sits on its origin and hugs a heart

/// What the love season gives away, as icons: "love bear", "love balloons", "love chocolates"; also "heart" and "heart pale".
void AddLoveIcons();
}
