#pragma once
#include "engine/camera/VirtualCamera.h"
#include "engine/core/Ref.h"
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

namespace Engine
{
/// Moves the camera on its object to where the highest virtual camera stands, and glides there when another one becomes the highest.
///
///     brain->blendTime = 0.8f;
///     arcadeCamera->SetPriority(15); // and 0 to return
///
/// Switched off and on again, it is at its place at once.
class CameraBrain : public Component
{
public:
    float blendTime = 0.5f; ///< seconds, for the changes to come; 0 cuts

    static CameraBrain* Current(); ///< the enabled one; may be none
    bool IsBlending() const { return _passed < _duration; }

    /// Called by the application when everything else has moved.
    void Follow();

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    struct View
    {
        glm::vec3 position{0};
        glm::quat rotation{1, 0, 0, 0};
        float fieldOfView = 60;
    };

    Ref<VirtualCamera> _shown;
    View _from, _view;
    float _duration = 0, _passed = 0; // of the change
    bool _isPlaced = false;           // else there is nowhere to glide from
};
}
