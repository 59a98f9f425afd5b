#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// Tells what the season's last products were sold for.
class SeasonEndPanel : public Engine::Component
{
public:
    Engine::Node Layout();
    void Show(float amount);
    void Hide();

private:
    Engine::Ref<Engine::Widget> _card;
    Engine::Ref<Engine::Text> _amount;
};
}
