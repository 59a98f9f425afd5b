#pragma once
#include <cstdint>

namespace Engine
{
/// Layers have fixed numbers: saves, rules and content use them.
enum Layer : int
{
    kLayerDefault = 0,       // a unit on a shelf
    kLayerEmptyHolder = 2,   // the build holder while it is empty
    kLayerProductBox = 7,    // set down or thrown by the player
    kLayerPlayer = 8,
    kLayerShelf = 10,        // also the trolley's battery parts
    kLayerPlaced = 11,       // loose boxes and placed fixtures
    kLayerObstacle = 14,
    kLayerHeld = 15,         // whatever the player holds
    kLayerWall = 16,         // obstacles that the trolley senses
    kLayerNoPlacing = 17,
    kLayerPreview = 18,      // a box that is about to be set down
    kLayerTrolley = 20,      // not held; also an inserted battery
    kLayerBattery = 21,      // ejected
    kLayerOffTrolley = 23,   // a box thrown off the trolley, for a second
    kLayerInteraction = 24,  // what only the finger and the reticle meet
    kLayerCount = 32
};

constexpr uint32_t Bit(int layer) { return 1u << layer; }
template <class... L> constexpr uint32_t LayerMask(L... layers) { return (Bit(layers) | ... | 0u); }
constexpr uint32_t kAllLayers = ~0u;
}
