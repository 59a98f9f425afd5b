/*
 * Draws the pass as a scrolling row of columns, one for each level with a card for each tier,
 * under a bar that shows how far the store has come. Opening rebuilds the columns, asks the
 * manager for the level last seen, and moves the view, the bar and the lock from there to the
 * present level; the first opening shows a tour back from the last column instead. The bar, the
 * lock and the scroll distance all rest on the same column pitch and have to change together.
 */
#include "game/rewards/passes/MSPPanel.h"
#include "engine/text/Texts.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/kit/Panels.h"
#include "game/kit/SoundManager.h"
#include "game/rewards/passes/MSPManager.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
struct TierLook { MSPSubType tier; const char *icon, *term; Colour colour; };

// From the top.
constexpr TierLook kTierLooks[] = {{MSPSubType::Elite, "👑", "PassCrown", 0xE6D8FF},
                                   {MSPSubType::Pro, "🏅", "PassMedal", 0xCFE9FF},
                                   {MSPSubType::Free, "🎁", "PassGift", 0xFFFFFF}};

constexpr glm::vec2 kTierCard{218, 214};
constexpr float kColumnPitch = 238, kTierGap = 14, kStarRow = 100;
constexpr float kSecondsALevel = 0.5f, kSecondsALevelOfTour = 0.1f, kBeforeMoving = 0.5f;

Node TierHead(const TierLook& look)
{
    return Overlay{.width = 150, .height = kTierCard.y}(
        Patch{.look = Surface::Gift, .colour = look.colour},
        Column{.gap = 6}(Icon{.icon = look.icon, .size = 84}, Label{.term = look.term, .role = TextRole::Chip}));
}
}

Node MSPPanel::Layout()
{
    return Frame("👑", "ManagersPass", Row{.width = kFill, .height = kFill, .gap = 14}(
        Column{.gap = kTierGap}(
            Column{.width = 150, .height = kStarRow}(Label{.term = "PassStoreLevel", .role = TextRole::Label, .wrap = true}),
            Each(kTierLooks, TierHead)),
        ScrollRow{.height = kFill, .as = &_content, .view = &_scrollView}));
}

void MSPPanel::ShowMainPanelIfPassIsActive()
{
    MSPManager& pass = MSPManager::Get();
    if (!pass.IsPassActive() || Panels::IsAnyPanelActive()) return;
    OpenPanel();
    // Puts out the sign on the HUD while the panel is open; closing asks again whether something
    // is left.
    MSPManager::onSomethingToClaim.Raise(false);
    SpawnLevelRewardHolders();
    ShowNextDecor();

    // The store may have outgrown the rows: at level 14 with 10 rows the bar stands at 10.
    const int level = std::min(Prefs::UserLevel(), pass.LevelCount());
    const std::optional<int> before = pass.ObserveLevel();
    // From level 4 to level 7 it takes 1.5 seconds. Without an earlier level the difference is 0.
    const float seconds = float(level - before.value_or(level)) * kSecondsALevel;
    ShowProgress(float(level));
    // Set before the routines start, because AnimateScroll takes the place where the view stands
    // as its target.
    _scrollView->SetDistance(DistanceOf(level));
    if (!before && pass.LevelCount() > 1) // the first time, past all that there is to win
        StartRoutine(AnimateScroll(DistanceOf(pass.LevelCount()), float(pass.LevelCount() - 1) * kSecondsALevelOfTour));
    // Past this line there is an earlier level, since without one the seconds are 0. A level last
    // seen beyond the rows gives a negative number and also ends here.
    if (seconds <= 0) return;
    StartRoutine(AnimateScroll(DistanceOf(*before), seconds));
    StartRoutine(AnimateLockHolder(*before, seconds));
}

void MSPPanel::CloseButtonClicked()
{
    PassPanel::CloseButtonClicked();
    StopAllRoutines(); // it may open again before it is switched off
    Tween::StopAll(this);
    MSPManager::Get().UpdateNotificationDot();
}

void MSPPanel::OnDisable()
{
    Tween::StopAll(this);
    // Nothing is lost, as each opening builds the columns anew.
    if (_content) _content->Clear();
}

// The columns

void MSPPanel::SpawnLevelRewardHolders()
{
    const int levels = MSPManager::Get().LevelCount();
    Node columns = Row{};
    for (int level = 1; level <= levels; ++level) columns->Put(LevelColumn(level));
    _content->Clear();
    _content->Put(Overlay{}(
        At{kTop, {0, 17 - kStarRow / 2}}(Bar{.width = kColumnPitch * float(levels), .track = Surface::GiftTaken, .as = &_progressFill}),
        std::move(columns),
        At{kTopLeft}(Icon{.icon = "🔒", .size = 48, .as = &_lock})));
}

