#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
class HudIcon;

/// The daily chain on the HUD: the next reward, and how many of the day's are reached. It waits for the end of the guided first day.
class DailyRewardsBarHandler : public Engine::Component
{
public:
    explicit DailyRewardsBarHandler(Engine::Action press) : _press(std::move(press)) {}
    Engine::Node Layout();

protected:
    void Start() override;

private:
    Engine::Routine AwaitFirstDay();
    void SetBarsAndImage();

    const Engine::Action _press;
    Engine::Ref<HudIcon> _icon;
};
}
