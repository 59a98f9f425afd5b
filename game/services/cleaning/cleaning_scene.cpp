/*
 * Builds each piece as a scene object with its model as a child, gives it solid boxes and adds the
 * component that handles it. AddCleaningCorner() then leaves all three with the TrashManager,
 * through which other code can reach them. That manager has to be in the scene already, since it
 * is used without a check.
 */
#include "game/services/cleaning/cleaning_scene.h"
#include "engine/visual/ModelBounds.h"
#include "game/foundation/types/Places.h"
#include "game/models/services/BinModel.h"
#include "game/models/services/ToolShelfModel.h"
#include "game/services/cleaning/SnapOffsetAnimator.h"
#include "game/services/cleaning/TrashBin.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/services/cleaning/tools/ToolShelfInteractable.h"

namespace Marrowby
{
namespace
{
TrashBin* AddBin(Engine::Object& scene, BinKind kind, const glm::vec3& place)
{
    const bool isRecycleBin = kind == BinKind::Recycling;
    Engine::Object* bin = scene.AddChild(isRecycleBin ? "Recycling bin" : "Trash bin");
    bin->SetLocalPosition(place);
    Engine::Object* model = bin->Attach(BuildBin(kind));
    // The box is measured from the model, so the model has to be attached first.
    MakeSolid(*bin, Engine::kLayerObstacle, Engine::LocalBoundsOf(*model).Size()); // with the lid
    return bin->Add<TrashBin>(isRecycleBin, model);
}

Engine::Object* AddToolShelf(Engine::Object& scene)
{
    constexpr float kSize = 0.8f; // it fits between the bins and the wall
    Engine::Object* shelf = scene.AddChild("Tool shelf");
    shelf->SetLocalPosition(Places::kToolShelf);
    constexpr glm::vec3 kToolsShare{1, 0.55f, 1}, kBoardShare{1, 1, 0.22f}; // above the tools, the player sees the bins past the board
    // These boxes belong to the shelf, which stays unscaled, so they are multiplied by kSize here,
    // whereas the model gets its scale below.
    for (const glm::vec3& share : {kToolsShare, kBoardShare}) MakeSolid(*shelf, Engine::kLayerObstacle, kToolShelfSize * share * kSize);
    Engine::Object* model = shelf->Attach(BuildToolShelf());
    model->SetLocalScale(kSize);
    model->FindChild("Ticker")->Add<SnapOffsetAnimator>(ToolShelfTicker());
    // Its constructor looks up the sections inside the model, which therefore has to be complete.
    shelf->Add<ToolShelfInteractable>(model);
    return shelf;
}
}

void AddCleaningCorner(Engine::Object& scene)
{
    TrashManager* cleaning = scene.GetInChildren<TrashManager>();
    cleaning->trashBin = AddBin(scene, BinKind::Plain, Places::kBin);
    cleaning->recycleBin = AddBin(scene, BinKind::Recycling, Places::kRecycleBin);
    cleaning->toolShelf = AddToolShelf(scene);
}
}
