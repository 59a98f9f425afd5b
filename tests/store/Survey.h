#pragma once
#include "game/economy/Item.h"
#include "game/store/BoxDataManager.h"
#include "game/store/boxes/Box.h"

namespace Marrowby
{
class ProductShelf;
}

/// What the shopkeeper sees when he looks around his store.
namespace Marrowby::Survey
{
std::vector<const Item*> Assortment();   ///< what he may order, the most profitable first
std::vector<ItemType> MissingProducts(); ///< of the assortment, on no shelf
std::vector<ProductShelf*> Shelves();
/// Shelves of that kind, standing, boxed or on order, beyond one for each product of the assortment. Below 0 some are missing.
int SpareShelves(RackType type);
int RacksComing(RackType type); ///< boxed or on order

/// Those of a kind that have come to rest on the ground and that nobody carries, the oldest first.
template <class Kind> std::vector<Kind*> BoxesLyingAbout()
{
    constexpr float kHighestPile = 2; // metres
    std::vector<Kind*> boxes;
    for (const auto& any : BoxDataManager::Get().boxesWeHave())
    {
        auto* box = dynamic_cast<Kind*>(any.Get());
        if (box && !box->Owner()->Parent() && !box->isDumping && !box->hasThrown && box->Owner()->Position().y < kHighestPile)
            boxes.push_back(box);
    }
    return boxes;
}
}
