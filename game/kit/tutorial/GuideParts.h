#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// A gloved hand that taps on what it is attached to, with a ring that spreads. `as` is the whole.
struct TappingHand
{
    static constexpr float kFromAbove = 150;

    float size = 150;
    float turn = 0; ///< degrees; without one it comes from below right, which is outside the screen for buttons at that corner
    bool shown = true;
    Engine::Ref<Engine::Widget> *as = nullptr, *asGlove = nullptr;
    Engine::Node Make() const;
    operator Engine::Node() const { return Make(); }
};

/// The green drop that says "here": its beak points, the icon in it says what is there.
struct GuideDrop
{
    std::string icon = {};
    float turn = 0; ///< degrees from the right, anticlockwise
    Engine::Ref<Engine::Image>*asDrop = nullptr, *asIcon = nullptr;
    Engine::Node Make() const;
    operator Engine::Node() const { return Make(); }
};
}
