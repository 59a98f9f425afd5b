#include "game/scene/GameScene.h"
#include "game/ads_analytics/ads_analytics_scene.h"
#include "game/customers/AIManager.h"
#include "game/foundation/AssetLoadManager.h"
#include "game/foundation/CloudFileStorageHandler.h"
#include "game/foundation/RoutinesManager.h"
#include "game/foundation/economy/ShopDataManager.h"
#include "game/game_ui/game_ui_scene.h"
#include "game/player/player_scene.h"
#include "game/remote_config/JsonABTestManager.h"
#include "game/remote_config/RemoteServicesManager.h"
#include "game/scene/StoreScene.h"
#include "game/store_world/BoxDataManager.h"
#include "game/store_world/ShopAssetManager.h"

namespace Marrowby
{
Engine::Tree BuildGameScene()
{
    Engine::Tree scene = BuildStoreScene();
    const auto add = [&]<class T>(std::string name) { scene->AddChild(std::move(name))->template Add<T>(); };

    // They wake in this order.
    add.operator()<RoutinesManager>("Routines");
    add.operator()<AssetLoadManager>("Assets");
    add.operator()<RemoteServicesManager>("Remote values");
    add.operator()<JsonABTestManager>("Remote records");
    add.operator()<CloudFileStorageHandler>("Cloud copy"); // gives the signal on which the hub and the next three load
    AddAdsAndAnalytics(*scene);
    const GameCanvases canvases = AddGameUi(*scene);
    add.operator()<ShopAssetManager>("Layout");
    add.operator()<BoxDataManager>("Boxes");
    add.operator()<ShopDataManager>("Economy");
    add.operator()<AIManager>("Ways");
    AddPlayer(*scene, *canvases.hud);
    return scene;
}
}
