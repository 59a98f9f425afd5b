#pragma once
#include "engine/ui/Panel.h"
#include "game/game_ui/BasePanel.h"

namespace Marrowby
{
/// Cash and energy that count in the statistics as earned ones do, and a box of any decoration.
class CheatMenuPanel : public BasePanel
{
public:
    Engine::Node Layout();
    void Open() { OpenButtonClicked(); }

protected:
    void Initialize() override;
    void Update() override;

private:
    Engine::Ref<Engine::Widget> _ordersParent;
};
}
