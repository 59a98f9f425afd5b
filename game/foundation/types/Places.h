#pragma once
#include "engine/core/Bounds.h"
#include <array>
#include <glm/glm.hpp>

/// Where everything is, for the rules and for the code that builds the scene. x right, y up, z forward, in metres; the floor of the store
/// and the pavement are at height 0. The player begins at the origin and looks at the store.
namespace Marrowby::Places
{
struct Area
{
    float left, right, front, back; ///< x from left to right, z from front to back
    constexpr bool Contains(const glm::vec3& point) const { return point.x > left && point.x < right && point.z > front && point.z < back; }
    constexpr glm::vec3 Centre() const { return {(left + right) / 2, 0, (front + back) / 2}; }
    constexpr float Width() const { return right - left; }
    constexpr float Depth() const { return back - front; }
    constexpr Area Grown(float x, float z) const { return {left - x, right + x, front - z, back + z}; }
};

constexpr Area kDoorway{-1.5f, 1, 6, 8};
constexpr float kDoorTop = 2.72f;
constexpr float kStageEnd = 7.7f, kStageHeight = 0.44f; ///< the low stage behind the windows, where goods are shown
constexpr Area kSalesFloor{-18, 19, 8, 18};      ///< with every expansion
constexpr Area kStorageRoom{-3.2f, 13.4f, 18.4f, 26};
constexpr Area kStorageDoorway{4.1f, 5.9f, 18, 18.4f};
constexpr std::array kDoorways{kDoorway, kStorageDoorway};

// The sales floor opens sideways, a strip at a time; so does the storage room once it is unlocked. The economy has a price for each.
constexpr int kShopExpansions = 12, kStorageExpansions = 6;

/// What one expansion adds: the strip between the wall that sinks and the next one.
struct Strip
{
    float wall, end;
    constexpr bool IsLeft() const { return end < wall; }
    constexpr float Middle() const { return (wall + end) / 2; }
    constexpr float Width() const { return IsLeft() ? wall - end : end - wall; }
};

/// In the order of purchase: right and left in turn, until one side is used up.
template <int Count> constexpr std::array<Strip, Count> StripsOf(const Area& whole, float left, float right, int onTheRight)
{
    std::array<Strip, Count> strips{};
    const float leftWidth = (left - whole.left) / float(Count - onTheRight), rightWidth = (whole.right - right) / float(onTheRight);
    for (int i = 0, r = 0, l = 0; i < Count; ++i)
    {
        const bool isRight = r < onTheRight && (i % 2 == 0 || l == Count - onTheRight);
        if (isRight) strips[size_t(i)] = {right + rightWidth * float(r), right + rightWidth * float(r + 1)}, ++r;
        else strips[size_t(i)] = {left - leftWidth * float(l), left - leftWidth * float(l + 1)}, ++l;
    }
    return strips;
}

constexpr Area kFirstSalesFloor{-5.2f, 10.4f, 8, 18}; ///< of a new store
constexpr std::array kShopStrips = StripsOf<kShopExpansions>(kSalesFloor, kFirstSalesFloor.left, kFirstSalesFloor.right, 5);
constexpr Area kFirstStorageRoom{2.2f, 8, 18.4f, 26};
constexpr std::array kStorageStrips = StripsOf<kStorageExpansions>(kStorageRoom, kFirstStorageRoom.left, kFirstStorageRoom.right, 3);

constexpr glm::vec3 kPlayerStart{0, 0, 0};
constexpr float kFirstPitch = -9; ///< degrees: looking up a little, the player sees the whole sign below the HUD
constexpr glm::vec3 kTill{1.5f, 0, 11.5f};       ///< the cashier stands to its right, customers to its left
constexpr glm::vec3 kFirstCrate{0.75f, 0, 5.1f};  ///< in the first view, but out of the way of a player who walks straight on
constexpr glm::vec3 kSecondRack{-3.5f, 0, 13.25f}; ///< a new store has it there, or the player is asked to build it there
constexpr float kSecondRackRoom = 1.5f;            ///< metres around that

// Customers keep to their right in the doorway.
constexpr glm::vec3 kShopEntryPoint{0.35f, 0, 8.3f}, kShopExitPoint{-0.85f, 0, 5.2f};
constexpr glm::vec3 kVipWaitingPoint{-1.7f, 0, 9.7f}; ///< beside the way in, and seen from the till
constexpr float kVipWaitingYaw = 70;                  ///< degrees

// What can't be moved stands on the stage or along its edge, which leaves the whole floor behind for building.
constexpr glm::vec3 kLaptopTable{3.1f, 0, 8.07f};
constexpr glm::vec3 kBaskets{-1.95f, 0, 7.96f};
constexpr glm::vec3 kRecycleBin{-2.7f, 0, 7.98f}, kBin{-3.45f, 0, 7.98f}, kToolShelf{-4.43f, 0, 7.92f};
constexpr glm::vec3 kKitten{4.35f, kStageHeight, 7.4f};

// The street runs along x. Its parts from the store to the houses across it:
constexpr float kStreetLeft = -27, kStreetRight = 28; ///< the player can't walk any further
constexpr float kSeenLeft = -52, kSeenRight = 53;     ///< it goes on to a park at each end, from which people come
constexpr float kKerb = -3, kFarKerb = -10.5f, kHouseFronts = -13.5f;
constexpr float kRoadHeight = -0.12f;
constexpr float kParkGate = (kHouseFronts + kDoorway.front) / 2; ///< z of both
constexpr Area kForecourt{kSalesFloor.left, kSalesFloor.right, kKerb + 0.3f, kDoorway.front}; ///< decorations may stand here as well

/// Where people walk along a pavement, clear of trees, benches, flowers and deliveries: a lane for each way, by their z.
struct Lanes { float middle, apart; };
constexpr Lanes kNearLanes{2.45f, 1.1f}, kFarLanes{-12.45f, 0.66f};
constexpr glm::vec3 kShopFront{0.45f, 0, 4.2f}; ///< passers-by make up their minds here
constexpr std::array<glm::vec3, 2> kAdBoards{{{-9.8f, 0, kKerb + 0.25f}, {16, 0, kKerb + 0.25f}}}; ///< behind the benches

/// Street, store and storage room with every expansion, up to a head's height.
constexpr Engine::Bounds kWalkingRoom{{kStreetLeft, -1, kHouseFronts}, {kStreetRight, 1.7f, kStorageRoom.back}};

/// Boxes of a delivery fall here, four side by side, one place after the other.
constexpr Area kDeliveryPlace{3, 8.4f, -2.5f, -0.6f};
constexpr std::array kDeliveryPlaces{kDeliveryPlace};
constexpr auto kDeliveryPoints = [] {
    std::array<glm::vec3, 4 * kDeliveryPlaces.size()> points{};
    for (size_t i = 0; i < points.size(); ++i)
    {
        const Area& place = kDeliveryPlaces[i / 4];
        points[i] = {place.left + place.Width() * (float(i % 4) + 0.75f) / 4.5f, 0, place.Centre().z};
    }
    return points; }();
constexpr glm::vec3 kGoodsStand{10.5f, 0, -0.7f}; ///< beyond them, where players fetching a delivery see it
constexpr float kGoodsStandYaw = -40;             ///< degrees
constexpr glm::vec3 kBagPoint{-3, 0, -1.55f}; ///< the courier's bag falls here
constexpr glm::vec3 kCourierStop{2.9f, kRoadHeight, -3.75f}; ///< at the kerb, with room to turn before the zebra crossing
constexpr float kCourierHorizon = 46;                        ///< x at which he comes into the street and leaves it
}
