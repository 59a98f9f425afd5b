/*
 * Shows a dial around the icon of the employee's kind, fills it evenly over the length of a job
 * and hides it at the end, while a separate time stamp answers IsBusy.
 */
#include "game/staff/agents/JobDurationIndicator.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "game/foundation/types/StaffKind.h"

namespace Marrowby
{
void JobDurationIndicator::Awake()
{
    using namespace Engine;
    constexpr float kSize = 132;
    Node ring = Overlay{.width = kSize, .height = kSize}(
        Patch{.look = Surface::Knob, .colour = 0xFFFFFF}, Dial{.size = kSize, .as = &_circleImage},
        Icon{.icon = KindOf(_type).emoji, .size = 70});
    ring->SetTakesTouches(false);
    Put(std::move(ring));
}

void JobDurationIndicator::FillIndicator(float jobDuration)
{
    using Engine::Tween;
    constexpr double kCoolDown = 5; // seconds
    // A job of 20 seconds begun at 100 hides the ring at 120 but counts as busy until 125.
    _coolsDownAt = Engine::Time::Now() + jobDuration + kCoolDown;
    Toggle(true);
    Tween::StopAll(_circleImage.Get());
    _circleImage->SetFill(0);
    Tween::Fill(_circleImage.Get(), 1, jobDuration, {.ease = Engine::Ease::Linear}).Then([self = Engine::Ref(this)] {
        if (self) self->Toggle(false);
    });
}

void JobDurationIndicator::Hide()
{
    // Clears the cooldown as well, so IsBusy turns false at once.
    _coolsDownAt = 0;
    Toggle(false);
}

bool JobDurationIndicator::IsBusy() const { return Engine::Time::Now() < _coolsDownAt; }
}
