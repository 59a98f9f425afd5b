#pragma once
#include "engine/core/Event.h"
#include "engine/time/Task.h"
#include "game/customers/till/ServingLesson.h"
#include "game/economy/Purse.h"
#include "game/economy/StoreDay.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/types/BuildPanelType.h"
#include "game/foundation/types/StartingCurrenciesConfig.h"
#include "game/kit/Panels.h"
#include "game/kit/Toasts.h"
#include "game/kit/hands/Hands.h"

namespace Engine
{
class Image;
class Widget;
}

namespace Marrowby
{
class ActionPanelManager;
class AutoRefillInfo;
class AutoRefillPanelHandler;
class BuildPanel;
class ControlsPanelManager;
class CustomizationApplyPanel;
class DayClock;
class DayEndPanelHandler;
class DeliveryQueuePanelHandler;
class FurnitureSellPanel;
class HUDPanelManager;
class LanguagesPanel;
class PauseInterstitialPanel;
class PlayerInteractionController;
class PriceChangePanel;
class ProductLevelUpPanel;
class ProductUpgradePanel;
class SettingsPanel;
class ShopExperienceManager;
class ShopMarketCart;
class ShopMarketPanel;
class SplashScreenManager;
class StoreParts;
class TipJarPanel;
class TipJarPanelImproved;
class UIPanelBaseHandler;
struct PrefsSnapshotData;
enum class ItemType : int32_t;

/// The hub of the interface: runs the store's day, and reaches every panel. What all parts of the game need from it is in its bases, in
/// lower folders: call those.
class UIManager : public AbstractSingleton<UIManager>, public Purse, public StoreDay, public Toasts, public Panels, public ServingLesson
{
public:
    void UpdateStartingCurrencies(StartingCurrenciesConfig config) { startingCurrenciesConfig = std::move(config); }
    StartingCurrenciesConfig startingCurrenciesConfig;

    void OnActionButtonUp(float timer); ///< released after `timer` seconds

    // The day. Its clock runs from the first opening of the gate until its minutes are over; then the store empties, the player ends the
    // day, reads its summary and begins the next.
    void StartDayTimer();
    void EndTheDay();
    void StartNewDay(); ///< shows it
    void AddUpdate_DayCount(int count);
    void UpdateCurrentTimeText();
    void SavePrefs(); ///< the minutes left in the day
    void AddHour() { SkipShopHours(1); }
    void SkipShopHours(int skipShopHours); ///< for developers

    // Loading
    void LoadPrefsData();
    void PopulatePrefsFromData(const PrefsSnapshotData& data);
    void CheckShopDataForCustomization(bool shopStatus); ///< the economy's data has loaded
    void CheckPrefForCustomization(bool prefStatus);

    // Parts of the scene that others reach through this
    SceneRef<ActionPanelManager> actionPanelManager;
    SceneRef<ControlsPanelManager> controlsPanelManager;
    SceneRef<Marrowby::HUDPanelManager> HUDPanelManager;
    SceneRef<Marrowby::SettingsPanel> SettingsPanel;
    SceneRef<LanguagesPanel> languagePanel;
    SceneRef<DayEndPanelHandler> dayEndPanelHandlerBasic;
    SceneRef<ShopExperienceManager> shopExperienceManager;
    SceneRef<ShopMarketCart> shopMarketCart;
    SceneRef<ShopMarketPanel> shopMarketPanel;
    SceneRef<CustomizationApplyPanel> customizationApplyPanel;
    SceneRef<TipJarPanel> tipJarPanel;
    SceneRef<TipJarPanelImproved> tipJarPanelImproved;
    SceneRef<AutoRefillPanelHandler> autoRefillPanelHandler;
    SceneRef<AutoRefillInfo> autoRefillInfo;
    SceneRef<ProductUpgradePanel> productUpgradePanel;
    SceneRef<ProductLevelUpPanel> productLevelUpPanel;
    SceneRef<PriceChangePanel> priceChangePanel;
    SceneRef<BuildPanel> buildPanel;
    SceneRef<DeliveryQueuePanelHandler> deliveryQueuePanelHandler;
    Engine::Object* PlayerTransform() const { return Hands::Get().PlayerTransform(); }
    Engine::Ref<Engine::Widget> tutorialLayer;
    Engine::Ref<Engine::Image> holdFill; ///< the ring that closes while a button is held

    void CheckAndShowBanner();
    void ResetRewardedInterstitialPanelTimer(); ///< an advertisement was shown: the offer of another one is put off
    void CheckAndEnableBasketBall(); ///< the doors of the play corners open with the store's level
    void SetArcadePanel(bool value); ///< a machine is being played
    void OpenLanguagePanel(UIPanelBaseHandler* followUp);
    void UpdateFurnitureUI(); ///< recounts the player's racks: standing, in boxes, on order and in the hands
    void CheckImprovedCashierHiringServices(); ///< a test gives the first cashier's licence away, once, at its level

    // While the player places a box or furniture
    void ShowStoreBuildPanel(BuildPanelType buildPanelType, bool isSellAble);
    void CloseStoreBuildPanel(bool showThrow);
    void ShowSellRackPanel(float unitPrice, LocalizationType localizationType, const std::string& furnitureImage);
    void HideSellPanel();
    bool IsBoxBeingPlaced() const;

    void ShowPriceChangePanelImproved(ItemType itemType); ///< the one that this player's test has
    void ShowProductUpgradeTutorialPanel();

protected:
    void OnAwake() override;
    void OnEnable() override;
    void OnDisable() override;
    void Start() override;
    void Update() override;
    void OnApplicationPause(bool paused) override;
    void OnDestroy() override;

private:
    void OnSplashScreenPanelClosed();
    void OnCloudConnectionStatusUpdated();
    void ApplyCustomization();

    // UIManagerClock.cpp
    void RestoreDay();
    void AwaitNextMinute();
    void Tick();
    void CloseStore();
    bool CanEndTheDay() const;
    void OfferDayEnd();
    void RemindOfOpening();
    void ShowSunset();

    SceneRef<DayClock> _dayClock;
    SceneRef<FurnitureSellPanel> _sellRackPanel;
    SceneRef<PauseInterstitialPanel> _interRewardedPanel;
    SceneRef<StoreParts> _storeParts;
    SceneRef<SplashScreenManager> _splashScreen;
    SceneRef<PlayerInteractionController> _playerInteractionController;
    Engine::Subscription _wiredToEconomy;
    std::vector<Engine::Subscription> _wires;

    bool _shopDataLoaded = false, _prefDataLoaded = false;

    double _secondCounter = 0;    // when the next game minute is due
    bool _openShopAlert = false;  // the player was reminded to open the store
    bool _isDayRestored = false; // until then the clock stands still and nothing of the day is saved
};
}
