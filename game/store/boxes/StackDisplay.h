#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
enum class ItemType : int32_t;

struct StackItemDisplay
{
    ItemType type;
    uint8_t count; ///< of boxes
};

/// Shows how many boxes the player is carrying if there are several, and lists their products if these differ.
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
