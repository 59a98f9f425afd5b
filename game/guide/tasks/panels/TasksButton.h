#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
class HudIcon;

/// Opens the tasks. While rewards wait it shows how many.
class TasksButton : public Engine::Component
{
public:
    Engine::Node Layout();

    void SetShown(bool shown);
    void SetNotificationIcon(int rewards);

private:
    Engine::Ref<HudIcon> _icon;
};
}
