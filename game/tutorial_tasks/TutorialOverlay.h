#pragma once
#include "engine/core/NotBuilt.h"
#include "game/tutorial_tasks/AlertSubStepName.h"

namespace Engine
{
class Widget;
}

namespace Marrowby
{
/// Darkens the screen around what the player shall press.
class TutorialOverlay
{
public:
    /// With the hand of that press, after `switchDelay` seconds.
    void Highlight(Engine::Widget* target, AlertSubStepName hand, bool instantParentSwitch, float switchDelay)
    {
        NOT_BUILT("the tutorial's spotlight");
    }
    void Hide() { NOT_BUILT("the tutorial's spotlight"); }
};
}
