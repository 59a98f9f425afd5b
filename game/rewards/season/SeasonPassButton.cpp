/*
 * Keeps the season's HUD icon up to date by asking SeasonPassManager on each update instead of
 * listening to its events. Update first puts the icon into the HUD's row or takes it out, then
 * sets picture, time, news and ring while it is shown.
 */
#include "game/rewards/season/SeasonPassButton.h"
#include "game/foundation/prefs/RewardPrefs.h"
#include "game/kit/HUDButtonHolder.h"
#include "game/kit/HudIcon.h"
#include "game/kit/hands/Hands.h"
#include "game/rewards/season/SeasonPassManager.h"
#include "game/rewards/season/SeasonPassPanelHandler.h"
#include "game/rewards/season/SeasonPictures.h"

namespace Marrowby
{
using namespace Engine;

SeasonPassButton::SeasonPassButton(SeasonPassPanelHandler* panel) : _panel(panel) {}

Node SeasonPassButton::Layout()
{
    Node icon = Made<HudIcon>(HudIcon::Setup{"Season", "🎄", {this, &SeasonPassButton::Press}, Key::N, "N"});
    // Starts inactive because SetSeasonButton takes the active flag as the sign that the icon is
    // in the row.
    icon->SetActive(false);
    _icon = icon->Get<HudIcon>();
    return icon;
}

void SeasonPassButton::Update()
{
    constexpr std::chrono::hours kShort{48};
    const SeasonPassManager& season = SeasonPassManager::Get();
    // The manager's flag also holds while the store's level is too low; the stored one doesn't.
    const bool isShown = season.seasonPassIsActive && Prefs::SeasonPassActive();
    SetSeasonButton(isShown);
    if (!isShown) return;
    _icon->Picture().SetPicture(StyleOf(season.currentSeasonPassName).icon);
    _icon->SetTime(season.RemainingTime() < kShort ? season.RemainingTimeText() : "");
    _icon->SetNews(season.IsAnyRewardUnclaimed() ? "!" : "");
    FillRing();
}

void SeasonPassButton::SetSeasonButton(bool isShown)
{
    Widget* icon = WidgetOf(_icon.Get());
    if (isShown == icon->IsActive()) return;
    if (isShown) HUDButtonHolder::Instance()->AddButtonToHorizontalGrid(icon, HudRowPlace::Season);
    else HUDButtonHolder::Instance()->RemoveButtonFromHorizontalGrid(icon);
}

void SeasonPassButton::FillRing()
{
    constexpr float kTurnsASecond = 1;
    const SeasonPassManager& season = SeasonPassManager::Get();
    // The first showing, or a new season with a lower level, takes over the level without playing
    // the ones before.
    if (_shownLevel == 0 || _shownLevel > season.Level()) _shownLevel = season.Level();
    const bool isBehind = _shownLevel < season.Level();
    // With level 3 shown and level 5 reached, the ring fills up twice, then climbs to the real
    // progress.
    _shownProgress = std::min(_shownProgress + kTurnsASecond * Time::Delta(), isBehind ? 1 : season.LevelProgress());
    _icon->SetProgress(_shownProgress);
    if (!isBehind || _shownProgress < 1) return;
    ++_shownLevel;
    _shownProgress = 0;
}

void SeasonPassButton::Press()
{
    Hands::Get().RackCancelPlaceClicked();
    _panel->Open();
}
}
