#include "game/scene/StoreScene.h"
#include "engine/visual/Sky.h"
#include "game/scene/Furniture.h"
#include "game/scene/Places.h"
#include "game/scene/StandIns.h"
#include "game/scene/Store.h"
#include "game/scene/Street.h"

namespace Marrowby
{
Engine::Tree BuildStoreScene()
{
    auto scene = std::make_unique<Engine::Object>("Store scene");
    auto* parts = scene->Add<StoreParts>();
    parts->shopBlocks.resize(Places::kShopExpansions);
    parts->storageBlocks.resize(Places::kStorageExpansions);

    scene->Attach(BuildStreet(parts->acrossTheStreet));
    scene->Attach(BuildStoreFront(*parts));
    scene->Attach(BuildStoreRooms(*parts));
    scene->Attach(BuildFurniture(*parts));
    parts->standIns = scene->Attach(BuildStandIns());

    Engine::Object* light = scene->AddChild("Sun and sky");
    light->Add<Engine::Sky>();
    light->Add<Engine::Sun>();
    light->SetLocalEuler({60, -48, 0}); // over the right shoulder of who looks at the store
    return scene;
}
}
