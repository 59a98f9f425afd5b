/*
 * Runs the tasks' panel: two tabs, each with a banner and a row of cards, and the claims made from
 * them. Opening and switching both go through SwitchToTab, which clears the shown row and has
 * UpdateTasksList fill it from the tab's manager. Later changes use UpdateTasksList too, and
 * ArrangeCards matches the cards on display to the new tasks by number. A claim starts the named
 * delay kClaiming, and while it runs the cards stay where they are, so that the player can see the
 * claimed one.
 */
#include "game/guide/tasks/panels/TasksPanel.h"
#include "engine/tween/Tween.h"
#include "game/guide/DailyTasksManager.h"
#include "game/guide/KeyTasksManager.h"
#include "game/guide/tasks/TasksTutorial.h"
#include "game/guide/tasks/panels/DailyTasksBonusPanel.h"
#include "game/guide/tasks/panels/TaskBanners.h"
#include "game/guide/tasks/panels/TaskUICard.h"
#include "game/kit/Feast.h"
#include "game/kit/SoundManager.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kBetweenTaskCards = 14;
// 5 * 240 + 4 * 14 + 24 = 1280, so the five cards of a day fit side by side.
constexpr float kTasksWidth = 5 * TaskUICard::kDailyWidth + 4 * kBetweenTaskCards + 24; // with the list's room for shadows
constexpr float kClaimedCardRests = 0.9f, kTaskCardGlides = 0.3f; // seconds
constexpr const char* kClaiming = "Claiming";

template <class Part, class... Arguments> Node MadeAs(Ref<Part>& as, Arguments&&... arguments)
{
    Node node = Made<Part>(std::forward<Arguments>(arguments)...);
    as = node->Get<Part>();
    return node;
}
}

TasksPanel::TasksPanel(DailyTasksBonusPanel* bonusRewardPanel) : _bonusRewardPanel(bonusRewardPanel) {}

Node TasksPanel::Layout()
{
    using enum TaskPanelType;
    Node panel = Overlay{.width = kFill, .height = kFill}(
        Card{.title = "Tasks", .icon = "📋", .close = {this, &TasksPanel::CloseButtonClicked}, .width = kTasksWidth + 2 * Theme::kCardPad,
             .gap = 20, .as = &_mainContent}(
            Row{}(Tabs{.width = kFill, .gap = 20}(TabLayout(KeyTasks, "TasksGoals", "🏆"), TabLayout(DailyTasks, "TasksToday", "☀️")),
                  MadeAs(_balances)),
            PageLayout(KeyTasks, MadeAs(_goalsBanner)),
            PageLayout(DailyTasks, MadeAs(_dailyBanner, Action(this, &TasksPanel::OnClickedBonusBtn)))),
        MadeAs(_feast, std::vector<std::string>{"⭐", "✨"}));
    // The divider is a child of the same row as the goals' cards, which is why Cards has to pick
    // out the children that are cards.
    _dividerRT = PageOf(KeyTasks).cards->Put(Column{.look = Surface::Divider, .width = 6, .height = TaskUICard::kHeight - 80});
    return panel;
}

Node TasksPanel::TabLayout(TaskPanelType type, const char* term, const char* icon)
{
    Page& page = PageOf(type);
    return Overlay{.as = &page.tabPlace}(
        Tab{.term = term, .changed = [this, type](bool on) { if (on) SwitchToTab(type); }, .icon = icon, .as = &page.tab},
        At{kTopRight, {14, 18}}(Badge{.as = &page.badgeText, .whole = &page.badge}));
}

Node TasksPanel::PageLayout(TaskPanelType type, Node banner)
{
    Page& page = PageOf(type);
    const Align pack = type == TaskPanelType::DailyTasks ? Align::Center : Align::Start;
    return Column{.gap = 10, .align = Align::Stretch, .as = &page.whole}(
        std::move(banner),
        Overlay{}(ScrollRow{.height = TaskUICard::kHeight + 30, .gap = kBetweenTaskCards, .pack = pack, .as = &page.cards,
                            .view = &page.scrollRect},
                  Label{.term = "NoTasks", .role = TextRole::Heading, .tint = Tint::Soft, .as = &page.noTaskTxt}));
}

// Opening and closing

void TasksPanel::OpenButtonClicked(TaskPanelType type)
{
    TasksTutorial::OnPanelOpened();
    OpenPanel();
    // This sets just the tab buttons. The call below switches the page, and so rebuilds it even
    // when the wanted tab was already on.
    for (const TaskPanelType one : kTaskPanelTypes) PageOf(one).tab->SetOnQuietly(one == type);
    SwitchToTab(type);
}

void TasksPanel::CloseButtonClicked() { ClosePanel(); }

void TasksPanel::SwitchToTab(TaskPanelType type)
{
    _shownTab = type;
    for (const TaskPanelType one : kTaskPanelTypes) PageOf(one).whole->SetActive(one == type);
    // A claim still resting would keep UpdateTasksList from arranging cards, and the row emptied
    // below would stay empty until the delay ended.
    CancelDelayed(kClaiming);
    for (TaskUICard* card : Cards()) card->Owner()->DestroyImmediate(); // otherwise they would glide from where they were last time
    UpdateTasksList();
    PageOf(type).scrollRect->SetPosition(0);
    // Comes after the update, because the new cards and their buttons don't exist before it.
    if (type == TaskPanelType::DailyTasks) TasksTutorial::OnDailyTasksShown(Cards().empty() ? nullptr : Cards().front()->ClaimButton());
}

