#pragma once
#include "engine/ui/Panel.h"
#include "game/foundation/types/AlertSubStepName.h"

namespace Marrowby
{
class Spotlight;
struct AlertStep;

/// Taps on what is to be pressed next, in the spotlight if the step or a panel asks for that.
///
/// That is the first of the step's presses that is within reach and still needed. So it leads back a player who closed the computer or went
/// to another tab, and skips a tab that is already open.
class GuideHand : public Engine::Component
{
public:
    Engine::Node Layout();

    void Follow(const AlertStep* step); ///< call it in every frame; none while no press is needed
    Engine::Widget* Pressed() const { return _pressed.Get(); }
    bool HasCaption() const; ///< its words are Zadoz's
    Engine::Rect Area() const; ///< of the glove on the screen

private:
    struct Press
    {
        AlertSubStepName name = AlertSubStepName::None;
        Engine::Widget* control = nullptr;
        Engine::Widget* lit = nullptr; ///< the control, or the card that it is on
    };

    static Press HighlightedPress(const AlertStep* step);
    static Press NextPress(const AlertStep& step);
    static Press Locate(const AlertStep& step, AlertSubStepName name);
    std::string CaptionOf(const AlertStep* step, AlertSubStepName name) const;
    void PlaceHand(Engine::Widget& control); // beside its words

    Engine::Ref<Spotlight> _spotlight;
    Engine::Ref<Engine::Widget> _hand, _glove, _pressed;
};
}
