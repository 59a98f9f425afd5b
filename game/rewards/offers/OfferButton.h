#pragma once
#include "game/kit/HudIcon.h"

namespace Marrowby
{
/// An offer's icon on the HUD. It shows the time that is left for the offer once that is short.
class OfferButton : public Engine::Component
{
public:
    /// It is hidden until it is put into one of the HUD's rows.
    static OfferButton* Add(Engine::Widget& hud, HudIcon::Setup setup);
    void SetRemainingTime(std::chrono::seconds left, const std::string& text) { _icon->SetTime(left < kShort ? text : ""); }

private:
    static constexpr std::chrono::hours kShort{1};
    Engine::Ref<HudIcon> _icon;
};
}
