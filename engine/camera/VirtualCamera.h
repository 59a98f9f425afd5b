#pragma once
#include "engine/objects/Component.h"

namespace Engine
{
/// A place from which the scene can be seen, along its object's forward direction. The camera rig (CameraBrain) shows the enabled one
/// of the highest priority; among equals the one that was raised last.
class VirtualCamera : public Component
{
public:
    explicit VirtualCamera(int priority = 0, float fieldOfView = 60) : _priority(priority), _fieldOfView(fieldOfView) {}

    void SetPriority(int priority);
    float FieldOfView() const { return _fieldOfView; } ///< vertical, in degrees
    void SetFieldOfView(float degrees) { _fieldOfView = degrees; }

    static VirtualCamera* Highest(); ///< none without an enabled one

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    int _priority;
    float _fieldOfView;
};
}
