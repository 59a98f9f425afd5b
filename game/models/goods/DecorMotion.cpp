/*
 * Runs one clock for a decoration's parts and sets them at each update from the rest pose that
 * `Add` stored, so rounding errors never pile up.
 */
#include "game/models/goods/DecorMotion.h"
#include "engine/time/Time.h"
#include <glm/gtc/constants.hpp>

namespace Marrowby
{
void DecorMotion::Add(Engine::Object* part, const Move& move)
{
    _moving.push_back({part, {.position = part->LocalPosition(), .rotation = part->LocalRotation()}, move});
}

void DecorMotion::Update()
{
    _seconds += Engine::Time::Delta();
    for (const auto& [part, rest, move] : _moving)
    {
        // The fraction keeps `round` between 0 and 1: after 4 s, with 3 s a round and a lag of
        // 0.25, it is 0.083.
        const auto round = float(glm::fract(_seconds / move.seconds - move.lag));
        const glm::vec3 swing = move.by * std::sin(round * glm::two_pi<float>());
        switch (move.kind)
        {
        case Kind::Sway: part->SetLocalRotation(rest.rotation * Engine::FromEuler(swing)); break;
        case Kind::Bob: part->SetLocalPosition(rest.position + swing); break;
        case Kind::Turn: part->SetLocalRotation(rest.rotation * Engine::FromEuler(move.by * round)); break;
        }
    }
}
}
