/*
 * Counts and logs a failure before throwing it, so both traces remain even when a caller catches
 * the exception.
 */
#include "engine/core/Assert.h"

namespace Engine
{
namespace
{
int s_failed = 0;
}

int FailedAssertions() { return s_failed; }

void FailAssertion(const char* condition, const char* file, int line, const std::string& text)
{
    ++s_failed;
    const std::string whole = fmt::format("{} ({}, {}:{})", text, condition, file, line);
    Log::Error("Assertion failed: {}", whole);
    throw AssertionFailed(whole);
}
}
