#pragma once
#include "game/models/street/Solids.h"

namespace Marrowby
{
/// A flat trolley with a low platform: boxes stand in front of whoever pushes it, low enough to look over. The handle is at -z, and it
/// rolls towards +z.
namespace TrolleyShape
{
constexpr float kWide = 0.72f, kLong = 1.1f, kTop = 0.27f, kBar = 1.02f, kBack = -kLong / 2 - 0.06f, kWheelRadius = 0.085f;
constexpr glm::vec3 kBatterySize{0.19f, 0.26f, 0.12f};
}

/// The parts that move or change.
struct TrolleyModel
{
    Engine::Tree tree;
    std::vector<Engine::Object*> frontWheels, backWheels; ///< they roll about x
    Engine::Object* boxPoint = nullptr;                   ///< the lowest box stands on it
    Engine::Object* batteryPoint = nullptr;
    Engine::Object* hands = nullptr; ///< those of whoever pushes, at the handle; switched off
    Engine::Model* cells = nullptr; ///< of the gauge above the handle; the last to go out comes first
};
TrolleyModel BuildTrolley();

/// It stands on its origin and can be read from both sides.
struct BatteryModel
{
    Engine::Tree tree;
    Engine::Model* cells = nullptr;
};
BatteryModel BuildBattery();
Solids BatteryBody(const std::string& face = "⚡");
constexpr int kBatteryCells = 4;

/// A mat that a device is driven onto from -z, with a sign on two posts at its far end. There is room to reach through between them.
namespace StandShape
{
constexpr glm::vec3 kMat{0.96f, 0.02f, 1.6f}, kPost{0.7f, 1.85f, 0.12f};
constexpr float kPostAt = (kMat.z - kPost.z) / 2, kSign = 0.4f, kFoot = 0.17f, kBetweenPosts = kPost.x - 0.14f;
}
Engine::Tree BuildStand(const std::string& emoji, Colour colour);
}
