/*
 * Writes numbers as text, reads them back and rounds them. Formatted text goes through Digits,
 * which takes the shortest decimal form of the value, and is rounded there digit by digit before
 * Write adds sign, commas and point. The exact forms bypass this and leave the digits to fmt.
 * Reading goes through Parse, which takes the whole text or gives nothing. The rounding functions
 * at the end work on doubles and share nothing with the text path.
 */
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include <charconv>
#include <cmath>
#include <fmt/format.h>
#include <limits>

namespace Engine
{
namespace
{
/// A number as a person writes it: 0.0125 is "125" with its point at -1.
struct Digits
{
    bool negative = false;
    std::string digits;
    int point = 0; // digits before the decimal point

    // Needs a finite value. 0.0125 becomes "1.25e-02": the digits are "125", and the exponent -2
    // plus 1 puts the point at -1.
    template <class T> explicit Digits(T value)
    {
        char text[40];
        const char* end = std::to_chars(text, text + sizeof text, value, std::chars_format::scientific).ptr;
        const std::string_view whole(text, end);
        const size_t exponent = whole.find('e');
        negative = value < 0;
        for (const char c : whole.substr(0, exponent)) if (c >= '0' && c <= '9') digits += c;
        // from_chars takes a minus but no plus, so a plus is stepped over.
        std::from_chars(text + exponent + (whole[exponent + 1] == '+' ? 2 : 1), end, point);
        ++point;
    }

    // Rounds halves away from zero, judging by the decimal digits and not the binary value: 2.675
    // to 2 decimals keeps 3 of "2675", sees the 5 and becomes "268", so 2.68.
    void RoundTo(int decimals)
    {
        const int kept = point + decimals;
        if (kept >= int(digits.size())) return;
        const bool up = kept >= 0 && digits[size_t(kept)] >= '5';
        digits.resize(size_t(std::max(kept, 0)));
        if (!up) return;
        // Nines turn to 0 and carry to the left. For 9.96 to 1 decimal, "99" becomes "00", then a
        // 1 goes in front and the point moves from 1 to 2: 10.0.
        size_t i = digits.size();
        while (i > 0 && digits[i - 1] == '9') digits[--i] = '0';
        if (i > 0) ++digits[i - 1];
        else
        {
            digits.insert(digits.begin(), '1');
            ++point;
        }
    }

    // Places outside the stored digits read as 0, which fills in zeros on both sides of the
    // number.
    char At(int place) const { return place >= 0 && place < int(digits.size()) ? digits[size_t(place)] : '0'; }
};

enum Style { kPlain, kGrouped };

template <class T> std::string Write(T value, int atLeast, int atMost, Style style)
{
    if (!std::isfinite(value)) return std::isnan(value) ? "NaN" : value > 0 ? "Infinity" : "-Infinity";
    Digits number(value);
    number.RoundTo(atMost);
    std::string text;
    // Checked after rounding, so that -0.004 with 2 decimals gives "0" and not "-0".
    const bool zero = number.digits.find_first_not_of('0') == std::string::npos;
    if (number.negative && !zero) text += '-';
    // At least one digit stands before the point, even for 0.0125, whose point is at -1.
    const int whole = std::max(number.point, 1);
    for (int i = 0; i < whole; ++i)
    {
        // A comma goes where a multiple of three digits is left: in 1234 that is at i = 1, giving
        // "1,234".
        if (style == kGrouped && i > 0 && (whole - i) % 3 == 0) text += ',';
        text += number.At(number.point - whole + i);
    }
    const size_t point = text.size();
    text += '.';
    for (int i = 0; i < atMost; ++i) text += number.At(number.point + i);
    while (text.size() - point - 1 > size_t(atLeast) && text.back() == '0') text.pop_back();
    // With `atLeast` 0 all decimals may be gone, and the bare point goes too.
    if (text.back() == '.') text.pop_back();
    return text;
}

template <class T> std::string WriteExactly(T value) { return fmt::format("{}", value); }

template <class T> std::optional<T> Parse(std::string_view text)
{
    text = Trimmed(text);
    // from_chars knows no plus. In "+-5" it is left in place, so that the text is still refused.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    T value{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    // from_chars also accepts "inf" and "nan".
    if constexpr (std::is_floating_point_v<T>) if (!std::isfinite(value)) return std::nullopt;
    return value;
}

template <class F> double RoundAt(double value, int decimals, F round)
{
    const double unit = std::pow(10.0, decimals);
    const double scaled = value * unit;
    // Doubles are whole numbers from 2^53 on, about 9e15.
    return std::abs(scaled) < 1e16 ? round(scaled) / unit : value; // larger ones have no decimals
}
}

std::string NumberText::Fixed(float value, int decimals) { return Write(value, decimals, decimals, kPlain); }
std::string NumberText::Short(float value, int decimals) { return Write(value, 0, decimals, kPlain); }
std::string NumberText::Grouped(float value) { return Write(value, 0, 2, kGrouped); }
std::string NumberText::Grouped(double value) { return Write(value, 0, 2, kGrouped); }
std::string NumberText::Amount(float value)
{
    // Cents appear in full or not at all: "12.50", but "12".
    const std::string text = Write(value, 2, 2, kGrouped);
    return text.ends_with(".00") ? text.substr(0, text.size() - 3) : text;
}
std::string NumberText::Exact(float value) { return WriteExactly(value); }
std::string NumberText::Exact(double value) { return WriteExactly(value); }
// The width includes the sign, so a negative number gets one more: -7 with 2 digits is "-07".
std::string NumberText::Padded(int value, int digits) { return fmt::format("{:0{}}", value, value < 0 ? digits + 1 : digits); }

std::optional<float> ParseFloat(std::string_view text) { return Parse<float>(text); }

std::optional<std::vector<float>> ParseFloats(std::string_view text)
{
    std::vector<float> numbers;
    for (const std::string_view word : Split(text, ' '))
    {
        // Several blanks in a row count as one, and a blank text gives an empty list, not nothing.
        if (word.empty()) continue;
        const std::optional<float> number = ParseFloat(word);
        if (!number) return std::nullopt;
        numbers.push_back(*number);
    }
    return numbers;
}
std::optional<double> ParseDouble(std::string_view text) { return Parse<double>(text); }
std::optional<int32_t> ParseInt(std::string_view text) { return Parse<int32_t>(text); }

double RoundHalfAwayFromZero(double value, int decimals) { return RoundAt(value, decimals, [](double v) { return std::round(v); }); }
// nearbyint follows the current rounding mode, by default to even: 2.5 gives 2, where the function
// above gives 3.
double RoundHalfToEven(double value, int decimals) { return RoundAt(value, decimals, [](double v) { return std::nearbyint(v); }); }

int32_t Truncate(double value)
{
    if (std::isnan(value)) return 0;
    using Limits = std::numeric_limits<int32_t>;
    // Limited first, because casting a double outside the range of int32_t is undefined. The cast
    // then drops the decimals: -2.7 gives -2.
    return int32_t(std::clamp(value, double(Limits::min()), double(Limits::max())));
}
}
