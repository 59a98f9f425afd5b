#pragma once
#include "engine/audio/Recipe.h"
#include <atomic>
#include <filesystem>
#include <map>
#include <memory>
#include <mutex>

namespace Engine
{
/// A sound of content/sounds. Its samples are made in the background, at the latest when they are first needed.
class Sound
{
public:
    static constexpr int kRate = 48'000; ///< samples a second

    /// With 16 bits each, which takes half the memory of floats and sounds the same.
    class Samples
    {
    public:
        explicit Samples(const std::vector<float>& exact);
        size_t size() const { return _steps.size(); }
        float operator[](size_t i) const { return float(_steps[i]) * _step; }

    private:
        std::vector<int16_t> _steps;
        float _step;
    };

    std::string name;
    float volume = 1;  ///< relative to the others: all are made equally loud
    float room = 0.1f; ///< how much of it the room answers
    SoundRecipe recipe;
    std::unique_ptr<ScoreRecipe> score; ///< in place of the recipe: it plays other sounds

    bool IsEndless() const { return score || recipe.loop > 0; }
    float Seconds() const; ///< of one that ends

    // From any thread
    void Make(int semitones = 0);
    bool IsMade() const { return _isMade; }
    /// None when it isn't made in this pitch yet. The variants take turns.
    const Samples* Made(int turn, int semitones = 0) const;

private:
    friend class SoundLibrary;
    std::atomic<bool> _isMade = false;
    mutable std::mutex _lock;
    std::map<int, std::vector<Samples>> _variants; // by semitones
};

/// All sounds of a folder by their names.
class SoundLibrary
{
public:
    explicit SoundLibrary(const std::filesystem::path& folder);
    static SoundLibrary& Game(); ///< those of content/sounds

    /// None when there is no such sound.
    Sound* Find(std::string_view name);
    const std::map<std::string, Sound, std::less<>>& All() const { return _sounds; }
    /// What is wrong in the files: each line names the file, the sound and the field. Those sounds are left out.
    const std::vector<std::string>& Mistakes() const { return _mistakes; }
    /// Makes a sound, or all notes of a score.
    void Make(Sound& sound);

private:
    void ReadFile(const std::filesystem::path& file);

    std::map<std::string, Sound, std::less<>> _sounds;
    std::vector<std::string> _mistakes;
};
}
