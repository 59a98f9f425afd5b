/*
 * Shows the particles of an effect as child objects of the owner. Each late update moves the
 * showers on, gives every particle an object from the pool of its look and switches off what is
 * left over, so objects are reused from frame to frame. The pools are sized on enabling, and
 * LateUpdate relies on that.
 */
#include "engine/particles/Particles.h"
#include "engine/objects/Object.h"
#include "engine/time/Time.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Model.h"
#include "engine/visual/WorldText.h"

namespace Engine
{
namespace
{
std::vector<Solid> StarOf(Colour colour)
{
    std::vector<Solid> star;
    for (const glm::vec3& ray : {glm::vec3(0.14f, 1, 0.1f), glm::vec3(1, 0.14f, 0.1f), glm::vec3(0.32f, 0.32f, 0.2f)})
        star.push_back({.shape = Shape::Ball, .size = ray, .colour = colour, .glow = 1.2f, .shadow = false});
    return star;
}
}

void Particles::PlayOnce(Object& parent, const glm::vec3& position, ParticleEffect effect)
{
    Object* object = parent.AddChild("Particles");
    object->SetPosition(position);
    auto* particles = object->Add<Particles>(std::move(effect));
    particles->_goesWhenOver = true;
    // An effect that doesn't loop has to start here: LateUpdate destroys the object as soon as it
    // finds nothing playing.
    particles->Play();
}

void Particles::OnEnable()
{
    // Pictures win over colours when an effect has both.
    _pools.resize(_effect.pictures.empty() ? _effect.colours.size() : _effect.pictures.size());
    if (_effect.loops) Play();
}

void Particles::OnDisable()
{
    _showers.Clear();
    HideUnused();
}

void Particles::LateUpdate()
{
    if (!IsPlaying())
    {
        if (_goesWhenOver) Owner()->Destroy();
        return;
    }
    _showers.Advance(Time::Delta());
    const Camera* eye = Camera::Live();
    const glm::quat facing = eye ? eye->Owner()->Rotation() : glm::quat(1, 0, 0, 0);
    _showers.ForEach([&](const ParticleShowers::Particle& particle) {
        Object& object = ObjectFor(size_t(particle.number) % _pools.size());
        // Start and flight lie in the viewer's plane, while the drift turns with the owner.
        const glm::vec3 way = facing * glm::vec3(particle.start + particle.flown, 0) + Owner()->Rotation() * _effect.drift * particle.age;
        object.SetPose(Owner()->Position() + way, facing * glm::angleAxis(particle.angle, glm::vec3(0, 0, 1)));
        object.SetLocalScale(std::max(particle.size * particle.left, 1e-3f));
        object.SetActive(true); });
    HideUnused();
}

Object& Particles::ObjectFor(size_t look)
{
    Pool& pool = _pools[look];
    if (pool.used == pool.objects.size())
    {
        Object* object = Owner()->AddChild("Particle");
        if (_effect.pictures.empty()) object->Add<Model>(StarOf(_effect.colours[look]));
        else object->Add<WorldText>(_effect.pictures[look], 1.0f)->SetFacesCamera(true);
        pool.objects.emplace_back(object);
    }
    return *pool.objects[pool.used++];
}

void Particles::HideUnused()
{
    // Taking the count also resets it for the next frame: with 3 of 5 objects used, those at 3 and
    // 4 are switched off.
    for (Pool& pool : _pools)
        for (size_t i = std::exchange(pool.used, 0); i < pool.objects.size(); ++i)
            if (pool.objects[i]) pool.objects[i]->SetActive(false);
}
}
