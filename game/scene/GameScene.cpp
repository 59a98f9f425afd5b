#include "game/ads_analytics/AdBreakPanel.h"
#include "game/ads_analytics/AdsCaller.h"
#include "game/ads_analytics/AdsManager.h"
#include "game/ads_analytics/DirectAdNetwork.h"
#include "game/ads_analytics/EventsTracker.h"
#include "game/ads_analytics/InGameAdPlacements.h"
#include "game/ads_analytics/MediationAdNetwork.h"
#include "game/ads_analytics/OfferwallManager.h"
#include "game/ads_analytics/PlayableAdsProvider.h"
#include "game/arcade/ArcadePanel.h"
#include "game/arcade/arcade_scene.h"
#include "game/customers/AIManager.h"
#include "game/customers/CustomerAIManager.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/counters/NewCashCounterExperience.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/customers/tips/tips_scene.h"
#include "game/customers/vip/VipCustomerManager.h"
#include "game/customers/vip/vip_scene.h"
#include "game/foundation/AssetLoadManager.h"
#include "game/foundation/CloudFileStorageHandler.h"
#include "game/foundation/NotificationManager.h"
#include "game/foundation/RoutinesManager.h"
#include "game/foundation/economy/JsonTestEconomy.h"
#include "game/foundation/economy/ShopDataManager.h"
#include "game/foundation/economy/UnlockingManager.h"
#include "game/foundation/foundation_scene.h"
#include "game/foundation/survey/NpsManager.h"
#include "game/game_ui/DevicePerformanceManager.h"
#include "game/game_ui/GameplayPanelHandler.h"
#include "game/game_ui/HapticsManager.h"
#include "game/game_ui/ShopManager.h"
#include "game/game_ui/SoundManager.h"
#include "game/game_ui/TutorialPanelManager.h"
#include "game/game_ui/UIManager.h"
#include "game/game_ui/UIPanelQueueHandler.h"
#include "game/game_ui/game_ui_scene.h"
#include "game/live_ops/offers/offers_scene.h"
#include "game/live_ops/passes/LevelUpRewardSO.h"
#include "game/live_ops/passes/MSPManager.h"
#include "game/live_ops/passes/passes_scene.h"
#include "game/live_ops/presents/FreeGoodsManager.h"
#include "game/live_ops/presents/RVManager.h"
#include "game/live_ops/presents/presents_scene.h"
#include "game/live_ops/season/CupidBuff.h"
#include "game/live_ops/season/SeasonPassManager.h"
#include "game/live_ops/season/season_scene.h"
#include "game/ordering/CartDiscount.h"
#include "game/ordering/OrderSystem.h"
#include "game/player/CameraManager.h"
#include "game/player/FirstPersonController.h"
#include "game/player/InteractionSystem.h"
#include "game/player/player_scene.h"
#include "game/player/trolley/TrolleyBatteryTutorial.h"
#include "game/player/trolley/TrolleyBoxManager.h"
#include "game/remote_config/JsonABTestManager.h"
#include "game/remote_config/RemoteServicesManager.h"
#include "game/remote_config/SmartConfigService.h"
#include "game/scene/GameScene.h"
#include "game/scene/Places.h"
#include "game/scene/StoreScene.h"
#include "game/staff/EMS.h"
#include "game/staff/EMSDataManager.h"
#include "game/staff/staff_scene.h"
#include "game/store_computer/store_computer_scene.h"
#include "game/store_services/cleaning/CleaningTutorial.h"
#include "game/store_services/cleaning/TrashFileManager.h"
#include "game/store_services/cleaning/TrashManager.h"
#include "game/store_services/cleaning/cleaning_scene.h"
#include "game/store_services/cleaning/tools/CleaningToolManager.h"
#include "game/store_services/delivery/OnlineDeliveryManager.h"
#include "game/store_services/delivery/delivery_scene.h"
#include "game/store_world/BoxDataManager.h"
#include "game/store_world/ShopAssetManager.h"
#include "game/store_world/boxes/LostBoxes.h"
#include "game/store_world/store_world_scene.h"
#include "game/tutorial_tasks/AlertSystem.h"
#include "game/tutorial_tasks/DailyTasksManager.h"
#include "game/tutorial_tasks/KeyTasksManager.h"
#include "game/tutorial_tasks/guide/guide_scene.h"
#include "game/tutorial_tasks/tasks/TasksManager.h"
#include "game/tutorial_tasks/tasks/tasks_scene.h"

