#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
/// Tells what the season's last products were sold for, and which of its rewards came by themselves.
class SeasonEndPanel : public UIPanelBaseHandler
{
public:
    struct Gift { std::string icon, name, amount; };

    Engine::Node Layout();
    // Each comes as soon as the player sees the store and stands at no till, or is added to what is to be told already.
    void Show(float amount);
    void ShowRewards(const std::vector<Gift>& gifts);

private:
    void OpenSoon();
    void OpenWhenPlayerIsFree();
    void Forget();

    Engine::Ref<Engine::Text> _amount;
    Engine::Ref<Engine::Widget> _sale, _rewards, _gifts;
};
}
