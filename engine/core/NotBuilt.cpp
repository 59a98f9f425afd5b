/*
 * Appends and logs without looking for duplicates: the static in NOT_BUILT lets each mark through
 * once.
 */
#include "engine/core/NotBuilt.h"
#include "engine/core/Log.h"

namespace Engine
{
namespace
{
std::vector<const char*> s_reached;
}

const std::vector<const char*>& ReachedNotBuilt() { return s_reached; }

bool ReachNotBuilt(const char* what)
{
    s_reached.push_back(what);
    Log::Info("Not built yet: {}", what);
    return true;
}
}
