/*
 * Builds the two things that point at a spot: a tapping hand above a spreading ring, and a drop
 * with an icon on it. Callers who want to change a part later pass a pointer to their own
 * reference, which is filled while the node is made.
 */
#include "game/kit/tutorial/GuideParts.h"
#include "engine/tween/Tween.h"

namespace Marrowby
{
using namespace Engine;

Node TappingHand::Make() const
{
    constexpr float kTap = 0.5f; // seconds down; as long up again
    constexpr TweenSettings kUpAndDown{.ease = Ease::InOutSine, .repeat = TweenSettings::kForever, .backAndForth = true};
    constexpr glm::vec2 kFingertip{0.33f, 0.87f}; // within the drawing, from below

    auto hand = std::make_unique<Image>("pointing hand", size);
    hand->SetPivot(kFingertip);
    hand->SetLocalEuler({0, 0, turn});
    // For a size of 150 this is (25.5, -55.5). It needs no turning, because the hand turns and
    // scales around the fingertip.
    const glm::vec2 onTarget = (0.5f - kFingertip) * size;
    hand->SetOffset(onTarget + glm::vec2(FromEuler({0, 0, turn}) * glm::vec3(20, -26, 0)));
    Tween::Offset(hand.get(), onTarget, kTap, kUpAndDown);
    hand->SetLocalScale(1.1f);
    Tween::Scale(hand.get(), 0.94f, kTap, kUpAndDown);

    if (asGlove) *asGlove = hand.get();

    // The ring spreads while the hand goes up.
    auto ring = std::make_unique<Image>("", size * 0.9f);
    ring->SetLook(Surface::Guide);
    ring->SetFillFrom(FillFrom::Clockwise);
    ring->SetLocalScale(0.25f);
    // A cycle of 1 second equals the hand's way down and up, so ring and hand stay in step.
    Tween::Scale(ring.get(), 1, 2 * kTap, {.delay = kTap, .repeat = TweenSettings::kForever});
    Tween::Alpha(ring.get(), 0, 2 * kTap, {.delay = kTap, .ease = Ease::InQuad, .repeat = TweenSettings::kForever});

    Node whole = Overlay{.width = size, .height = size, .shown = shown, .as = as}(std::move(ring), std::move(hand));
    whole->SetTakesTouches(false);
    return whole;
}

Node GuideDrop::Make() const
{
    auto drop = std::make_unique<Image>("guide drop", 190);
    drop->SetLocalEuler({0, 0, turn});
    if (asDrop) *asDrop = drop.get();
    return Overlay{}(std::move(drop), Icon{.icon = icon, .size = 72, .as = asIcon});
}
}
