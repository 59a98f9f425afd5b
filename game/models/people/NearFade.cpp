#include "game/models/people/NearFade.h"
#include "engine/objects/Object.h"
#include "engine/time/Time.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Model.h"
#include "engine/visual/Outline.h"
#include "engine/visual/Stage.h"
#include <algorithm>

namespace Marrowby
{
void NearFade::LateUpdate()
{
    constexpr float kGone = 0.7f, kBack = 0.85f; // metres from the eye to the body's axis; people across a counter stay visible
    constexpr float kPerSecond = 7;
    const Engine::Camera* eye = Engine::Stage::Current() ? Engine::Camera::Live() : nullptr;
    if (!eye) return;
    const glm::vec3 way = eye->Owner()->Position() - Owner()->Position();
    const float distance = glm::length(glm::vec2(way.x, way.z));
    _isNear = distance < (_isNear ? kBack : kGone);
    const auto* outline = Get<Engine::Outline>();
    const bool isGone = _isNear && !(outline && outline->IsEnabled());
    const float step = kPerSecond * Engine::Time::Delta(), wanted = isGone ? 0.0f : 1.0f;
    if (_opacity < 1 || wanted < 1) Show(std::clamp(wanted, _opacity - step, _opacity + step));
}

/// Looks for the models each time, because people pick things up and hand them on.
void NearFade::Show(float opacity)
{
    _opacity = opacity;
    const std::vector<Engine::Ref<Engine::Model>> before = std::exchange(_parts, {});
    for (Engine::Model* part : Owner()->GetAllInChildren<Engine::Model>(true))
    {
        part->SetOpacity(opacity);
        if (opacity < 1) _parts.emplace_back(part);
    }
    for (const auto& part : before)
        if (part && !part->Owner()->IsIn(Owner())) part->SetOpacity(1);
}
}
