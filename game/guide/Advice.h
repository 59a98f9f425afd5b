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
    glm::vec3 ground;
    float height;     ///< of the pin's tip, in metres
    float ring = 0;   ///< its radius on the ground; 0 for none
    std::string icon; ///< in the pin
};

/// The one thing that the player is asked to do at this moment. It is the step's own unless something has to come first: a crate that
/// was dropped, hands that are full, shelves or a purse that are empty.
struct Advice
{
    std::string icon = {}, term = {};
    std::optional<GuideMark> mark = {};
    bool showsPresses = true; ///< false while the step's presses would lead nowhere
    std::optional<AlertStep> errand = {}; ///< its presses take the place of the step's
    std::string valueTerm = {};           ///< stands for {VALUE} in the words
    bool takesLong = false;   ///< once it is read, the words make way
};

Advice AdviceFor(const AlertStep& step);
/// None while the player is busy with something else that is fun.
std::optional<Advice> AdviceFor(LocalizationType urgentMessage);
/// For a player whom no step leads any more: none, unless the store can't get on by itself.
std::optional<Advice> AdviceInNeed();
}
