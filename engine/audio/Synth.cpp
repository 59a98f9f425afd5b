/*
 * Turns a recipe into samples. MakeSamples renders the pitches of a layer as separate notes, adds
 * them into one buffer and scales the sum to a common loudness. A note is generated in the way of
 * its maker, then filtered, then shaped by its envelope. A layer that lasts through a loop has its
 * ends crossfaded, while other notes wrap round the seam. One random sequence runs through all
 * layers, so a seed repeats its result, and an additional draw changes whatever is drawn after it.
 */
#include "engine/audio/Synth.h"
#include "engine/audio/Sound.h"
#include <numbers>
#include <random>

namespace Engine
{
namespace
{
constexpr float kRate = Sound::kRate;
constexpr float kTurn = 2 * std::numbers::pi_v<float>;
constexpr float kEven = 0.11f;   // loudness that all sounds are brought to
constexpr float kPeak = 0.9f;    // short clicks would go beyond it
constexpr float kSilent = 6.9f;  // e^-6.9: a thousandth

class Chance
{
public:
    // The multiplication sets neighbouring seeds far apart, as variants are simply numbered 0, 1,
    // 2. Unsigned overflow wraps, which both this and Unit rely on.
    explicit Chance(uint32_t seed) : _state(seed * 2654435761u + 1) {}
    float Unit() // -1 to 1
    {
        _state = _state * 1664525u + 1013904223u;
        return float(int32_t(_state)) * (1.0f / 2147483648.0f);
    }

private:
    uint32_t _state;
};

/// A struck thing rings in several tones at once; the high ones die first.
struct Ring { float ratio, gain, length; };
// Ratios multiply the note's pitch, lengths its decay. At 1000 Hz with a decay of 1 s, the second
// tone here lies at 2320 Hz, starts at 0.6 and is down to a thousandth of that after 0.7 s.
constexpr Ring kGlass[] = {{1, 1, 1}, {2.32f, 0.6f, 0.7f}, {4.25f, 0.35f, 0.45f}, {6.63f, 0.2f, 0.3f}, {9.38f, 0.1f, 0.2f}};
constexpr Ring kMetal[] = {{1, 1, 1}, {1.47f, 0.6f, 0.8f}, {2.76f, 0.7f, 0.6f}, {4.1f, 0.4f, 0.5f}, {5.4f, 0.4f, 0.35f}, {8.93f, 0.2f, 0.2f}};
constexpr Ring kCoin[] = {{1, 1, 1}, {1.012f, 0.7f, 0.9f}, {1.54f, 0.5f, 0.6f}, {2.41f, 0.6f, 0.6f}, {2.44f, 0.4f, 0.5f}, {3.9f, 0.3f, 0.3f}};
// Without the minor third of a church bell, which would make every major chord sour.
constexpr Ring kBell[] = {{0.5f, 0.3f, 1.2f}, {1, 1, 1}, {1.5f, 0.2f, 0.7f}, {2, 0.6f, 0.6f}, {3, 0.25f, 0.4f}, {4.17f, 0.15f, 0.25f}};
constexpr Ring kWood[] = {{1, 1, 1}, {2.57f, 0.45f, 0.6f}, {4.2f, 0.25f, 0.4f}, {6.1f, 0.12f, 0.3f}};
constexpr Ring kMallet[] = {{1, 1, 1}, {4, 0.22f, 0.22f}, {9.2f, 0.06f, 0.08f}};
constexpr Ring kCard[] = {{1, 1, 1}, {1.62f, 0.8f, 0.8f}, {2.31f, 0.7f, 0.7f}, {3.17f, 0.5f, 0.5f}, {4.6f, 0.35f, 0.4f}, {6.9f, 0.2f, 0.3f}};

std::span<const Ring> RingsOf(SoundMaker maker)
{
    switch (maker)
    {
    case SoundMaker::Glass: return kGlass;
    case SoundMaker::Metal: return kMetal;
    case SoundMaker::Coin: return kCoin;
    case SoundMaker::Bell: return kBell;
    case SoundMaker::Wood: return kWood;
    case SoundMaker::Mallet: return kMallet;
    case SoundMaker::Card: return kCard;
    case SoundMaker::Sine: case SoundMaker::Triangle: case SoundMaker::Saw: case SoundMaker::Square: case SoundMaker::Noise:
    case SoundMaker::Rumble: case SoundMaker::Crackle: case SoundMaker::Pluck: case SoundMaker::Voice: break;
    }
    // An empty span tells Make and Shape that the maker isn't a struck thing.
    return {};
}

/// Lets through what is below, above or around its frequency.
class Filter
{
public:
    // Has to be called before the first sample, as the coefficients start at 0. The filter's
    // memory is kept, so it can be tuned again while it runs. The clamp stays below half the
    // sample rate, where the tangent would grow without bound.
    void Tune(float hertz, float sharp)
    {
        const float g = std::tan(std::numbers::pi_v<float> * std::clamp(hertz, 10.0f, kRate * 0.45f) / kRate);
        _damp = 1 / sharp;
        _a = 1 / (1 + g * (g + _damp));
        _b = g * _a;
        _c = g * _b;
    }
    float Low(float in) { return Run(in), _low; }
    // The band is strongest at its own frequency, by the factor `sharp`. The damping takes that
    // back to 1, so a sharper filter isn't a louder one.
    float Band(float in) { return Run(in), _band * _damp; }
    float High(float in) { return Run(in), in - _damp * _band - _low; }

private:
    void Run(float in)
    {
        const float v = in - _s2;
        _band = _a * _s1 + _b * v;
        _low = _s2 + _b * _s1 + _c * v;
        _s1 = 2 * _band - _s1;
        _s2 = 2 * _low - _s2;
    }
    float _damp = 1, _a = 0, _b = 0, _c = 0, _s1 = 0, _s2 = 0, _band = 0, _low = 0;
};

/// Takes the edge off a wave's jump, which would alias.
float Smooth(float phase, float step)
{
    // Phase and step are in cycles. The correction reaches one sample to either side of the jump:
    // just after it, it runs from -1 to 0, just before it from 0 to 1, and elsewhere it is 0.
    if (phase < step) { const float t = phase / step; return t + t - t * t - 1; }
    if (phase > 1 - step) { const float t = (phase - 1) / step; return t * t + t + t + 1; }
    return 0;
}

/// How a mouth colours a vowel: where its three strongest tones lie, and how strong they are.
struct Vowel { char name; std::array<float, 3> hertz, gain; };
constexpr Vowel kVowels[] = {
    {'a', {800, 1200, 2600}, {1, 0.6f, 0.2f}},   {'e', {480, 1900, 2600}, {1, 0.45f, 0.25f}}, {'i', {300, 2250, 3000}, {1, 0.35f, 0.25f}},
    {'o', {500, 900, 2500}, {1, 0.5f, 0.08f}},   {'u', {330, 750, 2300}, {1, 0.3f, 0.04f}},   {'m', {260, 1000, 2200}, {0.7f, 0.06f, 0.03f}},
};

// The name must be one of the table, because the result of the search is used unchecked.
// ReadRecipe sees to that.
const Vowel& VowelOf(char name) { return *std::ranges::find(kVowels, name, &Vowel::name); }

/// One sounding of one note of a layer.
class Note
{
public:
    // Layer and chance are kept by reference and must outlive the note.
    Note(const SoundLayer& layer, float pitch, float seconds, Chance& chance)
        : _layer(layer), _pitch(pitch), _count(size_t(seconds * kRate)), _chance(chance)
    {
    }

