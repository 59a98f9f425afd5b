#pragma once
#include "game/models/goods/DecorModel.h"
#include <functional>

namespace Marrowby::Decors
{
/// Fills the body of a decoration. Its front faces +z, so for someone looking at it x points left.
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
