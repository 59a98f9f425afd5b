// Writes a sound or track as the player hears it, and says how loud it gets:  bench-listen NAME FILE.wav [SECONDS] [calm]
// Several that overlap, with the seconds between their beginnings:  bench-listen "TrashThrow 0.2 RecycleBinDump" FILE.wav
// Without arguments it lists all sounds: how long they take to make, how loud they are and where their tones lie.
#include "engine/audio/Mixer.h"
#include "engine/audio/Synth.h"
#include <chrono>
#include <cmath>
#include <fstream>
#include <sstream>

using namespace Engine;

namespace
{
struct Entry { Sound* sound; float at; }; // seconds

std::vector<float> Listen(const std::vector<Entry>& entries, float seconds, bool calm)
{
    for (const Entry& entry : entries) SoundLibrary::Game().Make(*entry.sound);
    Mixer mixer(SoundLibrary::Game());
    constexpr size_t kFrames = 512;
    std::vector<float> heard;
    size_t begun = 0;
    for (size_t i = 0; i < size_t(seconds * Sound::kRate); i += kFrames)
    {
        for (; begun < entries.size() && entries[begun].at * Sound::kRate <= float(i); ++begun)
        {
            const Sound& sound = *entries[begun].sound;
            mixer.Play(uint32_t(begun + 1), sound, glm::vec2(sound.volume));
            mixer.SetCalm(uint32_t(begun + 1), calm);
        }
        heard.resize(heard.size() + 2 * kFrames);
        mixer.Mix(std::span(heard).last(2 * kFrames));
    }
    return heard;
}

void WriteWave(const char* path, const std::vector<float>& frames)
{
    const auto number = [](uint32_t value, int bytes) { return std::string(reinterpret_cast<const char*>(&value), size_t(bytes)); };
    std::string data;
    for (const float f : frames) data += number(uint32_t(int32_t(std::lround(f * 32767))), 2);
    std::ofstream(path, std::ios::binary) << "RIFF" << number(uint32_t(36 + data.size()), 4) << "WAVEfmt " << number(16, 4) << number(1, 2) << number(2, 2)
        << number(Sound::kRate, 4) << number(Sound::kRate * 4, 4) << number(4, 2) << number(16, 2) << "data" << number(uint32_t(data.size()), 4) << data;
}

/// "Tap 0.5 Tap": nothing if one of the names is unknown.
std::vector<Entry> ReadEntries(const std::string& text)
{
    std::vector<Entry> entries;
    float at = 0;
    std::istringstream words(text);
    for (std::string word; words >> word;)
    {
        if (std::isdigit(word.front())) at += std::stof(word);
        else if (Sound* sound = SoundLibrary::Game().Find(word)) entries.push_back({sound, at});
        else return fmt::print(stderr, "There is no sound \"{}\"\n", word), std::vector<Entry>();
    }
    return entries;
}

std::vector<float> OneSide(const std::vector<float>& frames)
{
    std::vector<float> left;
    for (size_t i = 0; i < frames.size(); i += 2) left.push_back(frames[i]);
    return left;
}

/// The pitch that half of the changes lie above: rough, but tells a rumble from a hiss.
float Brightness(const std::vector<float>& samples)
{
    double change = 0, all = 0;
    for (size_t i = 1; i < samples.size(); ++i)
    {
        change += std::pow(samples[i] - samples[i - 1], 2);
        all += std::pow(samples[i], 2);
    }
    return all > 0 ? float(std::sqrt(change / all) * Sound::kRate / 6.283) : 0;
}

void List()
{
    fmt::print("{:32} {:>7} {:>6} {:>6} {:>8} {:>7}\n", "sound", "seconds", "ms", "peak", "loudness", "Hz");
    for (const auto& [name, known] : SoundLibrary::Game().All())
    {
        Sound& sound = *SoundLibrary::Game().Find(name);
        const auto begin = std::chrono::steady_clock::now();
        SoundLibrary::Game().Make(sound);
        const double ms = std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count();
        std::vector<float> samples = sound.score ? Listen({{&sound, 0}}, 30, false) : MakeSamples(sound.recipe, 0, 0);
        float peak = 0;
        for (const float s : samples) peak = std::max(peak, std::abs(s));
        fmt::print("{:32} {:7.2f} {:6.1f} {:6.2f} {:8.3f} {:7.0f}\n", name, sound.score ? 0 : sound.Seconds(), ms, peak,
                   LoudnessOf(samples), Brightness(samples));
    }
}
}

int main(int count, char** arguments)
{
    if (count < 3) return List(), 0;
    const std::vector<Entry> entries = ReadEntries(arguments[1]);
    if (entries.empty()) return 1;
    float seconds = count > 3 ? std::strtof(arguments[3], nullptr) : 0;
    if (seconds == 0)
        for (const auto& [sound, at] : entries) seconds = std::max(seconds, sound->IsEndless() ? 30 : at + sound->Seconds() + 0.8f);
    const std::vector<float> heard = Listen(entries, seconds, count > 4);
    WriteWave(arguments[2], heard);
    fmt::print("{:.1f} dB at its loudest\n", 20 * std::log10(LoudnessOf(OneSide(heard))));
}
