#pragma once
#include "engine/core/NotBuilt.h"
#include "game/game_ui/UIPanelBaseHandler.h"

namespace Marrowby
{
/// Where the player chooses a tip jar and takes the tips.
class TipJarPanelImproved : public UIPanelBaseHandler
{
public:
    void OnTipJarDataLoaded() { NOT_BUILT("the cards of tip jars"); }
};
}
