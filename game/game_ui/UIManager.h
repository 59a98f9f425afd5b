#pragma once
#include "engine/core/Event.h"
#include "engine/time/Task.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/economy/ItemType.h"
#include "game/foundation/economy/StartingCurrenciesConfig.h"
#include "game/game_ui/CurrencyTypes.h"
#include "game/game_ui/FullScreenType.h"
#include "game/game_ui/LocalizationType.h"
#include "game/store_world/BuildPanelType.h"

namespace Engine
{
class Canvas;
class Image;
class Widget;
class WorldPin;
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
class ItemInfoPanel;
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
class ToastPanel;
class UIPanelBaseHandler;
struct Battery;
struct Film;
struct Item;
struct PrefsSnapshotData;

/// The hub of the game's state: currencies and experience, the day's clock, toasts, what covers the screen.
///
///     if (ShopManager::Get().HasEnoughCash(price, true)) UIManager::Get().DeductCash(price, CashSinkType::License);
class UIManager : public AbstractSingleton<UIManager>
{
public:
    // Currencies and experience. The hub never refuses: ask ShopManager first.
    void AddCash(float value, CashSourceType cashSourceType, bool logSourceEvent = true, bool playAnimation = true);
    void DeductCash(float value, CashSinkType cashSinkType, bool playDeductionAnimation = true);
    void AddEnergy(int value, EnergySourceType energySourceType);
    void DeductEnergy(int value, EnergySinkType energySinkType);
    void AddUpdate_UserXp(int count, bool playSound = true, bool playStarsAnimation = true);
    void AddUpdate_CustomerProcessCount(int count);

    /// Energy that a sale price costs above the market price.
    int EnergyCalculations(float salePriceTemp, float marketPrice) const;
    int CalculateEnegy(float salePriceTemp, float salePricePrevious, float marketPrice) const; ///< for a new price in place of another
    float EnergyToCashFactor() const; ///< cash for one energy, in halves
    /// Cash that the energy is worth; 0 when `considerCurrentEnergy` and the player has less.
    int ConvertCashFromEnergy(int energyToConvert, int roundOffValue, bool considerCurrentEnergy) const;

    void UpdateStartingCurrencies(StartingCurrenciesConfig config) { startingCurrenciesConfig = std::move(config); }
    StartingCurrenciesConfig startingCurrenciesConfig;

    // The toast: SetToastText(), its parameters, then PopInToastMsg(). It goes 3 s after it was shown last.
    void ShowToast(LocalizationType type, bool isPositive); ///< both in one; parameters may be set before
    void ShowWarning(LocalizationType type);                ///< a negative one that outlasts the aim: hints wait until it has gone
    void ShowNews(LocalizationType type);                   ///< a positive one that does the same
    void ShowHint(LocalizationType type);                   ///< about what is aimed at
    void HideHint();
    void SetToastText(LocalizationType type);
    void SetToastParameter(std::string_view name, std::string_view term); ///< {RACK} in the text
    void PopInToastMsg(bool isPositive);
    void PopOutToastMsg();
    void CancelToast();
    void OnActionButtonUp(float timer); ///< released after so many seconds
    void PlayTapSound();

    // The day. Its clock runs from the first opening of the gate until its minutes are over; then the store empties, the player ends the
    // day, reads its summary and begins the next.
    void StartDayTimer();
    void EndTheDay();
    void ResetNewDayProperties();
    void StartNewDay();
    void AddUpdate_DayCount(int count);
    void UpdateCurrentTimeText();
    void SavePrefs(); ///< the minutes that are left
    float RemainingDayTime() const { return float(_remainingDayTime); } ///< game minutes
    int RemainingDayRealTime() const;                                   ///< whole seconds
    void AddHour() { SkipShopHours(1); } ///< for developers, as the next
    void SkipShopHours(int skipShopHours);

    Engine::Event<> onGameClockOneSecondPassed; ///< every game minute while the clock runs
    Engine::Event<> onNewDayStart;

    // Others only read these.
    bool dayEnded = false;          ///< the minutes are over and the next day hasn't begun
    bool hasShopOpened = false;     ///< the clock runs
    float spendTimeOfTheDay = 0;    ///< the time of day, in game minutes since midnight
    int clockHours = 0;

    // What covers the store
    /// A request to uncover the store is ignored while a panel is open, unless its type is None.
    void SetFullScreen(bool isVisible, FullScreenType type);
    /// Uncovers it unless a panel still has the full screen. One that hides nothing, like the build panel, doesn't hold that up.
    void LeaveFullScreen();
    bool FullScreenVisible() const { return _fullScreenVisible; }
    FullScreenType FullScreenMode() const { return _fullScreenType; }
    bool IsAnyPanelActive() const;
    void AddToPanelsStack(UIPanelBaseHandler* panel);
    void GetAutoPanelBaseRefs(); ///< adds every panel of the scene
    Engine::Event<bool, FullScreenType> PanelOverlaysStatusChange;

