/*
 * Ties the hub to the rest of the game and brings it to life once the saved data is in. OnAwake
 * registers the handlers that stay on while the object is disabled; OnEnable adds those made on
 * behalf of other panels, and OnDisable drops them again. The splash screen holds the interface in
 * full-screen mode until it closes. Separately, the first news of the cloud connection loads the
 * player's values, shows them and restores the day, and only then does the clock in Update begin
 * to count.
 */
#include "game/play/UIManager.h"
#include "engine/services/Services.h"
#include "engine/storage/Json.h"
#include "game/computer/ShopMarketCart.h"
#include "game/computer/ShopMarketPanel.h"
#include "game/customers/tips/TipJarPanel.h"
#include "game/economy/Season.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/saves/CloudFileStorageHandler.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/foundation/types/MonetizationExtensions.h"
#include "game/foundation/types/MonetizationSettings.h"
#include "game/kit/SplashScreenManager.h"
#include "game/kit/ToastPanel.h"
#include "game/kit/ads/AdsManager.h"
#include "game/kit/hands/CameraManager.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/play/ActionPanelManager.h"
#include "game/play/SettingsPanel.h"
#include "game/play/hands/InteractionSystem.h"
#include "game/play/hands/PlayerInteractionController.h"

namespace Marrowby
{
namespace
{
template <class T> void SwitchOn(const SceneRef<T>& part)
{
    if (part) part->Owner()->SetActive(true);
}
}

void UIManager::OnAwake()
{
    // Kept in a member of its own rather than in _wires, so OnDisable doesn't end it.
    _wiredToEconomy = ShopDataManager::onProgressLoaded.Add([this] { CheckShopDataForCustomization(true); });
    ShopDataManager::onPricesBecameLevels.Add(this, &UIManager::ShowProductUpgradeTutorialPanel);
    Hands::Get().onArcade.Add(this, &UIManager::SetArcadePanel);
    AdsManager::Get().onFullScreenShown.Add(this, &UIManager::ResetRewardedInterstitialPanelTimer);
    ForgetDay();
    ForgetLesson();
    GetAutoPanelBaseRefs();
    SwitchOn(_splashScreen);
    SwitchOn(SettingsPanel);
    // Only with a splash screen: its closing is what leads to LeaveFullScreen, so without one the
    // interface would stay disabled.
    if (_splashScreen)
    {
        SetFullScreen(true, FullScreenType::AllUIDisable);
        // Inside UIManager the plain name SettingsPanel means the member, so the class needs its
        // namespace in front.
        if (SettingsPanel) _splashScreen->onFirstStart.Add(SettingsPanel.Get(), &Marrowby::SettingsPanel::AutoConnect);
        _splashScreen->onSplashScreenPanelClosed.Add(this, &UIManager::OnSplashScreenPanelClosed);
    }
    CloudFileStorageHandler::Get().OnCloudConnectionStatusUpdated.Add(this, &UIManager::OnCloudConnectionStatusUpdated);
}

void UIManager::Start()
{
    if (MonetizationSettings::Instance()->buildType != BuildType::Test) Engine::Log::SetPrinted(Engine::LogLevel::Error);
}

void UIManager::OnEnable()
{
    // On behalf of panels that are switched off to begin with and can't listen by themselves.
    const auto listen = [this]<class T, class... A>(Engine::Event<A...>& event, const SceneRef<T>& part, void (T::*operation)(A...)) {
        // A part that is missing now is skipped and gets its next chance at the following
        // OnEnable. The event's arguments and the method's must match exactly, since both deduce
        // the same A.
        if (part) _wires.push_back(event.Add(Engine::Call<A...>(part.Get(), operation))); };
    listen(Season::onSeasonStatusChanged, tipJarPanel, &TipJarPanel::OnSeasonPassStatusChanged);
    listen(ShopDataManager::onTablesChanged, shopMarketPanel, &ShopMarketPanel::MakeCards);
    listen(ShopDataManager::onSeasonProducts, shopMarketPanel, &ShopMarketPanel::ShowSeasonProducts);
    listen(ShopDataManager::onCardChanged, shopMarketCart, &ShopMarketCart::RefreshItemUpgrades);
    listen(Season::onSeasonStatusChanged, shopMarketPanel, &ShopMarketPanel::OnSeasonStatusChanged);
    listen(Hands::Get().onInteractionChange, actionPanelManager, &ActionPanelManager::OnInteractionInView);
    listen(Hands::Get().onUITrolleyClickedAction, actionPanelManager, &ActionPanelManager::OnUITrolleyClickedAction);
}

// OnEnable appends to this list, so without the clearing each switching on would add a second set
// of handlers.
void UIManager::OnDisable() { _wires.clear(); }

void UIManager::OnSplashScreenPanelClosed() { LeaveFullScreen(); } // the news of an update may be open already

void UIManager::OnCloudConnectionStatusUpdated()
{
    // Once is enough: a later change of the connection would otherwise run RestoreDay again, in
    // the middle of a running day.
    CloudFileStorageHandler::Get().OnCloudConnectionStatusUpdated.Remove(this, &UIManager::OnCloudConnectionStatusUpdated);
    LoadPrefsData();
    CheckPrefForCustomization(true);
    // Adding zero leaves the number as it is, but AddUpdate_DayCount still passes it to the day
    // clock, which is how the loaded day gets shown.
    AddUpdate_DayCount(0);
    AddCash(0, CashSourceType::None);
    AddEnergy(0, EnergySourceType::None);
    AddUpdate_UserXp(0);
    RestoreDay();
    Delay("CheckAndShowBanner", 8, [this] { CheckAndShowBanner(); });
    Delay("CheckAndEnableBasketBall", 2, [this] { CheckAndEnableBasketBall(); });

    // Any other value leaves the acceptance as it was rather than clearing it.
    if (Engine::Preferences::GetInt("Welcome3") == 1) Engine::Preferences::SetInt("PrivacyPolicyAccepted", 1);
    CameraManager::Get().EnableIntroViewCam(!AlertSystem::Get().IsStepCompleted(AlertName::Welcome3), 0, 0);
}

void UIManager::OnActionButtonUp(float timer)
{
    // Marked before the release is passed on, so whatever that sets off already finds the flag.
    // Without a toast panel the release still goes through.
    if (ToastPanel* toast = Engine::World::Current().Find<ToastPanel>(true)) toast->lastWasPositive = true;
    InteractionSystem::Get().ActionClickedUp(timer);
}

void UIManager::CheckAndShowBanner()
{
    AdsManager& ads = AdsManager::Get();
    // The tablet test comes first and so holds in the editor too; elsewhere in the editor the
    // banner is neither shown nor hidden.
    if (Engine::Services::ThisDevice().isTablet) ads.HideBanner();
    else if (!Monetization::InEditor()) ads.ShowBanner(AdCallLocation::Banner);
}
}
