#pragma once
#include "engine/core/Event.h"
#include "engine/objects/Object.h"

namespace Engine
{
/// What a distance beyond an end of a path means.
enum class EndOfPathInstruction : uint8_t { Loop, Reverse, Stop };

/// A smooth way through the scene, measured in metres along itself. It passes each anchor in the direction that the anchor faces.
class SplinePath : public Component
{
public:
    explicit SplinePath(std::vector<Pose> anchors); ///< in world space, at least two

    const std::vector<Pose>& Anchors() const { return _anchors; }
    void SetAnchors(std::vector<Pose> anchors);
    float Length() const { return _samples.back().distance; }

    glm::vec3 PointAt(float distance, EndOfPathInstruction end = EndOfPathInstruction::Stop) const;
    /// Upright and facing along the path; on the way back of `Reverse`, against it.
    glm::quat RotationAt(float distance, EndOfPathInstruction end = EndOfPathInstruction::Stop) const;
    float ClosestDistanceTo(const glm::vec3& point) const; ///< along the path

    Event<> onChanged;
    Ref<Object> startPoint, endPoint; ///< markers on the first anchor and the last, once it is awake

protected:
    void Awake() override;

private:
    struct Sample
    {
        glm::vec3 point, direction;
        float distance;
    };
    Sample SampleAt(float distance, EndOfPathInstruction end) const;
    void PlaceMarkers();

    std::vector<Pose> _anchors;
    std::vector<Sample> _samples;
};
}
