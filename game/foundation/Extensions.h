#pragma once
#include "engine/core/Enum.h"
#include "engine/core/Random.h"
#include <glm/vec3.hpp>
#include <iterator>
#include <utility>

namespace Marrowby
{
/// A random index; `whenEmpty` if there are no elements.
template <class List> int GetRandomIndex(const List& list, int whenEmpty = 0, std::string_view source = __builtin_FILE())
{
    return std::empty(list) ? whenEmpty : Engine::Random::Int(0, int(std::size(list)), source);
}

/// A random element; a default value if there are none.
template <class List> auto GetRandomElement(const List& list, std::string_view source = __builtin_FILE())
{
    using T = std::decay_t<decltype(*std::begin(list))>;
    return std::empty(list) ? T{} : T(*std::next(std::begin(list), GetRandomIndex(list, 0, source)));
}

template <Engine::NamedEnum E> E GetRandomEnumValue(std::string_view source = __builtin_FILE())
{
    return GetRandomElement(Engine::ValuesOf<E>(), source);
}

template <class List> List& Shuffle(List& list, std::string_view source = __builtin_FILE())
{
    const int count = int(std::size(list));
    for (int i = 0; i < count; ++i) std::swap(list[size_t(i)], list[size_t(Engine::Random::Int(i, count, source))]);
    return list;
}

bool IsPointerOverUIObject(); ///< tests the finger that went down first
bool InCameraView(const glm::vec3& pos);

float RoundOff(float value, int decimalPlaces); ///< halves away from zero

/// A point on the way from one place to another, arched `height` above the straight line at the middle. Past the end it dips below.
glm::vec3 CalculateCurvedPosition(const glm::vec3& initialPos, const glm::vec3& finalPos, float t, float height);
}