    // Loading
    void LoadPrefsData();
    void PopulatePrefsFromData(const PrefsSnapshotData& data);
    void CheckShopDataForCustomization(bool shopStatus); ///< the economy's data is there
    void CheckPrefForCustomization(bool prefStatus);
    void SceneReload();

    // Parts of the scene that others reach through the hub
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
    Engine::Object* PlayerTransform() const;
    Engine::Ref<Engine::Canvas> mainCanvas; ///< of the panels
    Engine::Ref<Engine::Widget> tutorialLayer;
    Engine::Ref<Engine::Image> holdFill;    ///< the ring that closes while a button is held
    Engine::Event<> OnLicensePurchased;
    bool hasSettingsOpened = false;

    void CheckAndShowBanner();
    void KeepBannerOffWhatIsPressed(); ///< it is away while a panel has the full screen, and at a till, where it would hide the coins
    void ResetRewardedInterstitialPanelTimer(); ///< an advertisement was shown: the offer of another one waits
    void CheckAndEnableBasketBall(); ///< the doors of the corners for play open with the store's level
    void SetArcadePanel(bool value); ///< a machine is being played
    void OpenLanguagePanel(UIPanelBaseHandler* followUp);
    void UpdateFurnitureUI(); ///< counts the player's racks anew: standing, in boxes, on order and in the hands
    void CheckImprovedCashierHiringServices(); ///< a test gives the first cashier's licence away, once, at its level

    // Hands that teach a new player to serve, and one at a customer who sleeps or telephones
    void ShowCheckOutTutorial(bool forItems);
    void CompleteTutorialItem(std::string_view tag); ///< "SelectItems" or "SelectCash" was tapped
    void CheckoutTutorial();                         ///< every frame, as the next: they follow what they point at
    void CustomerInteractionTutorial();
    void ShowCustomerInteractionTutorial(bool enable, Engine::Object* target);
    bool CanShowCustomerInteractionHand() const { return _canShowCustomerInteractionHand; } ///< it points at somebody
    Engine::Ref<Engine::WorldPin> itemPickHand, cashPickHand, customerInteractionHand;

    // While the player places a box or furniture
    void ShowStoreBuildPanel(BuildPanelType buildPanelType, bool isSellAble);
    void CloseStoreBuildPanel(bool showThrow);
    void ShowSellRackPanel(float unitPrice, LocalizationType localizationType, const std::string& furnitureImage);
    void HideSellPanel();
    bool IsBoxBeingPlaced() const;

    void ShowPriceChangePanelImproved(ItemType itemType); ///< the one that this player's test has
    void ShowProductUpgradeTutorialPanel();

    // What the player holds or looks at. A text alone says what a box holds.
    void ShowItemInBoxText(const Item& item, int count);
    void ShowItemInBoxText(const std::string& name, const std::string& picture, int count = 1);
    void ShowItemInBoxText(const std::string& name);
    void ShowMiscellaneousInBoxText(const Battery& battery, int count);
    void ShowFilmInBoxText(const Film& film, int count);
    void HideIteminBoxText();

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
    void OfferDayEnd();
    void RemindOfOpening();
    void ShowSunset();

    SceneRef<DayClock> _dayClock;
    SceneRef<FurnitureSellPanel> _sellRackPanel;
    SceneRef<ItemInfoPanel> _infoPanel;
    SceneRef<PauseInterstitialPanel> _interRewardedPanel;
    SceneRef<StoreParts> _storeParts;
    SceneRef<ToastPanel> _toast;
    SceneRef<SplashScreenManager> _splashScreen;
    SceneRef<PlayerInteractionController> _playerInteractionController;
    std::vector<Engine::Subscription> _wires;

    std::vector<Engine::Ref<UIPanelBaseHandler>> _uiPanelsStack;
    bool _fullScreenVisible = false;
    FullScreenType _fullScreenType = FullScreenType::None;
    bool _lastPromptWasPositive = true, _toastOutlastsAim = false;
    bool _shopDataLoaded = false, _prefDataLoaded = false;

    Engine::Ref<Engine::Object> _customerInteractionHandTarget;
    bool _canShowItemHand = false, _canShowCashCardHand = false, _canShowCustomerInteractionHand = false;

    int _remainingDayTime = 0;    // game minutes
    double _secondCounter = 0;    // when the next game minute is due
    bool _openShopAlert = false;  // the player was reminded to open the store
    bool _isDayRestored = false; // before, the clock stands still and nothing of the day is saved
};
}
