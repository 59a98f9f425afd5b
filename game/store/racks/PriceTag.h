#pragma once
#include "game/kit/hands/Interactable.h"

namespace Marrowby
{
class ProductShelf;
struct Item;
enum class ItemType : int32_t;

/// Whether a store of that level may upgrade the product, if products can be upgraded at all.
bool IsUpgradable(const Item& item, int userLevel);

/// The tag at the edge of a shelf. Its object is active while the shelf has a product. It looks different while the shelf refills itself,
/// and shines while its product can be upgraded.
class PriceTag : public Interactable
{
public:
    explicit PriceTag(ProductShelf* productShelf);

    std::string Text() const; ///< as it is read: "$1.50", "--" or "ReFill"
    bool Shines() const { return _shines; }
    void ShowEmpty();             ///< offers the refill where there is one, else `RemovePriceTag`
    void RemovePriceTag();        ///< frees the shelf
    void CheckToRemovePriceTag(); ///< the same if a shelver made it a second shelf for its product
    void ClearPriceTag();         ///< the same, but only of an empty shelf

    // For its shelf
    void ShowPrice(const Item& item, float price);
    void ShowSoldOut();
    void Redraw(); ///< the refills have changed

    void BaseInteract(bool status) override;
    using Interactable::BaseInteract;
    void DeInteract() override;
    ActionVerb Verb() const override;

    ItemType itemType{};
    const Engine::Ref<ProductShelf> productShelf;

protected:
    void Awake() override;
    void OnDisable() override { HideInfo(); }
    void OnPointerClick(const Engine::Pointer& pointer) override;
    LocalizationType Hint() const override;

private:
    void Show(std::string text, bool shines);
    void ShowInfo();
    void HideInfo();

    std::string _text = "--";
    bool _shines = false;
    bool _hasInfo = false; // the card with the refills that are left
};
}
