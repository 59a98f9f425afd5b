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
    bool IsFirstCaseTrue() const { return Engine::Random::Int(0, 100) < _favourValue; }
    bool IsSecondCaseTrue() const { return Engine::Random::Int(0, 100) >= _favourValue; }

private:
    uint8_t _favourValue;
};
}
