/*
 * Turns a failed manager lookup into an assertion that names the missing type in readable form and
 * never returns to the caller.
 */
#include "game/foundation/AbstractSingleton.h"
#include "engine/core/Assert.h"
#include <cxxabi.h>

namespace Marrowby
{
void FailForMissingManager(const std::type_info& kind)
{
    // The demangler allocates the text with malloc, so it must be released with free.
    const std::unique_ptr<char, decltype(&std::free)> name(abi::__cxa_demangle(kind.name(), nullptr, nullptr, nullptr), std::free);
    Engine::FailAssertion("Instance()", __FILE_NAME__, __LINE__, fmt::format("{} is missing or not awake yet", name.get()));
}
}
