#pragma once
#include "engine/objects/Component.h"
#include <glm/glm.hpp>
#include <optional>
#include <vector>

namespace Engine
{
class WalkingGround;

/// The room that a person takes. Agents and way-point movers that have one on their object walk around all others who have one.
///
/// Steering never stops anybody: those who find no way around squeeze past, and somebody who stands on the goal is walked up to. Where
/// bodies meet all the same, `KeepApart` lets them make room for each other.
class PersonalSpace : public Component
{
public:
    explicit PersonalSpace(float radius = 0.28f) : _radius(radius) {} ///< metres

    bool givesWay = true; ///< off: others walk around it, but it keeps to its line, as in a queue
    bool isFirm = false;  ///< never moved by `KeepApart`: the other makes all the room

    /// Once a frame, after everybody has walked: moves overlapping bodies apart, but nobody off the ground.
    static void KeepApart(const WalkingGround& ground);
    /// For somebody who is held up: they walk straight on for this many seconds. Others make room, except firm ones, who are walked through.
    void PushThrough(float seconds);

    /// Once in each frame of a walk, seen from above: another direction when somebody is in the way. Given a ground, it stays on that.
    std::optional<glm::vec2> WayAround(const glm::vec2& heading, float speed, const glm::vec2& goal, const WalkingGround* ground);

protected:
    void OnEnable() override { s_all.push_back(this); }
    void OnDisable() override { std::erase(s_all, this); }

private:
    struct Neighbour { glm::vec2 offset, velocity; float distance; }; // the distance to keep

    bool IsWalking() const;
    bool IsPushing() const;
    float Weight() const;
    void StepAside(const glm::vec2& step, const WalkingGround& ground);
    void FindNeighbours(const glm::vec2& goal);
    bool IsFree(const glm::vec2& velocity, float seconds) const;
    std::optional<glm::vec2> Swerve(const glm::vec2& heading, float speed, float seconds, const WalkingGround* ground);

    static inline std::vector<PersonalSpace*> s_all;
    float _radius;
    glm::vec2 _velocity{0};       // the one it means to have: others who look in the same frame needn't swerve as well
    double _walkedAt = -1;
    std::vector<Neighbour> _near; // of the running call
    int _side = 0;                // on which it is passing somebody: 1 is right
    float _heldUp = 0;            // seconds
    double _squeezesUntil = 0, _pushesUntil = 0;
};
}
