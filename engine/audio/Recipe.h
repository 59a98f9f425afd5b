#pragma once
#include "engine/core/Enum.h"
#include "engine/core/Fields.h"
#include <array>
#include <string>
#include <vector>

namespace Engine
{
/// Several numbers in one text: "0 0.1 0.35".
struct Numbers : std::vector<float>
{
    using vector::vector;
    static std::optional<Numbers> Parse(std::string_view text);
    static constexpr std::string_view kExpected = "numbers with blanks between them";
};

/// Hz, or notes with their octave: "C4 Eb4 880".
struct Pitches : std::vector<float>
{
    using vector::vector;
    static std::optional<Pitches> Parse(std::string_view text);
    static constexpr std::string_view kExpected = "pitches like \"440\" or \"C4 Eb4\"";
};

/// Where a layer's sound comes from. Glass to Card ring like a struck piece of that material.
ENGINE_ENUM(SoundMaker, Sine, Triangle, Saw, Square, Noise, Rumble, Crackle, Pluck, Glass, Metal, Coin, Bell, Wood, Mallet, Card, Voice);

/// One of the layers that make up a sound. Times are in seconds.
struct SoundLayer
{
    static constexpr Limits kLimits[] = {{"bend", -100, 100}};
    SoundMaker from = SoundMaker::Sine;
    Pitches pitch{440};                 ///< several: a chord
    float strum = 0;                    ///< between the notes of a chord
    std::array<float, 2> bend{0, 0};    ///< semitones by which it begins off pitch, seconds until it gets there
    std::array<float, 2> vibrato{0, 0}; ///< swings a second, semitones
    std::array<float, 2> tremolo{0, 0}; ///< swings a second, depth up to 1
    std::array<float, 2> ripple{0, 0};  ///< a tone that shakes a Sine: its pitch as a multiple of the Sine's, depth
    std::string vowels = "a";           ///< of a Voice, one after the other: a e i o u m
    float crackles = 60;                ///< crackles a second

    Numbers at{0};                      ///< it sounds at each of these moments
    float attack = 0.001f, hold = 0;
    float decay = 0.2f;                 ///< until nothing is heard
    float gain = 1;                     ///< how loud it is compared to the other layers
    float loose = 0;                    ///< each time it is off by up to this many semitones, and a little louder or softer

    Pitches low, high, band;            ///< lets through what is below, above or around; with two values it glides from one to the other
    float sharp = 0.7f;                 ///< of these filters
    float drive = 0;                    ///< roughness, up to 1

    ENGINE_FIELDS(from, pitch, strum, bend, vibrato, tremolo, ripple, vowels, crackles, at, attack, hold, decay, gain, loose, low, high, band,
                  sharp, drive)
};

struct SoundRecipe
{
    std::vector<SoundLayer> layers;
    float loop = 0;   ///< seconds after which it begins again, without a seam; layers that are held that long never end
    int variants = 1; ///< played in turn

    ENGINE_FIELDS(layers, loop, variants)
};

/// A line is a bar or several with `|` between them; a bar has a sign for each step:
/// 1 to 9 a step of the scale counted from the chord's root, C the whole chord, x a plain sound, o a soft one, ? perhaps one, . nothing.
struct ScorePart
{
    static constexpr Limits kLimits[] = {{"pan", -1, 1}};
    std::string sound;
    std::vector<std::string> lines;
    float volume = 1, pan = 0;
    int octave = 4;
    float rests = 0;    ///< the share of phrases in which it is silent
    float whenCalm = 1; ///< its volume at quiet times

    ENGINE_FIELDS(sound, lines, volume, pan, octave, rests, whenCalm)
};

/// A key and the steps of its scale: "F major", "D dorian".
struct MusicalKey
{
    int home = 0;                                  ///< semitones above C
    std::array<int, 7> scale{0, 2, 4, 5, 7, 9, 11}; ///< semitones above home
    static std::optional<MusicalKey> Parse(std::string_view text);
    static constexpr std::string_view kExpected = "a key like \"Bb major\", \"A minor\", \"D dorian\" or \"G mixolydian\"";
};

/// Music, and whatever else should never sound the same twice.
///
/// A round has a phrase for each letter of its form; a phrase has a bar for each chord. In each round, every letter draws a row of chords
/// and a line for each part: so phrases come back within a round, and each round is new.
struct ScoreRecipe
{
    float tempo = 100;         ///< beats a minute
    int beats = 4, steps = 8;  ///< of a bar
    float swing = 0;           ///< how much later every second step comes, as a share of a step
    float loose = 0.004f;      ///< seconds by which notes may be late
    std::string form = "A";
    MusicalKey key;
    std::vector<std::vector<int>> chords{{1}}; ///< rows of steps of the scale, 1 to 7
    std::vector<ScorePart> parts;

    ENGINE_FIELDS(tempo, beats, steps, swing, loose, form, key, chords, parts)
};
}
