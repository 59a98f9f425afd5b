#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine
{
/// Texts of numbers, the same in every language: a point before the decimals, commas between thousands.
///
/// Decimals are rounded as a person would: halves go away from zero, judged by the number's shortest text, so that 2.675 shows as 2.68
/// although the stored value lies a little below.
namespace NumberText
{
std::string Fixed(float value, int decimals = 2); ///< 12.50
std::string Short(float value, int decimals = 2); ///< at most this many decimals: 12.5
std::string Grouped(float value);                 ///< at most two decimals: 1,234.5
std::string Grouped(double value);
std::string Amount(float value);                  ///< of money: 1,234 or 1,234.50
std::string Exact(float value);                   ///< the shortest that reads back as the same value
std::string Exact(double value);
std::string Padded(int value, int digits = 2);    ///< 07
}

/// The nearest value of a decimal text. Blanks around it, a sign and an exponent are allowed; other letters and too large values aren't.
std::optional<float> ParseFloat(std::string_view text);
std::optional<std::vector<float>> ParseFloats(std::string_view text); ///< several with blanks between them: "0 0.1 0.35"
std::optional<double> ParseDouble(std::string_view text);
std::optional<int32_t> ParseInt(std::string_view text);

/// 2.5 becomes 3, -2.5 becomes -3. In double precision.
double RoundHalfAwayFromZero(double value, int decimals = 0);
/// 2.5 becomes 2, 3.5 becomes 4. In double precision.
double RoundHalfToEven(double value, int decimals = 0);
/// Drops the decimals: 2.9 becomes 2, -2.9 becomes -2. What is beyond the range of an int becomes its nearest end, and NaN becomes 0.
int32_t Truncate(double value);
}
