#pragma once
#include "game/models/goods/DecorModel.h"
#include <functional>

namespace Marrowby::Decors
{
/// Fills the body of a decoration. There the front is towards +z, so who looks at it has x to the left.
using Recipe = std::function<void(Engine::Object& body)>;

struct Look
{
    DecorType type;
    DecorPlace place;
    Recipe build;
};
using Looks = std::vector<Look>;

Looks Christmas();
Looks NewYear();
Looks Love();
Looks ManagersPass();
Looks Posters(); ///< of all seasons
}
