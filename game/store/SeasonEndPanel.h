#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
/// Shows what the season's last products were sold for, and which of its rewards were given automatically.
class SeasonEndPanel : public UIPanelBaseHandler
{
public:
    struct Gift { std::string icon, name, amount; };

    Engine::Node Layout();
    // Each appears as soon as the player sees the store and isn't at a till, or is added to what is already waiting to be shown.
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
