/*
 * Builds a hidden HUD icon and attaches to the same widget the component that sets its remaining
 * time.
 */
#include "game/rewards/offers/OfferButton.h"

namespace Marrowby
{
using namespace Engine;

OfferButton* OfferButton::Add(Widget& hud, HudIcon::Setup setup)
{
    Widget* whole = hud.Put(Made<HudIcon>(std::move(setup)));
    whole->SetActive(false);
    auto* made = whole->Add<OfferButton>();
    made->_icon = whole->Get<HudIcon>();
    return made;
}
}
