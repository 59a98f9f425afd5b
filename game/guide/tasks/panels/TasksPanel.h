/*
 * Keeps one Page of widget references per task panel type, and _shownTab names the page in front,
 * KeyTasks at first. The cards are arranged from a list of TaskView, and a claim starts from the
 * TaskUICard that was clicked. Celebrate takes a reward and the point it comes from. The daily
 * bonus has a panel of its own, which this one is given when it is constructed.
 */
#pragma once
#include "engine/ui/Panel.h"
#include "game/guide/tasks/TasksManager.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
class DailyBanner;
class DailyTasksBonusPanel;
class Feast;
class GoalsBanner;
class PanelBalances;
class TaskUICard;
struct TaskReward;
struct TaskView;

/// The goals of the whole game and the tasks of the day, a tab each. Their rewards are claimed here.
class TasksPanel : public UIPanelBaseHandler
{
public:
    explicit TasksPanel(DailyTasksBonusPanel* bonusRewardPanel);
    Engine::Node Layout();

    void OpenButtonClicked(TaskPanelType type);
    void UpdateTasksList(); ///< the cards stay where they are while one is being claimed

private:
    struct Page
    {
        Engine::Ref<Engine::Toggle> tab;
        Engine::Ref<Engine::Widget> tabPlace, badge, whole, cards;
        Engine::Ref<Engine::Text> badgeText, noTaskTxt;
        Engine::Ref<Engine::ScrollView> scrollRect;
    };
    // The enum's value is the index and isn't checked, so the values have to start at 0, without
    // gaps, and stay below the size of kTaskPanelTypes.
    Page& PageOf(TaskPanelType type) { return _pages[size_t(type)]; }
    Engine::Node TabLayout(TaskPanelType type, const char* term, const char* icon);
    Engine::Node PageLayout(TaskPanelType type, Engine::Node banner);

    void CloseButtonClicked();
    void SwitchToTab(TaskPanelType type);
    void ArrangeCards(const std::vector<TaskView>& tasks);
    std::vector<TaskUICard*> Cards();
    void OnClickedClaim(TaskUICard& card);
    void OnClickedBonusBtn();
    void ClaimBonus();
    void Celebrate(const TaskReward& reward, const glm::vec2& from);

    Page _pages[std::size(kTaskPanelTypes)];
    TaskPanelType _shownTab = TaskPanelType::KeyTasks;
    Engine::Ref<Engine::Widget> _mainContent, _dividerRT;
    Engine::Ref<GoalsBanner> _goalsBanner;
    Engine::Ref<DailyBanner> _dailyBanner;
    Engine::Ref<PanelBalances> _balances;
    Engine::Ref<Feast> _feast;
    const Engine::Ref<DailyTasksBonusPanel> _bonusRewardPanel;
};
}
