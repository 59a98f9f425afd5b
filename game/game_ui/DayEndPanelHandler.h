#pragma once
#include "engine/core/NotBuilt.h"
#include "game/game_ui/UIPanelBaseHandler.h"

namespace Marrowby
{
/// Sums the day up and begins the next.
class DayEndPanelHandler : public UIPanelBaseHandler
{
public:
    void DayCompleted() { NOT_BUILT("the summary of the day"); }
};
}
