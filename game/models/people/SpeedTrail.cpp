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
};

// Hands are slower than feet and turn back on their way: a short, thin streak would hide in them.
constexpr StreakRule kBehindHands{.from = {0, -0.06f, 0}, .apart = 0.04f, .thick = 0.13f};
constexpr StreakRule kBehindFeet{.from = {0, -0.3f, -0.06f}, .apart = 0.02f, .thick = 0.09f};

const StreakRule& StreakOf(SpeedTrail::Behind behind) { return behind == SpeedTrail::Behind::Feet ? kBehindFeet : kBehindHands; }
}

void SpeedTrail::Awake()
{
    constexpr int kParts = 9;
    const auto* joints = Get<PersonJoints>();
    for (const PersonJoints::Side side : {PersonJoints::kLeft, PersonJoints::kRight})
    {
        Trail trail{.from = _behind == Behind::Feet ? joints->knees[side] : joints->hands[side], .parts = {}, .places = {}};
        for (int i = 0; i < kParts; ++i)
        {
            const Colour colour = Engine::Mix(0xFFF6B0, 0xFFA412, float(i) / kParts); // see-through ones would look like beads
            Solids part = WithoutShadow({Glowing(Ball({}, glm::vec3(1), colour), 1)});
            trail.parts.push_back(Owner()->Attach(Thing("Streak", std::move(part))));
        }
        trail.places.resize(kParts + 1, PlaceOf(trail));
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
    constexpr float kShortest = 0.012f, kFar = 0.5f; // metres
    const StreakRule& rule = StreakOf(_behind);
    const bool isNext = (_sinceNext += Engine::Time::Delta()) >= rule.apart;
    if (isNext) _sinceNext = 0;
    for (Trail& trail : _trails)
    {
        std::vector<glm::vec3>& places = trail.places;
        const glm::vec3 now = PlaceOf(trail);
        if (glm::distance(places[0], now) > kFar) places.assign(places.size(), now); // it was moved elsewhere
        if (isNext) std::rotate(places.begin(), places.end() - 1, places.end());
        places[0] = now;
        for (size_t i = 0; i < trail.parts.size(); ++i)
        {
            const glm::vec3 newer = InStore(places[i]), older = InStore(places[i + 1]), way = newer - older;
            const float length = glm::length(way), thick = rule.thick * (1 - float(i) / float(trail.parts.size()));
            const bool isShown = length > kShortest; // none while it rests
            const glm::vec3 along = isShown ? way / length : glm::vec3(0, 0, 1);
            trail.parts[i]->SetPose((newer + older) * 0.5f, glm::normalize(glm::quat(1 + along.z, -along.y, along.x, 0)));
            trail.parts[i]->SetLocalScale(isShown ? glm::vec3(thick, thick, length * 1.7f) : glm::vec3(0));
        }
    }
}
}
