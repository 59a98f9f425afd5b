#pragma once
#include "game/foundation/types/ShopCustomizationSO.h"
#include "game/models/street/Solids.h"

namespace Marrowby
{
constexpr float kTipJarHeight = 0.2f; ///< of the glass, which all skins share so that the tips are always visible
constexpr int kTipJarCoins = 48;      ///< in a full one

/// An empty jar, its front towards +z.
Engine::Tree BuildTipJar(TipJarSkinType skin);
Solids TipHeap(int coins); ///< one solid for each coin
Engine::Tree BuildTipCoin();
}
