#pragma once
#include "engine/core/Event.h"

namespace Engine
{
/// Exists while a control responds to a finger or a key. A button that repeats while held has one for all its presses.
class ControlPress
{
public:
    ControlPress() { onPress.Raise(true); }
    ~ControlPress() { onPress.Raise(false); }
    ControlPress(const ControlPress&) = delete;

    static inline Event<bool> onPress; ///< it begins or is over
};
}
