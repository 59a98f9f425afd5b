#pragma once
#include "engine/ui/Panel.h"
#include "game/foundation/types/ItemType.h"

namespace Marrowby
{
struct StackItemDisplay
{
    ItemType type;
    uint8_t count; ///< of boxes
};

/// Says how many boxes the player carries when they are several, and lists their products when those differ.
class StackDisplay : public Engine::Component
{
public:
    Engine::Node Layout();

    void UpdateStackDisplayer(const std::vector<StackItemDisplay>& stackItemDisplays);

private:
    Engine::Ref<Engine::Widget> _stackCountHolder, _stackItems;
    Engine::Ref<Engine::Text> _stackCountText;
};
}
