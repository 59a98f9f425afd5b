#pragma once
#include "engine/ui/Panel.h"
#include "game/guide/tasks/TaskView.h"

namespace Marrowby
{
/// One task of either tab: a ring closes around its picture, then its reward becomes the button.
class TaskUICard : public Engine::Component
{
public:
    // The five cards of a day fill the panel. The goals' are wider, so that the next one peeps in.
    static constexpr float kDailyWidth = 240, kGoalWidth = 268, kHeight = 470;

    TaskUICard(TaskView task, float width, Engine::Call<TaskUICard&> onClickedClaim)
        : _task(std::move(task)), _width(width), _onClickedClaim(std::move(onClickedClaim))
    {
    }
    Engine::Node Layout();

    void UpdateContent(const TaskView& task);
    void OnClaimed(); ///< it turns pale, with a tick, and springs back
    const TaskView& Task() const { return _task; }
    Engine::Widget* ClaimButton() const { return _claimBtn.Get(); } ///< none unless the reward waits

private:
    void Show();
    Engine::Node Picture() const;
    Engine::Node Words() const;
    Engine::Node Foot();

    TaskView _task;
    const float _width;
    const Engine::Call<TaskUICard&> _onClickedClaim;
    Engine::Ref<Engine::Widget> _cardContentRT;
    Engine::Ref<Engine::Button> _claimBtn;
};
}
