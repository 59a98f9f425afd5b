#pragma once

namespace Engine
{
class Object;
}

namespace Marrowby
{
/// Makes the templates of the stands and of the battery known.
void AddTrolleyTemplates();

/// Gives a player who is being built what a trolley is pushed with, and tells what holds the trolley.
Engine::Object* AddTrolleyFollower(Engine::Object& player);
}
