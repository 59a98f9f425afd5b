#pragma once
#include "engine/core/Colour.h"
#include "engine/objects/Component.h"

namespace Engine
{
/// A coloured line around the object and all below it, while the component is enabled. It begins disabled.
class Outline : public Component
{
public:
    explicit Outline(Colour colour = {}, float width = 4) : colour(colour), width(width) { SetEnabled(false); }

    Colour colour;
    float width; ///< in units of a screen that is 1080 high

protected:
    void OnEnable() override;
    void OnDisable() override;
};
}
