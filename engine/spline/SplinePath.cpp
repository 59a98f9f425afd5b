/*
 * Turns the anchors into a chain of samples, each with its distance from the start, and answers
 * questions by interpolating between neighbours. SetAnchors rebuilds the chain and then raises
 * `onChanged`. PointAt and RotationAt both go through SampleAt, while ClosestDistanceTo walks the
 * whole chain.
 */
#include "engine/spline/SplinePath.h"
#include "engine/core/Assert.h"
#include <algorithm>

namespace Engine
{
namespace
{
constexpr int kSamplesBetweenAnchors = 24;
constexpr float kShortestSpan = 0.001f; // metres

glm::vec3 FacingOf(const Pose& anchor) { return anchor.rotation * glm::vec3(0, 0, 1); }
}

SplinePath::SplinePath(std::vector<Pose> anchors) { SetAnchors(std::move(anchors)); }

void SplinePath::Awake()
{
    startPoint = Owner()->AddChild("startPoint");
    endPoint = Owner()->AddChild("endPoint");
    PlaceMarkers();
}

void SplinePath::SetAnchors(std::vector<Pose> anchors)
{
    ENGINE_ASSERT(anchors.size() >= 2, "A path needs two anchors");
    _anchors = std::move(anchors);
    // The first anchor is the only sample made outside the loop. Each span adds its steps from 1
    // on, so an inner anchor isn't stored twice: three anchors give 1 + 2 * 24 = 49 samples.
    _samples = {{_anchors[0].position, FacingOf(_anchors[0]), 0}};
    for (size_t i = 1; i < _anchors.size(); ++i)
    {
        // A cubic Bezier curve. Handles of a third of the span keep short and long spans from overshooting.
        const glm::vec3 from = _anchors[i - 1].position, to = _anchors[i].position;
        const float span = glm::distance(from, to);
        ENGINE_ASSERT(span > kShortestSpan, "Two anchors of a path lie on each other");
        const glm::vec3 out = from + FacingOf(_anchors[i - 1]) * span / 3.0f, in = to - FacingOf(_anchors[i]) * span / 3.0f;
        for (int step = 1; step <= kSamplesBetweenAnchors; ++step)
        {
            const float t = float(step) / kSamplesBetweenAnchors;
            const glm::vec3 middle = glm::mix(out, in, t);
            // Both lie on the tangent at t, so their difference is the direction there. At t = 1
            // it is `to - in`, the way the anchor faces.
            const glm::vec3 behind = glm::mix(glm::mix(from, out, t), middle, t), ahead = glm::mix(middle, glm::mix(in, to, t), t);
            const glm::vec3 point = glm::mix(behind, ahead, t);
            // Length() is still the distance of the previous sample here, so distances add up the
            // straight pieces.
            _samples.push_back({point, glm::normalize(ahead - behind), Length() + glm::distance(_samples.back().point, point)});
        }
    }
    // The constructor comes here before Awake has made the markers.
    if (startPoint) PlaceMarkers();
    onChanged.Raise();
}

void SplinePath::PlaceMarkers()
{
    startPoint->SetPose(_anchors.front().position, _anchors.front().rotation);
    endPoint->SetPose(_anchors.back().position, _anchors.back().rotation);
}

SplinePath::Sample SplinePath::SampleAt(float distance, EndOfPathInstruction end) const
{
    float way = 1;
    switch (end)
    {
    // `glm::mod` rounds down, so negative distances wrap as well: on a path of 10, -3 becomes 7.
    case EndOfPathInstruction::Loop: distance = glm::mod(distance, Length()); break;
    case EndOfPathInstruction::Reverse:
        // There and back is one round: on a path of 10, 13 becomes 7 with the direction turned.
        distance = glm::mod(distance, 2 * Length());
        if (distance > Length()) way = -1, distance = 2 * Length() - distance;
        break;
    case EndOfPathInstruction::Stop: distance = std::clamp(distance, 0.0f, Length()); break;
    }
    // Leaving out the first and the last sample keeps `next` between the second and the last, so
    // it has a neighbour before it even at distance 0 or at the full length.
    const auto next = std::ranges::lower_bound(_samples.begin() + 1, _samples.end() - 1, distance, {}, &Sample::distance);
    const Sample& last = *std::prev(next);
    const float t = (distance - last.distance) / (next->distance - last.distance);
    return {glm::mix(last.point, next->point, t), way * glm::mix(last.direction, next->direction, t), distance};
}

glm::vec3 SplinePath::PointAt(float distance, EndOfPathInstruction end) const { return SampleAt(distance, end).point; }

glm::quat SplinePath::RotationAt(float distance, EndOfPathInstruction end) const
{
    const glm::vec3 way = SampleAt(distance, end).direction;
    // Only the ratios of the components count, so the blended direction needn't have length 1. A
    // roll of 0 keeps it upright.
    return FromEuler(glm::degrees(glm::vec3(std::atan2(-way.y, std::hypot(way.x, way.z)), std::atan2(way.x, way.z), 0)));
}

float SplinePath::ClosestDistanceTo(const glm::vec3& point) const
{
    float closest = 0, nearest = std::numeric_limits<float>::max();
    for (size_t i = 1; i < _samples.size(); ++i)
    {
        const Sample &from = _samples[i - 1], &to = _samples[i];
        const glm::vec3 piece = to.point - from.point;
        // Clamping keeps the foot of the perpendicular on the piece: from x = 0 to x = 2, a point
        // at x = 3 gives 6 / 4 = 1.5, cut to 1.
        const float t = std::clamp(glm::dot(point - from.point, piece) / glm::dot(piece, piece), 0.0f, 1.0f);
        const float away = glm::distance(point, from.point + piece * t);
        if (away >= nearest) continue;
        nearest = away;
        closest = std::lerp(from.distance, to.distance, t);
    }
    return closest;
}
}
