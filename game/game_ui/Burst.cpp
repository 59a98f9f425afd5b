/*
 * Makes three decorations for the interface: a burst of flying pictures, a slowly turning wheel of
 * rays and a widget that floats up and down. Play only chooses the numbers and leaves the rest to
 * PlayAt. Rays and Floating start an endless tween and return the node for the caller to place.
 */
#include "game/game_ui/Burst.h"
#include "engine/text/Icons.h"
#include "engine/text/Pango.h"
#include "engine/tween/Tween.h"
#include <glm/gtc/constants.hpp>

namespace Marrowby
{
using namespace Engine;

namespace
{
void DrawRays(cairo_t* cr)
{
    constexpr int kBeams = 12;
    const Owned<cairo_pattern_t> light(cairo_pattern_create_radial(0.5, 0.5, 0.06, 0.5, 0.5, 0.5));
    cairo_pattern_add_color_stop_rgba(light.get(), 0, 1, 1, 1, 0.95);
    cairo_pattern_add_color_stop_rgba(light.get(), 0.6, 1, 1, 1, 0.45);
    cairo_pattern_add_color_stop_rgba(light.get(), 1, 1, 1, 1, 0);
    for (int i = 0; i < kBeams; ++i)
    {
        // Beams start 30 degrees apart and are 15 wide, so gaps and beams are equal: beam 1 goes
        // from 30 to 45 degrees.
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
    // Everything but gravity, spin, life and size grows with speed: 1000 gives pieces between 350
    // and 1000 and a drift of 400.
    PlayAt(screen, {.pictures = std::move(pictures), .count = pieces, .life = {1.3f, 1.3f}, .size = {30, 68},
                    .speed = {0.35f * speed, speed}, .drift = {0, 0.4f * speed, 0}, .gravity = 1900, .spin = 170});
}

Node Rays(float size, Colour colour)
{
    constexpr float kTurnSeconds = 24;
    // The drawing is added once under its name, and later calls find it there.
    if (!Icons::Find("rays")) Icons::Add("rays", DrawRays);
    Ref<Image> image;
    Node rays = Icon{.icon = "rays", .size = size, .as = &image};
    image->SetColour(colour);
    // A full turn ends where it began, and the even pace hides the seam between repeats.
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
