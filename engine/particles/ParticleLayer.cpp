/*
 * Shows particle showers in a panel. Play and PlayAt add a shower and start the motion, Animate
 * advances the clocks and reports whether any shower is left, and Draw paints each particle as a
 * picture or a coloured box.
 */
#include "engine/particles/ParticleLayer.h"
#include "engine/ui/DrawList.h"

namespace Engine
{
namespace
{
void DrawParticle(DrawList& list, const ParticleShowers::Particle& particle)
{
    constexpr float kTumbleRate = 6, kThinnest = 0.16f, kWidest = 0.75f; // paper that is seen from the edge is thin
    const ParticleEffect& effect = particle.effect;
    const size_t number = size_t(particle.number);
    glm::vec2 half(particle.size / 2);
    if (!effect.pictures.empty()) return list.Picture(effect.pictures[number % effect.pictures.size()], {-half, half});
    // Tumbling is a change of height: at size 10, half.y swings between 0.8 and 3.75. Adding the
    // number keeps neighbours out of step.
    half.y *= std::max(kThinnest, kWidest * std::abs(std::cos(particle.age * kTumbleRate + float(number))));
    const Colour& colour = effect.colours[number % effect.colours.size()];
    list.Box({-half, half}, colour, colour, half.x / 4);
}
}

void ParticleLayer::Play()
{
    _showers.Play(_effect);
    StartMotion();
}

void ParticleLayer::PlayAt(const glm::vec2& screen, ParticleEffect effect)
{
    _showers.Play(std::move(effect), ToLocal(screen));
    StartMotion();
}

void ParticleLayer::OnActiveChanged()
{
    Widget::OnActiveChanged();
    // Showers don't outlast being hidden: a loop begins anew when shown, a burst is gone.
    if (!IsActiveInHierarchy()) _showers.Clear();
    else if (_effect.loops) Play();
}

bool ParticleLayer::Animate(float seconds)
{
    _showers.Advance(seconds);
    return IsPlaying();
}

void ParticleLayer::Draw(DrawList& list) const
{
    const DrawList::State before = list.state;
    _showers.ForEach([&](const ParticleShowers::Particle& particle) {
        // Start counts from the panel's middle, hence the 0.5: {0, 0} in a panel of 200 by 100
        // gives {100, 50}.
        const glm::vec2 place = PlacedSize() * (particle.start + 0.5f) + particle.origin + particle.flown +
                                glm::vec2(particle.effect.drift) * particle.age;
        const float cos = std::cos(particle.angle), sin = std::sin(particle.angle);
        // Worked out from the saved state each time, else fading and turning would add up from
        // particle to particle.
        list.state.alpha = before.alpha * particle.left;
        list.state.origin = before.origin + before.turn * place;
        list.state.turn = before.turn * glm::mat2(cos, sin, -sin, cos);
        DrawParticle(list, particle); });
    list.state = before;
}
}
