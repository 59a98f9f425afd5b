#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
/// All products of the catalogue. A press fills the next shelf that takes the product, or all storage racks.
class ProductCheatPanel : public UIPanelBaseHandler
{
public:
    Engine::Node Layout();
    void Open(bool isStorage);

private:
    Engine::Ref<Engine::Widget> _content;
};
}
