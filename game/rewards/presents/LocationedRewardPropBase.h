#pragma once
#include "game/foundation/types/ActionVerb.h"
#include "game/kit/hands/Interactable.h"
#include <glm/vec3.hpp>

namespace Marrowby
{
class RVsOfferDatum;
class ThingTag;

/// The present on the floor that shows an offer. People walk through it; things that are thrown, pushed or built there knock it away.
class LocationedRewardPropBase : public Interactable
{
public:
    explicit LocationedRewardPropBase(ThingTag* popup);

    void ShowProp(RVsOfferDatum& offer, const glm::vec3& position);
    void HideProp();
    void RVClick(); ///< opens the offer's panel

    void BaseInteract(bool status) override;
    void DeInteract() override;
    ActionVerb Verb() const override { return ActionVerb::Claim; }

protected:
    LocalizationType Hint() const override;
    void Awake() override;
    void OnTriggerEnter(Engine::Collider& other) override;
    void OnPointerClick(const Engine::Pointer& pointer) override;

private:
    const Engine::Ref<ThingTag> _popup;
    Engine::Ref<RVsOfferDatum> _rVsOfferDatum; // while it is shown
};
}
