/*
 * Carries calls from the rest of the game to the panels and managers that do the work, so callers
 * need no pointer to them. Where a pointer is checked first, the thing may be absent and the call
 * then does nothing; the other pointers must be set before the call. Beside this forwarding it
 * opens parts of the store by the player's level, has furniture counted afresh, and gives the
 * improved cashier hiring once, with its mark kept in the preferences.
 */
#include "engine/ui/Panel.h"
#include "game/foundation/Prefs.h"
#include "game/foundation/economy/ShopDataManager.h"
#include "game/game_ui/ActionPanelManager.h"
#include "game/game_ui/ControlsPanelManager.h"
#include "game/game_ui/DayClock.h"
#include "game/game_ui/ItemInfoPanel.h"
#include "game/game_ui/LanguagesPanel.h"
#include "game/game_ui/PauseInterstitialPanel.h"
#include "game/game_ui/UIManager.h"
#include "game/ordering/OrderSystem.h"
#include "game/ordering/PriceChangePanel.h"
#include "game/ordering/ProductUpgradePanel.h"
#include "game/player/PlayerInteractionController.h"
#include "game/remote_config/ABTestData.h"
#include "game/scene/PlayYard.h"
#include "game/scene/StoreParts.h"
#include "game/store_computer/ShopExperienceManager.h"
#include "game/store_world/BoxDataManager.h"
#include "game/store_world/BuildPanel.h"
#include "game/store_world/FurnitureSellPanel.h"
#include "game/store_world/ShopAssetManager.h"

// Small panels that many parts of the game share.
namespace Marrowby
{
void UIManager::ShowStoreBuildPanel(BuildPanelType buildPanelType, bool isSellAble)
{
    buildPanel->ShowButtonsFor(buildPanelType, isSellAble);
    buildPanel->OpenPanel();
    // The throw button stays off while the player builds. CloseStoreBuildPanel doesn't restore it
    // by itself: its caller says through showThrow whether the button returns.
    actionPanelManager->SetThrowButton(false);
}

void UIManager::CloseStoreBuildPanel(bool showThrow)
{
    buildPanel->ClosePanel();
    actionPanelManager->SetThrowButton(showThrow);
    PlayTapSound();
}

// May be asked before there is a build panel; the answer is then false.
bool UIManager::IsBoxBeingPlaced() const { return buildPanel && buildPanel->IsPlacingBox(); }

void UIManager::ShowSellRackPanel(float unitPrice, LocalizationType localizationType, const std::string& furnitureImage)
{
    _sellRackPanel->UpdateFurnitureSellData(unitPrice, localizationType, furnitureImage);
    _sellRackPanel->OpenFurnitureSellPanel();
}

void UIManager::HideSellPanel()
{
    if (_sellRackPanel->IsPanelActive()) _sellRackPanel->CloseFurnitureSellPanel();
}

void UIManager::ShowPriceChangePanelImproved(ItemType itemType)
{
    // The pricing experience picks one of two panels for the same request. For a value without a
    // case here nothing opens.
    switch (ShopDataManager::Get().PricingExperience())
    {
    case ProductPricingExpType::slider: if (priceChangePanel) priceChangePanel->ShowPriceChangePanel(itemType); break;
    case ProductPricingExpType::productUpgrade: if (productUpgradePanel) productUpgradePanel->ShowPriceChangePanelImproved(itemType); break;
    }
}

void UIManager::ShowProductUpgradeTutorialPanel()
{
    if (productUpgradePanel) productUpgradePanel->ShowProductUpgradeTutorialPanel();
}

// These overloads take the name and icon out of their type and end in the one with a picture, so a
// change to how box contents are shown belongs there.
void UIManager::ShowItemInBoxText(const Item& item, int count) { ShowItemInBoxText(item.name, item.icon, count); }
void UIManager::ShowMiscellaneousInBoxText(const Battery& battery, int count) { ShowItemInBoxText(battery.name, battery.icon, count); }
void UIManager::ShowFilmInBoxText(const Film& film, int count) { ShowItemInBoxText(film.name, film.icon, count); }

void UIManager::ShowItemInBoxText(const std::string& name, const std::string& picture, int count) { _infoPanel->Show(name, picture, count); }

void UIManager::ShowItemInBoxText(const std::string& name) { _infoPanel->ShowContent(name); }
void UIManager::HideIteminBoxText() { _infoPanel->Hide(); }

void UIManager::CheckAndEnableBasketBall()
{
    if (!_storeParts) return;
    // The doors stand while the level is below the limit and go at the limit itself: with a limit
    // of 5, level 4 still finds them and level 5 doesn't.
    const auto close = [](const StoreParts::Part& doors, int untilLevel) { doors->SetActive(Prefs::UserLevel() < untilLevel); };
    close(_storeParts->basketBallDoors, PlayYard::kBasketballLevel);
    close(_storeParts->arcadeDoors, PlayYard::kArcadeLevel);
}

void UIManager::SetArcadePanel(bool value)
{
    controlsPanelManager->ControlsStatusChange(!value);
    // The parts are hidden by alpha and stay active. Either may be null, so both are tested in the
    // loop.
    for (Engine::Widget* part : {_dayClock->DayEndButton(), tutorialLayer.Get()}) if (part) part->SetAlpha(value ? 0 : 1);
}

void UIManager::OpenLanguagePanel(UIPanelBaseHandler* followUp)
{
    if (languagePanel) languagePanel->Open(followUp);
}

void UIManager::UpdateFurnitureUI()
{
    ShopAssetManager& layout = ShopAssetManager::Get();
    // The list of racks is reset before the prices are updated; keep this order.
    layout.ResetRacksList();
    layout.UpdateAllRacksPrices();
    // Both counts are called for their effect, as nothing is read from them here.
    BoxDataManager::Get().GetAllFurnitureBoxesCount();
    OrderSystem::Get().GetAllFurnitureBoxesCount();
    if (_playerInteractionController) _playerInteractionController->CountTheHoldingRack();
}

void UIManager::CheckImprovedCashierHiringServices()
{
    constexpr const char* kGiven = "CashierABTestTutorialPanel";
    constexpr int kHiring = int(kHiringPlace.index);
    // Applies to players within the test, and the mark in the preferences keeps it from happening
    // twice.
    if (!ABTestData::GetABTestBoolValue(ABTestType::ImprovedCashierHiring) || Engine::Preferences::GetInt(kGiven) != 0) return;
    ShopDataManager& economy = ShopDataManager::Get();
    // Returning here leaves the mark unset, so a player below the service's level gets another
    // chance at a later call. Someone who already bought the service isn't given it again.
    if (const Service& hiring = economy.GetService(kHiring); hiring.purchased || Prefs::UserLevel() < hiring.level) return;
    // Grants the service without deducting cash here.
    economy.ServicesLicensePurchased(kHiring);
    if (shopExperienceManager) shopExperienceManager->ShowImprovedCashierTut();
    Engine::Preferences::SetInt(kGiven, 1);
}

void UIManager::ResetRewardedInterstitialPanelTimer()
{
    if (_interRewardedPanel) _interRewardedPanel->ResetRewardedInterstitialPanelTimer();
}
}
