#pragma once
#include "engine/camera/VirtualCamera.h"
#include "engine/core/Ref.h"
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

namespace Engine
{
/// Keeps the camera on its object where the highest virtual camera is, and glides there when another becomes the highest.
///
///     brain->blendTime = 0.8f;
///     arcadeCamera->SetPriority(15); // and 0 to return
///
/// When switched off and on again, it jumps to its place.
class CameraBrain : public Component
{
public:
    float blendTime = 0.5f; ///< seconds, for changes to come; 0 cuts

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
    bool _isPlaced = false;           // if not, there is nowhere to glide from
};
}
