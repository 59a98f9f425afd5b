/*
 * Builds the object trees of the battery, the trolley with its stand and the robot's stand, and
 * registers each recipe under a template name. Both stands start from EmptyStand; the trolley's
 * stand then gets a bay, a parking room and a trolley built for it. The recipes wire components
 * together by pointer while they build, so a part has to exist before it is handed on.
 * AddTrolleyFollower does the same for the player's side.
 */
#include "game/store/trolley/TrolleyTemplates.h"
#include "engine/objects/Template.h"
#include "engine/walking/WalkingGround.h"
#include "game/kit/hands/FirstPersonController.h"
#include "game/models/goods/TrolleyModel.h"
#include "game/store/fixtures/AssetInteractArea.h"
#include "game/store/trolley/BatteryConsumer.h"
#include "game/store/trolley/BatteryHandler.h"
#include "game/store/trolley/BatteryUIHandler.h"
#include "game/store/trolley/BoxInteract.h"
#include "game/store/trolley/Trolley.h"
#include "game/store/trolley/TrolleyFollower.h"
#include "game/store/trolley/TrolleyStand.h"

namespace Marrowby
{
namespace
{
Engine::Tree BatteryRecipe()
{
    BatteryModel model = BuildBattery();
    model.tree->Add<BatteryUIHandler>(model.cells);
    // Returning a member of a local doesn't move it implicitly, so the move is written out. The
    // same holds in TrolleyRecipe.
    return std::move(model.tree);
}

Engine::Tree TrolleyRecipe(TrolleyStand* stand)
{
    using namespace TrolleyShape;
    TrolleyModel model = BuildTrolley();
    Engine::Object& object = *model.tree;
    MakeSolid(object, Engine::kLayerTrolley, {kWide, kTop, kLong});
    // Half the height and half the depth go into the centre, so the box stands on y = 0 and
    // reaches from kBack to kBack + 0.08.
    object.Add<Engine::BoxCollider>(glm::vec3(kWide, kBar, 0.08f), glm::vec3(0, kBar / 2, kBack + 0.04f));
    object.Add<Engine::Outline>();

    auto* trolley = object.Add<Trolley>();
    trolley->stand = stand;
    trolley->boxPoint = model.boxPoint;
    trolley->playersHands = model.hands;
    trolley->frontWheel.assign(model.frontWheels.begin(), model.frontWheels.end());
    trolley->backWheel.assign(model.backWheels.begin(), model.backWheels.end());
    trolley->dynamicCollider = model.boxPoint->AddChild("Room")->Add<Engine::BoxCollider>(glm::vec3(kWide, 1, kLong - 0.2f));
    trolley->dynamicCollider->SetTrigger(true);
    // The room for boxes and the battery's place share the shelves' layer, unlike the trolley's
    // body, which MakeSolid put on kLayerTrolley.
    for (Engine::Object* forBoxes : {trolley->dynamicCollider->Owner(), model.batteryPoint}) forBoxes->SetLayer(Engine::kLayerShelf);

    model.batteryPoint->Add<Engine::BoxCollider>(glm::vec3(0.42f, 0.46f, 0.26f), glm::vec3(0, 0.15f, 0))->SetTrigger(true);
    auto* battery = object.Add<BatteryHandler>();
    battery->slot = model.batteryPoint->Add<BatteryConsumer>();
    battery->trolleyUI = object.Add<BatteryUIHandler>(model.cells);
    return std::move(model.tree);
}

Engine::Tree EmptyStand(const std::string& emoji, Colour colour)
{
    using namespace StandShape;
    Engine::Tree stand = BuildStand(emoji, colour);
    MakeSolid(*stand, Engine::kLayerPlaced, kMat);
    // The sign's box hangs down from the top of the posts: its centre lies half its height below
    // kPost.y.
    stand->Add<Engine::BoxCollider>(glm::vec3(kPost.x, kSign, kPost.z), glm::vec3(0, kPost.y - kSign / 2, kPostAt));
    stand->Add<Engine::BoxCollider>(glm::vec3(kMat.x - 0.1f, kFoot, kPost.z), glm::vec3(0, kFoot / 2, kPostAt));
    // Half the distance to either side puts the two posts kBetweenPosts apart, each reaching from
    // the ground up to kPost.y.
    for (const float side : {-0.5f, 0.5f})
        stand->Add<Engine::BoxCollider>(glm::vec3(0.05f, kPost.y, 0.05f), glm::vec3(side * kBetweenPosts, kPost.y / 2, kPostAt));
    return stand;
}

constexpr AssetInteractAreaTypes kStandAreas = AssetInteractAreaTypes::Shop | AssetInteractAreaTypes::Storage;

Engine::Tree TrolleyStandRecipe()
{
    Engine::Tree object = EmptyStand("🛒", 0x2F7FD0);
    auto* stand = object->Add<TrolleyStand>();
    object->Add<Engine::NotWalkedOn>();
    stand->bay = Place(*object, std::make_unique<Engine::Object>("Bay"), {0, StandShape::kMat.y, -0.08f});
    AssetInteractArea::AddTo(*object, kStandAreas);
    stand->parkingRoom = object->AddChild("Parking room");
    MakeSolid(*stand->parkingRoom, Engine::kLayerInteraction, {StandShape::kMat.x, StandShape::kPost.y, StandShape::kMat.z});
    // MakeSolid has to come first, because it is what gives the room the collider looked up here.
    stand->parkingRoom->Get<Engine::Collider>()->SetTrigger(true);
    stand->parkingRoom->SetActive(false);
    // The trolley comes last, since it is told of the stand component and goes into the bay made
    // above.
    stand->bay->Attach(TrolleyRecipe(stand));
    return object;
}

Engine::Tree RobotStandRecipe()
{
    Engine::Tree object = EmptyStand("🤖", Palette::kTeal);
    object->Add<ElectronicStand>(ElectronicEquipmentType::Robbo);
    AssetInteractArea::AddTo(*object, kStandAreas);
    return object;
}
}

void AddTrolleyTemplates()
{
    Engine::Template::Add("Battery", BatteryRecipe);
    Engine::Template::Add("ElectronicStand_Trolley", TrolleyStandRecipe);
    Engine::Template::Add("ElectronicStand_Robbo", RobotStandRecipe);
}

// The controller is looked up during this call, so the player must already have it. Player,
// follower, holder and box detector form a chain of children, and the detector starts inactive.
// The holder is returned, not the follower.
Engine::Object* AddTrolleyFollower(Engine::Object& player)
{
    Engine::Object* follower = player.AddChild("Trolley follower");
    Engine::Object* holder = follower->AddChild("Trolley holder");
    Engine::Object* boxDetect = Place(*holder, std::make_unique<Engine::Object>("Box detector"), {0, 1.1f, 0.7f});
    boxDetect->Add<BoxInteract>();
    boxDetect->SetActive(false);
    follower->Add<TrolleyFollower>(player.Get<FirstPersonController>(), holder, boxDetect);
    return holder;
}
}
