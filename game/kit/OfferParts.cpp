/*
 * Builds the widget trees of small panels that ask or offer something. Ask and Showcase wrap
 * content that the caller supplies, while Told, MoreCash and Gain make a finished row from their
 * fields alone. The parts hold no state of their own after the layout: a caller who wants to
 * change a widget later passes a pointer such as `as`, `titleAs` or `cash` to get hold of it.
 */
#include "game/kit/OfferParts.h"
#include "game/kit/Burst.h"
#include "game/kit/PriceCheck.h"
#include "game/kit/ads/RewardedAdButton.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
Node AnswerButton(const Answer& answer, bool isNo)
{
    // For 'no' the look set in the answer is ignored, and `leaves` is set for it alone. Both kinds
    // have kFill width and the same height, so that none stands out by its size.
    Node button = PushButton{.term = answer.term, .press = answer.press, .look = isNo ? Surface::Plain : answer.look,
                             .role = isNo ? TextRole::Heading : TextRole::Button, .icon = answer.icon, .width = kFill, .height = 120,
                             .name = answer.name, .leaves = isNo, .as = answer.as};
    // An energy of 0 means free: no PriceCheck is added, so the button doesn't turn pale for its
    // price.
    if (answer.energy > 0) PriceCheck::Set(*button, {.energy = answer.energy});
    return WaitingForAds(std::move(button));
}
}

Node Ask::Inner() const { return Column{.width = kFill, .gap = 24, .align = Align::Stretch}; }

Node Ask::Wrap(Node inner) const
{
    Node answers = Row{.width = kFill, .gap = 24}(AnswerButton(no, true));
    // The order of `yes` is the order in the row, after 'no'.
    for (const Answer& answer : yes) answers->Put(AnswerButton(answer, false));
    return Card{.title = title, .icon = icon, .width = width, .titleAs = titleAs}(std::move(inner), std::move(answers));
}

Node Showcase::Inner() const { return Column{.width = kFill, .gap = 16}; }

Node Showcase::Wrap(Node inner) const
{
    // The square behind the picture is as wide as the part is high. At the default height of 390
    // the rays take 390 and the icon 360.
    return Row{.look = Surface::Offer, .height = height, .gap = 10, .padX = 30}(
        Overlay{.width = height, .height = height}(
            Rays(height, 0xFFFFFF), Floating(Icon{.icon = picture, .size = height - 30, .as = as}, 12)),
        std::move(inner));
}

Node Told::Make() const
{
    return Row{.look = Surface::Well, .gap = 34, .padX = 34, .padY = 28}(
        Icon{.icon = picture, .size = 180},
        Column{.width = kFill, .gap = 10, .align = Align::Start}(
            Label{.term = heading, .role = TextRole::Heading, .align = Align::Start, .wrap = true, .value = value},
            Label{.term = text, .role = TextRole::Label, .align = Align::Start, .wrap = true}));
}

Node MoreCash::Make() const
{
    // The cash label starts empty, and the caller fills it through `cash`. The energy shown on the
    // button and the energy checked come from the same field, so they can't differ.
    return Row{.look = Surface::Offer, .gap = 24, .padX = 32, .padY = 26, .as = as}(
        Icon{.icon = "🎁", .size = 100},
        Column{.width = kFill, .align = Align::Start}(
            Label{.term = term, .role = TextRole::Label, .tint = Tint::Ink}, Label{.term = "", .role = TextRole::Figure, .as = cash}),
        RewardedAdButton{.term = "WatchAd", .press = watch},
        PriceCheck::On(PushButton{.term = "SpendEnergy", .press = spend, .look = Surface::Energy, .icon = "⚡",
                                  .value = std::to_string(energy)},
                       {.energy = energy}));
}

Node Gain::Make() const
{
    // Without a meaning the row is 190 high and shows only the icon and the amount. "+50%" with
    // "faster" gets the flat row of 92, packed at its start.
    if (meaning.empty())
        return Row{.look = Surface::Well, .width = kFill, .height = 190, .gap = 24}(
            Icon{.icon = icon, .size = 104}, Label{.term = amount, .role = TextRole::FigureBig, .tint = Tint::Good});
    return Row{.look = Surface::Well, .width = kFill, .height = 92, .gap = 18, .padX = 22, .pack = Align::Start}(
        Icon{.icon = icon, .size = 60}, Label{.term = amount, .role = TextRole::Price}, Label{.term = meaning, .role = TextRole::Label});
}
}