    std::vector<float> Make()
    {
        _out.assign(_count, 0);
        if (const std::span<const Ring> rings = RingsOf(_layer.from); !rings.empty()) Strike(rings);
        else if (_layer.from == SoundMaker::Pluck) Pluck();
        else if (_layer.from == SoundMaker::Voice) Speak();
        else Hum();
        // Filters that have frequencies run one after the other on the same samples: band, low,
        // high.
        for (const auto& [hertz, pass] : {std::pair(&_layer.band, &Filter::Band),
                                          std::pair(&_layer.low, &Filter::Low), std::pair(&_layer.high, &Filter::High)})
        {
            if (!hertz->empty()) Pass(*hertz, pass);
        }
        Shape();
        // The samples are moved out, so a note is made once.
        return std::move(_out);
    }

private:
    /// In cycles per sample, with bend and vibrato.
    float Step(size_t i) const
    {
        const float t = float(i) / kRate;
        float semitones = _layer.vibrato[1] * std::sin(kTurn * _layer.vibrato[0] * t);
        // Starts bend[0] semitones away from the pitch and approaches it: after bend[1] seconds
        // e^-4 is left, about 2 %. A bend of 12 is then 0.2 semitones off.
        if (_layer.bend[1] > 0) semitones += _layer.bend[0] * std::exp(-4 * t / _layer.bend[1]);
        return (semitones == 0 ? _pitch : _pitch * std::exp2(semitones / 12)) / kRate;
    }

