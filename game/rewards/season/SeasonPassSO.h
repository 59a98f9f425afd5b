#pragma once
#include "game/foundation/DecorType.h"
#include "game/foundation/types/BoxTypes.h"
#include "game/foundation/types/CustomizationType.h"
#include "game/foundation/types/SeasonRewardTypes.h"
#include "game/foundation/types/ShopCustomizationSO.h"

namespace Marrowby
{
enum class ArcadeMachineType : int32_t;
enum class ItemType : int32_t;

/// What one level gives on one track. Its type says which of the other fields count.
struct SeasonReward
{
    SeasonRewardType type = SeasonRewardType::Cash;
    int amount = 1; ///< cash, energy, boxes or minutes
    ItemType item{};
    DecorType decor = DecorType::Tree_Xmas;
    TipJarSkinType skin = TipJarSkinType::TipJar_Default;
    CustomizationType look = CustomizationType::Logo;
    FilmType film = FilmType::None;
    int index = 0;        ///< of the look or the wrap in its table
    bool needsAd = false; ///< on the free track only; it holds up the free rewards behind it
    ENGINE_FIELDS(type, amount, item, decor, skin, look, film, index, needsAd)

    bool IsLook() const;
    bool IsForTheStore() const; ///< it stays there: no currency, goods or boost
    int Cash() const;           ///< what `amount` pays: the table is for a new store, so a grown one gets no less than a present
};

/// The levels of one season. Row 0 is level 1.
struct SeasonPassSO
{
    struct Level
    {
        int place = -1; ///< by which saves know what was claimed
        int xp = 0; ///< at which it begins
        SeasonReward free, premium;
        ENGINE_FIELDS(place, xp, free, premium)
    };

    std::vector<Level> levels;
    int seasonXPMultiplier = 1;
    ArcadeMachineType arcadeMachineType{}; ///< for reaching the last level

    int TotalLevels() const { return int(levels.size()); }
    int XpOf(int level) const { return levels.at(size_t(level - 1)).xp; }
    const SeasonReward& Reward(SeasonRewardCategory track, int row) const;

    /// From content/economy/season_passes.json. `None` has the levels that all seasons share.
    static const SeasonPassSO& Of(SeasonNameType season);
    static void CheckFile(); ///< throws a JsonError when it is wrong
};
}
