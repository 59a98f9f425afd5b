#pragma once
#include "engine/core/Event.h"

namespace Engine
{
/// Lives while a control does what a finger or a key wants of it. A button that is held down and repeats has one for all.
class ControlPress
{
public:
    ControlPress() { onPress.Raise(true); }
    ~ControlPress() { onPress.Raise(false); }
    ControlPress(const ControlPress&) = delete;

    static inline Event<bool> onPress; ///< it begins, or is over
};
}
