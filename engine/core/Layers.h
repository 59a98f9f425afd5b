#pragma once
#include <cstdint>

namespace Engine
{
/// Layers have fixed numbers: saves, rules and content use them.
enum Layer : int
{
    kLayerDefault = 0,       // mostly units on shelves
    kLayerEmptyHolder = 2,   // the build holder while it is empty
    kLayerProductBox = 7,    // set down or thrown by the player
    kLayerPlayer = 8,
    kLayerShelf = 10,        // also where the trolley takes boxes and its battery
    kLayerPlaced = 11,       // loose boxes and placed fixtures
    kLayerObstacle = 14,
    kLayerHeld = 15,         // whatever the player holds
    kLayerWall = 16,         // walls, window panes, houses
    kLayerNoPlacing = 17,
    kLayerPreview = 18,      // a box that is about to be set down
    kLayerTrolley = 20,      // not held; also an inserted battery
    kLayerBattery = 21,      // ejected
    kLayerOffTrolley = 23,   // a box thrown off the trolley, for a second; also what flies into a bin
    kLayerInteraction = 24,  // things and people to tap; also the basketball when it isn't held
};

constexpr uint32_t Bit(int layer) { return 1u << layer; }
template <class... L> constexpr uint32_t LayerMask(L... layers) { return (Bit(layers) | ... | 0u); }
constexpr uint32_t kAllLayers = ~0u;

/// These pass through each other: neither an obstacle nor a trigger for one another. All others meet.
struct LayerPair { int a, b; };
constexpr LayerPair kLayersApart[] = {
    {kLayerHeld, kLayerPlayer},
    {kLayerHeld, kLayerHeld},
    {kLayerOffTrolley, kLayerPlayer}, // it starts inside them
    {kLayerOffTrolley, kLayerTrolley},
    {kLayerOffTrolley, kLayerHeld},
};
constexpr uint32_t LayersMetBy(int layer)
{
    uint32_t met = kAllLayers;
    for (const LayerPair& pair : kLayersApart)
    {
        if (pair.a == layer) met &= ~Bit(pair.b);
        if (pair.b == layer) met &= ~Bit(pair.a);
    }
    return met;
}
}
