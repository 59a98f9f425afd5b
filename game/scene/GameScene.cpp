/*
 * Puts the whole game together as one tree of objects. `BuildGameSceneWith` starts from the store,
 * hangs the managers below it through `AddManagers`, then the first counter, the canvases and the
 * interface of each feature, and near the end the player and the guide. The order of the calls is
 * part of the logic: it sets the order of waking, and several steps use what an earlier one has
 * put into the tree. The scene's root and the record of canvases are what the steps share.
 */
#include "game/scene/GameScene.h"
#include "game/arcade/ArcadePanel.h"
#include "game/arcade/arcade_scene.h"
#include "game/computer/store_computer_scene.h"
#include "game/customers/AIManager.h"
#include "game/customers/CustomerAIManager.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/counters/NewCashCounterExperience.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/customers/tips/tips_scene.h"
#include "game/customers/vip/VipCustomerManager.h"
#include "game/customers/vip/vip_scene.h"
#include "game/economy/EconomyContent.h"
#include "game/economy/JsonTestEconomy.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/UnlockingManager.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/economy/remote/RemoteServicesManager.h"
#include "game/foundation/AssetLoadManager.h"
#include "game/foundation/NotificationManager.h"
#include "game/foundation/RoutinesManager.h"
#include "game/foundation/saves/CloudFileStorageHandler.h"
#include "game/foundation/types/Places.h"
#include "game/guide/DailyTasksManager.h"
#include "game/guide/KeyTasksManager.h"
#include "game/guide/StoreTutorial.h"
#include "game/guide/TutorialPanel.h"
#include "game/guide/tasks/TasksManager.h"
#include "game/guide/tasks/tasks_scene.h"
#include "game/kit/HapticsManager.h"
#include "game/kit/Panels.h"
#include "game/kit/SoundManager.h"
#include "game/kit/TutorialPanelManager.h"
#include "game/kit/UIPanelQueueHandler.h"
#include "game/kit/ads/AdBreakPanel.h"
#include "game/kit/ads/AdsCaller.h"
#include "game/kit/ads/AdsManager.h"
#include "game/kit/ads/DirectAdNetwork.h"
#include "game/kit/ads/EventsTracker.h"
#include "game/kit/ads/InGameAdPlacements.h"
#include "game/kit/ads/MediationAdNetwork.h"
#include "game/kit/ads/OfferwallManager.h"
#include "game/kit/ads/PlayableAdsProvider.h"
#include "game/kit/ads/SmartConfigService.h"
#include "game/kit/hands/CameraManager.h"
#include "game/kit/hands/FirstGlance.h"
#include "game/kit/hands/FirstPersonController.h"
#include "game/ordering/CartDiscount.h"
#include "game/ordering/OrderSystem.h"
#include "game/play/DevicePerformanceManager.h"
#include "game/play/UIManager.h"
#include "game/play/cloud/account_scene.h"
#include "game/play/hands/InteractionSystem.h"
#include "game/play/hands/player_scene.h"
#include "game/play/survey/NpsManager.h"
#include "game/rewards/offers/offers_scene.h"
#include "game/rewards/passes/LevelUpRewardSO.h"
#include "game/rewards/passes/MSPManager.h"
#include "game/rewards/passes/passes_scene.h"
#include "game/rewards/presents/FreeGoodsManager.h"
#include "game/rewards/presents/RVManager.h"
#include "game/rewards/presents/presents_scene.h"
#include "game/rewards/season/CupidBuff.h"
#include "game/rewards/season/SeasonPassManager.h"
#include "game/rewards/season/season_scene.h"
#include "game/scene/SmartConfigs.h"
#include "game/scene/StoreScene.h"
#include "game/scene/game_ui_scene.h"
#include "game/scene/guide_scene.h"
#include "game/scene/store_world_scene.h"
#include "game/services/cleaning/CleaningTutorial.h"
#include "game/services/cleaning/TrashFileManager.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/services/cleaning/cleaning_scene.h"
#include "game/services/cleaning/tools/CleaningToolManager.h"
#include "game/services/delivery/OnlineDeliveryManager.h"
#include "game/services/delivery/delivery_scene.h"
#include "game/staff/EMS.h"
#include "game/staff/EMSDataManager.h"
#include "game/staff/staff_scene.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/ShopManager.h"
#include "game/store/boxes/LostBoxes.h"
#include "game/store/trolley/TrolleyBatteryTutorial.h"
#include "game/store/trolley/TrolleyBoxManager.h"

