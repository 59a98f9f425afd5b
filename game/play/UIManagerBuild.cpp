/*
 * Passes requests from all over the game on to the panel or scene part that serves them, so that
 * callers need to know only the hub. Panels get their content first and are opened afterwards. The
 * build panel and the throw button take turns, play corners open by the player's level, and a
 * licence given by a test is remembered in the preferences so that it is given once.
 */
#include "engine/ui/Panel.h"
#include "game/computer/ShopExperienceManager.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/ABTestData.h"
#include "game/kit/ControlsPanelManager.h"
#include "game/kit/LanguagesPanel.h"
#include "game/models/street/PlayYard.h"
#include "game/models/street/StoreParts.h"
#include "game/ordering/OrderSystem.h"
#include "game/ordering/PriceChangePanel.h"
#include "game/ordering/Pricing.h"
#include "game/ordering/ProductUpgradePanel.h"
#include "game/play/ActionPanelManager.h"
#include "game/play/BuildPanel.h"
#include "game/play/DayClock.h"
#include "game/play/FurnitureSellPanel.h"
#include "game/play/PauseInterstitialPanel.h"
#include "game/play/UIManager.h"
#include "game/play/hands/PlayerInteractionController.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"

// Small panels that many parts of the game share.
namespace Marrowby
{
// Needs both buildPanel and actionPanelManager to be set. The throw button stays off until
// CloseStoreBuildPanel, whose caller decides whether it comes back.
void UIManager::ShowStoreBuildPanel(BuildPanelType buildPanelType, bool isSellAble)
{
    buildPanel->ShowButtonsFor(buildPanelType, isSellAble);
    buildPanel->OpenPanel();
    actionPanelManager->SetThrowButton(false);
}

void UIManager::CloseStoreBuildPanel(bool showThrow)
{
    buildPanel->ClosePanel();
    actionPanelManager->SetThrowButton(showThrow);
}

bool UIManager::IsBoxBeingPlaced() const { return buildPanel && buildPanel->IsPlacingBox(); }

void UIManager::ShowSellRackPanel(float unitPrice, LocalizationType localizationType, const std::string& furnitureImage)
{
    _sellRackPanel->UpdateFurnitureSellData(unitPrice, localizationType, furnitureImage);
    _sellRackPanel->OpenFurnitureSellPanel();
}

void UIManager::HideSellPanel()
{
    // Callers may ask for this at any time; a panel that isn't active is left alone.
    if (_sellRackPanel->IsPanelActive()) _sellRackPanel->CloseFurnitureSellPanel();
}

void UIManager::ShowPriceChangePanelImproved(ItemType itemType) { ShowPricePanel(itemType); }

void UIManager::ShowProductUpgradeTutorialPanel()
{
    if (productUpgradePanel) productUpgradePanel->ShowProductUpgradeTutorialPanel();
}

void UIManager::CheckAndEnableBasketBall()
{
    if (!_storeParts) return;
    // The doors are active while the corner is closed. With an untilLevel of 5, say, level 4 keeps
    // them and level 5 takes them away.
    const auto close = [](const StoreParts::Part& doors, int untilLevel) { doors->SetActive(Prefs::UserLevel() < untilLevel); };
    close(_storeParts->basketBallDoors, PlayYard::kBasketballLevel);
    close(_storeParts->arcadeDoors, PlayYard::kArcadeLevel);
}

void UIManager::SetArcadePanel(bool value)
{
    controlsPanelManager->ControlsStatusChange(!value);
    // Only the alpha changes, so this doesn't switch either widget on or off. Both may be missing,
    // hence the test.
    for (Engine::Widget* part : {_dayClock->DayEndButton(), tutorialLayer.Get()}) if (part) part->SetAlpha(value ? 0 : 1);
}

void UIManager::OpenLanguagePanel(UIPanelBaseHandler* followUp)
{
    if (languagePanel) languagePanel->Open(followUp);
}

void UIManager::UpdateFurnitureUI()
{
    ShopAssetManager& layout = ShopAssetManager::Get();
    // The count begins anew here and then takes in boxes, orders and the hands. What the calls
    // return isn't used; they are made for the counting itself.
    layout.ResetRacksList();
    layout.UpdateAllRacksPrices();
    BoxDataManager::Get().GetAllFurnitureBoxesCount();
    OrderSystem::Get().GetAllFurnitureBoxesCount();
    if (_playerInteractionController) _playerInteractionController->CountTheHoldingRack();
}

void UIManager::CheckImprovedCashierHiringServices()
{
    constexpr const char* kGiven = "CashierABTestTutorialPanel";
    constexpr int kHiring = int(kHiringPlace.index);
    if (!ABTestData::GetABTestBoolValue(ABTestType::ImprovedCashierHiring) || Engine::Preferences::GetInt(kGiven) != 0) return;
    ShopDataManager& economy = ShopDataManager::Get();
    // Leaves without setting kGiven, so a player below the level is looked at again on the next
    // call. One who has already bought the licence is stopped here each time.
    if (const Service& hiring = economy.GetService(kHiring); hiring.purchased || Prefs::UserLevel() < hiring.level) return;
    economy.ServicesLicensePurchased(kHiring);
    if (shopExperienceManager) shopExperienceManager->ShowImprovedCashierTut();
    // Set last, once the licence has been given. If the game ended just before this, a stored
    // purchase would still prevent a second gift.
    Engine::Preferences::SetInt(kGiven, 1);
}

void UIManager::ResetRewardedInterstitialPanelTimer()
{
    if (_interRewardedPanel) _interRewardedPanel->ResetRewardedInterstitialPanelTimer();
}
}