    void Hum()
    {
        float phase = 0, other = 0, brown = 0, burst = 0;
        for (size_t i = 0; i < _count; ++i)
        {
            float& out = _out[i];
            switch (_layer.from)
            {
            case SoundMaker::Noise: out = _chance.Unit(); continue;
            // Keeping 0.995 of the sum lets it wander slowly, yet draws it back towards 0.
            case SoundMaker::Rumble: out = 8 * (brown = brown * 0.995f + _chance.Unit() * 0.02f); continue;
            case SoundMaker::Crackle:
            {
                const float hit = std::abs(_chance.Unit());
                // The hit is evenly spread from 0 to 1, so this comes true about `crackles` times
                // a second: for 12 it must be below 12 / 48000 = 0.00025. Between hits the burst
                // dies away.
                burst = hit * kRate < _layer.crackles ? 0.3f + 0.7f * std::abs(_chance.Unit()) : burst * 0.985f;
                out = burst * _chance.Unit();
                continue;
            }
            default: break;
            }
            const float step = Step(i);
            phase += step;
            phase -= std::floor(phase);
            if (_layer.from == SoundMaker::Saw) out = 2 * phase - 1 - Smooth(phase, step);
            else if (_layer.from == SoundMaker::Square)
            {
                const float opposite = phase < 0.5f ? phase + 0.5f : phase - 0.5f;
                // A square jumps up at phase 0 and down at 0.5. The opposite phase is 0 at the
                // second jump, so the same correction serves there with its sign turned.
                out = (phase < 0.5f ? 1.0f : -1.0f) + Smooth(phase, step) - Smooth(opposite, step);
            }
            else if (_layer.from == SoundMaker::Triangle) out = 4 * std::abs(phase < 0.25f ? phase + 0.25f : phase - 0.75f) - 1;
            else if (_layer.ripple[1] == 0) out = std::sin(kTurn * phase);
            else
            {
                other += step * _layer.ripple[0];
                other -= std::floor(other);
                // The ripple bends the sine's phase and fades over the note, to e^-4.8 or less
                // than a hundredth at its end, so the tone starts rich and ends plain.
                const float depth = _layer.ripple[1] * std::exp(-0.7f * kSilent * float(i) / float(_count));
                out = std::sin(kTurn * phase + depth * std::sin(kTurn * other));
            }
        }
    }

