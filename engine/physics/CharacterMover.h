#pragma once
#include "engine/core/Event.h"
#include "engine/physics/Collider.h"
#include <vector>

namespace Engine
{
struct Hit;

/// Walks an upright body through the scene: it slides along what stands in its way, climbs steps and stands on what carries it.
/// Triggers and falling bodies meet it as a capsule.
class CharacterMover : public Collider
{
public:
    explicit CharacterMover(float radius = 0.3f, float height = 1.7f)
        : Collider(CapsuleCollider::Upright(radius, height, {0, height * 0.5f, 0})), _height(height) {}

    float stepHeight = 0.3f;

    float Radius() const { return GetForm().radius; }
    void SetRadius(float radius) { SetForm(CapsuleCollider::Upright(radius, _height, Centre())); }
    const glm::vec3& Centre() const { return GetForm().centre; }
    void SetCentre(const glm::vec3& centre) { SetForm(CapsuleCollider::Upright(Radius(), _height, centre)); }

    /// The way of one frame. Straight down it ends on the ground, however long it is. Only a walking body is pushed by what moves into it.
    void Move(const glm::vec3& delta);
    const glm::vec3& Velocity() const { return _velocity; } ///< as measured in the last move

    Event<const Hit&> onHit; ///< what stood in the way of a move, each collider once

private:
    struct Neighbour
    {
        Ref<Collider> collider;
        PlacedForm form;
        float bottom, top;
        bool loose;       // falls and can be pushed: it is never a step
        float keep;       // the distance to keep from it
        float least;      // the distance that no move may go below
        bool hit = false;
        glm::vec3 normal{0}, point{0};
    };

    void FindNeighbours(const glm::vec3& feet, const glm::vec3& delta);
    glm::vec3 Walk(const glm::vec3& feet, glm::vec3 way, float step);
    glm::vec3 Slide(glm::vec3 feet, const glm::vec3& way, float step);
    bool IsSqueezed(const glm::vec3& feet, float step) const;
    float Support(const glm::vec3& feet, float step, float lowest) const;
    float Headroom(const glm::vec3& feet, float wanted) const;

    float _height;
    glm::vec3 _velocity{0};
    std::vector<Neighbour> _near; // of the running move
};
}
