#pragma once
#include "engine/core/Event.h"
#include "engine/objects/Component.h"
#include <glm/gtc/quaternion.hpp>
#include <optional>
#include <span>
#include <vector>

namespace Engine
{
class PersonalSpace;

/// Walks its object in straight lines from one point of the scene to the next, whatever stands there. The points may move meanwhile.
class WayPointMover : public Component
{
public:
    float moveSpeed = 2;      ///< metres a second
    float rotationSpeed = 5;  ///< the share of the remaining turn that a second takes
    bool keepsHeight = false; ///< else it goes up and down with the points

    /// To the children of the route in their order, or to the route itself when it has none.
    void WalkAlong(Object& route);
    void WalkTo(Object& point);
    void WalkThrough(std::span<const glm::vec3> places); ///< of the world: they are no objects and stay where they are
    void SkipToLastPoint();
    /// Turns to look the same way as the point, in two thirds of a second. A new walk ends the turn.
    void TurnLike(const Object& point);

    bool IsMoving() const { return _isMoving && _next < _points.size(); }
    void SetMoving(bool moving) { _isMoving = moving; } ///< pauses and goes on
    float Speed() const { return IsMoving() && IsActiveAndEnabled() ? moveSpeed : 0; }
    Object* FirstPoint() const { return _points.empty() ? nullptr : _points.front().object.Get(); }
    Object* LastReached() const { return _next == 0 ? nullptr : _points[_next - 1].object.Get(); }

    Event<> onArrived; ///< once, at the last point; a listener may begin the next walk

protected:
    void OnEnable() override;
    void Update() override;
    void OnDisable() override { _turning.Stop(); }

private:
    struct Point
    {
        Ref<Object> object = {};
        std::optional<glm::vec3> place = {};
        std::optional<glm::vec3> Position() const; ///< none when its object is gone
    };

    void Begin(std::vector<Point> points);
    bool StepTowards(const glm::vec3& point);
    Routine Turn(glm::quat rotation);

    Ref<PersonalSpace> _space;
    std::vector<Point> _points;
    size_t _next = 0;
    bool _isMoving = false;
    RoutineHandle _turning;
};
}
