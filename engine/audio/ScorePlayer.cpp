/*
 * Writes the music of a score bar by bar, just ahead of what is played. AddTo() has WriteBar()
 * fill in bars until the block is covered, then plays all waiting notes. WriteBar() draws a new
 * round when the form begins again and passes each sign on to Write(), which bends the nearest
 * root's samples to the pitch. A note whose samples aren't there is left out.
 */
#include "engine/audio/ScorePlayer.h"
#include <set>

namespace Engine
{
namespace
{
constexpr int kRootEvery = 4; // semitones: notes between two made ones are played a little faster or slower
constexpr int kScaleSteps = 7;

// 5 gives 4 and 6 gives 8, so a note is at most 2 semitones from its root.
int RootOf(int semitones) { return int(std::lround(float(semitones) / kRootEvery)) * kRootEvery; }

/// Above middle C, the pitch in which instruments are written.
int SemitonesOf(const ScoreRecipe& score, const ScorePart& part, int step)
{
    // Rounds down, so that steps below 0 fall into the octave beneath: step -1 in C major is
    // octave -1 and index 6, and 11 - 12 gives -1, the B below.
    const int octave = int(std::floor(float(step) / kScaleSteps));
    return score.key.home + score.key.scale[size_t(step - octave * kScaleSteps)] + 12 * (octave + part.octave - 4);
}

/// High chords begin an octave lower, so that a line stays in its range.
int RootStep(int chord) { return chord > 4 ? chord - 1 - kScaleSteps : chord - 1; }

std::string_view BarOf(std::string_view line, size_t bar)
{
    // A line with fewer bars than its phrase starts over: of two bars, bar 3 (counted from 0)
    // reads the second.
    for (bar %= size_t(std::ranges::count(line, '|')) + 1; bar > 0; --bar) line.remove_prefix(line.find('|') + 1);
    return line.substr(0, line.find('|'));
}
}

void ScorePlayer::MakeNotes(const ScoreRecipe& score, SoundLibrary& sounds)
{
    for (const ScorePart& part : score.parts)
    {
        Sound* sound = sounds.Find(part.sound);
        if (!sound) continue;
        const bool tuned = std::ranges::any_of(part.lines, [](const std::string& l) { return l.find_first_of("123456789C") != l.npos; });
        // The signs 1 to 9 reach from step -3, the root of chord 5, to step 11, the ninth above
        // chord 4.
        if (!tuned) sound->Make();
        else
            for (int note = RootOf(SemitonesOf(score, part, -3)); note <= RootOf(SemitonesOf(score, part, 12)); note += kRootEvery)
                sound->Make(note);
    }
}

ScorePlayer::ScorePlayer(const ScoreRecipe& score, SoundLibrary& sounds, uint32_t seed, float pitch)
    : _score(score), _random(seed + 1), _pitch(pitch)
{
    // An unknown sound keeps its place as null, so that _sounds[p] still belongs to part p.
    for (const ScorePart& part : score.parts) _sounds.push_back(sounds.Find(part.sound));
}

void ScorePlayer::DrawRound()
{
    std::vector<int> last(_score.parts.size(), -1); // neighbours should differ
    int lastChords = -1;
    const auto draw = [&](size_t count, int& before) {
        int drawn = Chance(int(count));
        // If 2 of 3 is drawn again, it becomes 0; a single choice simply repeats.
        if (drawn == before) drawn = (drawn + 1) % int(count);
        return size_t(before = drawn); };
    // A letter draws once a round however often it occurs: in "AABA" all three A phrases share
    // their chords and lines.
    for (const char letter : std::set(_score.form.begin(), _score.form.end()))
    {
        Phrase& phrase = _phrases[letter];
        phrase.chords = &_score.chords[draw(_score.chords.size(), lastChords)];
        phrase.lines.assign(_score.parts.size(), nullptr);
        for (size_t p = 0; p < _score.parts.size(); ++p)
        {
            const ScorePart& part = _score.parts[p];
            if (Chance(100) >= int(part.rests * 100)) phrase.lines[p] = &part.lines[draw(part.lines.size(), last[p])];
        }
    }
}

void ScorePlayer::WriteBar()
{
    if (_phrase == 0 && _bar == 0) DrawRound();
    const Phrase& phrase = _phrases[_score.form[_phrase]];
    const int chord = RootStep((*phrase.chords)[_bar]);
    // In frames. 100 beats a minute with 4 beats and 8 steps a bar make 0.3 seconds a step; pitch
    // 2 halves that, so the score gets faster as well as higher.
    const double step = 60.0 / _score.tempo * _score.beats / _score.steps * Sound::kRate / _pitch;
    for (size_t p = 0; p < _score.parts.size(); ++p)
    {
        if (!phrase.lines[p]) continue;
        const ScorePart& part = _score.parts[p];
        const std::string_view bar = BarOf(*phrase.lines[p], _bar);
        for (int s = 0; s < _score.steps; ++s)
        {
            const char sign = bar[size_t(s)];
            const double at = _untilBar + step * (s + (s % 2 ? _score.swing : 0)) + Chance(1000) / 1000.0 * _score.loose * Sound::kRate;
            // With 4 beats in 8 steps, every second step is on a beat and louder.
            const bool strong = s * _score.beats % _score.steps == 0;
            const float volume = (strong ? 1.0f : 0.8f) * (0.9f + float(Chance(100)) / 500);
            if (sign >= '1' && sign <= '9') Write(p, SemitonesOf(_score, part, chord + sign - '1'), at, volume);
            else if (sign == 'C')
            {
                for (const int tone : {0, 2, 4, 6}) // all within one octave: the hand hardly moves from chord to chord
                {
                    const int semitones = SemitonesOf(_score, part, chord + tone);
                    const int lowest = 12 * (part.octave - 4);
                    // Chord 5 in C major at octave 4 has -5, -1, 2 and 5, which become 7, 11, 2
                    // and 5. The + 12 is needed because % keeps the sign of a negative number.
                    Write(p, lowest + ((semitones - lowest) % 12 + 12) % 12, at + tone * 0.003 * Sound::kRate, volume);
                }
            }
            else if (sign == 'x') Write(p, 0, at, volume);
            else if (sign == 'o') Write(p, 0, at, volume * 0.5f);
            else if (sign == '?' && Chance(3) == 0) Write(p, 0, at, volume * 0.8f);
        }
    }
    _untilBar += step * _score.steps;
    // A phrase lasts one bar for each chord of its row. After the last phrase both counters are 0,
    // which makes the next call draw a new round.
    if (++_bar < phrase.chords->size()) return;
    _bar = 0;
    _phrase = (_phrase + 1) % _score.form.size();
}

void ScorePlayer::Write(size_t p, int semitones, double delay, float volume)
{
    const ScorePart& part = _score.parts[p];
    const int root = RootOf(semitones);
    const Sound::Samples* samples = _sounds[p] ? _sounds[p]->Made(_turn++, root) : nullptr;
    // Calm is read when a note is written, so those already waiting keep their volume.
    volume *= part.volume * (_calm ? part.whenCalm : 1);
    if (!samples || volume <= 0) return;
    volume *= _sounds[p]->volume;
    const double speed = std::exp2(double(semitones - root) / 12) * _pitch;
    // The position moves by speed in each frame, so the delay is scaled by it: 1000 frames at
    // speed 1.5 begin at -1500 and reach 0 on time.
    _notes.push_back({.playback = {.samples = samples, .at = -delay * speed, .step = speed},
                      .heard = volume * glm::vec2(std::min(1.0f, 1 - part.pan), std::min(1.0f, 1 + part.pan)),
                      .room = _sounds[p]->room});
}

void ScorePlayer::AddTo(const Blend& blend, glm::vec2 from, glm::vec2 to)
{
    while (_untilBar < double(blend.Frames())) WriteBar();
    // Must follow the writing: delays count from the start of this block, and from here on
    // _untilBar counts from the next.
    _untilBar -= double(blend.Frames());
    std::erase_if(_notes, [&](Note& n) { return !n.playback.AddTo(blend, from * n.heard, to * n.heard, n.room); });
}
}
