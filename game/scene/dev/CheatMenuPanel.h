#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/BasePanel.h"

namespace Marrowby
{
/// Cash and energy that count in the statistics as earned ones do, and a box of any decoration.
class CheatMenuPanel : public BasePanel
{
public:
    Engine::Node Layout();

protected:
    void Initialize() override;
    void OnActivation() override { Owner()->MoveToFront(); }
    void Update() override;

private:
    Engine::Ref<Engine::Widget> _ordersParent;
};
}
