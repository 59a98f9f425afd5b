#pragma once
#include "engine/core/Log.h"
#include <stdexcept>

namespace Engine
{
/// A mistake of our own. It ends the running callback, never the game; a test in which one is thrown fails.
class AssertionFailed : public std::logic_error
{
public:
    using std::logic_error::logic_error;
};

/// Assertions that failed since the program began.
int FailedAssertions();

[[noreturn]] void FailAssertion(const char* condition, const char* file, int line, const std::string& text);
}

/// ENGINE_ASSERT(index < Count(), "shelf {} has no place {}", name, index)
#define ENGINE_ASSERT(condition, ...) \
    do { if (!(condition)) [[unlikely]] ::Engine::FailAssertion(#condition, __FILE_NAME__, __LINE__, ::fmt::format(__VA_ARGS__)); } while (0)