namespace Marrowby
{
namespace
{
/// An object with these components.
template <class... T> void Add(Engine::Object& scene, std::string name)
{
    // One child object carries all the listed components. The fold runs from left to right, so the
    // order of the template arguments is the order in which they are added: for "Advertisements"
    // that is `DirectAdNetwork`, `MediationAdNetwork`, then `AdsManager`. It suits only components
    // that need no arguments; the others are added by hand with `AddChild`.
    Engine::Object* object = scene.AddChild(std::move(name));
    (object->Add<T>(), ...);
}

// `TutorialPanelManager` gets this as a function pointer. `Panels::mainCanvas` is read at each
// call, not when the pointer is handed over, which matters because the managers are added before
// `AddGameUi` has run. No card may be asked for until the canvas is there.
UIPanelBaseHandler* MakeTutorialPanel(TutorialPanelType type) { return Engine::AddPanel<TutorialPanel>(*Panels::mainCanvas, type); }

/// It belongs to the scene, not to the layout: its position is a preference, which it reads as it wakes.
void AddFirstCounter(Engine::Object& scene)
{
    // The counter is positioned while it is still a tree of its own, so `kTill` counts from the
    // object that it is attached to afterwards, the one that holds `CashCounterManager`. The
    // search for that manager must find it, so this can only run after `AddManagers`.
    Engine::Tree counter = Engine::Template::Named("CashCounter_Fixed").Build();
    counter->SetLocalPosition(Places::kTill);
    scene.GetInChildren<CashCounterManager>()->Owner()->Attach(std::move(counter));
}
}

// The order of these lines is the order of waking, so a new manager belongs below those it uses in
// `OnAwake`. The names of the objects play no part in that.
void AddManagers(Engine::Object& scene, std::shared_ptr<const EconomyContent> economy)
{
    Add<RoutinesManager>(scene, "Routines");
    Add<AssetLoadManager>(scene, "Assets");
    scene.AddChild("Device")->Add<DevicePerformanceManager>(DeviceTier::High); // the detection is made for phones and underrates computers
    Add<MemoryAlert>(scene, "Memory alert");
    Add<NotificationManager>(scene, "Notifications");
    Add<RemoteServicesManager>(scene, "Remote values");
    Add<JsonABTestManager>(scene, "Remote records");
    // The settings reach `AdsManager`, `OrderSystem`, the task managers and others through `Get()`
    // when they are applied, and those are added further down. By the rule of waking, they must
    // not be applied while this service itself wakes.
    scene.AddChild("Tuned rules")->Add<SmartConfigService>(AllSmartConfigs());
    Add<CloudFileStorageHandler>(scene, "Cloud copy"); // signals hub, layout, boxes and economy to load

    Add<EventsTracker>(scene, "Analytics"); // the advertisements set it up
    Add<DirectAdNetwork, MediationAdNetwork, AdsManager>(scene, "Advertisements"); // others block them as they wake
    Add<AdsCaller>(scene, "Advertisements by themselves");
    Add<OfferwallManager>(scene, "Wall of offers");
    Add<PlayableAdsProvider>(scene, "Advertisements to play");

    Add<InteractionSystem>(scene, "Interactions"); // UIManager listens to it
    Add<UIManager>(scene, "Hub");
    Add<ShopManager>(scene, "Store manager");
    Add<HapticsManager>(scene, "Haptics");
    Add<SoundManager>(scene, "Sounds");
    // The camera comes as a finished tree, so it is attached as it is instead of going through
    // `Add`.
    scene.Attach(CameraManager::Build());
    Add<TrolleyBatteryTutorial>(scene, "Battery tutorial");
    Add<UIPanelQueueHandler>(scene, "Panel queue");
    scene.AddChild("Tutorial cards")->Add<TutorialPanelManager>(&MakeTutorialPanel);

    // Loads the game's own tables only if the caller gave none. From here on the pointer is set,
    // which the next line needs, as it looks into the shop's table of furniture. The templates are
    // made from that table before the managers for the layout and the boxes are added.
    if (!economy) economy = std::make_shared<const EconomyContent>(EconomyContent::Load());
    AddStoreTemplates(economy->shop.furnitures);
    Add<ShopAssetManager>(scene, "Layout");
    Add<BoxDataManager>(scene, "Boxes");
    Add<TrolleyBoxManager>(scene, "Boxes on the trolley");
    Add<ThrowBoxOutSide>(scene, "Lost boxes");
    // The pointer is moved into `ShopDataManager`, so `economy` is empty afterwards. Whatever else
    // needs the tables in this function has to take them above this line.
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

    Add<StoreTutorial>(scene, "Tutorial");
    Add<TasksManager, KeyTasksManager, DailyTasksManager>(scene, "Tasks");

    Add<SeasonPassManager, CupidBuff>(scene, "Season");
    Add<MSPManager>(scene, "Managers' pass");
    Add<LevelUpRewardSO>(scene, "Rewards for levels");
    Add<RVManager>(scene, "Presents");
    Add<FreeGoodsManager>(scene, "Free goods");
    Add<NpsManager>(scene, "Survey");
}

// The usual game has the computer in the `SideButton` style; another style goes through the
// function below.
Engine::Tree BuildGameScene() { return BuildGameSceneWith(ShopExperienceType::SideButton); }

// The style goes to `AddStoreComputer` and nowhere else, so scenes of different styles are put
// together in the same way otherwise. The caller owns the tree that comes back.
Engine::Tree BuildGameSceneWith(ShopExperienceType shopExperienceType)
{
    Engine::Tree scene = BuildStoreScene();
    // Without a second argument, the managers load the game's own economy.
    AddManagers(*scene);
    AddCleaningCorner(*scene);
    AddFirstCounter(*scene);
    // The calls below draw on these canvases, `hud` and `panels` by name or the whole record, so
    // no interface can be added above this line. The managers don't need it, which is why they can
    // come first.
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
    // The controller is looked up in the tree, and `FirstGlance` joins it on the same object. The
    // search has to find one, so this stays below the call that brings the controller into the
    // scene.
    scene->GetInChildren<FirstPersonController>()->Owner()->Add<FirstGlance>(Places::kFirstPitch);
    return scene;
}
}
