/*
 * Tells the interface when a canvas becomes active or inactive, lays the canvas out at the
 * screen's size, and renews a SafeArea's padding before it is measured.
 */
#include "engine/ui/Canvas.h"
#include "engine/ui/Interface.h"
#include "engine/visual/Screen.h"

namespace Engine
{
void Canvas::OnActiveChanged()
{
    Interface::Current().Show(this, IsActiveInHierarchy());
}

void Canvas::LayOut()
{
    Interface::Current().FollowSettings();
    const glm::vec2 size = Screen::Units();
    Need(size.x);
    Place({0, 0}, size);
}

void SafeArea::KeepOffEdges()
{
    Arrangement arrangement = GetArrangement();
    const float margin = Interface::Current().Margin();
    // Checked at each measuring, so the arrangement is set again only when the margin differs.
    if (arrangement.padX == margin) return;
    arrangement.padX = margin;
    arrangement.padY = Theme::kScreenMargin;
    SetArrangement(arrangement);
}

glm::vec2 SafeArea::Measure(float room)
{
    KeepOffEdges();
    return Widget::Measure(room);
}
}
