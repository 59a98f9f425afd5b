#pragma once
#include <vector>

namespace Engine
{
/// The texts of all marks that were reached, each once.
const std::vector<const char*>& ReachedNotBuilt();
bool ReachNotBuilt(const char* what);
}

/// Marks an operation that another part of the game calls but whose own subsystem isn't built yet. Logged once.
#define NOT_BUILT(what) do { [[maybe_unused]] static const bool reached = ::Engine::ReachNotBuilt(what); } while (0)
