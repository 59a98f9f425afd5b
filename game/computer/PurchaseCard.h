#pragma once
#include "engine/ui/Panel.h"
#include "game/computer/PurchaseOffer.h"
#include "game/kit/Burst.h"

namespace Marrowby
{
class PurchaseCards;

/// Base of the cards that sell something once. A card follows its offer by itself: a level or another purchase may unlock it while the
/// player looks at it.
class PurchaseCard : public Engine::Component
{
public:
    Engine::Button* BuyButton() const { return _buyButton.Get(); }

protected:
    virtual PurchaseOffer Offer() const = 0;
    virtual bool Buy() = 0;                                  ///< false when refused
    virtual std::vector<std::string> BurstPictures() const = 0; ///< burst from the button on a purchase
    virtual void Show(const PurchaseOffer& offer);

    /// For `Layout()`: a button with the price, or the reason why there is none. `name` is the button's for Tap().
    Engine::Node PriceOrReason(std::string name, float width);
    void LateUpdate() override { Refresh(); }

    Engine::Ref<Engine::Widget> _card, _picture; // sunken once owned; pale while locked
    Engine::Ref<Engine::Text> _ownedText;

private:
    friend class PurchaseCards;
    void Refresh();
    void BuyClicked();

    std::optional<PurchaseOffer> _shown;
    Engine::Ref<Engine::Button> _buyButton;
    Engine::Ref<Engine::Text> _lockText;
    const PurchaseCards* _list = nullptr; // lives as long as its cards
};

/// A scrolling list of cards. They keep their places after a purchase, so that a second press can't hit another card.
class PurchaseCards
{
public:
    Engine::Node Layout();
    void Clear() { _grid->Clear(); }

    template <class Card, class... A> void Add(A&&... arguments)
    {
        Engine::Node node = Engine::Made<Card>(std::forward<A>(arguments)...);
        node->SetWidth(Card::kLeastWidth);
        PurchaseCard& card = *node->Get<Card>();
        card._list = this;
        card.Refresh();
        _grid->Put(std::move(node));
    }
    template <class Card> std::vector<Card*> All() const { return _grid->GetAllInChildren<Card>(true); }

    /// Something was bought: its card swells, and pictures burst from the point that was pressed.
    void Celebrate(Engine::Widget& card, const glm::vec2& pressed, std::vector<std::string> pictures) const;

private:
    Engine::Ref<Engine::Widget> _grid;
    Engine::Ref<Burst> _burst;
};
}
