#pragma once
#include "engine/core/Event.h"
#include "engine/objects/Component.h"
#include <glm/glm.hpp>
#include <span>
#include <vector>

namespace Engine
{
class PersonalSpace;

/// Walks its object in straight lines from one point to the next, whatever stands there.
class WayPointMover : public Component
{
public:
    float moveSpeed = 2; ///< metres a second

    void WalkThrough(std::span<const glm::vec3> points); ///< of the world

    bool IsMoving() const { return _isMoving && _next < _points.size(); }
    void SetMoving(bool moving) { _isMoving = moving; } ///< pauses and goes on

    Event<> onArrived; ///< once, at the last point; a listener may begin the next walk

protected:
    void OnEnable() override;
    void Update() override;

private:
    bool StepTowards(const glm::vec3& point);
    bool IsNextInSight() const;

    Ref<PersonalSpace> _space;
    std::vector<glm::vec3> _points;
    size_t _next = 0;
    bool _isMoving = false;
};
}
