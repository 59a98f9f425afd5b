/*
 * Assembles a round button with a time pill below it, hangs the component on their common node and
 * hands that node to the HUD.
 */
#include "game/live_ops/offers/OfferButton.h"
#include "game/game_ui/KeyShortcut.h"

namespace Marrowby
{
using namespace Engine;

OfferButton* OfferButton::Add(Widget& hud, RoundButton button, Key key, const std::string& letter)
{
    Node round = button;
    round->Add<KeyShortcut>(key, letter, At{kLeft, {-24, 0}}); // the time stands where it would
    Node whole = Overlay{.width = 150, .height = 136, .shown = false}(At{kTop}(std::move(round)));
    // Made before the pill, whose label stores its reference in this component.
    auto* made = whole->Add<OfferButton>();
    whole->Put(At{kBottom}(Row{.look = Surface::Pill, .height = 40, .padX = 12}(
        Label{.term = "", .role = TextRole::HudSmall, .as = &made->_remainingTime})));
    hud.Put(std::move(whole));
    return made;
}
}
