#pragma once
#include "game/kit/UIPanelBaseHandler.h"
#include "game/ordering/ProductAdButton.h"

namespace Marrowby
{
class ProductPriceRise;
struct Item;
enum class ItemType : int32_t;

/// Where products get better, and more expensive, for players whose prices follow product levels. The next level unlocks with the
/// store's level, and costs energy or an advertisement.
class ProductUpgradePanel : public UIPanelBaseHandler
{
public:
    ProductUpgradePanel() : UIPanelBaseHandler(FullScreenType::ControlsUIDisable) {}
    Engine::Node Layout();

    void ShowPriceChangePanelImproved(ItemType itemType);
    void ShowProductUpgradeTutorialPanel(); ///< for players who have set prices by hand so far

    static bool IsNextLevelUpgradeAvailable(const Item& item); ///< never where the player sets prices
    static int NextUpgradeLevel(const Item& item);             ///< of the store

    void UpgradeProductLevelWithEnergy();
    void UpgradeProductLevelWithAD();
    void ClosePriceChangePanel();

private:
    void RefreshValuesOnPriceChangePanel();
    void OnAdWatched(ItemType itemType, bool watched);
    void LevelUp(ItemType itemType);

    ItemType _itemType{};
    Engine::Ref<Engine::Widget> _picture, _buttonBox, _maxLevelBox;
    Engine::Ref<Engine::Text> _nameText, _currentLevelText, _unlockText;
    Engine::Ref<Engine::Image> _fillBar;
    Engine::Ref<Engine::Button> _upgradeButtonWithGems, _closeButton;
    Engine::Ref<ProductAdButton> _adButton;
    Engine::Ref<ProductPriceRise> _prices;
};

/// Explains once that prices now follow levels.
class ProductUpgradeTutorialPanel : public UIPanelBaseHandler
{
public:
    Engine::Node Layout();
    void CloseProductUpgradeTutorialPanel();
};
}
