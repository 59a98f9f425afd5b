/*
 * Keeps a card in step with its offer and carries out the purchase. `LateUpdate` runs `Refresh`,
 * which asks the derived card for its `Offer` and redraws only on a change. A press goes to the
 * derived `Buy`, and a success is celebrated by the list. The list's `Layout` must run before
 * `Add`, which needs the grid and gives each card its `_list`.
 */
#include "game/computer/PurchaseCard.h"
#include "engine/tween/Tween.h"
#include "game/foundation/Amounts.h"
#include "game/kit/PriceCheck.h"
#include "game/kit/SoundManager.h"

namespace Marrowby
{
using namespace Engine;

Node PurchaseCard::PriceOrReason(std::string name, float width)
{
    // All three are built, and `Show` leaves one active: the button, the reason or the owned mark.
    return Column{.width = width, .height = Theme::kTouch, .align = Align::Stretch}(
        PushButton{.term = "0", .press = {this, &PurchaseCard::BuyClicked}, .icon = "💵", .width = kFill, .height = Theme::kTouch,
                   .name = std::move(name), .as = &_buyButton},
        Label{.term = "ShopLvl", .role = TextRole::Label, .wrap = true, .as = &_lockText},
        Label{.term = "PurchaseOwned", .role = TextRole::Label, .tint = Tint::Good, .as = &_ownedText});
}

void PurchaseCard::Refresh()
{
    const PurchaseOffer offer = Offer();
    // `_shown` starts empty, which differs from any offer, so the first call draws the card.
    if (std::exchange(_shown, offer) != offer) Show(offer);
}

void PurchaseCard::Show(const PurchaseOffer& offer)
{
    const bool isOwned = offer.state == LicenseUnlockType::Purchased, isCash = offer.currency == PurchaseType::Cash;
    _card->SetLook(isOwned ? Surface::Inset : Surface::Well);
    _picture->SetAlpha(offer.IsLocked() ? 0.5f : 1);
    _ownedText->SetActive(isOwned);

    _lockText->SetActive(offer.IsLocked());
    _lockText->SetTerm(offer.lockTerm);
    _lockText->SetParameter("VALUE", std::to_string(offer.lockValue));

    _buyButton->SetActive(offer.IsAvailable());
    _buyButton->SetLook(isCash ? Surface::Primary : Surface::Energy);
    _buyButton->Icon()->SetPicture(isCash ? "💵" : "⚡");
    PriceCheck::Set(*_buyButton, offer.price, offer.currency);
    _buyButton->Caption()->SetText(isCash ? Money(offer.price) : std::to_string(int(offer.price)));
}

void PurchaseCard::BuyClicked()
{
    // Taken before the purchase, since `Refresh` may hide the button that the pictures burst from.
    const glm::vec2 pressed = _buyButton->Centre();
    if (!Buy())
    {
        Tween::PunchRotation(_buyButton.Get(), {0, 0, 3}, 0.3f);
        return;
    }
    Refresh();
    SoundManager::Get().PlaySound(SoundType::Product_Upgrade, hapticForce::Medium);
    _list->Celebrate(*_card, pressed, BurstPictures());
}

Node PurchaseCards::Layout()
{
    auto burst = std::make_unique<Burst>();
    // The plain pointer is taken before the burst is moved into the tree, which then owns it.
    _burst = burst.get();
    return Overlay{.width = kFill, .height = kFill}(ScrollGrid{.gap = 18, .as = &_grid}, std::move(burst));
}

void PurchaseCards::Celebrate(Widget& card, const glm::vec2& pressed, std::vector<std::string> pictures) const
{
    Tween::PunchScale(&card, glm::vec3(0.04f), 0.4f, {.frequency = 4});
    _burst->Play(pressed, std::move(pictures));
}
}
