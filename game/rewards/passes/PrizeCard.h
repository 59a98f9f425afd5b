#pragma once
#include "engine/ui/Parts.h"
#include "game/rewards/passes/Prize.h"

namespace Marrowby
{
enum class PrizeState : uint8_t
{
    Coming,  ///< in full colour, to tempt the player
    ForAnAd, ///< the next to unlock
    Ready,   ///< gold, with beams
    Taken    ///< a pale place with a tick
};

/// One reward of a pass. The whole card is its button; one that offers nothing only shakes.
struct PrizeCard
{
    PrizeLook prize;
    PrizeState state;
    std::string name; ///< for Tap()
    Engine::Action press;
    glm::vec2 size;
    Engine::Colour colour = 0xFFFFFF; ///< while it is coming
    int pile = 1;                     ///< of notes or lightning: which row gives more
    Engine::Action refused = {};      ///< pressed while it offers nothing

    Engine::Node Make() const;
    operator Engine::Node() const { return Make(); }
};

/// For the lower right corner of an overlay.
Engine::Node TakenTick();
}