Node MSPPanel::LevelColumn(int level)
{
    Node column = Column{.width = kColumnPitch, .gap = kTierGap}(Overlay{.height = kStarRow}(
        Icon{.icon = level <= Prefs::UserLevel() ? "⭐" : "grey:⭐", .size = kStarRow},
        At{kMiddle, {0, -5}}(Label{.term = fmt::format("<size=70%>{}", level), .role = TextRole::Floating})));
    // Each card gets a place of its own, so that a claim can replace that card without rebuilding
    // the column.
    for (const TierLook& look : kTierLooks) ShowReward(level, look.tier, column->Put(Overlay{}));
    return column;
}

// Also refills a place after a claim. The card keeps the pointer to its place for the press, which
// holds because the card lives inside it.
void MSPPanel::ShowReward(int level, MSPSubType tier, Widget* place)
{
    using enum PrizeState;
    const MSPManager& pass = MSPManager::Get();
    place->Clear();
    place->Put(PrizeCard{.prize = pass.RewardOf(level, tier),
                         .state = pass.IsClaimed(level, tier) ? Taken : pass.CanClaim(level, tier) ? Ready : Coming,
                         .name = fmt::format("{} {}", tier, level),
                         .press = {this, &MSPPanel::ClaimButtonClicked, level, tier, place},
                         .size = kTierCard,
                         .colour = std::ranges::find(kTierLooks, tier, &TierLook::tier)->colour,
                         .pile = int(tier) + 1});
}

void MSPPanel::ClaimButtonClicked(int level, MSPSubType tier, Widget* place)
{
    MSPManager& pass = MSPManager::Get();
    // Taken and coming cards can be pressed as well; the manager refuses them here.
    if (!pass.ClaimReward(level, tier)) return;
    SoundManager::Get().PlaySound(SoundType::SeasonPassClaim, hapticForce::Light);
    ShowReward(level, tier, place);
    Celebrate(pass.RewardOf(level, tier), *place);
}

void MSPPanel::ShowNextDecor()
{
    const MSPManager& pass = MSPManager::Get();
    // The nearest level wins, and within it the highest tier. Levels already reached are passed
    // over, even if their things are not yet claimed.
    for (int level = Prefs::UserLevel() + 1; level <= pass.LevelCount(); ++level)
        for (const TierLook& look : kTierLooks)
            if (const Prize prize = pass.RewardOf(level, look.tier); prize.IsThing())
                return SetNote(prize.Picture(),
                               LiveTerm("PassNextThing", {{"NAME", LiveTerm(prize.Name())}, {"VALUE", std::to_string(level)}}));
    SetNote("", "");
}

// How far the store has come

/// One lock, at the first level to come, stands for all.
void MSPPanel::ShowProgress(float level)
{
    const float levels = float(MSPManager::Get().LevelCount());
    // The bar is as wide as all columns, so 4 of 10 levels fill it to the right edge of the fourth
    // column.
    _progressFill->SetFill(level / levels);
    _lock->SetActive(level < levels);
    // The level may be a fraction while the bar moves. At 4 the lock is at 238 * 4.5 + 16 = 1087,
    // just right of the middle of the fifth column.
    _lock->SetOffset({kColumnPitch * (level + 0.5f) + 16, 48 - kStarRow});
}

// Brings the middle of the column to the middle of the view: level 5 in a view 1000 wide gives
// 1071 - 500 = 571. For the first levels the result can be negative.
float MSPPanel::DistanceOf(int level) const { return kColumnPitch * (float(level) - 0.5f) - _scrollView->Size().x / 2; }

/// To where the view stands now. A player who scrolls meanwhile takes over.
Routine MSPPanel::AnimateScroll(float from, float seconds)
{
    const float to = _scrollView->Distance();
    _scrollView->SetDistance(from);
    // Read back, because the view may settle on another distance than the one asked for, and the
    // loop compares with what it reports.
    from = _scrollView->Distance();
    // The time starts below zero, and the clamp holds the view still for that half second. A
    // distance other than the one left by the last pass means that something else has scrolled,
    // which ends the loop. The time is raised before it is used, so the last pass reaches the
    // target exactly.
    for (float time = -kBeforeMoving, left = from; time < seconds && _scrollView->Distance() == left;)
    {
        time += Time::Delta();
        _scrollView->SetDistance(glm::mix(from, to, Ease::InOutSine(std::clamp(time / seconds, 0.f, 1.f))));
        left = _scrollView->Distance();
        co_await NextFrame();
    }
}

Routine MSPPanel::AnimateLockHolder(int from, float seconds)
{
    constexpr float kPop = 0.25f;
    const int to = std::min(Prefs::UserLevel(), MSPManager::Get().LevelCount());
    ShowProgress(float(from));
    // The lock shrinks away before the bar moves and grows back at its new place, so it isn't seen
    // sliding across the columns.
    co_await Tween::Scale(_lock.Get(), 0, kPop, {.delay = kBeforeMoving});
    co_await Tween::Value(this, float(from), float(to), seconds, [this](float level) { ShowProgress(level); });
    Tween::Scale(_lock.Get(), 1, kPop, {.ease = Ease::OutBack});
}
}
