#pragma once
#include "engine/core/Colour.h"
#include <functional>
#include <string>
#include <vector>

namespace Engine
{
/// Small things that fly for a moment. Lengths are metres in the scene (Particles) and canvas units in a panel (ParticleLayer).
///
///     const ParticleEffect kSnores{.pictures = {"💤"}, .count = 3, .loops = true, .size = {0.2f, 0.2f}, .drift = {0, 0.3f, 0}};
struct ParticleEffect
{
    struct Span { float low = 0, high = 0; }; ///< each particle has its own value in it

    std::vector<std::string> pictures{}; ///< emoji, in turn. Without any: stars in the scene, paper in a panel
    std::vector<Colour> colours{{}};     ///< of stars and paper, in turn
    int count = 12;                      ///< of a burst; in a loop, how many fly at a time
    bool loops = false;                  ///< begins by itself whenever it is switched on
    float over = 0;                      ///< seconds within which those of a burst set off
    Span life{1, 1};                     ///< seconds
    Span size{};
    float grow = 0, fade = 0.3f;         ///< shares of the life, at its beginning and its end
    glm::vec2 from{0}, area{0};          ///< middle and size of where they set off; in a panel as shares of its size, from its middle

    // They fan out in the plane that faces the viewer.
    float direction = 90, fan = 360; ///< degrees, anticlockwise from the right
    Span speed{};
    float drag = 0;                  ///< how quickly that speed is lost; a particle gets no further than speed / drag
    glm::vec3 drift{0};              ///< a speed that all of them have in addition, in the object's space
    float gravity = 0;
    float sway = 0;                  ///< to both sides
    float spin = 0;                  ///< degrees a second, at most
};

/// The bursts and the loop that are under way. Where a particle is follows from its number and its age alone: nothing is kept for it, and
/// the game's random numbers aren't touched.
class ParticleShowers
{
public:
    struct Particle
    {
        const ParticleEffect& effect;
        int number;             ///< in its shower
        float age;              ///< seconds
        glm::vec2 origin;       ///< the place that its shower was given
        glm::vec2 start, flown; ///< within the effect's area; since then, without the drift
        float size, angle;      ///< radians
        float left;             ///< 1 until it fades, then down to 0
    };

    void Play(ParticleEffect effect, const glm::vec2& origin = {}); ///< a running loop goes on, a burst is added to those under way
    void Clear() { _showers.clear(); }
    bool IsPlaying() const { return !_showers.empty(); }

    void Advance(float seconds);
    void ForEach(const std::function<void(const Particle&)>& visit) const;

private:
    struct Shower
    {
        ParticleEffect effect;
        glm::vec2 origin;
        double time, lastStart; // seconds since it began
    };
    std::vector<Shower> _showers;
};
}