    void Strike(std::span<const Ring> rings)
    {
        for (const Ring& ring : rings)
        {
            const float hertz = _pitch * ring.ratio;
            // Tones near half the sample rate, here above 20160 Hz, are left out, as they could
            // fold back as wrong lower ones.
            if (hertz > kRate * 0.42f) continue;
            // The factor for one sample. Multiplied up over decay * length seconds, it gives
            // e^-6.9.
            const float kept = std::exp(-kSilent / (_layer.decay * ring.length * kRate));
            float phase = 0, level = ring.gain;
            const bool bends = _layer.bend[1] > 0 || _layer.vibrato[1] > 0;
            for (size_t i = 0; i < _count; ++i)
            {
                _out[i] += level * std::sin(kTurn * phase);
                phase += bends ? Step(i) * ring.ratio : hertz / kRate;
                if (phase >= 1) phase -= 1;
                level *= kept;
            }
        }
    }

    /// A string: what it was plucked with goes round and gets softer.
    void Pluck()
    {
        // The averaging below delays by half a sample, which is taken off here to stay in tune. At
        // 240 Hz a round is 200 samples: 199.5 from the delay and 0.5 from the averaging.
        const float period = kRate / _pitch - 0.5f;
        const auto whole = size_t(period);
        // The string goes round `pitch` times a second, so decay * pitch rounds bring it down to a
        // thousandth.
        const float part = period - float(whole), kept = std::exp(-kSilent / (_layer.decay * _pitch));
        float soft = 0, before = 0;
        const size_t plucked = std::min(whole + 1, _count);
        float middle = 0; // an offset would go round for ever
        for (size_t i = 0; i < plucked; ++i) middle += _out[i] = soft += 0.3f * (_chance.Unit() - soft);
        for (size_t i = 0; i < plucked; ++i) _out[i] -= middle / float(plucked);
        // Starting at whole + 1 keeps the older of the two samples read inside the buffer. A note
        // shorter than one round ends before this loop.
        for (size_t i = plucked; i < _count; ++i)
        {
            const float now = std::lerp(_out[i - whole], _out[i - whole - 1], part);
            _out[i] = kept * 0.5f * (now + before);
            before = now;
        }
    }

    void Speak()
    {
        std::array<Filter, 3> mouth;
        const float size = std::pow(_pitch / 115, 0.22f); // a higher voice comes from a smaller mouth
        // With a single vowel this is 0, so the place stays at 0 and the vowel glides into itself.
        const size_t last = _layer.vowels.size() - 1;
        float phase = 0, soft = 0;
        for (size_t i = 0; i < _count; ++i)
        {
            const float place = float(i) / float(_count) * float(last);
            // With "ao", the a stays for the first 30 % of the note, glides during the next 40 %,
            // and the o stays for the rest.
            const float into = std::clamp((place - std::floor(place) - 0.3f) / 0.4f, 0.0f, 1.0f); // stays, then glides
            const Vowel& from = VowelOf(_layer.vowels[size_t(place)]);
            const Vowel& to = VowelOf(_layer.vowels[std::min(last, size_t(place) + 1)]);
            // Tuning takes a tangent for each filter, so it is done once in 64 samples. It
            // includes sample 0, before which the filters aren't tuned.
            if (i % 64 == 0)
            {
                for (size_t f = 0; f < 3; ++f) mouth[f].Tune(size * std::lerp(from.hertz[f], to.hertz[f], into), 7.0f + 3 * float(f));
            }
            const float step = Step(i);
            phase += step;
            phase -= std::floor(phase);
            soft += 0.35f * (2 * phase - 1 - Smooth(phase, step) + 0.06f * _chance.Unit() - soft);
            for (size_t f = 0; f < 3; ++f) _out[i] += std::lerp(from.gain[f], to.gain[f], into) * mouth[f].Band(soft);
        }
    }

    void Pass(const std::vector<float>& hertz, float (Filter::*pass)(float))
    {
        std::array<Filter, 2> filters; // one after the other: a single one leaves too much hiss
        for (size_t i = 0; i < _count; ++i)
        {
            if (i % 32 == 0)
                for (Filter& f : filters)
                    f.Tune(hertz[0] * std::pow(hertz.back() / hertz[0], float(i) / float(_count)), _layer.sharp);
            // The frequency glides evenly in pitch from the first value to the last: from 200 to
            // 3200 Hz it is at 800 halfway. A single value stays as it is.
            for (Filter& f : filters) _out[i] = (f.*pass)(_out[i]);
        }
    }

