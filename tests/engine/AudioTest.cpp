/*
 * Checks sounds as plain numbers, without listening to a device. The SoundTest cases compute
 * samples from recipes and measure peak, loudness and steps between neighbours, or load a folder
 * with mistakes in it. The MixerTest cases play made sounds and pull the mixed output through
 * Hear. The last test follows an AudioSource through the simulated time of an Application.
 */
#include "engine/Application.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/Mixer.h"
#include "engine/audio/Sound.h"
#include "engine/audio/Synth.h"
#include "engine/storage/Json.h"
#include <fstream>

using namespace Engine;
using testing::Gt;
using testing::Lt;

namespace
{
float PeakOf(std::span<const float> samples)
{
    float peak = 0;
    for (const float s : samples) peak = std::max(peak, std::abs(s));
    return peak;
}

struct MixerTest : testing::Test
{
    SoundLibrary& sounds = SoundLibrary::Game();
    Mixer mixer{sounds};
    std::vector<float> frames;

    // The name must exist in the library, as the result of Find is used unchecked. The samples are
    // made here, before the mixer gets the sound.
    Sound& Made(std::string_view name)
    {
        Sound* sound = sounds.Find(name);
        sounds.Make(*sound);
        return *sound;
    }
    // Mixes in blocks of 256 stereo frames, or 512 floats, and rounds down to whole blocks: 1000
    // frames become 3 blocks and 1536 floats. Less than one block gives an empty span. The result
    // is a view of frames, which the next call overwrites.
    std::span<const float> Hear(float seconds)
    {
        frames.assign(size_t(seconds * Sound::kRate) / 256 * 512, 0);
        for (size_t i = 0; i < frames.size(); i += 512) mixer.Mix(std::span(frames).subspan(i, 512));
        return frames;
    }
};
}

TEST(SoundTest, AllAreEquallyLoudNeverCutOffAndEndInSilence)
{
    for (const auto& [name, sound] : SoundLibrary::Game().All())
    {
        // Scores are passed over, since the samples here are computed from a recipe.
        if (sound.score) continue;
        SCOPED_TRACE(name);
        const std::vector<float> samples = MakeSamples(sound.recipe, 0, 0);
        EXPECT_THAT(PeakOf(samples), Lt(0.95f));
        EXPECT_THAT(LoudnessOf(samples), testing::AllOf(Gt(0.06f), Lt(0.12f))); // single clicks can't be as loud as the rest
        if (!sound.IsEndless()) EXPECT_THAT(PeakOf(std::span(samples).last(24)), Lt(0.01f));
    }
}

TEST(SoundTest, ALoopHasNoSeam)
{
    for (const auto& [name, sound] : SoundLibrary::Game().All())
    {
        if (sound.recipe.loop == 0) continue;
        const std::vector<float> samples = MakeSamples(sound.recipe, 0, 0);
        double usual = 0;
        // The largest step inside the loop is the measure: the step from the last sample back to
        // the first may not be larger, or the repetition would be audible.
        for (size_t i = 1; i < samples.size(); ++i) usual = std::max(usual, double(std::abs(samples[i] - samples[i - 1])));
        EXPECT_THAT(std::abs(samples.front() - samples.back()), testing::Le(usual)) << name;
    }
}

TEST(SoundTest, AMistakeInAFileLeavesOutThatSoundOnlyAndSaysWhereItIs)
{
    const std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "sounds";
    std::filesystem::create_directories(folder);
    // The stream is a temporary, so the file is closed and completely written before the library
    // reads the folder. Besides Good it holds an unknown note, a misspelt key, a decay of 1e9 s
    // and a score whose second bar has three steps instead of four.
    std::ofstream(folder / "test.json") << R"({
        "Good": { "layers": [{ "from": "Bell", "pitch": "C5 E5" }] },
        "Pitch": { "layers": [{ "pitch": "H5" }] },
        "Misspelt": { "layers": [{ "dekay": 1 }] },
        "Endless": { "layers": [{ "decay": 1e9 }] },
        "Bar": { "parts": [{ "sound": "Good", "lines": ["x...|x.."] }] } })";
    const SoundLibrary library(folder);
    EXPECT_THAT(library.All(), testing::ElementsAre(testing::Key("Good")));
    using testing::HasSubstr;
    EXPECT_THAT(library.Mistakes(), testing::UnorderedElementsAre(HasSubstr("sounds/test.json: Pitch"), HasSubstr("dekay"),
                                                                  HasSubstr("sounds/test.json: Endless"), HasSubstr("x...|x..")));
    std::filesystem::remove_all(folder);
}

