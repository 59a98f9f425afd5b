#pragma once
#include "game/kit/ads/SmartConfig.h"
#include <span>

namespace Marrowby
{
std::span<const SmartConfigKind> AllSmartConfigs();
/// The member of the service's answer that holds it; empty for what is no single key.
std::string_view JsonMemberOf(SmartConfigKeys key);
/// Changes nothing in the game. What the JSON doesn't name has its default, and bad rows of a table are left out. Throws a JsonError
/// when it can't be read; none for what is no single key.
std::unique_ptr<SmartConfig> ReadSmartConfig(SmartConfigKeys key, const Engine::Json& json);
}
