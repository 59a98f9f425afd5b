#include "game/models/people/SpeedTrail.h"
#include "engine/time/Time.h"
#include "game/models/people/PersonModel.h"

namespace Marrowby
{
namespace
{
struct StreakRule
{
    glm::vec3 from; // in the joint's space
    float apart;    // seconds from one part to the next
    float thick;    // metres
    float slowest, fastest; // metres per second: no streak up to the first, its full thickness from the second on
};

// Hands are slower than feet and keep turning back: a long, thick streak would fold like a ribbon in front of the body.
// Walking alone, which swings them at 1.75 m/s, leaves none.
constexpr StreakRule kBehindHands{.from = {0, -0.06f, 0}, .apart = 0.025f, .thick = 0.07f, .slowest = 1.8f, .fastest = 2.8f};
constexpr StreakRule kBehindFeet{.from = {0, -0.3f, -0.06f}, .apart = 0.02f, .thick = 0.09f, .slowest = 0.6f, .fastest = 1.2f};

const StreakRule& StreakOf(SpeedTrail::Behind behind) { return behind == SpeedTrail::Behind::Feet ? kBehindFeet : kBehindHands; }
}

void SpeedTrail::Awake()
{
    constexpr int kParts = 9;
    const auto* joints = Get<PersonJoints>();
    for (const PersonJoints::Side side : {PersonJoints::kLeft, PersonJoints::kRight})
    {
        Trail trail{.from = _behind == Behind::Feet ? joints->knees[side] : joints->hands[side], .parts = {}, .steps = {}};
        for (int i = 0; i < kParts; ++i)
        {
            const Colour colour = Engine::Mix(0xFFF6B0, 0xFFA412, float(i) / kParts); // see-through ones would look like beads
            Solids part = WithoutShadow({Glowing(Ball({}, glm::vec3(1), colour), 1)});
            trail.parts.push_back(Owner()->Attach(Thing("Streak", std::move(part))));
        }
        trail.steps.resize(kParts + 1, {PlaceOf(trail), Engine::Time::Now()});
        _trails.push_back(std::move(trail));
    }
}

/// Relative to the body for hands: otherwise they would draw a pole through the store when she walks to another till.
glm::vec3 SpeedTrail::PlaceOf(const Trail& trail) const
{
    const glm::vec3 place = trail.from->ToWorld(StreakOf(_behind).from);
    return _behind == Behind::Feet ? place : Owner()->ToLocal(place);
}

glm::vec3 SpeedTrail::InStore(const glm::vec3& place) const { return _behind == Behind::Feet ? place : Owner()->ToWorld(place); }

void SpeedTrail::LateUpdate()
{
    constexpr float kFar = 0.5f; // metres
    const StreakRule& rule = StreakOf(_behind);
    const bool isNext = (_sinceNext += Engine::Time::Delta()) >= rule.apart;
    if (isNext) _sinceNext = 0;
    for (Trail& trail : _trails)
    {
        std::vector<Step>& steps = trail.steps;
        const Step now{PlaceOf(trail), Engine::Time::Now()};
        if (glm::distance(steps[0].place, now.place) > kFar) steps.assign(steps.size(), now); // it was moved elsewhere
        if (isNext) std::rotate(steps.begin(), steps.end() - 1, steps.end());
        steps[0] = now;
        for (size_t i = 0; i < trail.parts.size(); ++i)
        {
            const glm::vec3 newer = InStore(steps[i].place), older = InStore(steps[i + 1].place), way = newer - older;
            const float length = glm::length(way), seconds = float(steps[i].time - steps[i + 1].time);
            const float speed = seconds > 0 ? length / seconds : 0;
            const float share = std::clamp((speed - rule.slowest) / (rule.fastest - rule.slowest), 0.0f, 1.0f);
            const float thick = rule.thick * share * (1 - float(i) / float(trail.parts.size()));
            const bool isShown = share > 0;
            const glm::vec3 along = isShown ? way / length : glm::vec3(0, 0, 1);
            trail.parts[i]->SetPose((newer + older) * 0.5f, glm::normalize(glm::quat(1 + along.z, -along.y, along.x, 0)));
            trail.parts[i]->SetLocalScale(isShown ? glm::vec3(thick, thick, length * 1.7f) : glm::vec3(0));
        }
    }
}
}
