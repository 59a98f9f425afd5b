#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// Opens the tasks. While rewards wait it shows how many, shines, and wags now and then.
class TasksButton : public Engine::Component
{
public:
    Engine::Node Layout();

    void SetShown(bool shown);
    void SetNotificationIcon(int rewards);

private:
    void Wag();

    Engine::Ref<Engine::Button> _button;
    Engine::Ref<Engine::Widget> _notificationIcon, _shine;
    Engine::Ref<Engine::Text> _count;
    int _rewards = 0;
};
}
