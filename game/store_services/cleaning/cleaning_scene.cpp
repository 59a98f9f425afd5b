/*
 * Builds the plain and the recycling bin as solid obstacles and hands both to the TrashManager,
 * which switches the second one on or off when test values arrive.
 */
#include "game/store_services/cleaning/cleaning_scene.h"
#include "game/scene/Places.h"
#include "game/store_services/cleaning/TrashBin.h"
#include "game/store_services/cleaning/TrashManager.h"
#include "game/store_services/models/BinModel.h"

namespace Marrowby
{
namespace
{
TrashBin* AddBin(Engine::Object& scene, BinKind kind, const glm::vec3& place)
{
    const bool isRecycleBin = kind == BinKind::Recycling;
    Engine::Object* bin = scene.AddChild(isRecycleBin ? "Recycling bin" : "Trash bin");
    bin->SetLocalPosition(place);
    MakeSolid(*bin, Engine::kLayerObstacle, kBinSize);
    return bin->Add<TrashBin>(isRecycleBin, bin->Attach(BuildBin(kind)));
}
}

void AddBins(Engine::Object& scene)
{
    // The manager is searched for in the scene and used at once, so it has to be there before this
    // call.
    TrashManager* cleaning = scene.GetInChildren<TrashManager>();
    cleaning->trashBin = AddBin(scene, BinKind::Plain, Places::kBin);
    cleaning->recycleBin = AddBin(scene, BinKind::Recycling, Places::kRecycleBin);
}
}
