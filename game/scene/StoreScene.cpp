#include "game/scene/StoreScene.h"
#include "engine/visual/Sky.h"
#include "game/foundation/economy/EconomyContent.h"
#include "game/scene/Furniture.h"
#include "game/scene/Paintable.h"
#include "game/scene/Places.h"
#include "game/scene/PlayYard.h"
#include "game/scene/Store.h"
#include "game/scene/Street.h"
#include "game/scene/Windows.h"
#include "game/store_world/boxes/LostBoxes.h"

namespace Marrowby
{
Engine::Tree BuildStoreScene()
{
    auto scene = std::make_unique<Engine::Object>("Store scene");
    auto* parts = scene->Add<StoreParts>();
    parts->shopBlocks.resize(Places::kShopExpansions);
    parts->storageBlocks.resize(Places::kStorageExpansions);

    scene->Attach(BuildStreet(parts->acrossTheStreet));
    scene->Attach(BuildPlayYard(*parts));
    scene->Attach(BuildStoreFront(*parts));
    scene->Attach(BuildStoreRooms(*parts));
    scene->Attach(BuildFurniture(*parts));

    const EconomyContent content = EconomyContent::Load();
    PaintAll(*scene, StoreSurface::ExteriorTop, content.looks.exteriorTop[0].material);
    PaintAll(*scene, StoreSurface::ExteriorWall, content.looks.exteriorWalls[0].material);
    PaintAll(*scene, StoreSurface::Floor, content.looks.interiorFloors[0].material);
    PaintAll(*scene, StoreSurface::InteriorWall, content.looks.interiorWalls[0].material);

    Engine::Object* abyss = scene->AddChild("Abyss");
    abyss->Add<Engine::BoxCollider>(glm::vec3(300, 4, 300), glm::vec3(0, -10, 0))->SetTrigger(true);
    abyss->Add<RespawnItems>();

    Engine::Object* light = scene->AddChild("Sun and sky");
    light->Add<Engine::Sky>();
    light->Add<Engine::Sun>();
    scene->Add<EveningLights>();
    light->SetLocalEuler({60, -48, 0}); // over the right shoulder of who looks at the store
    return scene;
}
}
