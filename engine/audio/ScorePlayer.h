#pragma once
#include "engine/audio/Playback.h"
#include <random>

namespace Engine
{
class SoundLibrary;

/// Plays a score, bar after bar, for as long as it is asked.
class ScorePlayer
{
public:
    ScorePlayer(const ScoreRecipe& score, SoundLibrary& sounds, uint32_t seed, float pitch = 1);

    void SetCalm(bool calm) { _calm = calm; }
    void AddTo(const Blend& blend, glm::vec2 from, glm::vec2 to);

    /// Makes all notes that the score may ask for, so that they are there when it plays.
    static void MakeNotes(const ScoreRecipe& score, SoundLibrary& sounds);

private:
    struct Phrase { const std::vector<int>* chords = nullptr; std::vector<const std::string*> lines; }; // a line for each part, or none
    struct Note { Playback playback; glm::vec2 heard; float room; };

    void DrawRound();
    void WriteBar();
    void Write(size_t part, int semitones, double delay, float volume);
    int Chance(int count) { return count > 1 ? int(_random() % uint32_t(count)) : 0; }

    const ScoreRecipe& _score;
    std::vector<const Sound*> _sounds; // of the parts
    std::minstd_rand _random;
    float _pitch;
    std::map<char, Phrase> _phrases;
    std::vector<Note> _notes;
    size_t _phrase = 0, _bar = 0;      // the next bar's: in the form, in the phrase
    double _untilBar = 0;              // frames
    int _turn = 0;
    bool _calm = false;
};
}
