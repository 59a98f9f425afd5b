/*
 * Builds the opening and closing lists once, for the base class to play: the whole panel fades
 * while its first child slides.
 */
#include "game/kit/BasePanel.h"
#include "engine/ui/Panel.h"

namespace Marrowby
{
void BasePanel::Initialize()
{
    Engine::Widget* whole = Engine::WidgetOf(this);
    auto* content = static_cast<Engine::Widget*>(whole->Child(0));
    // With Y the content comes from (0, 1400), rests at 0 and leaves to (0, -1400). Closing sets
    // no start value, so it goes on from wherever the content is.
    const glm::vec2 closedAt = _animationAxis == Engine::Axis::X ? glm::vec2(2500, 0) : glm::vec2(0, -1400);
    const AnimationTiming opening{.duration = openCloseTime, .useStartValue = true}, closing{.duration = openCloseTime};
    _openAnimations = {CanvasGroupFadeAnimation{whole, 0, 1, opening}, MoveAnimation{content, -closedAt, glm::vec2(0), opening}};
    _closeAnimations = {CanvasGroupFadeAnimation{whole, 1, 0, closing}, MoveAnimation{content, glm::vec2(0), closedAt, closing}};
}
}
