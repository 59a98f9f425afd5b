#include "game/scene/GameScene.h"
#include "game/foundation/RoutinesManager.h"
#include "game/foundation/economy/ShopDataManager.h"
#include "game/game_ui/game_ui_scene.h"
#include "game/player/player_scene.h"
#include "game/remote_config/JsonABTestManager.h"
#include "game/remote_config/RemoteServicesManager.h"
#include "game/scene/StoreScene.h"

namespace Marrowby
{
Engine::Tree BuildGameScene()
{
    Engine::Tree scene = BuildStoreScene();
    const auto addManager = [&]<class T>(std::string name) { scene->AddChild(std::move(name))->template Add<T>(); };
    addManager.operator()<RoutinesManager>("Routines");
    addManager.operator()<RemoteServicesManager>("Remote values");
    addManager.operator()<JsonABTestManager>("Remote records");
    const GameCanvases canvases = AddGameUi(*scene); // the cloud copy wakes first, then the hub, then who listens to both
    addManager.operator()<ShopDataManager>("Economy");
    AddPlayer(*scene, *canvases.hud);
    return scene;
}
}
