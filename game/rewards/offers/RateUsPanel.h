#pragma once
#include "game/rewards/offers/OfferPanel.h"

namespace Marrowby
{
/// Asks for stars, once: five lead to the store's review form, fewer to the support form.
class RateUsPanel : public OfferPanel
{
public:
    using OfferPanel::OfferPanel;
    Engine::Node Layout();
    bool IsOfferBlocked() const override;

protected:
    void OnActivation() override { ShowStars(0); }

private:
    static constexpr int kStars = 5;
    void RateUs(int stars);
    void ShowStars(int stars);
    void SubmitRating();

    Engine::Ref<Engine::Button> _stars[kStars];
    int _starCount = 0;
};
}
