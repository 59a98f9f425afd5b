#pragma once
#include "engine/objects/Object.h"
#include <optional>

namespace Marrowby
{
class Box;

/// Gives weight to its child: that is carried low, lags and tilts as the player turns, and sways with the steps. It is itself a child of
/// the view's pivot. Two gloves hold the box at its sides.
///
/// In front of a wall or a rack, the hands move closer to the eye and shrink to match. It looks the same, and nothing pokes through.
class CarryingHands : public Engine::Component
{
public:
    void TakeWeight(); ///< they give way for a moment
    /// Call every frame, after the view has turned. Without a box the hands are empty; a pace of 1 is walking.
    void Carry(const Box* box, float pace);

    /// Where the held box can stand free of the player and the walls at its true size; none when there is no room for it.
    std::optional<glm::vec3> PlaceToLetGo(const Box& box) const;

protected:
    void Awake() override;

private:
    void Hold(const Box* box);
    float FreePart(const Engine::Pose& pose, const glm::vec3& size) const;

    std::array<Engine::Object*, 2> _gloves{}; // left and right
    float _sway = 0, _stride = 0;
    float _sinceTaken = 1;       // seconds
    glm::vec2 _view{0}, _lag{0}; // pitch and yaw in degrees: of the last frame, and by which the hands lag behind
    float _nearness = 1;         // part of the usual distance from the eye
};

/// Lets a box that is a child of the hands come to rest in them. It is `inMovingState` until then.
void GlideIntoHands(Box& box, float seconds = 0.36f);
}
