#pragma once
#include "engine/objects/Component.h"
#include <glm/glm.hpp>

namespace Engine
{
struct Ray { glm::vec3 origin{0}, direction{0, 0, 1}; };

/// An eye in the scene: sees along its object's forward direction. One is live: the one that is shown.
///
/// Viewport points go from 0 to 1, screen points are canvas units like those of pointers, both from the lower left corner; z is the
/// distance in front of the camera in metres, negative behind it.
class Camera : public Component
{
public:
    explicit Camera(float fieldOfView = 60) : _fieldOfView(fieldOfView) {}

    static Camera* Live(); ///< the enabled one that went live last, else the first; may be none
    void GoLive();

    float FieldOfView() const { return _fieldOfView; } ///< vertical, in degrees
    void SetFieldOfView(float degrees) { _fieldOfView = degrees; }

    glm::vec3 WorldToViewport(const glm::vec3& point) const;
    glm::vec3 WorldToScreen(const glm::vec3& point) const;
    Ray ScreenToRay(const glm::vec2& point) const;
    float UnitsPerMetre(float inFront) const; ///< of what faces the camera that many metres in front of it

    glm::mat4 View() const;
    glm::mat4 Projection() const;
    static constexpr float kNearest = 0.05f, kFarthest = 220;

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    float _fieldOfView;
    uint32_t _turn = 0; // rises with each that goes live
};
}
