/*
 * Tracks how far one zone of a spill is wiped. The timer only grows, up to the threshold, and its
 * value is the share that is drawn. On reaching the threshold Clean runs, once, and animates the
 * rest up to 1.
 */
#include "game/services/cleaning/MopInteraction.h"
#include "engine/tween/Tween.h"
#include "engine/walking/Footprint.h"
#include "game/models/services/DirtModel.h"
#include "game/models/services/Sparkles.h"
#include "game/services/cleaning/TrashManager.h"

namespace Marrowby
{
bool MopInteraction::Touches(const glm::vec3& point, float radius) const
{
    // The mop's radius is converted to the zone's own units: at a scale of 2, a radius of 0.1 adds
    // 0.05.
    const glm::vec2 reach = _size / 2.0f + radius / Engine::Flat(Owner()->Scale());
    return glm::length(Engine::Flat(Owner()->ToLocal(point)) / reach) <= 1;
}

void MopInteraction::Wipe(float amount)
{
    if (!IsDirty()) return;
    _cleaningTimer = std::min(_cleaningTimer + amount, cleaningThreshold);
    WipeZone(*Owner(), _cleaningTimer);
    if (!IsDirty()) Clean();
}

void MopInteraction::Clean()
{
    constexpr float kFadeSeconds = 0.5f;
    constexpr Colour kStars = 0xBDF0FF;
    Sparkle(*TrashManager::Get().Owner(), Owner()->Position() + glm::vec3(0, 0.1f, 0), kStars, 1.3f);
    Engine::Tween::Value(this, cleaningThreshold, 1, kFadeSeconds, [this](float share) { WipeZone(*Owner(), share); })
        .Then([this] { LeaveShine(*Owner(), *TrashManager::Get().Owner()); });
}
}