    /// The envelope, and the effects on the whole.
    void Shape()
    {
        const bool rings = !RingsOf(_layer.from).empty() || _layer.from == SoundMaker::Pluck; // these die away by themselves
        // The last 4 ms, 192 samples, go down to nearly 0, as a note cut off at full level would
        // click.
        const float fade = 0.004f * kRate;
        for (size_t i = 0; i < _count; ++i)
        {
            const float t = float(i) / kRate;
            float level = std::min(1.0f, t / _layer.attack);
            if (!rings && t > _layer.attack + _layer.hold) level *= std::exp(-kSilent * (t - _layer.attack - _layer.hold) / _layer.decay);
            level *= std::min(1.0f, float(_count - i) / fade);
            if (_layer.tremolo[1] > 0) level *= 1 - _layer.tremolo[1] * (0.5f - 0.5f * std::cos(kTurn * _layer.tremolo[0] * t));
            // The drive comes before the level, so the distortion stays the same while the
            // envelope falls.
            if (_layer.drive > 0) _out[i] = std::tanh(_out[i] * (1 + 8 * _layer.drive)) / (1 + _layer.drive);
            _out[i] *= level;
        }
    }

    const SoundLayer& _layer;
    float _pitch;
    size_t _count;
    Chance& _chance;
    std::vector<float> _out;
};

float LengthOf(const SoundLayer& layer) { return layer.attack + layer.hold + layer.decay; }

/// In a loop, a layer that is held that long never ends; others sound in it and may reach over its seam.
bool Lasts(const SoundRecipe& recipe, const SoundLayer& layer) { return recipe.loop > 0 && layer.hold >= recipe.loop; }

bool IsNoise(SoundMaker maker) { return maker == SoundMaker::Noise || maker == SoundMaker::Rumble || maker == SoundMaker::Crackle; }

/// Joins the ends of a lasting layer: its end fades into what lies before its beginning.
void AddRing(std::vector<float>& samples, std::span<const float> note, float gain, bool isNoise)
{
    // The note must be longer than the loop, by no more than the loop's own length. For a loop of
    // 2 s it has 115200 samples to 96000, which leaves a fade of 19200.
    const size_t fade = note.size() - samples.size();
    for (size_t i = 0; i < samples.size(); ++i)
    {
        const float in = i < fade ? float(i) / float(fade) : 1;
        // Noise adds up by its power; a tone has whole waves in the loop, so both ends are the same.
        const float out = i >= fade ? 0 : isNoise ? std::sqrt(1 - in * in) : 1 - in;
        // At i = 0 the note's continuation after the loop counts fully, so the first sample
        // follows on from the last one. After the fade it isn't read, as it would lie beyond the
        // note.
        samples[i] += gain * (in * note[i] + (out > 0 ? out * note[samples.size() + i] : 0));
    }
}
}

float SecondsOf(const SoundRecipe& recipe)
{
    if (recipe.loop > 0) return recipe.loop;
    float seconds = 0;
    for (const SoundLayer& l : recipe.layers)
    {
        // Three pitches at 0.2 s with a strum of 0.03 and a length of 0.5 end at 0.2 + 0.06 + 0.5
        // = 0.76 s.
        seconds = std::max(seconds, std::ranges::max(l.at) + l.strum * float(l.pitch.size() - 1) + LengthOf(l));
    }
    return seconds;
}

std::vector<float> MakeSamples(const SoundRecipe& recipe, int semitones, uint32_t seed)
{
    std::vector<float> samples(size_t(std::ceil(SecondsOf(recipe) * kRate)));
    Chance chance(seed);
    // A copy, because lasting layers are changed below.
    for (SoundLayer layer : recipe.layers)
    {
        const bool lasts = Lasts(recipe, layer);
        if (lasts)
        {
            layer.attack = 1 / kRate;
            // AddRing gets 1.2 loops of the note, so the decay and the final fade after 1.25 loops
            // stay out of it.
            layer.hold = recipe.loop * 1.25f;
            layer.decay = 0.01f;
            // Whole waves in a loop bring the vibrato and tremolo back to where they began.
            for (float* hertz : {&layer.vibrato[0], &layer.tremolo[0]}) *hertz = std::round(*hertz * recipe.loop) / recipe.loop;
        }
        float even = 0; // brings every layer to the same loudness, so that `gain` alone sets the balance between them
        for (const float at : layer.at)
        {
            // Drawn once for each moment, so the notes of a chord shift together and stay in tune
            // with each other.
            const float off = layer.loose * chance.Unit(), loud = layer.gain * (1 + 0.25f * std::min(layer.loose, 1.0f) * chance.Unit());
            for (size_t n = 0; n < layer.pitch.size(); ++n)
            {
                float pitch = layer.pitch[n] * std::exp2((float(semitones) + off) / 12);
                // In a loop of 2 s, 110.3 Hz becomes 221 / 2 = 110.5 Hz, which is 221 whole waves.
                if (lasts) pitch = std::round(pitch * recipe.loop) / recipe.loop;
                const std::vector<float> note = Note(layer, pitch, LengthOf(layer), chance).Make();
                // Measured on the layer's first note and kept for the others, so their differences
                // in loudness remain. The floor prevents a division by 0.
                if (even == 0) even = 1 / std::max(LoudnessOf(note), 1e-6f);
                if (lasts) AddRing(samples, std::span(note).first(size_t(float(samples.size()) * 1.2f)), layer.gain * even, IsNoise(layer.from));
                else
                {
                    const auto begin = size_t((at + layer.strum * float(n)) * kRate);
                    for (size_t i = 0; i < note.size(); ++i)
                    {
                        // Without a loop, what reaches past the end is dropped. In a loop it goes
                        // on at the beginning, through the remainder below.
                        if (begin + i >= samples.size() && recipe.loop == 0) break;
                        samples[(begin + i) % samples.size()] += loud * even * note[i];
                    }
                }
            }
        }
    }

    const float loudness = LoudnessOf(samples);
    const float peak = std::abs(*std::ranges::max_element(samples, {}, [](float s) { return std::abs(s); }));
    // A loudness of 0.22 with a peak of 0.5 gives min(0.5, 1.8) = 0.5. A click with 0.01 and 0.5
    // would need 11 and gets 1.8, so it stays quieter than the others. Silence stays silent.
    const float gain = loudness > 0 ? std::min(kEven / loudness, kPeak / peak) : 0;
    for (float& s : samples) s *= gain;
    return samples;
}

float LoudnessOf(const std::vector<float>& samples)
{
    // The ear hardly hears the lowest tones and hears those around 3 kHz best.
    Filter low, bright;
    low.Tune(90, 0.7f);
    bright.Tune(2000, 0.7f);
    constexpr size_t kWindow = size_t(kRate / 8);
    std::vector<float> power(samples.size());
    double sum = 0, most = 0;
    for (size_t i = 0; i < samples.size(); ++i)
    {
        const float body = low.High(samples[i]);
        const float heard = body + 0.6f * bright.High(body);
        power[i] = heard * heard;
        sum += power[i];
        // The sum slides along: the newest sample enters and the one an eighth of a second older
        // leaves. It is a double so that rounding errors don't pile up.
        if (i >= kWindow) sum -= power[i - kWindow];
        most = std::max(most, sum);
    }
    // Divides by the full window even if the sound is shorter: 3000 samples at 0.2 count as 0.14,
    // not 0.2.
    return float(std::sqrt(most / double(kWindow)));
}
}
