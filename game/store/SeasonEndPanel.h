#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
/// Tells what the season's last products were sold for.
class SeasonEndPanel : public UIPanelBaseHandler
{
public:
    Engine::Node Layout();
    void Show(float amount); ///< as soon as the player sees the store and stands at no till

private:
    void OpenWhenPlayerIsFree();

    Engine::Ref<Engine::Text> _amount;
};
}
