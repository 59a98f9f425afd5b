#include "game/game_ui/Confetti.h"
#include "engine/ui/DrawList.h"
#include <glm/gtc/constants.hpp>

namespace Marrowby
{
namespace
{
constexpr Engine::Colour kColours[] = {0xFF6B5E, 0xFFC23D, 0x7ED957, 0x5CC3FF, 0xB48CF2, 0xFF9AC1};
constexpr int kPieces = 90;
constexpr float kSeconds = 3.4f, kFade = 0.6f, kBegin = 0.7f; // of all; at the end; until the last one falls

/// From 0 to 1, evenly spread and always the same: games with the same seed draw their numbers elsewhere.
float Part(int piece, float step) { return glm::fract(float(piece) * step); }
}

void Confetti::Play()
{
    _time = 0;
    StartMotion();
}

bool Confetti::Animate(float seconds) { return (_time += seconds) < kSeconds; }

void Confetti::Draw(Engine::DrawList& list) const
{
    if (_time >= kSeconds) return;
    const Engine::DrawList::State before = list.state;
    list.state.alpha *= std::min(1.0f, (kSeconds - _time) / kFade);
    for (int i = 0; i < kPieces; ++i)
    {
        const float time = _time - kBegin * Part(i, 0.7549f);
        if (time < 0) continue;
        const float speed = glm::mix(420.0f, 760.0f, Part(i, 0.5698f)), spin = glm::mix(-5.0f, 5.0f, Part(i, 0.4142f));
        const float sway = 40 * std::sin(time * 2.5f + float(i));
        const glm::vec2 place(PlacedSize().x * Part(i, 0.6180f) + sway, PlacedSize().y + 30 - speed * time);
        const float angle = spin * time + float(i), tumble = std::cos(time * 6 + float(i)); // seen from the edge it is thin
        const glm::mat2 turn(std::cos(angle), std::sin(angle), -std::sin(angle), std::cos(angle));
        list.state.origin = before.origin + before.turn * place;
        list.state.turn = before.turn * turn;
        const glm::vec2 half(12, std::max(2.0f, 9 * std::abs(tumble)));
        const Engine::Colour& colour = kColours[size_t(i) % std::size(kColours)];
        list.Box({-half, half}, colour, colour, 3);
    }
    list.state = before;
}
}
