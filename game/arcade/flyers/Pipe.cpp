#include "game/arcade/flyers/Pipe.h"
#include "engine/core/Random.h"
#include <cmath>

namespace Marrowby
{
namespace
{
/// An edge of the gap goes back and forth between two offsets from its place.
struct PipeWay { float from = 0, to = 0; };
struct PipeRule { PipeWay top, bottom; float legSeconds = 1, coinChance = 0; };

constexpr float kMiddleOfTheSky = 0.024f;
constexpr float kGaps[] = {0.235f, 0.24f}; // by craft
// By craft and motion. The squeezes are tight enough to leave no height free: hopping blindly at one height ends in a crash.
constexpr PipeRule kPipeRules[][3] = {
    {{},
     {.top = {-0.035f, 0.035f}, .bottom = {-0.035f, 0.035f}, .legSeconds = 1.5f, .coinChance = 0.5f},
     {.top = {0, -0.05f}, .bottom = {0, 0.05f}, .legSeconds = 0.9f, .coinChance = 0.8f}},
    {{},
     {.top = {0.07f, -0.07f}, .bottom = {}, .legSeconds = 1.8f, .coinChance = 0.5f},
     {.top = {0, -0.1f}, .bottom = {}, .legSeconds = 0.8f, .coinChance = 0.8f}},
};

const PipeRule& RuleOf(const Pipe& pipe) { return kPipeRules[size_t(pipe.craft)][size_t(pipe.motion)]; }

float EdgeOf(const Pipe& pipe, const PipeWay& way, float side)
{
    const float share = std::abs(std::remainder(pipe.secondsInMotion / RuleOf(pipe).legSeconds, 2.0f));
    return kMiddleOfTheSky + pipe.height + side * kGaps[size_t(pipe.craft)] / 2 + std::lerp(way.from, way.to, share);
}
}

PipeMotion MotionFor(DifficultyType difficulty, float draw)
{
    if (difficulty == DifficultyType::Medium && draw > 0.5f) return PipeMotion::Move;
    if (difficulty == DifficultyType::Hard && draw > 0.25f) return draw > 0.5f ? PipeMotion::Squeeze : PipeMotion::Move;
    return PipeMotion::None;
}

void Pipe::Start(PipeMotion newMotion)
{
    motion = newMotion;
    secondsInMotion = 0;
    hasCoin = Engine::Random::Float(0, 1) < RuleOf(*this).coinChance;
}

float Pipe::Top() const { return EdgeOf(*this, RuleOf(*this).top, 1); }
float Pipe::Bottom() const { return EdgeOf(*this, RuleOf(*this).bottom, -1); }

/// Low enough to be a dare.
float Pipe::CoinHeight() const { return Bottom() + 0.04f; }
}
