#pragma once

namespace Engine
{
/// How a value goes from its start (0) to its end (1). Any function of this form will do, including a lambda without captures.
using EaseFunction = float (*)(float t);

namespace Ease
{
float Linear(float t);
float InSine(float t);
float InQuad(float t);
float InCubic(float t);
float InBack(float t); ///< draws back by a tenth first
float InBounce(float t);

template <EaseFunction In> float Reversed(float t) { return 1 - In(1 - t); }
template <EaseFunction In> float Halves(float t) { return t < 0.5f ? In(2 * t) / 2 : 1 - In(2 - 2 * t) / 2; }

inline constexpr EaseFunction OutSine = Reversed<InSine>, InOutSine = Halves<InSine>;
inline constexpr EaseFunction OutQuad = Reversed<InQuad>, InOutQuad = Halves<InQuad>;
inline constexpr EaseFunction OutCubic = Reversed<InCubic>;
inline constexpr EaseFunction OutBack = Reversed<InBack>;
inline constexpr EaseFunction OutBounce = Reversed<InBounce>;
}
}
