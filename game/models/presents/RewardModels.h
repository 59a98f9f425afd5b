#pragma once
#include "game/models/street/Solids.h"

namespace Marrowby
{
/// A puffy heart, one unit wide, centred on the origin; the front towards +z.
Solids Heart(Colour colour, float gloss = 0.6f);
Solids Bauble(Colour colour, float gloss); ///< about as large; so is the next
Solids PaperLantern(Colour colour, float gloss);
Solids TeddyBear(); ///< sits on its origin and hugs a heart
}
