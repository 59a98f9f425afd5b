#pragma once
#include "engine/ui/Widget.h"
#include "game/foundation/types/AlertSubStepName.h"
#include <map>

namespace Marrowby
{
/// What panels tell the tutorial's hand: where their controls are, and what to leave bright when the screen darkens.
struct TutorialOverlay
{
    /// Replaces what the step would point at. The hand for that press comes at once, or after `switchDelay` seconds.
    void Highlight(Engine::Widget* target, AlertSubStepName hand, bool instantParentSwitch, float switchDelay);
    void Hide() { highlighted = nullptr; }

    std::map<AlertSubStepName, Engine::Ref<Engine::Widget>> controls;
    Engine::Ref<Engine::Widget> highlighted;
    AlertSubStepName highlightedPress = AlertSubStepName::None;
    double handComesAt = 0;
};

/// For a panel's `Layout()`: the hand for that press taps on the control whenever it is due.
void MarkForTutorial(Engine::Widget& control, AlertSubStepName press);
}
