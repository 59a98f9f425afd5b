#pragma once
#include "engine/particles/ParticleEffect.h"
#include "engine/ui/Widget.h"

namespace Engine
{
/// Plays effects in a panel, in real time. It fills what it lies in and catches nothing; hiding it takes the particles away at once.
class ParticleLayer : public Widget
{
public:
    explicit ParticleLayer(ParticleEffect effect = {}) : Widget({.width = kFill, .height = kFill}), _effect(std::move(effect)) {}

    void Play();                                                 ///< its own effect
    void PlayAt(const glm::vec2& screen, ParticleEffect effect); ///< any other, around a point
    bool IsPlaying() const { return _showers.IsPlaying(); }

protected:
    void Draw(DrawList& list) const override;
    bool Animate(float seconds) override;
    void OnActiveChanged() override;

private:
    ParticleEffect _effect;
    ParticleShowers _showers;
};
}
