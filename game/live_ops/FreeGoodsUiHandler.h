#pragma once
#include "engine/core/NotBuilt.h"
#include "game/game_ui/UIPanelBaseHandler.h"

namespace Marrowby
{
/// Where the player takes the day's free goods.
class FreeGoodsUiHandler : public UIPanelBaseHandler
{
public:
    void CallOpenPanel() { NOT_BUILT("the panel of free goods"); }
};
}
