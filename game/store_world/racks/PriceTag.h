#pragma once
#include "game/foundation/economy/ItemType.h"
#include "game/player/Interactable.h"

namespace Marrowby
{
class ProductShelf;

/// The tag at the edge of a shelf. Its object is active while the shelf has a product.
class PriceTag : public Interactable
{
public:
    explicit PriceTag(ProductShelf* productShelf);

    const std::string& Text() const; ///< "$1.50", "--" or "ReFill"
    void ShowEmpty();                ///< offers the refill where there is one, else `RemovePriceTag`
    void RemovePriceTag();           ///< frees the shelf
    void ClearPriceTag();            ///< the same, but only of an empty shelf

    ItemType itemType = ItemType::None;
    const Engine::Ref<ProductShelf> productShelf;
};
}
