/*
 * Polls the season's state each frame and makes its HUD button match. Update first settles whether
 * the button belongs in the row and stops there while it is hidden; otherwise it refreshes
 * picture, text, ring and badge. The helpers for the row and the badge compare the wanted state
 * with a widget's active flag, so they act only on a change. A press opens the panel or, while the
 * pass is locked, a speech bubble, by the same preference that greys the icon.
 */
#include "game/live_ops/season/SeasonPassButton.h"
#include "engine/tween/Tween.h"
#include "game/foundation/Prefs.h"
#include "game/game_ui/Burst.h"
#include "game/game_ui/HUDButtonHolder.h"
#include "game/game_ui/KeyShortcut.h"
#include "game/game_ui/UIManager.h"
#include "game/live_ops/season/SeasonPassManager.h"
#include "game/live_ops/season/SeasonPassPanelHandler.h"
#include "game/live_ops/season/SeasonPictures.h"
#include "game/player/InteractionSystem.h"
#include "game/store_world/BuildPanel.h"
#include "game/tutorial_tasks/AlertSystem.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
// Relies on the order of AlertName: steps declared before MoveAround hold the button back. With no
// active alert this is false and the button may show.
bool IsLearningToLook()
{
    const std::optional<AlertName> step = AlertSystem::Get().activeAlert;
    return step && *step < AlertName::MoveAround;
}
}

SeasonPassButton::SeasonPassButton(SeasonPassPanelHandler* panel) : _panel(panel) {}

Node SeasonPassButton::Layout()
{
    constexpr float kRing = 132;
    Node button = RoundButton{.name = "Season", .icon = "", .press = {this, &SeasonPassButton::Press}, .as = &_button, .badge = &_badge};
    button->Add<KeyShortcut>(Key::N, "N", At{kTopLeft, {-20, 16}});
    Node whole = Overlay{.width = kRing, .height = kRing, .shown = false, .as = &_whole}(
        Column{.shown = false, .as = &_shine}(Rays(kRing, {0xFFB52E, 0.9f})),
        Dial{.size = kRing, .as = &_ring},
        std::move(button),
        At{kBottom, {0, -16}}(Row{.look = Surface::Pill, .height = 40, .padX = 10}(
            Label{.term = "", .role = TextRole::HudSmall, .as = &_time})),
        At{kLeft, {-kRing, 0}}(Overlay{.width = kRing, .height = kRing, .shown = false, .as = &_bubble}(
            Row{.look = Surface::Speech, .width = kFill, .padX = 12, .padY = 12}(
                Label{.term = "SeasonOpensAt", .role = TextRole::Small, .tint = Tint::Ink, .wrap = true}))));
    whole->SetOffset({0, 16});    // its button is level with those that have no ring
    _shine->SetLocalScale(1.75f); // a larger one would be made to fit
    return whole;
}

void SeasonPassButton::Start()
{
    constexpr double kWagEvery = 3.7; // seconds
    Repeat("Wag", kWagEvery, kWagEvery, [this] {
        // The timer runs on without a badge; the check is made anew at each beat, so the wagging
        // needs no stopping.
        if (_badge->IsActive()) Tween::PunchRotation(_button->Icon(), {0, 0, 9}, 0.7f, {.frequency = 5}); });
}

void SeasonPassButton::Update()
{
    const SeasonPassManager& season = SeasonPassManager::Get();
    SetSeasonButton(season.seasonPassIsActive && !IsLearningToLook());
    if (!_whole->IsActive()) return;

    const bool isUnlocked = Prefs::SeasonPassActive();
    _button->Icon()->SetPicture(StyleOf(season.currentSeasonPassName).icon);
    _button->Icon()->SetGrey(!isUnlocked);
    if (isUnlocked) _time->SetText(season.RemainingTimeText());
    else _time->SetTerm("SeasonLocked");
    if (isUnlocked) FillRing();
    ActivateExclamationAndShine(season.IsAnyRewardUnclaimed());
}

void SeasonPassButton::SetSeasonButton(bool isShown)
{
    // Nothing here switches _whole after Layout has hidden it. The holder's calls must do so, or
    // this test would let the button be added again every frame.
    if (isShown == _whole->IsActive()) return;
    if (isShown) HUDButtonHolder::Instance()->AddButtonToHorizontalGrid(_whole.Get(), HudRowPlace::Season);
    else HUDButtonHolder::Instance()->RemoveButtonFromHorizontalGrid(_whole.Get());
}

// Lets the ring catch up one level at a time. With level 3 shown, level 5 reached and the ring at
// 0.4, it closes in 0.6 seconds, starts from 0 as level 4, makes a whole turn in a second, and
// then climbs to the progress within level 5. A shown level of 0, or one above the real level,
// jumps to the real one without catching up.
void SeasonPassButton::FillRing()
{
    constexpr float kTurnsASecond = 1;
    const SeasonPassManager& season = SeasonPassManager::Get();
    if (_shownLevel == 0 || _shownLevel > season.Level()) _shownLevel = season.Level();
    const bool isBehind = _shownLevel < season.Level();
    // The minimum also pulls the ring back at once when the progress is less than what it shows.
    _ring->SetFill(std::min(_ring->Fill() + kTurnsASecond * Time::Delta(), isBehind ? 1 : season.LevelProgress()));
    if (!isBehind || _ring->Fill() < 1) return;
    ++_shownLevel;
    _ring->SetFill(0);
}

void SeasonPassButton::ActivateExclamationAndShine(bool isWaiting)
{
    // Badge and shine are switched together, so the badge's flag answers for both. Without this
    // return, the badge would shrink to nothing and begin to grow again every frame.
    if (isWaiting == _badge->IsActive()) return;
    _badge->SetActive(isWaiting);
    _shine->SetActive(isWaiting);
    _badge->SetLocalScale(0);
    Tween::Scale(_badge.Get(), 1, 0.5f, {.ease = Ease::OutBack});
}

void SeasonPassButton::Press()
{
    UIManager& hub = UIManager::Get();
    hub.PlayTapSound();
    if (!Prefs::SeasonPassActive()) return ShowLockedBubble();
    if (hub.buildPanel->IsPanelActive()) InteractionSystem::Get().RackCancelPlaceClicked();
    _panel->Open();
}

void SeasonPassButton::ShowLockedBubble()
{
    constexpr double kReadingTime = 1.5; // seconds
    _bubble->SetActive(true);
    _bubble->SetLocalScale(0);
    Tween::Scale(_bubble.Get(), 1, 0.15f);
    // A new press restarts the reading time: pressed again after one second, the bubble goes 2.5
    // seconds after the first press, not 1.5.
    CancelDelayed("HideBubble");
    Delay("HideBubble", kReadingTime, [this] { _bubble->SetActive(false); });
}
}
