#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
struct Item;

/// Where the player takes the stand's goods, for energy or for an advertisement.
class FreeGoodsUiHandler : public UIPanelBaseHandler
{
public:
    FreeGoodsUiHandler() : UIPanelBaseHandler(FullScreenType::ControlsUIDisable) {}
    Engine::Node Layout();

    void CallOpenPanel();
    void CallClosePanel();
    void SpawnFreeGoods(bool watchAd);

    // For the stand, whose goods may change while this is open
    void Describe(const Item& item, int units, int energyPrice); ///< 0: only for an advertisement
    void SetTime(std::string text) { _uiTimerText->SetText(std::move(text)); }

private:
    void OnAdWatched(bool success);
    void HandOut();

    Engine::Ref<Engine::Image> _productImage;
    Engine::Ref<Engine::Text> _description, _uiTimerText;
    Engine::Ref<Engine::Button> _energyButton;
};
}
