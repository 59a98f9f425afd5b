/*
 * Builds and refreshes the banners above the task cards: one counts the goals reached, the other
 * tracks the day's tasks towards the bonus. Layout creates the parts and stores references to
 * them, so it has to run before UpdateContent, which reads the managers and changes those parts.
 * The countdown runs apart from this, in the daily banner's Update.
 */
#include "game/guide/tasks/panels/TaskBanners.h"
#include "engine/tween/Tween.h"
#include "game/foundation/CalendarDay.h"
#include "game/foundation/prefs/TaskPrefs.h"
#include "game/guide/DailyTasksManager.h"
#include "game/guide/KeyTasksManager.h"
#include "game/kit/Burst.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kBannerHeight = 164, kBannerPicture = 132;

Node BannerShine(Ref<Widget>* as = nullptr)
{
    constexpr float kBeyondPicture = 1.6f;
    Node shine = Overlay{.as = as}(Rays(kBannerPicture, 0xFFFFFF));
    shine->SetLocalScale(kBeyondPicture);
    return shine;
}

// 3725 seconds give 01:02:05. From one hour down, 3600 seconds included, the text turns red.
std::string CountdownText(int seconds)
{
    constexpr int kHour = 3600;
    const std::string text = fmt::format("{:02}:{:02}:{:02}", seconds / kHour, seconds / 60 % 60, seconds % 60);
    return seconds <= kHour ? "<color=#E04A3C>" + text + "</color>" : text;
}
}

Node GoalsBanner::Layout()
{
    return Row{.look = Surface::Offer, .height = kBannerHeight, .gap = 26, .padX = 34}(
        Overlay{}(BannerShine(), Icon{.icon = "🏆", .size = 116}),
        Column{.width = kFill, .gap = 10, .align = Align::Start}(
            Label{.term = "GoalsReached", .role = TextRole::Heading, .as = &_reached},
            Bar{.width = kFill, .look = Surface::FillGood, .track = Surface::TrackLight, .as = &_bar}),
        Label{.term = "GoalsToGo", .role = TextRole::Label, .tint = Tint::Ink, .as = &_toGo});
}

void GoalsBanner::UpdateContent()
{
    const auto [reached, toGo] = KeyTasksManager::Get().CountGoals();
    _reached->SetTerm(reached == 0 ? "GoalsReachedNone" : reached == 1 ? "GoalsReachedOne" : "GoalsReached");
    _reached->SetParameter("VALUE", std::to_string(reached));
    _toGo->SetParameter("VALUE", std::to_string(toGo));
    _toGo->SetActive(toGo > 0);
    // With no goals at all the divisor becomes 1, so the bar is empty instead of 0 / 0. With 3
    // reached and 9 to go it is filled to 0.25.
    _bar->SetFill(float(reached) / float(std::max(reached + toGo, 1)));
}

Node DailyBanner::Layout()
{
    constexpr float kWay = 620;
    Node button = PushButton{.term = "OpenDailyBonus", .press = _onClickedBonusBtn, .width = 420, .as = &_bonusBtn};
    // Started once and repeated forever; UpdateContent merely shows or hides the button.
    Tween::Scale(button.get(), 1.05f, 0.5f, {.ease = Ease::InOutSine, .repeat = TweenSettings::kForever, .backAndForth = true});
    return Row{.look = Surface::Offer, .height = kBannerHeight, .gap = 24, .padX = 34}(
        Column{.width = kFill, .align = Align::Start}(
            Label{.term = "", .role = TextRole::Heading, .as = &_heading},
            Row{.gap = 8}(Icon{.icon = "⏳", .size = 34},
                          Label{.term = "NewTasksIn", .role = TextRole::Label, .tint = Tint::Ink, .as = &_timerTxt})),
        Overlay{.width = kWay, .as = &_way}(
            Bar{.width = kWay, .look = Surface::FillGood, .track = Surface::TrackLight, .height = 30, .as = &_bonusFillBar},
            Row{.width = kWay, .as = &_stars}),
        std::move(button),
        Overlay{.width = kBannerPicture, .height = kBannerPicture}(
            BannerShine(&_bonusIconShine), Floating(Icon{.icon = "🎁", .size = 116}),
            At{kBottom, {0, -10}}(Row{.look = Surface::Pill, .height = 46, .padX = 14, .as = &_bonusTag}(
                Label{.term = "DailyBonusAmount", .role = TextRole::HudSmall, .as = &_bonusAmount})),
            At{kBottomRight}(
                Row{.look = Surface::FillGood, .width = 60, .height = 60, .as = &_bonusTick}(Icon{.icon = "tick", .size = 38}))));
}

void DailyBanner::UpdateContent()
{
    using enum BonusRewardBtnState;
    const DailyTasksManager& tasks = DailyTasksManager::Get();
    const BonusRewardBtnState state = tasks.BonusState();
    // The target is the number of the day's cards, while the count comes from the saved progress.
    const int target = int(tasks.ShownTasks().size()), count = Prefs::DailyTaskBonusCount();
    _heading->SetTerm(state == Locked ? "DailyBonusLocked" : state == Unlocked ? "DailyBonusUnlocked" : "DailyBonusTaken");
    _heading->SetParameter("VALUE", std::to_string(target - count));
    _stars->Clear();
    for (int i = 0; i < target; ++i) _stars->Put(Column{.width = kFill}(Icon{.icon = i < count ? "⭐" : "grey:⭐", .size = 84}));
    // The stars share the width equally, so the middle of star n lies at (n - 0.5) / target: 3 of
    // 5 fill the bar to 0.5. A count of 0 would give -0.1 and is raised to 0. Without tasks the
    // bar is full, which also avoids dividing by zero.
    _bonusFillBar->SetFill(count >= target ? 1 : std::max(0.0f, (float(count) - 0.5f) / float(target))); // up to the last lit star

    // The button takes the place of the bar and its stars while the bonus waits; once it is
    // claimed they come back, with a tick on the present.
    _way->SetActive(state != Unlocked);
    _bonusBtn->SetActive(state == Unlocked);
    _bonusIconShine->SetActive(state == Unlocked);
    _bonusTick->SetActive(state == Claimed);
    _bonusTag->SetActive(state != Claimed);
    _bonusAmount->SetParameter("VALUE", tasks.Bonus().Text());
}

void DailyBanner::Update()
{
    const int seconds = int(CalendarDay::UntilMidnight().count());
    // The text is rebuilt just when the whole second changes. The initial -1 makes the first call
    // write it.
    if (std::exchange(_shownSeconds, seconds) != seconds) _timerTxt->SetParameter("VALUE", CountdownText(seconds));
}
}
