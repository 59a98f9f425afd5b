#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
class CarryMoreBoxesHandler;

/// Offers to let the player carry several boxes for an advertisement, or to extend that.
class CarryMoreBoxesPanel : public UIPanelBaseHandler
{
public:
    explicit CarryMoreBoxesPanel(CarryMoreBoxesHandler* handler);
    Engine::Node Layout();

    void Open();
    void Close();

private:
    const Engine::Ref<CarryMoreBoxesHandler> _handler;
    Engine::Ref<Engine::Widget> _gains;
};
}
