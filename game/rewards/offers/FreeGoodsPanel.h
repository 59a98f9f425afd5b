#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
struct DailyGoods;

/// The day's free goods, each with the button of its advertisement.
class FreeGoodsPanel : public UIPanelBaseHandler
{
public:
    Engine::Node Layout();
    void Open();
    void SetupUI(const DailyGoods& goods);
    void SetRemainingTime(const std::string& text) { _timerText->SetParameter("VALUE", text); }

private:
    void Close();

    Engine::Ref<Engine::Widget> _cells;
    Engine::Ref<Engine::Text> _dayCountText, _timerText;
};
}
