#pragma once
#include "engine/core/NotBuilt.h"
#include "game/game_ui/UIPanelBaseHandler.h"

namespace Marrowby
{
/// Offers some of a currency when the player has too little.
class OutOffResourceHandler : public UIPanelBaseHandler
{
public:
    void ShowPanel(float cost) { NOT_BUILT("the offer of missing energy"); }
};
}
