/*
 * Turns the opening and closing of a panel into animation lists that AnimationService plays, and
 * settles whether the panel can be touched. Each direction has a flag that is set while it runs;
 * starting one clears the other's, so open, close, open in quick succession starts all three.
 * SetWithinReach is separate from the motion, and the derived class has to call it.
 */
#include "game/kit/UIPanelAnimatorBase.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Panel.h"
#include "game/kit/AnimationService.h"

namespace Marrowby
{
void UIPanelAnimatorBase::PlayOpenAnimations(std::function<void()> onComplete, bool skipAnimations)
{
    _isClosing = false;
    if (std::exchange(_isOpening, true)) return;
    AnimationService::PlayAnimations(ListOf(_openAnimations, true),
        [self = Engine::Ref(this), onComplete = std::move(onComplete)] {
            if (!self) return;
            self->_isOpening = false;
            if (onComplete) onComplete(); },
        skipAnimations);
}

void UIPanelAnimatorBase::PlayCloseAnimations(std::function<void()> onComplete, bool skipAnimations)
{
    _isOpening = false;
    if (std::exchange(_isClosing, true)) return;
    AnimationService::PlayAnimations(ListOf(_closeAnimations, false),
        [self = Engine::Ref(this), onComplete = std::move(onComplete)] {
            // The flag falls only after the callback, so a closing asked for inside it is ignored.
            // The callback may destroy the component, hence the second test of `self`.
            if (!self) return;
            if (onComplete) onComplete();
            if (self) self->_isClosing = false; },
        skipAnimations);
}

void UIPanelAnimatorBase::SetWithinReach(bool isOpen) const
{
    Engine::Widget* whole = Engine::WidgetOf(this);
    if (!whole) return;
    // Read before the next line changes it: the guard hears of a closing only if the panel could
    // be touched until now, so closing twice counts once.
    const bool wasWithinReach = whole->IsActive() && whole->TakesTouches();
    whole->SetTakesTouches(isOpen);
    if (!whole->CatchesTouches()) return; // it covers nothing, like the buttons for building
    Engine::PressGuard& guard = Engine::Interface::Current().pressGuard;
    if (isOpen) guard.PanelOpened(*whole);
    else if (wasWithinReach) guard.PanelClosed();
}

AnimationList UIPanelAnimatorBase::ListOf(const std::optional<AnimationList>& own, bool opening) const
{
    Engine::Widget* whole = Engine::WidgetOf(this);
    return own ? *own : whole ? GrowAndFade(*whole, opening) : AnimationList();
}

AnimationList UIPanelAnimatorBase::GrowAndFade(Engine::Widget& whole, bool opening)
{
    using namespace Engine::Theme;
    // Opening goes from alpha 0 and kOpenScale to 1 and 1, closing the other way round.
    const float from = opening ? 0 : 1, to = 1 - from;
    const AnimationTiming timing{.duration = kOpenSeconds, .useStartValue = opening};
    AnimationList list{CanvasGroupFadeAnimation{&whole, from, to, timing}};
    // The card grows, not the veil behind it.
    const auto scale = [](float opened) { return glm::vec3(glm::mix(kOpenScale, 1.0f, opened)); };
    if (whole.ChildCount() > 0) list.push_back(ScaleAnimation{whole.Child(0), scale(from), scale(to), timing});
    return list;
}
}
