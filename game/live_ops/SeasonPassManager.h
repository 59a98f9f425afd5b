#pragma once
#include "engine/core/Event.h"
#include "engine/core/NotBuilt.h"
#include "engine/time/Time.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/live_ops/SeasonNameType.h"

namespace Marrowby
{
enum class TipJarSkinType : int32_t;

/// The season that runs, with its products and rewards.
class SeasonPassManager : public AbstractSingleton<SeasonPassManager>
{
public:
    /// What the remote configuration says: a season and its end, or None. The season starts once all progress is loaded.
    void FetchRemoteConfig(Engine::Time::Moment end, SeasonNameType season);
    void LoadDataFromCloud(); ///< the saved progress is there: resumes a season or ends it

    static inline Engine::Event<bool> onSeasonStatusChanged; ///< one runs or not
    bool IsInSeasonPassLevel() const;
    void ShowSeasonEndPanel();
    void CheckForStartSeason() { NOT_BUILT("a season that begins with a level"); }
    std::string RemainingTimeText() const { NOT_BUILT("the time that a season has left"); return {}; }
    void GrantSeasonPassXP(int xp) { NOT_BUILT("the season's experience"); }
    int SeasonXPMultiplier() const { NOT_BUILT("the season's experience"); return 1; }
    void MoveSeasonPassButtonInside(bool isInside) { NOT_BUILT("the season's button on the HUD"); }
    SeasonNameType currentSeasonPassName = SeasonNameType::None;
    bool seasonPassPanelActive = false; ///< its panel is open

    // The pass opens at the reward that grants this look.
    void ShowExteriorTopInSeasonPass(int index) { NOT_BUILT("a look among the season's rewards"); }
    void ShowExteriorWallInSeasonPass(int index) { NOT_BUILT("a look among the season's rewards"); }
    void ShowInteriorFloorInSeasonPass(int index) { NOT_BUILT("a look among the season's rewards"); }
    void ShowInteriorWallInSeasonPass(int index) { NOT_BUILT("a look among the season's rewards"); }
    void GoToTipJarRewardButton(TipJarSkinType skin) { NOT_BUILT("a look among the season's rewards"); }

protected:
    void OnAwake() override {}
};
}
