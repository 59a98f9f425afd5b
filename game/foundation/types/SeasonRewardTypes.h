#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// The two tracks of a season.
ENGINE_ENUM(SeasonRewardCategory, Free, Premium);

ENGINE_ENUM(SeasonRewardType,
            Energy, Cash, FloorDecor, WallDecor, TipJar, Exterior, SeasonalGoods, Wallpaper, Tile, RackDesign, Arcade, Buff);
}
