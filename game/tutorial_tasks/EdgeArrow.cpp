/*
 * Keeps a drop with an icon near the screen's edge, turned towards a target in the world while
 * that target is out of view. PointTowards stores the target and its picture; LateUpdate then
 * decides in each frame whether the drop is needed, turns it and places it. Show animates the
 * changes between hidden and shown.
 */
#include "game/tutorial_tasks/EdgeArrow.h"
#include "engine/tween/Tween.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Screen.h"
#include "game/tutorial_tasks/GuideParts.h"

namespace Marrowby
{
using namespace Engine;

Node EdgeArrow::Layout()
{
    Node whole = Overlay{.shown = false, .as = &_whole}(GuideDrop{.asDrop = &_drop, .asIcon = &_icon});
    whole->SetTakesTouches(false);
    return whole;
}

void EdgeArrow::PointTowards(Object* target, const std::string& icon)
{
    _target = target;
    _icon->SetPicture(icon);
}

void EdgeArrow::LateUpdate()
{
    constexpr float kEdge = 112; // from the screen's edge to the drop's middle
    const Camera* camera = Camera::Live();
    if (!camera || !_target || !_target->IsActive()) return Show(false);
    const glm::vec2 screen = Screen::Units(), middle = screen * 0.5f;
    const glm::vec3 seen = camera->WorldToScreen(_target->Position());
    const bool isBehind = seen.z < 0;
    const glm::vec2 at = glm::vec2(seen) * (isBehind ? -1.0f : 1.0f); // what is behind the eye is seen on the opposite side
    const bool isOut = isBehind || at.x < 0 || at.y < 0 || at.x > screen.x || at.y > screen.y;
    Show(isOut);
    if (!isOut) return;
    const glm::vec2 way = at - middle, direction = glm::length(way) > 1e-5f ? glm::normalize(way) : glm::vec2(0);
    _drop->SetLocalEuler({0, 0, glm::degrees(std::atan2(direction.y, direction.x))});
    // On a screen of 1920 by 1080 units, a target straight to the right gives 960 + 848 = 1808,
    // which is 112 from the edge. One straight up gives 540 + 848 = 1388, clamped to 968.
    _whole->SetOffset(glm::clamp(middle + direction * (middle.x - kEdge), glm::vec2(kEdge), screen - kEdge) - middle);
}

void EdgeArrow::Show(bool shown)
{
    // LateUpdate calls this in every frame, so only a change may go on; otherwise the tween would
    // restart each time.
    if (std::exchange(_isShown, shown) == shown) return;
    Tween::StopAll(_whole.Get());
    if (shown) _whole->SetLocalScale(0);
    _whole->SetActive(true);
    Tween::Scale(_whole.Get(), shown ? 1 : 0, shown ? 0.25f : 0.3f, {.ease = shown ? Ease::OutBack : Ease::OutQuad});
}
}
