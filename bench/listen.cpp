// Writes a sound or track as the player hears it:  bench-listen NAME FILE.wav [SECONDS] [calm]
// Without arguments it lists all sounds: how long they take to make, how loud they are and where their tones lie.
#include "engine/audio/Mixer.h"
#include "engine/audio/Synth.h"
#include <chrono>
#include <cmath>
#include <fstream>

using namespace Engine;

namespace
{
std::vector<float> Listen(Sound& sound, float seconds, bool calm)
{
    SoundLibrary::Game().Make(sound);
    Mixer mixer(SoundLibrary::Game());
    mixer.Play(1, sound, glm::vec2(sound.volume));
    if (calm) mixer.SetCalm(1, true);
    constexpr size_t kFrames = 512;
    std::vector<float> heard;
    for (size_t i = 0; i < size_t(seconds * Sound::kRate); i += kFrames)
    {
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
        std::vector<float> samples = sound.score ? Listen(sound, 30, false) : *sound.Made(0);
        float peak = 0;
        for (const float s : samples) peak = std::max(peak, std::abs(s));
        fmt::print("{:32} {:7.2f} {:6.1f} {:6.2f} {:8.3f} {:7.0f}\n", name, sound.score ? 0 : sound.Seconds(), ms, peak, LoudnessOf(samples), Brightness(samples));
    }
}
}

int main(int count, char** arguments)
{
    if (count < 3) return List(), 0;
    Sound* sound = SoundLibrary::Game().Find(arguments[1]);
    if (!sound) return fmt::print(stderr, "There is no sound \"{}\"\n", arguments[1]), 1;
    const float seconds = count > 3 ? std::strtof(arguments[3], nullptr) : sound->IsEndless() ? 30 : sound->Seconds() + 0.8f;
    WriteWave(arguments[2], Listen(*sound, seconds, count > 4));
}
