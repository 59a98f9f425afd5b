#pragma once
#include "game/foundation/DecorType.h"
#include "game/foundation/types/Places.h"

namespace Marrowby
{
struct DefaultWallDecor
{
    DecorType decorType;
    glm::vec3 position, rotation; ///< the second in degrees; a decoration's forward direction points into its wall
};

namespace DefaultWalls
{
constexpr float kHeight = 1.75f, kOffset = 0.02f; // metres: between rail and frieze; off the wall
constexpr Places::Area kRoom = Places::kFirstSalesFloor;

constexpr DefaultWallDecor Back(DecorType type, float x) { return {type, {x, kHeight, kRoom.back - kOffset}, {0, 0, 0}}; }
constexpr DefaultWallDecor Left(DecorType type, float z) { return {type, {kRoom.left + kOffset, kHeight, z}, {0, 270, 0}}; }
constexpr DefaultWallDecor Right(DecorType type, float z) { return {type, {kRoom.right - kOffset, kHeight, z}, {0, 90, 0}}; }
}

/// The posters of a new store, where the first racks leave them in view from the door.
constexpr DefaultWallDecor kDefaultWallDecors[] = {
    DefaultWalls::Back(DecorType::Poster1, -2.9f),  DefaultWalls::Back(DecorType::Poster2, 0.9f),
    DefaultWalls::Back(DecorType::Poster3, 2.2f),   DefaultWalls::Back(DecorType::Poster4, 7.6f),
    DefaultWalls::Left(DecorType::Poster6, 10.2f),  DefaultWalls::Left(DecorType::Poster7, 11.6f),
    DefaultWalls::Right(DecorType::Poster5, 10.4f), DefaultWalls::Right(DecorType::Poster8, 12.1f),
    DefaultWalls::Right(DecorType::Poster9, 13.8f)};
}
