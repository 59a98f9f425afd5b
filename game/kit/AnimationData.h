#pragma once
#include "engine/tween/Ease.h"
#include "engine/ui/Image.h"
#include <variant>
#include <vector>

namespace Marrowby
{
/// The timing of one change in a panel's opening or closing.
struct AnimationTiming
{
    float duration = 0.2f; ///< seconds
    float startDelay = 0;
    bool useStartValue = false; ///< jumps to the start value first; otherwise it goes on from the current one
    bool useUnscaledTime = true; ///< otherwise a panel freezes while the game's time stands still
    Engine::EaseFunction ease = Engine::Ease::OutQuad;
};

struct CanvasGroupFadeAnimation ///< with everything in it
{
    Engine::Ref<Engine::Widget> target;
    float startAlpha, endAlpha;
    AnimationTiming timing = {};
};

struct ImageFadeAnimation ///< only the image's own colour
{
    Engine::Ref<Engine::Image> target;
    float startAlpha, endAlpha;
    AnimationTiming timing = {};
};

struct MoveAnimation ///< away from the place that the layout gives it
{
    Engine::Ref<Engine::Widget> target;
    glm::vec2 startPos, endPos;
    AnimationTiming timing = {};
};

struct RotateAnimation
{
    Engine::Ref<Engine::Object> target;
    glm::vec3 startRotation, endRotation; ///< degrees
    AnimationTiming timing = {};
};

struct ScaleAnimation
{
    Engine::Ref<Engine::Object> target;
    glm::vec3 startScale, endScale;
    AnimationTiming timing = {};
};

/// One change in a panel's opening or closing. A list may mix kinds in any order:
///     _openAnimations = {ScaleAnimation{_card, glm::vec3(0), glm::vec3(1)}, ImageFadeAnimation{_star, 0, 1, {.startDelay = 0.2f}}};
using AnimationData = std::variant<CanvasGroupFadeAnimation, ImageFadeAnimation, MoveAnimation, RotateAnimation, ScaleAnimation>;
using AnimationList = std::vector<AnimationData>;
}
