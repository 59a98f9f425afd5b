#pragma once
#include "engine/objects/Component.h"
#include "game/kit/AnimationData.h"
#include <functional>
#include <optional>

namespace Marrowby
{
/// Plays how a panel opens and closes. Only one of each runs at a time: opening it again while it opens is ignored, and that callback is
/// never called. An opening and a closing take over from each other.
class UIPanelAnimatorBase : public Engine::Component
{
public:
    void PlayOpenAnimations(std::function<void()> onComplete, bool skipAnimations);
    void PlayCloseAnimations(std::function<void()> onComplete, bool skipAnimations);

protected:
    /// Call it when the panel opens and closes, before the motion: a second press on a button while it fades must not pay again.
    void SetWithinReach(bool isOpen) const;

    // Without a list the panel grows and fades in, and back; an empty list changes nothing and ends at once.
    std::optional<AnimationList> _openAnimations, _closeAnimations;
    static AnimationList GrowAndFade(Engine::Widget& whole, bool opening);

private:
    AnimationList ListOf(const std::optional<AnimationList>& own, bool opening) const;

    bool _isOpening = false, _isClosing = false;
};
}
