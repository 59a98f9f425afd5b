/*
 * Shows a picture as soon as it is enabled, then another at each interval. The frames must not be
 * empty.
 */
#include "game/services/cleaning/SnapOffsetAnimator.h"
#include "engine/objects/Object.h"
#include "engine/visual/Model.h"

namespace Marrowby
{
void SnapOffsetAnimator::OnEnable()
{
    SnapOffset();
    Repeat("Snap", snapInterval, snapInterval, [this] { SnapOffset(); });
}

void SnapOffsetAnimator::SnapOffset()
{
    Get<Engine::Model>()->SetPicture(0, _frames[_next]);
    _next = (_next + 1) % _frames.size();
}
}
