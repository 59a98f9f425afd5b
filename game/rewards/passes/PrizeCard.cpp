/*
 * Builds the card of one reward as a button whose look and behaviour follow its PrizeState. Make()
 * first works out how much height the amount and the button face take, fits the picture into the
 * rest, then stacks the layers from the ground up to the tick. Ready and ForAnAd count as offering
 * something and keep the given press; the other two states swap it for a shake.
 */
#include "game/rewards/passes/PrizeCard.h"
#include "engine/tween/Tween.h"
#include "game/kit/Burst.h"
#include "game/kit/ads/RewardedAdButton.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kCardButton = 64, kCardAmount = 44; // heights

Node Heap(const std::string& icon, int pile, float size)
{
    // For a size of 100, a pile of three gives icons of 66 at (0, 20), (-20, -12) and (20, -12),
    // and a pile of two gives icons of 74 at (-20, 8) and (20, -12). Larger piles look like three.
    if (pile < 2) return Icon{.icon = icon, .size = size};
    const float step = size * 0.2f;
    const Icon one{.icon = icon, .size = size * (pile > 2 ? 0.66f : 0.74f)};
    return Overlay{.width = size, .height = size}(pile > 2 ? At{kMiddle, {0, step}}(one) : Node(),
                                                  At{kMiddle, {-step, step * (pile > 2 ? -0.6f : 0.4f)}}(one),
                                                  At{kMiddle, {step, -step * 0.6f}}(one));
}

Node CardGround(const PrizeCard& card)
{
    if (card.state == PrizeState::Coming || card.state == PrizeState::ForAnAd) return Patch{.look = Surface::Gift, .colour = card.colour};
    return Column{.look = card.state == PrizeState::Ready ? Surface::GiftReady : Surface::GiftTaken, .width = kFill, .height = kFill};
}

Node CardButtonFace(bool needsAd, float width, Ref<Image>* adIcon)
{
    // A narrow card that needs an advertisement keeps just the icon. Make() passes the card's
    // width less 28, so the caption appears on cards wider than 198.
    const bool hasCaption = !needsAd || width > 170;
    return Row{.look = Surface::Primary, .width = width, .height = kCardButton + 6, .gap = 8}(
        At{kMiddle, {0, 4}}(Icon{.icon = kAdIcon, .size = 40, .shown = needsAd, .as = adIcon}),
        At{kMiddle, {0, 4}}(Label{.term = needsAd ? "PrizeUnlock" : "PrizeTake", .role = TextRole::HudSmall, .shown = hasCaption}));
}
}

Node TakenTick()
{
    return At{kBottomRight, {-8, 8}}(Row{.look = Surface::FillGood, .width = 60, .height = 60}(Icon{.icon = "tick", .size = 38}));
}

Node PrizeCard::Make() const
{
    const bool isTaken = state == PrizeState::Taken, offers = state == PrizeState::Ready || state == PrizeState::ForAnAd;
    const std::string amount = isTaken ? "" : prize.amount;
    // A card of 236 by 400 that offers a prize with an amount keeps 76 + 44 = 120 free at the
    // bottom. Room is then min(236, 280) - 8 = 228, and a picture without a margin of its own is
    // held to 62% of the width, about 146.
    const float belowAmount = offers ? kCardButton + 12 : 8, belowPicture = belowAmount + (amount.empty() ? 0 : kCardAmount);
    const float room = std::min(size.x, size.y - belowPicture) - 8;

    auto card = std::make_unique<Button>(press);
    // Bind replaces the press given above, so a card that is taken or still coming cannot start
    // the claim.
    if (!offers)
        card->Bind([self = card.get(), refused = refused] {
            Tween::PunchRotation(self, {0, 0, 4}, 0.3f, {.frequency = 9});
            refused(); });
    card->name = name;
    card->SetArrangement({.flow = Flow::Overlay, .width = size.x, .height = size.y});
    card->Put(CardGround(*this));
    if (offers || (prize.isThing && !isTaken)) card->Put(Rays(std::min(size.x, size.y), {0xFFFFFF, 0.9f}));

    Node picture = Heap(prize.picture, prize.isThing ? 1 : pile, prize.hasMargin ? room : std::min(room, size.x * 0.62f));
    if (isTaken) picture->SetAlpha(prize.isThing ? 0.75f : 0.35f); // things stay visible: players are proud of them
    // Raised by half of the space kept free below, so that it sits in the middle of what remains.
    picture = At{kMiddle, {0, belowPicture / 2 - 4}}(std::move(picture));
    card->Put(offers ? Floating(std::move(picture), 4) : std::move(picture));
    const char* type = prize.hasCash && prize.hasEnergy ? "<size=58%>" : "<size=74%>";
    if (!amount.empty()) card->Put(At{kBottom, {0, belowAmount - 6}}(Label{.term = type + amount, .role = TextRole::Floating}));
    Ref<Image> adIcon;
    if (offers) card->Put(At{kBottom, {0, 8}}(CardButtonFace(state == PrizeState::ForAnAd, size.x - 28, &adIcon)));
    if (isTaken) card->Put(TakenTick());
    // This has to follow the last Put, so that each part lets touches through and the whole card
    // acts as one button.
    card->VisitShown([&](Widget& part) { part.SetCatchesTouches(&part == card.get()); });
    if (state == PrizeState::ForAnAd) return WaitingForAds(std::move(card), adIcon.Get());
    return card;
}
}
