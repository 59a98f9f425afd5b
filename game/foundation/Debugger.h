#pragma once
#include "engine/core/Log.h"

namespace Marrowby
{
/// For developers, not players: states that should never occur but that the game survives.
namespace Debugger
{
inline void LogInfo(std::string_view text) { Engine::Log::Write(Engine::LogLevel::Info, text); }
inline void LogError(std::string_view text) { Engine::Log::Write(Engine::LogLevel::Error, text); }
/// A customer or worker got into a state that makes no sense.
inline void LogLogicalGlitch(std::string_view text) { Engine::Log::Write(Engine::LogLevel::Warning, text); }
}
}
