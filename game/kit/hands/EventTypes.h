#pragma once
#include "engine/core/Event.h"
#include <cstdint>
#include <string>

// What happened in the store, as its parts tell each other. Whoever raises one has a field of its type:
//     OnRackDeleted OnRackDeleted; // of ShopAssetManager
// The two whose listeners answer have exactly one.
namespace Marrowby
{
class Box;
class Trolley;
enum class AssetInteractAreaTypes : int32_t;
struct InteractionProperties;
struct OrderItemAsync;

// What is aimed at and held
using ReticleInHandler = Engine::Event<const InteractionProperties&>;
using PickupHandler = Engine::Event<>;
using DropHandler = Engine::Event<>;
using ClearInteraction = Engine::Event<>;
using PlayerEnteredShop = Engine::Event<>;
using PlayerExitedShop = Engine::Event<>;
using ShopDayEnd = Engine::Event<>;
using ExpansionPurchased = Engine::Event<>;

// Boxes
using BoxOpenCloseHandler = Engine::Event<bool>; // isOpen
using BoxPlace = Engine::Event<>;
using BoxCancel = Engine::Event<>;
using BoxInCollision = Engine::Event<bool, int>; // collide, layer

// Fixtures in build mode
using OnRackCollision = Engine::Event<bool>; // collided
using RackHandler = Engine::Event<float>;    // angleChange
using RackDeleteHandler = Engine::Event<>;
using AssetBuild = Engine::Event<>;
using FurnitureBuildHandler = Engine::Event<AssetInteractAreaTypes, bool>; // the held one's areas, buildingStatus

// The trolley
using OnBoxClickedWithTrolley = Engine::ResultEvent<bool>; // false: no room
using OnTrolleyClickedWithBox = Engine::ResultEvent<bool>; // the same
using OnTrolleyStandClickedWithTrolley = Engine::Event<>;
using OnUITrolleyClickedAction = Engine::Event<bool>; // taken or let go
using ExitTrolley = Engine::Event<>;
using TrolleyMovement = Engine::Event<float, float>; // cameraLookX, yInputValue
using TrolleySpawned = Engine::Event<Trolley*>;
using TrolleyBoxSpawned = Engine::Event<const std::vector<Box*>&>;

// The player's view and tools
using ChangeCameraTopClamp = Engine::Event<bool, float>; // change, clampValue
using ChangeCameraBottomClamp = Engine::Event<bool, float>;
using OnControlsStatusChange = Engine::Event<bool>; // isActive
using ExitMop = Engine::Event<>;

// Racks and orders
using RackDeleted = Engine::Event<>;
using OnStartDeliveryProcess = Engine::Event<float, int, const std::vector<OrderItemAsync>&>; // deliverytime, queueCount, items
using OnEndDeliveryProcess = Engine::Event<>;

// Seasons, the store's look
using ShowCupidBuff = Engine::Event<bool>;
using CupidBuffTime = Engine::Event<const std::string&>;
template <class... T> using OnShopCustomization = Engine::Event<T...>;
}