TEST_F(MixerTest, ASoundIsHeardOnItsSideAndEnds)
{
    mixer.Play(1, Made("Tap"), {0, 1});
    Hear(0.1f);
    float left = 0, right = 0;
    // Left and right samples alternate, beginning with the left.
    for (size_t i = 0; i < frames.size(); i += 2)
    {
        left = std::max(left, std::abs(frames[i]));
        right = std::max(right, std::abs(frames[i + 1]));
    }
    EXPECT_THAT(right, Gt(10 * left));
    Hear(2);
    EXPECT_EQ(PeakOf(Hear(0.1f)), 0);
}

TEST_F(MixerTest, ManyAtATimeAreTurnedDownInsteadOfCutOff)
{
    // Each copy gets its own number, so the sixteen sound together. The lower bound makes sure
    // that the sum is not turned down more than it needs.
    for (uint32_t i = 0; i < 16; ++i) mixer.Play(i + 1, Made("Box_Drop"), {1, 1});
    EXPECT_THAT(PeakOf(Hear(0.3f)), testing::AllOf(Gt(0.9f), Lt(1.0f)));
}

TEST_F(MixerTest, StoppingMakesNoClickAndAPauseHoldsThePlace)
{
    Sound hum; // so smooth that any step is a click
    hum.recipe = FromJsonText<SoundRecipe>(R"({"loop": 5, "layers": [{"pitch": "100 150 200", "hold": 5}]})", "hum");
    hum.Make();
    mixer.Play(1, hum, {0.5f, 0.5f});
    Hear(0.5f);
    mixer.SetPaused(true);
    // Leaves time for the fade; only after it must the output be exactly silent.
    Hear(0.1f);
    EXPECT_EQ(PeakOf(Hear(1)), 0);
    mixer.SetPaused(false);
    EXPECT_THAT(PeakOf(Hear(0.1f)), Gt(0.05f));
    mixer.Stop(1);
    Hear(0.1f);
    float jump = 0;
    // Compares with the sample two places back, which is the previous one of the same side.
    for (size_t i = 2; i < frames.size(); ++i) jump = std::max(jump, std::abs(frames[i] - frames[i - 2]));
    EXPECT_THAT(jump, Lt(0.02f));
}

TEST_F(MixerTest, AScoreKeepsPlayingAndHasAQuietVersion)
{
    Sound& music = Made("Main_BGMusic");
    mixer.Play(1, music, {1, 1});
    Hear(20);
    const float loud = LoudnessOf(frames);
    mixer.SetCalm(1, true);
    Hear(20);
    // A copy, because the next Hear writes over frames. The last check needs both stretches to
    // show that the music doesn't simply repeat after 20 s.
    const std::vector<float> calm = frames;
    EXPECT_THAT(LoudnessOf(calm), testing::AllOf(Gt(0.2f * loud), Lt(0.9f * loud)));
    Hear(20);
    EXPECT_NE(calm, frames);
}

TEST(AudioSourceTest, WithoutADeviceItStillKeepsTheTime)
{
    Application app;
    AudioSource* source = World::Current().Create()->Add<AudioSource>("OrderArrival");
    source->Play();
    // Stops 0.05 s before the end of the sound; the next 0.1 s go 0.05 s past it.
    app.Advance(SoundLibrary::Game().Find("OrderArrival")->Seconds() - 0.05);
    EXPECT_TRUE(source->IsPlaying());
    app.Advance(0.1);
    EXPECT_FALSE(source->IsPlaying());
    source->SetSound("Vacuum");
    source->Play();
    app.Advance(100);
    EXPECT_TRUE(source->IsPlaying());
    source->Owner()->SetActive(false);
    EXPECT_FALSE(source->IsPlaying());
}
