/*
 * Brings the hub of the interface up and wires it to the rest of the game. OnAwake collects the
 * panels and covers the screen while there is a splash screen, then waits for the cloud's status.
 * That news triggers the real start: preferences are loaded first, and the day, currencies and
 * camera follow from them. OnEnable and OnDisable hold and drop the subscriptions made for panels.
 */
#include "game/game_ui/UIManager.h"
#include "engine/services/Settings.h"
#include "engine/storage/Json.h"
#include "game/ads_analytics/MonetizationSettings.h"
#include "game/customers/tips/TipJarPanel.h"
#include "game/foundation/CloudFileStorageHandler.h"
#include "game/foundation/Prefs.h"
#include "game/foundation/SplashScreenManager.h"
#include "game/foundation/StaticDataManager.h"
#include "game/game_ui/ActionPanelManager.h"
#include "game/game_ui/ControlsPanelManager.h"
#include "game/game_ui/SettingsPanel.h"
#include "game/live_ops/season/SeasonPassManager.h"
#include "game/ordering/ShopMarketPanel.h"
#include "game/player/CameraManager.h"
#include "game/player/InteractionSystem.h"
#include "game/player/PlayerInteractionController.h"
#include "game/tutorial_tasks/AlertSystem.h"

namespace Marrowby
{
namespace
{
// Parts may be missing from a scene, so an empty reference is passed over.
template <class T> void SwitchOn(const SceneRef<T>& part)
{
    if (part) part->Owner()->SetActive(true);
}
}

void UIManager::OnAwake()
{
    GetAutoPanelBaseRefs();
    SwitchOn(_splashScreen);
    SwitchOn(SettingsPanel);
    if (_splashScreen)
    {
        // Covered only if there is a splash screen, since its closing is what uncovers the store
        // again.
        SetFullScreen(true, FullScreenType::AllUIDisable);
        _splashScreen->onSplashScreenPanelClosed.Add(this, &UIManager::OnSplashScreenPanelClosed);
    }
    CloudFileStorageHandler::Get().OnCloudConnectionStatusUpdated.Add(this, &UIManager::OnCloudConnectionStatusUpdated);
}

void UIManager::Start()
{
    if (MonetizationSettings::Instance()->buildType != BuildType::Test) Engine::Log::SetPrinted(Engine::LogLevel::Error);
}

// The event and the method must have the same argument types, as both deduce A. Parts are bound as
// they are at this moment: one that is missing now gets no events until the hub is enabled again.
void UIManager::OnEnable()
{
    // On behalf of panels that are switched off to begin with and can't listen by themselves.
    const auto listen = [this]<class T, class... A>(Engine::Event<A...>& event, const SceneRef<T>& part, void (T::*operation)(A...)) {
        if (part) _wires.push_back(event.Add(Engine::Call<A...>(part.Get(), operation))); };
    listen(SeasonPassManager::onSeasonStatusChanged, tipJarPanel, &TipJarPanel::OnSeasonPassStatusChanged);
    listen(SeasonPassManager::onSeasonStatusChanged, shopMarketPanel, &ShopMarketPanel::OnSeasonStatusChanged);
    listen(InteractionSystem::Get().onInteractionChange, actionPanelManager, &ActionPanelManager::OnInteractionInView);
    listen(InteractionSystem::Get().onUITrolleyClickedAction, actionPanelManager, &ActionPanelManager::OnUITrolleyClickedAction);
}

// Dropping the subscriptions ends them, so enabling again doesn't deliver events twice.
void UIManager::OnDisable() { _wires.clear(); }

void UIManager::OnSplashScreenPanelClosed() { LeaveFullScreen(); } // the news of an update may be open already

void UIManager::OnCloudConnectionStatusUpdated()
{
    // Runs once: a later change of the connection must not load the preferences over a game in
    // progress.
    CloudFileStorageHandler::Get().OnCloudConnectionStatusUpdated.Remove(this, &UIManager::OnCloudConnectionStatusUpdated);
    LoadPrefsData();
    CheckPrefForCustomization(true);
    // Zero adds nothing; the calls send the loaded values through the usual update paths, so they
    // have to come after LoadPrefsData.
    AddUpdate_DayCount(0);
    AddCash(0, CashSourceType::None);
    AddEnergy(0, EnergySourceType::None);
    AddUpdate_UserXp(0);
    RestoreDay();
    Delay("CheckAndShowBanner", 8, [this] { CheckAndShowBanner(); });
    // Although written last, this check comes due before the banner's: 2 against 8.
    Delay("CheckAndEnableBasketBall", 2, [this] { CheckAndEnableBasketBall(); });

    // A finished welcome step counts as acceptance. Any other value leaves the stored answer
    // untouched.
    if (Engine::Preferences::GetInt("Welcome3") == 1) Engine::Preferences::SetInt("PrivacyPolicyAccepted", 1);
    CameraManager::Get().EnableIntroViewCam(!AlertSystem::Get().IsStepCompleted(AlertName::Welcome3), 0, 0);
}

void UIManager::SceneReload()
{
    // These flags are static and survive the reload; left set, they would tell the new scene that
    // its data is already there.
    StaticDataManager::rackDataLoaded = StaticDataManager::boxDataLoaded = StaticDataManager::shopDatalLoaded = false;
    Engine::World::Current().ReloadScene();
}

// Null when the scene has no controller for the player, so callers have to test it.
Engine::Object* UIManager::PlayerTransform() const
{
    return _playerInteractionController ? _playerInteractionController->Owner() : nullptr;
}
}
