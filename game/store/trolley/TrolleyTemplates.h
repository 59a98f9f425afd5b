#pragma once

namespace Engine
{
class Object;
}

namespace Marrowby
{
/// Registers the templates of the stands and of the battery.
void AddTrolleyTemplates();

/// Gives a player who is being built what it takes to push a trolley, and returns what holds the trolley.
Engine::Object* AddTrolleyFollower(Engine::Object& player);
}
