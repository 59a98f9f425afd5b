#pragma once
#include "game/foundation/types/ShopCustomizationSO.h"

namespace Marrowby
{
void AddTipJarSkinTemplates();

/// The skins the player can choose from at present: those already owned and those of the running season.
std::vector<int> OfferedTipJarSkins();
/// What a choice looks like: in the improved experience the plain jar is the improved one.
const TipJarData& TipJarSkinOf(int skinIndex);
const TipJarData& AppliedTipJarSkin();

/// Puts an owned skin on all jars and saves it. One that is a reward of the running season is shown in the season pass instead.
bool ApplyTipJarSkin(int skinIndex);
/// Gives it to the player; the jars keep their current skin.
void PurchaseTipJarSkin(int skinIndex);

/// An icon of the jar with about that much in it (0 to 1).
std::string TipJarPicture(TipJarSkinType skin, float fill);
}
