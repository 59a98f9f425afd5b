/*
 * Fades a body's models by the camera's distance over the ground, so a difference in height
 * changes nothing. Awake collects the models once, and LateUpdate eases one opacity shared by them
 * all.
 */
#include "game/customers/models/NearFade.h"
#include "engine/objects/Object.h"
#include "engine/time/Time.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Model.h"
#include "engine/visual/Stage.h"
#include <algorithm>

namespace Marrowby
{
void NearFade::Awake()
{
    for (Engine::Model* part : Owner()->GetAllInChildren<Engine::Model>(true)) _parts.emplace_back(part);
}

void NearFade::LateUpdate()
{
    constexpr float kGone = 0.65f, kWhole = 1.3f; // metres from the eye to the body's axis; across a counter people are whole
    constexpr float kLeast = 0.16f, kPerSecond = 5;
    const Engine::Camera* eye = Engine::Stage::Current() ? Engine::Camera::Live() : nullptr;
    if (!eye) return;
    const glm::vec3 way = eye->Owner()->Position() - Owner()->Position();
    const float distance = glm::length(glm::vec2(way.x, way.z));
    // At 0.975 metres this gives 0.5; from 0.754 metres inwards it stays at 0.16.
    const float wanted = std::clamp((distance - kGone) / (kWhole - kGone), kLeast, 1.0f);
    if (wanted == _opacity) return;
    const float step = kPerSecond * Engine::Time::Delta();
    // Lands exactly on the wanted value once that is within one step, which lets the comparison
    // above stop further updates.
    _opacity = std::clamp(wanted, _opacity - step, _opacity + step);
    for (const auto& part : _parts) if (part) part->SetOpacity(_opacity);
}
}
