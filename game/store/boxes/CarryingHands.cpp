/*
 * Places the gloves and the carried box before the player's eye, with lag, sway, a sag under new
 * weight and a retreat from obstacles. Carry updates these from the eye's turn, the pace and the
 * time, then puts them together into one pose. That pose is drawn towards the eye by the part of
 * the way that is free, and PlaceToLetGo divides by the same part to find the full distance again.
 * The object has to be a child of the eye, and the eye a child of the body with the character
 * mover.
 */
#include "game/store/boxes/CarryingHands.h"
#include "engine/physics/Physics.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "game/models/services/GloveModel.h"
#include "game/store/boxes/Box.h"
#include <glm/gtc/constants.hpp>

namespace Marrowby
{
namespace
{
// Metres, degrees and seconds.
constexpr glm::vec3 kRest{0, -0.66f, 0.86f}, kUsualBox{0.5f, 0.36f, 0.4f};
constexpr float kTipped = -20; // towards the player, who sees what is inside
constexpr float kLagPart = 0.35f, kLongestLag = 9, kLagRate = 7, kRollPerLag = 0.9f;
constexpr float kStepsASecond = 3.2f, kBob = 0.012f, kSwing = 0.014f, kSwingRoll = 1.2f, kSwayRate = 8;
constexpr float kSag = 0.045f, kSagFrom = 0.25f, kSagSeconds = 0.4f;
constexpr float kFlaps = 0.2f; // by which open ones stick out
constexpr float kNearestPart = 0.2f, kReturnRate = 6;

// Rays pass through the player and through what is held, or the box would block its own way.
constexpr uint32_t kSolidToHands = ~Engine::LayerMask(Engine::kLayerPlayer, Engine::kLayerHeld);

/// What is left after this frame of something that decays at that rate per second.
float Remainder(float rate) { return std::exp(-rate * Engine::Time::Delta()); }
}

void CarryingHands::Awake()
{
    for (const int side : {-1, 1})
    {
        Engine::Object* glove = Owner()->Attach(BuildGlove(Grip::Ahead));
        glove->SetLocalEuler({-34, float(side) * -10, float(side) * 6});
        glove->SetActive(false);
        RemoveShadows(*glove);
        SetLayerOfTree(*glove, Engine::kLayerHeld);
        // The left side, -1, goes to index 0 and the right side, 1, to index 1.
        _gloves[size_t(side > 0)] = glove;
    }
}

/// Below the edge, where open flaps leave room, and just outside the walls: an empty box is seen from within.
void CarryingHands::Hold(const Box* box)
{
    constexpr float kHeight = 0.3f, kBeside = 0.07f, kAhead = 0.1f, kSeconds = 0.2f;
    for (const int side : {-1, 1})
    {
        Engine::Object* glove = _gloves[size_t(side > 0)];
        // This has to be read before the glove is switched on, as it tells whether it should grow.
        // Its position follows the box on each call, but the growing starts just once.
        const bool begins = box && !glove->IsActive();
        glove->SetActive(box != nullptr);
        if (!box) continue;
        const glm::vec3 size = box->Collider()->Size();
        // A box 0.5 wide puts the gloves 0.32 to either side, 0.07 beyond its walls.
        glove->SetLocalPosition({float(side) * (size.x / 2 + kBeside), size.y * kHeight, kAhead});
        if (!begins) continue;
        Engine::Tween::StopAll(glove);
        glove->SetLocalScale(0);
        Engine::Tween::Scale(glove, 1, kSeconds);
    }
}

void CarryingHands::TakeWeight() { _sinceTaken = 0; }

void CarryingHands::Carry(const Box* box, float pace)
{
    const float delta = Engine::Time::Delta(), pi = glm::pi<float>();
    const glm::vec3 eye = Owner()->Parent()->Euler();
    // The remainder takes the short way round: from 359 to 1 degree is a turn of 2, not of -358.
    const glm::vec2 turned(std::remainder(eye.x - _view.x, 360.0f), std::remainder(eye.y - _view.y, 360.0f));
    _view = glm::vec2(eye);
    // A turn adds 35% of its angle, the sum fades at the same rate whatever the length of a frame,
    // and it never exceeds 9 degrees either way.
    _lag = glm::clamp((_lag + turned * kLagPart) * Remainder(kLagRate), -kLongestLag, kLongestLag);
    _sway = std::lerp(pace, _sway, Remainder(kSwayRate));
    // Each step is half a turn of the phase, so the box swings sideways once in two steps and bobs
    // once in each. Wrapping at a full turn causes no jump, as both waves repeat there.
    _stride = std::fmod(_stride + _sway * kStepsASecond * pi * delta, 2 * pi);
    _sinceTaken += delta;
    Hold(box);

    // A larger box is held farther out and lower: its far edge stays below the aim.
    const glm::vec3 size = box ? box->Collider()->Size() : kUsualBox, larger = size - kUsualBox;
    // The clamp keeps the sine at zero until 0.25 seconds after the box was taken and from 0.65
    // on; between them it dips by up to 0.045.
    const float sag = kSag * std::sin(pi * std::clamp((_sinceTaken - kSagFrom) / kSagSeconds, 0.0f, 1.0f));
    // A box 0.6 deep exceeds the usual one by 0.2, so it is held 0.1 farther out and 0.06 lower.
    // Extra height lowers it by the full amount, which leaves its top where it was.
    const glm::vec3 place = kRest + glm::vec3(0, -larger.y - larger.z * 0.3f, larger.z * 0.5f) +
                            glm::vec3(kSwing * _sway * std::sin(_stride), kBob * _sway * std::cos(2 * _stride) - sag, 0);
    // The lag turns the place as well as the box, so the box swings around the eye and not around
    // itself.
    const glm::quat behind = Engine::FromEuler({-_lag.x / 2, -_lag.y, 0});
    const float roll = _lag.y * kRollPerLag + kSwingRoll * _sway * std::sin(_stride);
    const Engine::Pose pose{behind * place, behind * Engine::FromEuler({kTipped, 0, roll})};

    // In at once, out gradually.
    const float free = box ? FreePart(pose, size) : 1;
    // A nearer obstacle counts immediately, while the way back is limited by the rate: from 0.4 to
    // 1 takes at least 0.1 seconds.
    _nearness = box ? std::min(free, _nearness + kReturnRate * delta) : 1;
    Owner()->SetLocalPosition(pose.position * _nearness);
    Owner()->SetLocalRotation(pose.rotation);
    // Scale and distance shrink by the same part, so the box looks equally large to the eye while
    // it keeps clear of a wall.
    Owner()->SetLocalScale(_nearness);
}

/// How much of the way from the eye to the box's far side is free.
float CarryingHands::FreePart(const Engine::Pose& pose, const glm::vec3& size) const
{
    const Engine::Object& eye = *Owner()->Parent();
    float part = 1;
    // Ten rays go to the far side, five across its width at the bottom and five at the top, since
    // a single one would miss a post or an edge.
    for (const float side : {-1.0f, -0.5f, 0.0f, 0.5f, 1.0f})
        for (const float height : {0.0f, size.y})
        {
            const glm::vec3 point(side * (size.x / 2 + kFlaps), height, size.z / 2 + kFlaps);
            const glm::vec3 way = eye.Rotation() * (pose.position + pose.rotation * point);
            const float length = glm::length(way);
            const Engine::Hit hit = Engine::Physics::Raycast(eye.Position(), way / length, length, kSolidToHands, Engine::Triggers::Ignore);
            if (hit) part = std::min(part, hit.distance / length);
        }
    // The lower limit keeps the part away from zero, by which PlaceToLetGo would divide.
    return std::max(part, kNearestPart);
}

std::optional<glm::vec3> CarryingHands::PlaceToLetGo(const Box& box) const
{
    const Engine::Object &eye = *Owner()->Parent(), &body = *eye.Parent();
    const glm::vec3 size = box.Collider()->Size();
    // Dividing undoes the retreat: at a part of 0.5, a local distance of 0.43 becomes 0.86.
    const glm::vec3 held = body.ToLocal(eye.ToWorld(Owner()->LocalPosition() / _nearness));
    const float nearest = body.Get<Engine::CharacterMover>()->Radius() + size.z / 2, wanted = std::max(held.z, nearest);
    const float height = std::max(held.y, size.y);
    const Engine::Hit hit = Engine::Physics::Raycast(body.ToWorld({0, height + size.y / 2, 0}), body.Forward(), wanted + size.z / 2,
                                                     kSolidToHands, Engine::Triggers::Ignore);
    // The hit is where the far side would touch, so the middle lies half a depth before it: 0.8
    // for a hit at 1 and a box 0.4 deep.
    const float distance = hit ? hit.distance - size.z / 2 : wanted;
    // Any nearer and the box would overlap the player, so there is no place for it.
    if (distance < nearest) return std::nullopt;
    return body.ToWorld({held.x, height, distance});
}

void GlideIntoHands(Box& box, float seconds)
{
    using Engine::Tween;
    Engine::Object* thing = box.Owner();
    // Older tweens would pull against the new ones, so they end first.
    Tween::StopAll(thing);
    box.SetGliding(true);
    Tween::Scale(thing, 1, seconds);
    Tween::LocalRotation(thing, glm::vec3(0), seconds);
    Tween::LocalPosition(thing, glm::vec3(0), seconds).Then([&box] { box.SetGliding(false); });
}
}
