/*
 * Works out the particles of bursts and loops from the clock of their shower. Play adds a shower,
 * Advance moves the clocks and drops finished showers, and ForEach recomputes each particle in
 * flight and hands it to the visitor.
 */
#include "engine/particles/ParticleEffect.h"
#include <algorithm>
#include <limits>

namespace Engine
{
namespace
{
constexpr double kEndless = std::numeric_limits<double>::infinity();
constexpr float kSwayRate = 2.5f; // radians a second

/// From 0 to 1. Multiples of an irrational step spread more evenly than random numbers; each trait has a step of its own.
float ShareOf(int64_t particle, double step) { return float(glm::fract(double(particle + 1) * step)); }
float ValueOf(int64_t particle, double step, ParticleEffect::Span span) { return glm::mix(span.low, span.high, ShareOf(particle, step)); }

glm::vec2 WayOf(const ParticleEffect& effect, int64_t particle, float age)
{
    // Subtracting a half centres the fan on the direction: 90 with a fan of 360 spans -90 to 270
    // degrees.
    const float angle = glm::radians(effect.direction + effect.fan * (ShareOf(particle, 0.618034) - 0.5f));
    // The integral of a speed that decays with exp(-drag * age). Drag 2 at age 1 gives (1 - 0.135)
    // / 2, about 0.43; without drag it is the age itself, which also avoids dividing by 0.
    const float flying = effect.drag > 0 ? (1 - std::exp(-effect.drag * age)) / effect.drag : age;
    // Taking off sin(phase) makes the sway 0 at age 0, so a particle doesn't jump away from its
    // start.
    const float phase = 6 * ShareOf(particle, 0.162278), sway = effect.sway * (std::sin(age * kSwayRate + phase) - std::sin(phase));
    return glm::vec2(std::cos(angle), std::sin(angle)) * ValueOf(particle, 0.754878, effect.speed) * flying +
           glm::vec2(sway, -effect.gravity * age * age / 2);
}
}

void ParticleShowers::Play(ParticleEffect effect, const glm::vec2& origin)
{
    // An endless lastStart marks a loop, so a running loop blocks any other, even one of a
    // different effect.
    if (effect.loops && std::ranges::count(_showers, kEndless, &Shower::lastStart) > 0) return;
    const double lastStart = effect.loops ? kEndless : effect.over;
    _showers.push_back({std::move(effect), origin, 0, lastStart});
}

void ParticleShowers::Advance(float seconds)
{
    for (Shower& shower : _showers) shower.time += seconds;
    // Waits for the longest life after the last start. For a loop the sum is infinite, so only
    // Clear ends it.
    std::erase_if(_showers, [](const Shower& shower) { return shower.time >= shower.lastStart + shower.effect.life.high; });
}

void ParticleShowers::ForEach(const std::function<void(const Particle&)>& visit) const
{
    for (const auto& [effect, origin, time, lastStart] : _showers)
        for (int number = 0; number < effect.count; ++number)
        {
            const double period = effect.life.high, first = (effect.loops ? period : effect.over) * number / effect.count;
            // Each round gets new particle numbers and so new traits. With count 4, period 2 and
            // number 1, first is 0.5; at time 3 the round is 1, the particle 5, its start 2.5 and
            // its age 0.5.
            const int64_t round = effect.loops ? int64_t((time - first) / period) : 0, particle = round * effect.count + number;
            const double start = first + double(round) * period;
            const float age = float(time - start), lived = age / ValueOf(particle, 0.324718, effect.life);
            // Before its first start a particle has a negative age. In a loop, one that lives
            // shorter than the period pauses until its next round.
            if (age < 0 || lived >= 1 || start > lastStart) continue;
            const glm::vec2 within(ShareOf(particle, 0.414214), ShareOf(particle, 0.732051));
            visit({.effect = effect,
                   .number = number,
                   .age = age,
                   .origin = origin,
                   .start = effect.from + effect.area * (within - 0.5f),
                   .flown = WayOf(effect, particle, age),
                   .size = ValueOf(particle, 0.569840, effect.size) * (lived < effect.grow ? lived / effect.grow : 1),
                   .angle = glm::radians(ValueOf(particle, 0.645751, {-effect.spin, effect.spin})) * age,
                   .left = 1 - lived < effect.fade ? (1 - lived) / effect.fade : 1});
        }
}
}
