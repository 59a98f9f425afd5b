#pragma once
#include "game/models/street/Street.h"
#include <vector>

namespace Marrowby
{
class StoreSign;

/// What vanishes when a part of the store opens.
struct ExpansionBlock
{
    std::vector<Engine::Ref<Engine::Object>> walls;              ///< they sink into the ground
    std::vector<Engine::Ref<Engine::Object>> wallDecorsCollide;  ///< keep decorations off these walls; switched on for the next block
};

/// What rules move, switch and repaint. There is one on the scene's first object: `World::Current().Find<StoreParts>()`.
class StoreParts : public Engine::Component
{
public:
    using Part = Engine::Ref<Engine::Object>;

    // In the order of purchase; the final objects show when every block is open.
    std::vector<ExpansionBlock> shopBlocks, storageBlocks;
    std::vector<Part> finalShop, finalStorage;
    std::vector<Part> storageLocked, storageUnlocked;

    Part gateOpen, gateClosed; ///< one of the two shows
    Part door;                 ///< a trigger in the doorway; its forward direction points into the store
    Part forecourtMark;        ///< shows while something is held that may stand outside
    Engine::Ref<StoreSign> sign;
    AcrossTheStreet acrossTheStreet;
    Part laptopTable, kitten;
    Part openingSoon; ///< stands where a new store has no racks yet
    Part basketBallDoors, arcadeDoors; ///< of the corners for play: they keep the player out
    Part basketBallShutter, arcadeShutter; ///< the visible part of those doors
};
}
