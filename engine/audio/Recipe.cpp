/*
 * Reads numbers, pitches and keys from the text of a recipe. One bad pitch or an empty list fails
 * the whole text, so a chord is never read in part.
 */
#include "engine/audio/Recipe.h"
#include "engine/core/Numbers.h"

namespace Engine
{
namespace
{
constexpr std::pair<std::string_view, std::array<int, 7>> kScales[] = {
    {"major", {0, 2, 4, 5, 7, 9, 11}},
    {"minor", {0, 2, 3, 5, 7, 8, 10}},
    {"dorian", {0, 2, 3, 5, 7, 9, 10}},
    {"mixolydian", {0, 2, 4, 5, 7, 9, 10}},
};

/// Semitones above C of "F", "Bb" or "F#".
std::optional<int> ParseTone(std::string_view text)
{
    // A letter's place in this string is its tone: D is 2, F is 5, B is 11. The blanks are the
    // black keys, reached by a sign.
    constexpr std::string_view kTones = "C D EF G A B";
    const size_t tone = text.empty() ? kTones.npos : kTones.find(text[0]);
    const std::string_view sign = text.substr(std::min<size_t>(1, text.size()));
    if (tone == kTones.npos || text[0] == ' ' || !(sign.empty() || sign == "#" || sign == "b")) return std::nullopt;
    return int(tone) + (sign == "#") - (sign == "b");
}

// The text must not be empty, since back() reads its last character; Pitches::Parse() skips empty
// words.
std::optional<float> ParsePitch(std::string_view text)
{
    if (const std::optional<float> hertz = ParseFloat(text)) return *hertz > 0 ? hertz : std::nullopt;
    const std::optional<int> tone = ParseTone(text.substr(0, text.size() - 1));
    const int octave = text.back() - '0';
    if (!tone || octave < 0 || octave > 9) return std::nullopt;
    // A is tone 9, so A4 gives 440. C4 lies 9 semitones below: 440 * 2^(-9/12) is about 261.6.
    return 440 * std::exp2(float(*tone - 9) / 12 + float(octave - 4));
}
}

std::optional<Numbers> Numbers::Parse(std::string_view text)
{
    const std::optional<std::vector<float>> numbers = ParseFloats(text);
    return numbers && !numbers->empty() ? std::optional(Numbers(numbers->begin(), numbers->end())) : std::nullopt;
}

std::optional<Pitches> Pitches::Parse(std::string_view text)
{
    Pitches pitches;
    for (const std::string_view word : Split(text, ' '))
    {
        if (word.empty()) continue;
        const std::optional<float> pitch = ParsePitch(word);
        if (!pitch) return std::nullopt;
        pitches.push_back(*pitch);
    }
    return pitches.empty() ? std::nullopt : std::optional(pitches);
}

std::optional<MusicalKey> MusicalKey::Parse(std::string_view text)
{
    // Without a blank the name of the scale is empty and matches none in the table. "Bb major"
    // gives home 10 and the major steps.
    const size_t blank = std::min(text.find(' '), text.size());
    const std::optional<int> home = ParseTone(text.substr(0, blank));
    const auto scale = std::ranges::find(kScales, Trimmed(text.substr(blank)), &std::pair<std::string_view, std::array<int, 7>>::first);
    if (!home || scale == std::end(kScales)) return std::nullopt;
    return MusicalKey{*home, scale->second};
}
}
