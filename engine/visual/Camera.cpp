/*
 * Keeps the list of enabled cameras, picks the live one by its turn, and converts between world,
 * viewport and screen. Both directions rest on the same field of view and aspect, so a change to
 * the projection has to be made in the ray and in the units per metre too.
 */
#include "engine/visual/Camera.h"
#include "engine/objects/Object.h"
#include "engine/visual/Screen.h"
#include <glm/gtc/matrix_transform.hpp>

namespace Engine
{
namespace
{
std::vector<Camera*> s_enabled;
uint32_t s_turns = 0;
}

Camera* Camera::Live()
{
    // Of equal turns the first is taken, so before any GoLive the camera that was enabled first is
    // live.
    const auto live = std::ranges::max_element(s_enabled, {}, &Camera::_turn);
    return live == s_enabled.end() ? nullptr : *live;
}

void Camera::GoLive() { _turn = ++s_turns; }
void Camera::OnEnable() { s_enabled.push_back(this); }
void Camera::OnDisable() { std::erase(s_enabled, this); }

glm::mat4 Camera::View() const
{
    return glm::translate(glm::mat4_cast(glm::inverse(Owner()->Rotation())), -Owner()->Position());
}

glm::mat4 Camera::Projection() const
{
    return glm::perspectiveLH_NO(glm::radians(_fieldOfView), Screen::Aspect(), kNearest, kFarthest);
}

glm::vec3 Camera::WorldToViewport(const glm::vec3& point) const
{
    const glm::vec4 p = Projection() * (View() * glm::vec4(point, 1));
    // In the camera's own plane there is no direction to show; keep the numbers finite.
    const float w = std::abs(p.w) < 1e-6f ? 1e-6f : p.w;
    // The w of this projection is the depth in metres. Behind the camera x and y come out
    // mirrored, so z has to be looked at first.
    return {p.x / w * 0.5f + 0.5f, p.y / w * 0.5f + 0.5f, p.w};
}

glm::vec3 Camera::WorldToScreen(const glm::vec3& point) const
{
    return WorldToViewport(point) * glm::vec3(Screen::Units(), 1);
}

float Camera::UnitsPerMetre(float inFront) const
{
    return Screen::Units().y / (2 * std::tan(glm::radians(_fieldOfView) / 2) * inFront);
}

Ray Camera::ScreenToRay(const glm::vec2& point) const
{
    const glm::vec2 across = point / Screen::Units() * 2.0f - 1.0f;
    const float up = std::tan(glm::radians(_fieldOfView) / 2);
    // A point at depth 1: at 60 degrees, the middle of the upper edge gives (0, 0.577, 1).
    const glm::vec3 direction(across.x * up * Screen::Aspect(), across.y * up, 1);
    return {Owner()->Position(), Owner()->Rotation() * glm::normalize(direction)};
}
}
