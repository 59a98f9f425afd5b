#pragma once
#include "engine/core/Colour.h"
#include "engine/objects/Component.h"
#include <glm/glm.hpp>

namespace Engine
{
/// The sky above the scene, from day to sunset, with clouds that turn around it.
class Sky : public Component
{
public:
    struct Hues { Colour top, middle, horizon, cloud; };
    Hues day{0x4FA8EE, 0xA5DAF8, 0xF4F1E0, 0xFFFFFF};
    Hues sunset{0x4B4A8C, 0xF08A5D, 0xFFD08A, 0xFFC2A0};
    float sunsetShare = 0; ///< 0 is day, 1 is sunset
    float rotation = 0;    ///< of the clouds, in degrees

    static Sky* Live(); ///< the one enabled last

protected:
    void OnEnable() override;
    void OnDisable() override;
};

/// The sun: its light falls along its object's forward direction.
class Sun : public Component
{
public:
    Colour colour = 0xFFE0B8;
    float intensity = 1;
    bool shadows = true; ///< of moving things, which have a soft round one below them otherwise

    static Sun* Live(); ///< the one enabled last

protected:
    void OnEnable() override;
    void OnDisable() override;
};
}
