/*
 * Shows one offer as a present on the floor and takes it away again. ShowProp keeps the offer, and
 * as long as it is kept the tag can pop up, the panel can open and things can knock the present
 * away. HideProp lets go of the offer at once, although the present is still shrinking, so none of
 * that happens during the animation.
 */
#include "game/rewards/presents/LocationedRewardPropBase.h"
#include "engine/tween/Tween.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/hands/Hands.h"
#include "game/rewards/presents/PresentParts.h"
#include "game/rewards/presents/RVManager.h"
#include "game/rewards/presents/RVPanel.h"
#include "game/store/boxes/ProductBox.h"

namespace Marrowby
{
using Engine::Tween;

namespace
{
constexpr float kPropScaleSeconds = 0.2f, kPropSmallest = 0.02f; // a collider can't shrink to nothing

// Answers yes for whatever isn't listed, so a new InteractionType knocks presents away until it is
// added here.
bool KnocksPresentsAway(const Interactable& thing)
{
    using enum InteractionType;
    constexpr InteractionType kPassing[] = {Empty, Cashier, Mop, Customer, Shelver, Employee, VipCustomer};
    const auto* box = dynamic_cast<const ProductBox*>(&thing);
    return std::ranges::find(kPassing, thing.interactionType) == std::end(kPassing) && !(box && box->hasOwner); // that goes with its carrier
}
}

LocationedRewardPropBase::LocationedRewardPropBase(ThingTag* popup) : Interactable(InteractionType::LocationedReward), _popup(popup) {}

void LocationedRewardPropBase::Awake() { _outline = Owner()->Add<Engine::Outline>(); }

void LocationedRewardPropBase::ShowProp(RVsOfferDatum& offer, const glm::vec3& position)
{
    _rVsOfferDatum = &offer;
    const PresentLook& look = LookOf(offer.Type());
    // Two lookups: the type gives the title and the gift, and the gift gives the icon.
    _popup->Describe(LookOf(look.gift).icon, look.title, AmountText(offer.Type(), offer.Amount()), offer.EnergyPrice());

    Engine::Object* present = Owner();
    const glm::vec3 toPlayer = Hands::Get().PlayerTransform()->Position() - position;
    // Turns only about the vertical axis. With x before z, 0 degrees points along +z, and a player
    // straight towards +x gives 90.
    present->SetPose(position, Engine::FromEuler({0, glm::degrees(std::atan2(toPlayer.x, toPlayer.z)), 0}));
    present->SetLocalScale(kPropSmallest);
    present->SetActive(true);
    // A present that is shown again while it shrinks would otherwise be switched off when the old
    // tween ends.
    Tween::StopAll(present);
    Tween::Scale(present, 1, kPropScaleSeconds);
    OpenPresent(*present);
}

void LocationedRewardPropBase::HideProp()
{
    // A second call ends here and doesn't begin the shrinking again.
    if (!std::exchange(_rVsOfferDatum, nullptr)) return;
    Engine::Object* present = Owner();
    Tween::StopAll(present);
    Tween::Scale(present, kPropSmallest, kPropScaleSeconds).Then([present] { present->SetActive(false); });
    _popup->Pop(false, kPropScaleSeconds);
}

void LocationedRewardPropBase::RVClick()
{
    // A tap can still arrive while the present shrinks, when there is no offer left.
    if (_rVsOfferDatum) RVManager::Get().rvPanel->OpenRVPanel(*_rVsOfferDatum);
}

void LocationedRewardPropBase::BaseInteract(bool status)
{
    Interactable::BaseInteract(status);
    if (status && _rVsOfferDatum && !Hands::Get().isBoxInHold) _popup->Pop(true, kPropScaleSeconds);
}

void LocationedRewardPropBase::DeInteract()
{
    Interactable::DeInteract();
    _popup->Pop(false, kPropScaleSeconds);
}

void LocationedRewardPropBase::OnTriggerEnter(Engine::Collider& other)
{
    // The collider may belong to a part of the thing, so the search goes up through its parents.
    // Whatever has no Interactable there is ignored.
    const auto* thing = other.Owner()->GetInParents<Interactable>();
    if (_rVsOfferDatum && thing && KnocksPresentsAway(*thing)) _rVsOfferDatum->Withdraw();
}

void LocationedRewardPropBase::OnPointerClick(const Engine::Pointer& pointer)
{
    if (IsTap(pointer)) Hands::Get().Tapped(*this);
}

LocalizationType LocationedRewardPropBase::Hint() const { return LocalizationType::TapToClaimReward; }
}
