#include "game/game_ui/Burst.h"
#include "engine/ui/DrawList.h"
#include "engine/text/Icons.h"
#include "engine/text/Pango.h"
#include "engine/tween/Tween.h"
#include <glm/gtc/constants.hpp>

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kSeconds = 1.3f, kFade = 0.35f, kGravity = 1900; // canvas units a second, each second

float Part(int piece, float step) { return glm::fract(float(piece + 1) * step); }

void DrawRays(cairo_t* cr)
{
    constexpr int kBeams = 12;
    const Owned<cairo_pattern_t> light(cairo_pattern_create_radial(0.5, 0.5, 0.06, 0.5, 0.5, 0.5));
    cairo_pattern_add_color_stop_rgba(light.get(), 0, 1, 1, 1, 0.95);
    cairo_pattern_add_color_stop_rgba(light.get(), 0.6, 1, 1, 1, 0.45);
    cairo_pattern_add_color_stop_rgba(light.get(), 1, 1, 1, 1, 0);
    for (int i = 0; i < kBeams; ++i)
    {
        const double from = i * glm::two_pi<double>() / kBeams, to = from + glm::pi<double>() / kBeams;
        cairo_move_to(cr, 0.5, 0.5);
        cairo_line_to(cr, 0.5 + 0.5 * std::cos(from), 0.5 + 0.5 * std::sin(from));
        cairo_line_to(cr, 0.5 + 0.5 * std::cos(to), 0.5 + 0.5 * std::sin(to));
        cairo_close_path(cr);
    }
    cairo_set_source(cr, light.get());
    cairo_fill(cr);
}
}

void Burst::Play(const glm::vec2& screen, std::vector<std::string> pictures, int pieces, float speed)
{
    _showers.push_back({ToLocal(screen) + PlacedSize() * 0.5f, std::move(pictures), pieces, speed, 0});
    StartMotion();
}

bool Burst::Animate(float seconds)
{
    for (Shower& shower : _showers) shower.time += seconds;
    std::erase_if(_showers, [](const Shower& shower) { return shower.time >= kSeconds; });
    return !_showers.empty();
}

void Burst::Draw(DrawList& list) const
{
    const DrawList::State before = list.state;
    for (const Shower& shower : _showers)
        for (int i = 0; i < shower.pieces; ++i)
        {
            const float time = shower.time, angle = glm::two_pi<float>() * Part(i, 0.6180f);
            const float speed = shower.speed * glm::mix(0.35f, 1.0f, Part(i, 0.7549f));
            const glm::vec2 way = glm::vec2(std::cos(angle), std::sin(angle) * 0.8f + 0.55f) * speed * time;
            const float turn = glm::mix(-3.0f, 3.0f, Part(i, 0.4142f)) * time, half = glm::mix(15.0f, 34.0f, Part(i, 0.5698f));
            list.state.alpha = before.alpha * std::min(1.0f, (kSeconds - time) / kFade);
            list.state.origin = before.origin + before.turn * (shower.from + way - glm::vec2(0, kGravity * time * time / 2));
            list.state.turn = before.turn * glm::mat2(std::cos(turn), std::sin(turn), -std::sin(turn), std::cos(turn));
            list.Picture(shower.pictures[size_t(i) % shower.pictures.size()], {glm::vec2(-half), glm::vec2(half)});
        }
    list.state = before;
}

Node Rays(float size, Colour colour)
{
    constexpr float kTurnSeconds = 24;
    if (!Icons::Find("rays")) Icons::Add("rays", DrawRays);
    Ref<Image> image;
    Node rays = Icon{.icon = "rays", .size = size, .as = &image};
    image->SetColour(colour);
    Tween::Turn(image.Get(), {0, 0, -360}, kTurnSeconds, {.ease = Ease::Linear, .repeat = TweenSettings::kForever, .realTime = true});
    return rays;
}

Node Floating(Node thing, float way)
{
    Tween::Offset(thing.get(), thing->Offset() + glm::vec2(0, way), 1.3f,
                  {.ease = Ease::InOutSine, .repeat = TweenSettings::kForever, .backAndForth = true, .realTime = true});
    return thing;
}
}
