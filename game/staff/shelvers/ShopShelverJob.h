#pragma once
#include "engine/core/Ref.h"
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

/// The first there is of: a stored box for an empty shelf, a delivered box for an empty shelf, a delivered box for a storage rack. A shelf
/// whose tag names a product gets that, if it can be had.
std::optional<ShopShelverJob> FindBoxToStack();
}
