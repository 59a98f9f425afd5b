#pragma once
#include "engine/core/Fields.h"
#include <array>
#include <glm/vec3.hpp>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Engine
{
/// How a part of a model differs from the way it was built. In the files, "-40 0 8" turns it by degrees, three more numbers move it and a
/// seventh scales it.
struct PartPose
{
    std::array<float, 7> values{0, 0, 0, 0, 0, 0, 1};
    glm::vec3 Turn() const { return {values[0], values[1], values[2]}; }
    glm::vec3 Move() const { return {values[3], values[4], values[5]}; }
    float Size() const { return values[6]; }

    static std::optional<PartPose> Parse(std::string_view text);
    static constexpr std::string_view kExpected = "1 to 3, 6 or 7 numbers";
};

/// By the names of the child objects.
using Posture = std::map<std::string, PartPose>;

/// Something at a moment of a clip: "0.35 PickBoxInHand", "1.2 EnableCustomerCreditCardProp 1".
struct ClipMoment
{
    float at = 0;
    std::string name; ///< of a pose or an event
    float value = 0;
    static std::optional<ClipMoment> Parse(std::string_view text);
    static constexpr std::string_view kExpected = "a time, a name and perhaps a number";
};

struct Clip
{
    float seconds = 1;
    bool loop = false;
    std::vector<ClipMoment> poses;  ///< it glides from one to the next
    std::string over;               ///< a pose that is held all the time, like arms that carry a box
    std::vector<ClipMoment> events; ///< game rules rely on them, so they come with and without a window

    ENGINE_FIELDS(seconds, loop, poses, over, events)
};

/// A state of a controller. The first one whose parameters have the values in `when` plays.
///
/// One with a trigger waits for it. It plays once, or for as long as its clip repeats; then the controller goes back to the first state
/// that fits, or earlier if that has become another one.
struct AnimationState
{
    std::string name;
    std::string trigger;
    std::map<std::string, float> when;
    std::vector<std::string> clips; ///< a parameter chooses among several:
    std::string byNumber;           ///< 0, 1, 2
    std::string byShare;            ///< 0 for the first to 1 for the last
    std::string speed;              ///< a parameter that makes it faster or slower

    ENGINE_FIELDS(name, trigger, when, clips, byNumber, byShare, speed)
};

struct AnimationController
{
    std::string rest; ///< a pose for the parts that the playing one leaves out
    std::vector<AnimationState> states;

    ENGINE_FIELDS(rest, states)
};
}
