#pragma once
#include "game/store/racks/Shelf.h"

namespace Marrowby
{
class PriceTag;
class ProductRack;
struct Film;
struct Item;

/// A shelf with units of one product and its price tag. The last unit in is the first out.
///
/// It is free, or meant for a product and empty, or stocked. Only a stocked one follows its product's price.
class ProductShelf : public Shelf
{
public:
    using Shelf::Shelf;

    int ItemCount() const { return int(_units.size()); } ///< including those still flying or growing
    bool HaveItems() const { return !_units.empty(); }
    bool WaitsForStaff() const { return !HaveItems() && !isAutoRefill && !IsAimedAt(); } ///< nobody else is about to fill it
    ProductRack* ParentRack() const;
    int GetIndex() const; ///< in its rack
    PriceTag* GetPriceTag() const;
    ShelfProdPlacingType ProdPlacingType() const { return _prodPlacingType; } ///< who last tried to fill it
    void SetProdPlacingType(ShelfProdPlacingType placingType) { _prodPlacingType = placingType; }

    PlacementResult CanPlace(ItemType productType, ShelfProdPlacingType placingType) const;
    PlacementResult PlaceItem(ItemType productType, Engine::Object* unit, ShelfProdPlacingType placingType);
    Engine::Object* GetItem(); ///< takes a unit off for good: the caller gives it a parent or destroys it. None from an empty shelf

    /// Offers the top unit; none from a shelf that is empty or refills itself. Then call `RemoveItem` if somebody took it, otherwise
    /// `ReturnObject`.
    Engine::Object* GetNextItem();
    void RemoveItem();
    void ReturnObject();

    /// Restores a saved shelf; units for which there is no place are left out.
    void SetData(int quantity, ItemType type, uint8_t currentRefillCount, uint8_t totalRefillCount);
    void ClearAllItems();
    void ChangeItemStatus(bool show);  ///< of the units and the tag
    void CopyTo(ProductShelf& other);  ///< hands everything over to a free one

    // ProductShelfRefill.cpp
    void SetAutoFill(bool isAutoFill, uint8_t totalAutoFillAmount); ///< the first refill comes at once
    void RefillShelf();
    bool IsRefilling() const { return _refilling.IsRunning(); } ///< its new units are still growing

    // ProductShelfAim.cpp
    void BaseInteract(Interactable* interactionPicked) override;
    using Shelf::BaseInteract;
    std::optional<size_t> NextPlaceFor(const Interactable& held) const override;
    bool IsRightFor(const Box& held) const override;
    FilmingResult ApplyFilm(int filmIndex, Engine::Object* film);
    static bool IsValidRack(const Film& film, RackType rackType, VariationType rackVariationType, DesignType rackDesignType);

    bool isAutoRefill = false;
    uint8_t totalAutoRefillAmount = 0, currentAutoRefillAmount = 0; ///< bought and used
    double soldOutAt = 0; ///< by the game's clock; 0 for one that hasn't sold out since the game was started

protected:
    void Awake() override;
    Preview PreviewOf(const Interactable& held, size_t nextPlace) const override;

private:
    static size_t CapacityFor(const Item& item);
    std::vector<glm::vec3> PlacesFor(const Item& item, const Engine::Object& unit) const;
    static glm::quat TurnOf(const Item& item);
    void BeginStock(const Item& item, std::vector<glm::vec3> places);
    void EndStock();
    Engine::Object* AddUnit(const Item& item, const glm::quat& turn);
    Engine::Object* TakeTop();
    void IsEmpty(); // not a question: ends the stock with its last unit
    Engine::Routine Land(Engine::Ref<Engine::Object> unit, size_t place, glm::quat turn);
    void OnItemPriceChanged(ItemType productType, float price);
    void OnLevelUp(const Item& item);

    void RefillOrEnd();
    Engine::Routine RefillItemsOnShelf(size_t first);
    Engine::Routine Wrap(Engine::Ref<Engine::Object> film, DesignType design);

    Engine::Ref<PriceTag> _priceTag;
    std::vector<glm::vec3> _places; // while it is stocked
    std::vector<Engine::Ref<Engine::Object>> _units;
    Engine::Ref<Engine::Object> _offered; // by `GetNextItem`
    ShelfProdPlacingType _prodPlacingType = ShelfProdPlacingType::ByPlayer;
    Engine::RoutineHandle _itemMotion, _refilling;
    Engine::Subscription _priceChanged, _levelUp;
};
}
