#pragma once
#include "engine/core/Ref.h"
#include <glm/glm.hpp>
#include <optional>

namespace Marrowby
{
class ProductBox;
class ProductShelf;

struct ShopShelverJob
{
    Engine::Ref<ProductBox> box;
    Engine::Ref<ProductShelf> shelf; ///< an empty one for its units; none: the box goes into storage
};

/// The first available of: a product that somebody is waiting for, a box for an empty shelf whose tag names its product, a product that
/// is on no shelf, any box for an empty shelf without a tag, a delivered box for a storage rack. Stored boxes come before delivered ones.
/// Of several such jobs, the one with the shortest walk from `shelver`; a shelf that has long been empty counts as nearer.
std::optional<ShopShelverJob> FindBoxToStack(const glm::vec3& shelver);
}
