#include "game/kit/hands/ScreenArrowHandler.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Screen.h"
#include "game/kit/HudPlaces.h"
#include "game/kit/Panels.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/tutorial/GuideParts.h"
#include "game/kit/tutorial/TutorialDrawings.h"

namespace Marrowby
{
Engine::Node ScreenArrowHandler::Layout()
{
    AddTutorialDrawings();
    Engine::Node whole = Engine::Overlay{.shown = false, .as = &_screenPointingArrow}(GuideDrop{.asDrop = &_drop, .asIcon = &_icon});
    whole->SetTakesTouches(false);
    whole->SetLocalScale(0);
    return whole;
}

void ScreenArrowHandler::PointTowards(Engine::Object* target, const std::string& icon)
{
    _currPointTowards = target;
    _icon->SetPicture(icon);
    _screenArrowIsVisible = false;
    Engine::Tween::StopAll(_screenPointingArrow.Get());
    _screenPointingArrow->SetLocalScale(0);
}

void ScreenArrowHandler::SetEnableUIArrow(bool enable)
{
    if (!enable) PointTowards(nullptr);
}

void ScreenArrowHandler::LateUpdate()
{
    if (_currPointTowards && !_currPointTowards->IsActiveInHierarchy()) PointTowards(nullptr);
    const bool isWanted = HasTarget() && !(mainArrow && mainArrow->HasTarget()) && Engine::Camera::Live();
    // Behind a till the player can't turn, and the arrow would lie on the total.
    _screenPointingArrow->SetActive(isWanted && !Panels::FullScreenVisible() && !Hands::anyCounterActivatedByUser);
    if (isWanted) IndicateArrow();
}

void ScreenArrowHandler::IndicateArrow()
{
    const glm::vec2 middle = Engine::Screen::Units() * 0.5f;
    const glm::vec3 seen = Engine::Camera::Live()->WorldToScreen(_currPointTowards->Position());
    glm::vec2 way = glm::vec2(seen) - middle;
    // What is behind the eye appears on the opposite side; seeing it takes a turn, however high it is.
    if (seen.z <= 0) way = {way.x < 0 ? 1 : -1, 0};
    SetVisible(seen.z <= 0 || std::abs(way.x) > middle.x || std::abs(way.y) > middle.y);
    if (!_screenArrowIsVisible) return;

    const glm::vec2 direction = glm::normalize(way), farthest = middle - offset;
    _drop->SetLocalEuler({0, 0, glm::degrees(std::atan2(direction.y, direction.x))});
    GlideTo(middle + glm::clamp(direction * farthest.x, -farthest, farthest));
}

/// Or as near to it as the rest of the HUD allows.
void ScreenArrowHandler::GlideTo(const glm::vec2& place)
{
    constexpr float kRadius = 90;  // canvas units, to the tip of its beak
    constexpr float kSpeed = 16;   // of the rest of the way in a second
    constexpr double kSettled = 0.2; // seconds for which the rest of the HUD counts as unchanged, because it is slow to search
    const glm::vec2 screen = Engine::Screen::Units();
    if (const double now = Engine::Time::UnscaledNow(); now >= _searchesAt)
    {
        _searchesAt = now + kSettled;
        _taken = TakenPlaces(*Engine::WidgetOf(this)->ParentWidget(), _screenPointingArrow.Get());
    }
    const glm::vec2 to = NearestFreePlace(place, kRadius, {glm::vec2(offset), screen - offset}, _taken) - screen * 0.5f;
    const float share = _screenPointingArrow->LocalScale().x == 0 ? 1 : std::min(kSpeed * Engine::Time::Delta(), 1.0f);
    _screenPointingArrow->SetOffset(glm::mix(_screenPointingArrow->Offset(), to, share));
}

void ScreenArrowHandler::SetVisible(bool isVisible)
{
    if (std::exchange(_screenArrowIsVisible, isVisible) == isVisible) return;
    Engine::Tween::StopAll(_screenPointingArrow.Get());
    if (isVisible) Engine::Tween::Scale(_screenPointingArrow.Get(), 1, 0.25f, {.ease = Engine::Ease::OutBack});
    else Engine::Tween::Scale(_screenPointingArrow.Get(), 0, 0.3f);
}
}
