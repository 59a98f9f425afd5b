#pragma once
#include "game/kit/UIPanelBaseHandler.h"
#include "game/ordering/ProductAdButton.h"

namespace Marrowby
{
enum class ItemType : int32_t;

/// Where the player sets what a product costs in the store. Up to the market price this is free; above that, it costs energy.
///
/// It sits low and doesn't dim the scene, so that the tag stays in sight. Left and right step the price, Enter sets it.
class PriceChangePanel : public UIPanelBaseHandler
{
public:
    PriceChangePanel() : UIPanelBaseHandler(FullScreenType::ControlsUIDisable) {}
    Engine::Node Layout();

    void ShowPriceChangePanel(ItemType itemType);

    void PriceChangeValueChange(float value);
    void PriceChangePlusClicked() { Step(1); }
    void PriceChangeMinusClicked() { Step(-1); }
    void ConfirmSalePriceClicked();
    void ChangeSalePriceWithRewardedAd();
    void CloseWithoutConfirming();

protected:
    void Update() override;

private:
    Engine::Node Scale();
    void PlaceMarks();
    void Step(int direction);
    void OnPriceChangeUp();
    void Choose(float price);
    void ShowPrice();
    void UpdateRewardedAdButton();
    void OnAdWatched(ItemType itemType, bool watched);
    int EnergyToSet() const;
    void Leave(Engine::Action onClosed);

    ItemType _itemType{};
    float _salePriceTemp = 0;     // chosen, in whole cents
    int _heldSteps = 0;           // since plus or minus was pressed
    bool _restsAtMarket = false;  // until the button is released
    int _valueChangeCount = 0;

    Engine::Ref<Engine::Widget> _card, _picture, _tick, _costMark, _marketMark;
    Engine::Ref<Engine::Text> _nameText, _salePriceText, _profitText, _costText, _marketPriceText;
    Engine::Ref<Engine::Slider> _slider;
    Engine::Ref<Engine::Button> _confirm;
    Engine::Ref<ProductAdButton> _adButton;
};
}
