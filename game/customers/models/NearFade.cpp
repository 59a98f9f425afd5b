#include "game/customers/models/NearFade.h"
#include "engine/objects/Object.h"
#include "engine/time/Time.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Model.h"
#include <algorithm>

namespace Marrowby
{
void NearFade::LateUpdate()
{
    constexpr float kGone = 0.75f, kWhole = 1.9f; // metres from the eye to the body's axis
    constexpr float kLeast = 0.16f, kPerSecond = 5;
    const Engine::Camera* eye = Engine::Camera::Live();
    if (!eye) return;
    const glm::vec3 way = eye->Owner()->Position() - Owner()->Position();
    const float distance = glm::length(glm::vec2(way.x, way.z));
    const float wanted = std::clamp((distance - kGone) / (kWhole - kGone), kLeast, 1.0f);
    if (wanted == _opacity) return;
    const float step = kPerSecond * Engine::Time::Delta();
    _opacity = std::clamp(wanted, _opacity - step, _opacity + step);
    for (Engine::Model* part : Owner()->GetAllInChildren<Engine::Model>()) part->SetOpacity(_opacity);
}
}
