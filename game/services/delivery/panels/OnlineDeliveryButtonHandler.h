#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
class HudIcon;

/// The HUD's icon for the next courier. It opens the panel that calls him at once.
class OnlineDeliveryButtonHandler : public Engine::Component
{
public:
    Engine::Node Layout();
    void SetShown(bool isShown);
    void ShowTime(const std::string& time, float progress);

private:
    Engine::Ref<HudIcon> _icon;
};
}
