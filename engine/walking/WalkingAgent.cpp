/*
 * Follows a path over the walking ground, one frame at a time. A new destination only marks the
 * agent as pending; Update then searches, walks, notes where it left the object and checks whether
 * the end is reached, in that order. The corners are stored backwards, so that the next one can be
 * popped off the back, while the front is the end of the path. Distances are reckoned in the
 * horizontal plane, and the floor supplies the height when the object is placed.
 */
#include "engine/walking/WalkingAgent.h"
#include "engine/objects/Object.h"
#include "engine/time/Time.h"
#include "engine/walking/Footprint.h"
#include "engine/walking/PersonalSpace.h"
#include "engine/walking/WalkingGround.h"

namespace Engine
{
namespace
{
// Metres
constexpr float kPutElsewhere = 0.1f;
constexpr float kFarthestAside = 0.3f; // when passing somebody, before a new path is searched from there
constexpr float kAtTheCorner = 1e-4f;
}

void WalkingAgent::OnEnable() { _space = Get<PersonalSpace>(); }

void WalkingAgent::OnDisable()
{
    _state = State::Idle;
    _destination.reset();
    _corners.clear();
    _speed = 0;
}

void WalkingAgent::SetDestination(const glm::vec3& destination)
{
    _destination = destination;
    SearchPath();
}

void WalkingAgent::SearchPath()
{
    if (_destination) _state = State::Pending;
}

float WalkingAgent::RemainingDistance() const
{
    if (_state == State::Idle || _state == State::Pending) return std::numeric_limits<float>::infinity();
    float length = 0;
    glm::vec2 last = Flat(Owner()->Position());
    for (size_t i = _corners.size(); i-- > 0;) length += glm::distance(std::exchange(last, _corners[i]), _corners[i]);
    return length;
}

void WalkingAgent::Update()
{
    _speed = 0;
    const WalkingGround* ground = WalkingGround::Current();
    // Without a scanned ground a pending search waits here, and is made in the first frame that
    // has one.
    if (_state == State::Idle || !ground || ground->Version() == 0) return;
    if (_state == State::Pending || (_state == State::OnTheWay && IsPathStale(*ground))) Search(*ground);
    if (canMove && !_corners.empty() && Time::Delta() > 0) Walk(*ground);
    // Noted after the walk, so that a distance from here in the next frame comes from something
    // else that moved the object.
    _leftAt = Flat(Owner()->Position());
    if (_state == State::OnTheWay && RemainingDistance() <= endDistance) _state = State::AtTheEnd;
}

bool WalkingAgent::IsPathStale(const WalkingGround& ground) const
{
    // While somebody is being passed, 0.3 metres aside are let by, about 12 frames of 0.025
    // metres; once that is over, any step aside calls for a new path.
    return _groundVersion != ground.Version() || _aside > (_isPassing ? kFarthestAside : 0) ||
           glm::distance(_leftAt, Flat(Owner()->Position())) > kPutElsewhere;
}

void WalkingAgent::Search(const WalkingGround& ground)
{
    const WalkingGround::Path path = ground.FindPath(Owner()->Position(), *_destination);
    _corners.resize(path.corners.size());
    std::ranges::transform(path.corners, _corners.rbegin(), Flat);
    _groundVersion = ground.Version();
    _aside = 0;
    _state = State::OnTheWay;
}

void WalkingAgent::Walk(const WalkingGround& ground)
{
    // Corners underfoot are dropped first, since a heading of length 0 can't be normalised.
    glm::vec2 at = Flat(Owner()->Position());
    while (!_corners.empty() && glm::distance(at, _corners.back()) < kAtTheCorner) _corners.pop_back();
    if (_corners.empty()) return;

    const glm::vec2 heading = glm::normalize(_corners.back() - at);
    const auto around = _space ? _space->WayAround(heading, maxSpeed, _corners.front(), &ground) : std::nullopt;
    const float whole = maxSpeed * Time::Delta() * TurnTowards(around.value_or(heading));
    float left = whole;
    _isPassing = around.has_value();
    if (_isPassing)
    {
        at += *around * whole;
        _aside += std::exchange(left, 0);
    }
    // With 0.03 metres to go and a corner at 0.01, the first round ends on the corner and the
    // second goes 0.02 towards the next.
    while (left > 0 && !_corners.empty())
    {
        const float distance = glm::distance(at, _corners.back()), step = std::min(left, distance);
        at = step < distance ? glm::mix(at, _corners.back(), step / distance) : _corners.back();
        if (step == distance) _corners.pop_back();
        left -= step;
    }
    Owner()->SetPosition(ground.OnFloor(AtHeight(at, 0)));
    _speed = (whole - left) / Time::Delta();
}

/// Returns the share of the speed at which it can go that way now.
float WalkingAgent::TurnTowards(const glm::vec2& direction)
{
    if (!enableRotation) return 1;
    const glm::vec2 forward = Flat(Owner()->Forward());
    const float wanted = std::atan2(glm::dot(direction, RightOf(forward)), glm::dot(direction, forward));
    // At 480 degrees a second, a frame of 0.02 seconds turns it by 9.6. Of a wanted 90 that leaves
    // 80.4, whose cosine gives 0.17 of the speed; with 90 or more left it turns on the spot.
    const float most = glm::radians(turnSpeed) * Time::Delta(), turn = std::clamp(wanted, -most, most);
    if (std::abs(turn) > 1e-3f) Owner()->SetRotation(glm::angleAxis(std::atan2(forward.x, forward.y) + turn, glm::vec3(0, 1, 0)));
    return std::max(0.0f, std::cos(wanted - turn));
}
}
