#pragma once
#include "engine/core/NotBuilt.h"
#include "game/game_ui/UIPanelBaseHandler.h"

namespace Marrowby
{
/// Where the player chooses a tip jar.
class TipJarPanel : public UIPanelBaseHandler
{
public:
    void OnTipJarDataLoaded() { NOT_BUILT("the cards of tip jars"); }
    void OnSeasonPassStatusChanged(bool status) { NOT_BUILT("the season's tip jars"); }
};
}
