/*
 * Holds what the presents, the stand and their panels share: the look and wording of an offer, the
 * two kinds of answer, and the tag above a thing. Layout builds a tag hidden, Describe fills it,
 * and Pop shows and hides it. The row for the time is hidden until the first SetTime, so a tag
 * that gets no time doesn't show one.
 */
#include "game/rewards/presents/PresentParts.h"
#include "engine/core/Numbers.h"
#include "engine/tween/Tween.h"
#include "game/foundation/Amounts.h"
#include "game/kit/OverlayFade.h"
#include "game/kit/ads/RewardedAdButton.h"
#include "game/ordering/DeliveryRules.h"

namespace Marrowby
{
using namespace Engine;

const PresentLook& LookOf(RVsOfferType type)
{
    // The rows follow RVsOfferType, whose value is the index: Sneakers is 2 and finds
    // "SpeedBooster". A new type needs its row at the same place, or the lookup goes past the end.
    static constexpr PresentLook kLooks[] = {{"FreeCash", Gift::Cash, AdCallLocation::LocationedRewardCash},
                                             {"FreeGem", Gift::Energy, AdCallLocation::LocationedRewardEnergy},
                                             {"SpeedBooster", Gift::Sneakers, AdCallLocation::LocationedRewardSneakers},
                                             {"BoxBooster", Gift::Carry, AdCallLocation::MultiplePickupRV}};
    return kLooks[size_t(type)];
}

std::string AmountText(RVsOfferType type, float amount)
{
    if (type == RVsOfferType::Cash) return "+" + Money(amount);
    // For both boosters the amount is in seconds, so 90 becomes "01:30".
    return type == RVsOfferType::Energy ? "+" + NumberText::Short(amount) : Countdown(amount);
}

// Fractions are cut off, so "00:00" already appears while less than a second is left.
std::string Countdown(float seconds) { return MinutesAndSeconds(Truncate(seconds)); }

Answer ForEnergy(int price, Action press)
{
    // The price goes in twice, as the caption and as a number. Whoever changes it later has to set
    // both, as FreeGoodsUiHandler::Describe does.
    return {.term = std::to_string(price), .press = std::move(press), .icon = "⚡", .look = Surface::Energy, .name = "SpendEnergy",
            .energy = price};
}

Answer ForAd(Action press) { return {.term = "WatchAd", .press = std::move(press), .icon = kAdIcon}; }

ThingTag* ThingTag::AddTo(Widget& hud, Object* thing, float height)
{
    auto* tag = AddHud<ThingTag>(hud, thing, height);
    tag->Owner()->Add<OverlayFade>(FullScreenType::ControlsUIDisable);
    tag->Owner()->SetSiblingIndex(0); // it belongs to the store, behind the HUD's figures
    return tag;
}

Node ThingTag::Layout()
{
    Node tag = Pinned{.to = _thing.Get(), .above = {0, _height, 0}, .fullSizeAt = 2.6f}(
        Row{.look = Surface::Speech, .gap = 16, .padX = 24, .padY = 14, .shown = false, .as = &_card}(
            Icon{.icon = "", .size = 76, .as = &_icon},
            Column{.align = Align::Start}(Label{.term = "", .role = TextRole::Label, .align = Align::Start, .as = &_name},
                                          Label{.term = "", .role = TextRole::Price, .align = Align::Start, .as = &_amount}),
            Row{.look = Surface::Inset, .height = 68, .gap = 8, .padX = 14}(
                Icon{.icon = kAdIcon, .size = 40}, Label{.term = "", .role = TextRole::Chip, .as = &_energy}),
            Row{.look = Surface::Inset, .height = 68, .gap = 8, .padX = 14, .shown = false, .as = &_timeRow}(
                Icon{.icon = "⏳", .size = 40}, Label{.term = "", .role = TextRole::Chip, .as = &_time})));
    // Taps are meant for the thing in the store, which the tag may cover.
    tag->SetTakesTouches(false);
    // Pop grows the card from the scale it has, so the first time it must begin at 0.
    _card->SetLocalScale(0);
    return tag;
}

void ThingTag::Describe(const std::string& icon, std::string_view nameTerm, std::string amount, int energyPrice)
{
    _icon->SetPicture(icon);
    _name->SetTerm(nameTerm);
    _amount->SetText(std::move(amount));
    // At 0 only the icon of the advertisement is left in this row.
    _energy->SetActive(energyPrice > 0);
    _energy->SetText(fmt::format("/ <sprite index=\"0\">{}", energyPrice));
}

void ThingTag::SetTime(std::string text)
{
    _timeRow->SetActive(true);
    _time->SetText(std::move(text));
}

void ThingTag::Pop(bool isIn, float seconds)
{
    Widget* card = _card.Get();
    // When the player aims at the thing again while its tag shrinks, the end of the old tween
    // would otherwise switch the card off.
    Tween::StopAll(card);
    // On the way in the card must be on before it grows; on the way out it stays on until it has
    // shrunk.
    if (isIn) card->SetActive(true);
    Tween::Scale(card, isIn ? 1 : 0, seconds).Then([card, isIn] { card->SetActive(isIn); });
}
}
