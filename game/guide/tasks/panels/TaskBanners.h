// What the tasks of a tab lead to, shown above their cards.
#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// A trophy, and how many of all goals are reached.
class GoalsBanner : public Engine::Component
{
public:
    Engine::Node Layout();
    void UpdateContent();

private:
    Engine::Ref<Engine::Text> _reached, _toGo;
    Engine::Ref<Engine::Image> _bar;
};

/// A star for each task of the day on the way to the bonus, and the time until the next day's.
class DailyBanner : public Engine::Component
{
public:
    explicit DailyBanner(Engine::Action onClickedBonusBtn) : _onClickedBonusBtn(std::move(onClickedBonusBtn)) {}
    Engine::Node Layout();
    void UpdateContent();

protected:
    void Update() override;

private:
    const Engine::Action _onClickedBonusBtn;
    Engine::Ref<Engine::Text> _heading, _timerTxt, _bonusAmount;
    Engine::Ref<Engine::Image> _bonusFillBar;
    Engine::Ref<Engine::Widget> _way, _stars, _bonusIconShine, _bonusTag, _bonusTick;
    Engine::Ref<Engine::Button> _bonusBtn;
    int _shownSeconds = -1;
};
}
