#pragma once
#include "game/kit/ads/SmartConfig.h"
#include <span>

namespace Marrowby
{
std::span<const SmartConfigKind> AllSmartConfigs();
/// The member of the service's answer that holds the configuration; empty for `None` and combined keys.
std::string_view JsonMemberOf(SmartConfigKeys key);
/// Changes nothing in the game. Values missing from the JSON have their defaults. See `SmartConfigKind::read`; returns none for `None` and
/// combined keys.
std::unique_ptr<SmartConfig> ReadSmartConfig(SmartConfigKeys key, const Engine::Json& json, Engine::Origin origin = Engine::Origin::Outside);
}
