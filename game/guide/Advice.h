#pragma once
#include "game/kit/tutorial/AlertStep.h"
#include <glm/vec3.hpp>
#include <optional>

namespace Marrowby
{
enum class LocalizationType : int32_t;

/// A place in the store that the tutorial points at.
struct GuideMark
{
    GuideMark(const glm::vec3& ground, float height, float ring, std::string icon);

    glm::vec3 ground;
    float height;     ///< of the pin's tip, in metres
    float ring;       ///< its radius on the ground; 0 for none
    std::string icon; ///< in the pin
    std::optional<glm::vec3> sight; ///< where the player's view comes to rest; none while something hides it
};

/// The one thing that the player is asked to do at this moment. It is the step's own unless something has to come first: a dropped crate,
/// full hands, empty shelves or an empty purse.
struct Advice
{
    std::string icon = {}, term = {};
    std::optional<GuideMark> mark = {};
    bool showsPresses = true; ///< false while the step's presses would lead nowhere
    std::optional<AlertStep> errand = {}; ///< its presses replace those of the step
    std::string valueTerm = {};           ///< replaces {VALUE} in the words
    bool takesLong = false;   ///< once read, the words make way
    bool isForStep = false;   ///< the words aren't the step's own, but lead to it: its progress stays in sight
};

Advice AdviceFor(const AlertStep& step);
/// None while the player is busy with something else that is fun.
std::optional<Advice> AdviceFor(LocalizationType urgentMessage);
/// For a player who has no step to follow at the moment. None, unless the store can't go on without help, or a step waits for the player to
/// leave the till; then it has no words.
std::optional<Advice> AdviceInNeed();
}
