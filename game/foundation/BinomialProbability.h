#pragma once
#include "engine/core/Random.h"
#include <algorithm>
#include <cstdint>

namespace Marrowby
{
/// A chance in percent. Each call draws anew, so both cases may come true one after the other.
class BinomialProbability
{
public:
    explicit BinomialProbability(uint8_t percent = 50) : _favourValue(std::min<uint8_t>(percent, 100)) {}
    bool IsFirstCaseTrue(std::string_view source = __builtin_FILE()) const { return Engine::Random::Int(0, 100, source) < _favourValue; }
    bool IsSecondCaseTrue(std::string_view source = __builtin_FILE()) const { return Engine::Random::Int(0, 100, source) >= _favourValue; }

private:
    uint8_t _favourValue;
};
}
