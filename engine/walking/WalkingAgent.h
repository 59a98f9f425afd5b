#pragma once
#include "engine/objects/Component.h"
#include <glm/glm.hpp>
#include <optional>
#include <vector>

namespace Engine
{
class PersonalSpace;
class WalkingGround;

/// Walks its object to a destination over the scene's walking ground, or as near to it as it can get.
///
/// A path is searched in the agent's next `Update`, and not before the ground's first scan. On the way it is searched anew, unnoticed,
/// when the ground has changed or the object was put elsewhere. Switched off, the agent forgets its destination.
class WalkingAgent : public Component
{
public:
    float maxSpeed = 1.5f;     ///< metres a second
    float turnSpeed = 480;     ///< degrees a second; it turns before it goes, and slows down in bends
    float endDistance = 0.2f;  ///< metres before the end of the path at which that counts as reached; it walks the rest all the same
    bool canMove = true;
    bool enableRotation = true;

    void SetDestination(const glm::vec3& destination); ///< asks for a search
    void SearchPath();

    bool ReachedEndOfPath() const { return _state == State::AtTheEnd; } ///< from then on until the next search
    float RemainingDistance() const;                                    ///< along the path; infinite while there is none
    float Speed() const { return _speed; }                              ///< in the last frame, metres a second: for the feet

protected:
    void OnEnable() override;
    void Update() override;
    void OnDisable() override;

private:
    enum class State : uint8_t { Idle, Pending, OnTheWay, AtTheEnd };

    void Search(const WalkingGround& ground);
    bool IsPathStale(const WalkingGround& ground) const;
    void Walk(const WalkingGround& ground);
    float TurnTowards(const glm::vec2& direction);

    Ref<PersonalSpace> _space;
    State _state = State::Idle;
    std::optional<glm::vec3> _destination;
    std::vector<glm::vec2> _corners; // the next one last
    glm::vec2 _leftAt{0};            // by the last frame
    float _aside = 0;                // metres walked beside the path since it was searched
    bool _isPassing = false;
    uint32_t _groundVersion = 0;
    float _speed = 0;
};
}
