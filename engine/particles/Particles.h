#pragma once
#include "engine/objects/Component.h"
#include "engine/particles/ParticleEffect.h"

namespace Engine
{
/// Plays an effect in the scene, where its object is, in scaled time. The particles face the viewer and shrink as they fade. They become
/// children of the object, so give it one of its own; switching that off takes them away at once.
class Particles : public Component
{
public:
    explicit Particles(ParticleEffect effect) : _effect(std::move(effect)) {}

    /// A burst at a place, on an object that goes when it is over.
    static void PlayOnce(Object& parent, const glm::vec3& position, ParticleEffect effect);

    void Play() { _showers.Play(_effect); }
    bool IsPlaying() const { return _showers.IsPlaying(); }

protected:
    void OnEnable() override;
    void LateUpdate() override;
    void OnDisable() override;

private:
    Object& ObjectFor(size_t look);
    void HideUnused();

    struct Pool // of one picture or colour
    {
        std::vector<Ref<Object>> objects;
        size_t used = 0;
    };
    ParticleEffect _effect;
    ParticleShowers _showers;
    std::vector<Pool> _pools;
    bool _goesWhenOver = false;
};
}
