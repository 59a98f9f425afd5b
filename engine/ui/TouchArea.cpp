/*
 * Turns touches on the area into events; a lifted and a cancelled finger both raise onUp, Enter
 * raises nothing.
 */
#include "engine/ui/TouchArea.h"

namespace Engine
{
void TouchArea::Touched(Touch touch, const Pointer& pointer)
{
    switch (touch)
    {
    case Touch::Down: onDown.Raise(pointer); break;
    case Touch::Drag: onDrag.Raise(pointer); break;
    case Touch::Leave: onLeave.Raise(pointer); break;
    case Touch::Up: case Touch::Cancel: onUp.Raise(pointer); break;
    case Touch::Enter: break;
    }
}
}
