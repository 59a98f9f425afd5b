#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// The one card that says how many refills are left, above the tag that the player is looking at.
class AutoRefillInfo : public Engine::Component
{
public:
    Engine::Node Layout();

    void AttachTo(Engine::Object* tag, const std::string& itemIcon);
    void SetRemainingCount(int totalCount, int usedCount);
    void ShowAutoRefillInfo(bool show);

private:
    Engine::Ref<Engine::WorldPin> _pin;
    Engine::Ref<Engine::Image> _itemIcon, _remainingFill;
    Engine::Ref<Engine::Text> _remainingCount;
};
}
