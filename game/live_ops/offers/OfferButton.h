#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// An offer's icon on the HUD, above the time that it has left.
class OfferButton : public Engine::Component
{
public:
    /// It is hidden until it is put into one of the HUD's rows. A player with keys presses it with that letter.
    static OfferButton* Add(Engine::Widget& hud, Engine::RoundButton button, Engine::Key key, const std::string& letter);
    void SetRemainingTime(const std::string& text) { _remainingTime->SetText(text); }

private:
    Engine::Ref<Engine::Text> _remainingTime;
};
}