// The list

void TasksPanel::UpdateTasksList()
{
    for (const TaskPanelType type : kTaskPanelTypes)
    {
        const ITaskPanel& tab = TasksManager::Tab(type);
        const int rewards = tab.WaitingRewards();
        PageOf(type).tabPlace->SetActive(tab.isPanelEnabled);
        PageOf(type).badge->SetActive(rewards > 0);
        PageOf(type).badgeText->SetText(std::to_string(rewards));
    }
    if (_shownTab == TaskPanelType::KeyTasks) _goalsBanner->UpdateContent();
    else _dailyBanner->UpdateContent();
    // Badges and banner are brought up to date even during a claim's rest; the cards wait for its
    // end.
    if (!IsDelayed(kClaiming)) ArrangeCards(TasksManager::Tab(_shownTab).ShownTasks());
}

std::vector<TaskUICard*> TasksPanel::Cards()
{
    const Widget& list = *PageOf(_shownTab).cards;
    std::vector<TaskUICard*> cards;
    for (int i = 0; i < int(list.ChildCount()); ++i)
        if (auto* card = list.Child(i)->Get<TaskUICard>()) cards.push_back(card);
    return cards;
}

/// Cards that stay are kept, because a finger may be on one, and glide to their new places.
void TasksPanel::ArrangeCards(const std::vector<TaskView>& tasks)
{
    struct Kept { TaskUICard* card; float x; };
    std::map<int, Kept> kept;
    // Places are noted before anything is moved or destroyed, as the glides at the end start from
    // them.
    for (TaskUICard* card : Cards()) kept[card->Task().number] = {card, WidgetOf(card)->Centre().x};
    std::erase_if(kept, [&](const auto& entry) {
        const bool isGone = std::ranges::count(tasks, entry.first, &TaskView::number) == 0;
        if (isGone) entry.second.card->Owner()->DestroyImmediate();
        return isGone; });

    Page& page = PageOf(_shownTab);
    const float width = _shownTab == TaskPanelType::KeyTasks ? TaskUICard::kGoalWidth : TaskUICard::kDailyWidth;
    // Kept cards are moved and new ones added in the order of the tasks, so the row ends up in
    // that order. The divider follows each mechanic task and so comes to rest behind the last of
    // them.
    for (const TaskView& task : tasks)
    {
        if (const auto old = kept.find(task.number); old != kept.end())
        {
            old->second.card->UpdateContent(task);
            old->second.card->Owner()->MoveToFront();
        }
        else page.cards->Put(Made<TaskUICard>(task, width, [this](TaskUICard& card) { OnClickedClaim(card); }));
        if (task.isMechanic) _dividerRT->MoveToFront();
    }
    // Shown just between two groups: it is hidden if all tasks are mechanic ones or none is.
    _dividerRT->SetActive(!tasks.empty() && tasks.front().isMechanic && !tasks.back().isMechanic);
    const bool hasMoreToCome = _shownTab != TaskPanelType::KeyTasks || KeyTasksManager::Get().CountGoals().toGo > 0;
    page.noTaskTxt->SetTerm(hasMoreToCome ? "NoTasks" : "AllGoalsReached");
    page.noTaskTxt->SetActive(tasks.empty());

    // A card that stood at 500 and now has its place at 246 has moved by -254. Its offset is
    // raised by 254, so it still appears at 500, and then glides to 0. An earlier glide is stopped
    // first, because both would change the same offset.
    for (const auto& [number, old] : kept)
    {
        Widget* card = WidgetOf(old.card);
        const float moved = card->Centre().x - old.x;
        if (std::abs(moved) < 1) continue;
        Tween::StopAll(card);
        card->SetOffset(card->Offset() - glm::vec2(moved, 0));
        Tween::Offset(card, {0, 0}, kTaskCardGlides, {.ease = Ease::OutCubic});
    }
}

// Rewards

void TasksPanel::OnClickedClaim(TaskUICard& card)
{
    // Each claim restarts the rest of 0.9 seconds, so several in a row are cleared away together.
    // The delay is set before the claim, so an update that arrives during it leaves the card in
    // place, and after a refused claim it still refreshes the list.
    CancelDelayed(kClaiming);
    Delay(kClaiming, kClaimedCardRests, [this] { UpdateTasksList(); });
    if (!TasksManager::Tab(_shownTab).ClaimTask(card.Task().number)) return;
    Celebrate(card.Task().reward, WidgetOf(&card)->Centre());
    card.OnClaimed();
}

void TasksPanel::OnClickedBonusBtn()
{
    _mainContent->SetActive(false);
    _bonusRewardPanel->Show({this, &TasksPanel::ClaimBonus});
}

void TasksPanel::ClaimBonus()
{
    _mainContent->SetActive(true); // before the balance changes, so that it counts up
    DailyTasksManager& tasks = DailyTasksManager::Get();
    if (tasks.ClaimBonus()) Celebrate(tasks.Bonus(), _mainContent->Centre());
}

void TasksPanel::Celebrate(const TaskReward& reward, const glm::vec2& from)
{
    using enum TaskReward::Currency;
    SoundManager::Get().PlaySound(SoundType::Alert_Completed, hapticForce::Light);
    // Xp has no counter here, so the feast gets a null one.
    Widget* counter = reward.currency == Cash ? _balances->Cash() : reward.currency == Energy ? _balances->Energy() : nullptr;
    _feast->Celebrate(reward.Icon(), from, counter);
}
}