namespace Marrowby
{
namespace
{
/// An object with these components.
template <class... T> void Add(Engine::Object& scene, std::string name)
{
    Engine::Object* object = scene.AddChild(std::move(name));
    (object->Add<T>(), ...);
}

/// It belongs to the scene, not to the layout: where the player moved it is a preference, which it reads as it wakes.
void AddFirstCounter(Engine::Object& scene)
{
    Engine::Tree counter = Engine::Template::Named("CashCounter_Fixed").Build();
    counter->SetLocalPosition(Places::kTill);
    scene.GetInChildren<CashCounterManager>()->Owner()->Attach(std::move(counter));
}
}

void AddManagers(Engine::Object& scene, std::shared_ptr<const EconomyContent> economy)
{
    Add<RoutinesManager>(scene, "Routines");
    Add<AssetLoadManager>(scene, "Assets");
    scene.AddChild("Device")->Add<DevicePerformanceManager>(DeviceTier::High); // a computer with six cores is no weak phone
    Add<MemoryAlert>(scene, "Memory alert");
    Add<NotificationManager>(scene, "Notifications");
    Add<RemoteServicesManager>(scene, "Remote values");
    Add<JsonABTestManager>(scene, "Remote records");
    Add<SmartConfigService>(scene, "Tuned rules");
    Add<CloudFileStorageHandler>(scene, "Cloud copy"); // gives the signal on which hub, layout, boxes and economy load

    Add<EventsTracker>(scene, "Analytics"); // the advertisements set it up
    Add<DirectAdNetwork, MediationAdNetwork, AdsManager>(scene, "Advertisements"); // others block them as they wake
    Add<AdsCaller>(scene, "Advertisements by themselves");
    Add<OfferwallManager>(scene, "Wall of offers");
    Add<PlayableAdsProvider>(scene, "Advertisements to play");

    Add<InteractionSystem>(scene, "Interactions"); // the hub listens to it
    Add<UIManager>(scene, "Hub");
    Add<ShopManager>(scene, "Store manager");
    Add<HapticsManager>(scene, "Haptics");
    Add<SoundManager>(scene, "Sounds");
    scene.Attach(CameraManager::Build());
    Add<TrolleyBatteryTutorial>(scene, "Battery tutorial");
    Add<UIPanelQueueHandler>(scene, "Panel queue");
    Add<TutorialPanelManager>(scene, "Tutorial cards");
    Add<GameplayPanelHandler>(scene, "Rows of icons");

    AddStoreTemplates();
    Add<ShopAssetManager>(scene, "Layout");
    Add<BoxDataManager>(scene, "Boxes");
    Add<TrolleyBoxManager>(scene, "Boxes on the trolley");
    Add<ThrowBoxOutSide>(scene, "Lost boxes");
    scene.AddChild("Economy")->Add<ShopDataManager>(std::move(economy));
    Add<UnlockingManager, JsonTestEconomy>(scene, "Unlock levels");
    Add<OrderSystem>(scene, "Orders");
    Add<CartDiscount>(scene, "Voucher");

    Add<AIManager>(scene, "Ways");
    Add<CustomerAIManager>(scene, "Customers");
    Add<CashCounterManager>(scene, "Counters");
    Add<NewCashCounterExperience>(scene, "Second till");
    Add<TipJarManager>(scene, "Tip jars");
    Add<VipCustomerManager>(scene, "VIP customer");

    Add<EMSDataManager>(scene, "Staff records");
    Add<EmployeeUIManager, EMS>(scene, "Staff");

    Add<TrashManager, TrashFileManager, CleaningTutorial>(scene, "Cleaning");
    Add<CleaningToolManager>(scene, "Tools for cleaning");
    Add<OnlineDeliveryManager>(scene, "Online delivery");

    Add<AlertSystem>(scene, "Tutorial");
    Add<TasksManager, KeyTasksManager, DailyTasksManager>(scene, "Tasks");

    Add<SeasonPassManager, CupidBuff>(scene, "Season");
    Add<MSPManager>(scene, "Managers' pass");
    Add<LevelUpRewardSO>(scene, "Rewards for levels");
    Add<RVManager>(scene, "Presents");
    Add<FreeGoodsManager>(scene, "Free goods");
    Add<NpsManager>(scene, "Survey");
}

Engine::Tree BuildGameScene() { return BuildGameSceneWith(ShopExperienceType::SideButton); }

Engine::Tree BuildGameSceneWith(ShopExperienceType shopExperienceType)
{
    Engine::Tree scene = BuildStoreScene();
    AddManagers(*scene);
    AddCleaningCorner(*scene);
    AddFirstCounter(*scene);
    const GameCanvases canvases = AddGameUi(*scene);
    Add<InGameAdPlacements>(*scene, "Advertisements in the street");
    Engine::AddPanel<AdBreakPanel>(*canvases.panels);
    AddAccountPanels(*canvases.panels);
    AddVipInterface(*scene, canvases);
    AddStoreComputer(*canvases.panels, shopExperienceType);
    AddStoreLooks(*scene, *canvases.panels);
    AddStaffInterface(*scene, canvases);
    AddTipJarUi(*canvases.hud, *canvases.panels);
    AddSeasonInterface(canvases);
    AddOnlineDelivery(*scene, canvases);
    AddTasksUi(canvases);
    AddOffers(*scene, canvases);
    AddPasses(*scene, canvases);
    AddPresents(*scene, canvases);
    AddPlayer(*scene, *canvases.hud);
    AddGuide(*scene, canvases);
    AddPlayCorners(*scene);
    ArcadePanel::AddTo(*canvases.hud);
    scene->GetInChildren<FirstPersonController>()->SetLookPitch(Places::kFirstPitch);
    return scene;
}
}
