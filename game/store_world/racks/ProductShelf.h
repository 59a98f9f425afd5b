#pragma once
#include "game/store_world/racks/Shelf.h"

namespace Marrowby
{
class PriceTag;
class ProductRack;

/// A shelf with units of one product and its price tag. The last unit that came is the first to go.
class ProductShelf : public Shelf
{
public:
    using Shelf::Shelf;

    int ItemCount() const;
    bool HaveItems() const;
    ProductRack* ParentRack() const;
    PriceTag* GetPriceTag() const;
    ShelfProdPlacingType ProdPlacingType() const; ///< who tried last

    PlacementResult PlaceItem(ItemType productType, Engine::Object* unit, ShelfProdPlacingType placingType);
    Engine::Object* GetItem(); ///< takes a unit off for good; none from an empty shelf

    /// Offers the top unit; none from a shelf that is empty or refills itself. Then call `RemoveItem` when somebody took it, else
    /// `ReturnObject`.
    Engine::Object* GetNextItem();
    void RemoveItem();
    void ReturnObject();

    /// Restores a saved shelf; units for which there is no place are left out.
    void SetData(int quantity, ItemType type, uint8_t currentRefillCount, uint8_t totalRefillCount);
    void ClearAllItems();
    FilmingResult ApplyFilm(int filmIndex, Engine::Object* film);

    bool isAutoRefill = false;
    uint8_t totalAutoRefillAmount = 0, currentAutoRefillAmount = 0; ///< bought and used
};
}
