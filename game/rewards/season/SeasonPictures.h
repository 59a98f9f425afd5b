// What the three seasons and their rewards look like in the interface.
#pragma once
#include "engine/ui/Theme.h"
#include "game/foundation/types/SeasonNameType.h"
#include "game/rewards/passes/Prize.h"

namespace Marrowby
{
struct SeasonPassSO;
struct SeasonReward;

struct SeasonStyle
{
    const char *title, *icon;
    Engine::Surface card, ribbon, fill;
    Engine::Colour pale, strong; ///< of the upper track's cards: plain ones, and those with a thing for the store
};
const SeasonStyle& StyleOf(SeasonNameType season);

/// The icon on which a level's number stands: a bauble, a lantern or a heart.
std::string LevelMarkIcon(SeasonNameType season, bool isReached);

PrizeLook PrizeLookOf(const SeasonReward& reward, const SeasonPassSO& pass);
}
