#pragma once
#include "engine/objects/World.h"
#include "game/scene/GameScene.h"

namespace Marrowby
{
/// A scene of the managers alone, without the store and the interface.
inline Engine::Tree BuildManagers()
{
    auto scene = std::make_unique<Engine::Object>("Scene");
    AddManagers(*scene);
    return scene;
}
}
