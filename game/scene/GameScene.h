#pragma once
#include "engine/objects/World.h"

namespace Marrowby
{
struct EconomyContent;
enum class ShopExperienceType : uint8_t;

/// The whole game: the store and its street, the managers, the interface and the player. They wake in this order.
Engine::Tree BuildGameScene();
Engine::Tree BuildGameSceneWith(ShopExperienceType shopExperienceType); ///< another style of the store's computer

/// Adds every manager to a scene that is being built, in the order in which they wake: in `OnAwake` a manager may use those before it, from
/// `OnEnable` on all of them. They work without the store and without the interface. The economy's tables are the game's own unless others
/// are given.
void AddManagers(Engine::Object& scene, std::shared_ptr<const EconomyContent> economy = nullptr);
}
