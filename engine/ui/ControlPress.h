#pragma once
#include "engine/core/Event.h"

namespace Engine
{
/// Lives while a control does what a finger or a key wants of it. A button that repeats while held has one for all its presses.
class ControlPress
{
public:
    ControlPress() { onPress.Raise(true); }
    ~ControlPress() { onPress.Raise(false); }
    ControlPress(const ControlPress&) = delete;

    static inline Event<bool> onPress; ///< it begins or is over
};
}
