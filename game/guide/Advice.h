#pragma once
#include <glm/vec3.hpp>
#include <optional>

namespace Marrowby
{
struct AlertStep;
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
    bool takesLong = false;   ///< once it is read, the words make way
};

Advice AdviceFor(const AlertStep& step);
Advice AdviceFor(LocalizationType urgentMessage);
}
