/*
 * Puts street, play yard, store front, rooms and furniture under one root object and returns the
 * finished tree. The builders record movable parts in the StoreParts on that root, so it has to
 * exist first. Painting comes after building, since it works on surfaces that are already in the
 * tree.
 */
#include "game/scene/StoreScene.h"
#include "engine/visual/Sky.h"
#include "game/economy/EconomyContent.h"
#include "game/foundation/types/Places.h"
#include "game/models/street/Furniture.h"
#include "game/models/street/Paintable.h"
#include "game/models/street/PlayYard.h"
#include "game/models/street/Store.h"
#include "game/models/street/Street.h"
#include "game/models/street/Windows.h"
#include "game/store/UntilFilled.h"
#include "game/store/boxes/LostBoxes.h"

namespace Marrowby
{
Engine::Tree BuildStoreScene()
{
    auto scene = std::make_unique<Engine::Object>("Store scene");
    auto* parts = scene->Add<StoreParts>();
    // BuildStoreRooms() fills these by index, so they get their full length here.
    parts->shopBlocks.resize(Places::kShopExpansions);
    parts->storageBlocks.resize(Places::kStorageExpansions);

    scene->Attach(BuildStreet(parts->acrossTheStreet));
    scene->Attach(BuildPlayYard(*parts));
    scene->Attach(BuildStoreFront(*parts));
    scene->Attach(BuildStoreRooms(*parts));
    scene->Attach(BuildFurniture(*parts));
    // Relies on a builder above having set `openingSoon`.
    parts->openingSoon->Add<UntilFilled>();

    const EconomyContent content = EconomyContent::Load();
    // A new store wears the first look of each list, so none of these lists may be empty.
    PaintAll(*scene, StoreSurface::ExteriorTop, content.looks.exteriorTop[0].material);
    PaintAll(*scene, StoreSurface::ExteriorWall, content.looks.exteriorWalls[0].material);
    PaintAll(*scene, StoreSurface::Floor, content.looks.interiorFloors[0].material);
    PaintAll(*scene, StoreSurface::InteriorWall, content.looks.interiorWalls[0].material);

    Engine::Object* abyss = scene->AddChild("Abyss");
    // A trigger from y -12 to -8, far wider than the store, for whatever falls out of the world.
    abyss->Add<Engine::BoxCollider>(glm::vec3(300, 4, 300), glm::vec3(0, -10, 0))->SetTrigger(true);
    abyss->Add<RespawnItems>();

    Engine::Object* light = scene->AddChild("Sun and sky");
    light->Add<Engine::Sky>();
    light->Add<Engine::Sun>();
    scene->Add<EveningLights>();
    light->SetLocalEuler({60, -48, 0}); // over the right shoulder of someone facing the store
    return scene;
}
}
