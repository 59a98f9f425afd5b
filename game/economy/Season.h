#pragma once
#include "engine/core/Event.h"
#include "engine/time/Time.h"
#include "game/foundation/types/SeasonNameType.h"

namespace Marrowby
{
enum class TipJarSkinType : int32_t;

/// The current season, which anybody may query. The season pass begins and ends it.
struct Season
{
    static bool IsInSeasonPassLevel();
    static inline Engine::Event<Engine::Time::Moment, SeasonNameType> onRemoteSeason; ///< its end and name; None: there is no new one
    static inline SeasonNameType currentSeasonPassName = SeasonNameType::None;
    static inline Engine::Event<bool> onSeasonStatusChanged; ///< true: one is running and the player takes part
    static inline Engine::Event<> onCustomerServed;
    static inline int customerXpFactor = 1;                       ///< more while a boost lasts
    static inline Engine::Event<TipJarSkinType> onTipJarWanted;   ///< one that a reward grants
};
}
