/*
 * Moves its object to the highest virtual camera's pose. Follow notices a change of camera, and
 * eases from the last view shown to the new camera's current pose, which may itself move.
 */
#include "engine/camera/CameraBrain.h"
#include "engine/objects/Object.h"
#include "engine/time/Time.h"
#include "engine/tween/Ease.h"
#include "engine/visual/Camera.h"

namespace Engine
{
namespace
{
CameraBrain* s_current = nullptr;
}

CameraBrain* CameraBrain::Current() { return s_current; }

void CameraBrain::OnEnable()
{
    s_current = this;
    _shown = nullptr;
    _isPlaced = false;
}

void CameraBrain::OnDisable()
{
    // Another brain may have been enabled since and must stay the current one.
    if (s_current == this) s_current = nullptr;
}

void CameraBrain::Follow()
{
    VirtualCamera* highest = VirtualCamera::Highest();
    if (!highest) return;
    if (_shown != highest)
    {
        // The last view may lie in mid-glide, so an interrupted glide goes on without a jump.
        _from = _view;
        _passed = 0;
        // The first placement takes 0 seconds, and so cuts.
        _duration = std::exchange(_isPlaced, true) ? blendTime : 0;
        _shown = highest;
    }
    else _passed += Time::Delta();

    const Object& place = *highest->Owner();
    _view = {place.Position(), place.Rotation(), highest->FieldOfView()};
    if (IsBlending())
    {
        const float part = Ease::InOutQuad(_passed / _duration);
        _view = {glm::mix(_from.position, _view.position, part), glm::slerp(_from.rotation, _view.rotation, part),
                 glm::mix(_from.fieldOfView, _view.fieldOfView, part)};
    }
    Owner()->SetPose(_view.position, _view.rotation);
    if (Camera* camera = Get<Camera>()) camera->SetFieldOfView(_view.fieldOfView);
}
}
