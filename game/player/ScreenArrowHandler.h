#pragma once
#include "engine/objects/Object.h"

namespace Marrowby
{
/// An arrow at the edge of the screen, towards something that is out of sight.
class ScreenArrowHandler : public Engine::Component
{
public:
    void PointTowards(Engine::Object* target); ///< none: no arrow
    void SetEnableUIArrow(bool enable);
};
}
