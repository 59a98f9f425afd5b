#pragma once
#include "engine/objects/Object.h"

namespace Marrowby
{
/// Adds advertising and analytics to a scene that is being built. Others block advertisements in their own Awake: they stand behind.
void AddAdsAndAnalytics(Engine::Object& scene);
}
