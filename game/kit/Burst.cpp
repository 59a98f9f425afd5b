/*
 * Makes the moving ornaments of the interface: bursts of pictures, turning rays, a waiting spinner
 * and things that float. Rays and Spinner draw their icon in white the first time it is needed,
 * register it by name and let Turning tint and rotate it. Their tweens run in real time and repeat
 * for ever.
 */
#include "game/kit/Burst.h"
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
    // The light fades to nothing at radius 0.5, just where the beams end, so their straight outer
    // edges don't show.
    const Owned<cairo_pattern_t> light(cairo_pattern_create_radial(0.5, 0.5, 0.06, 0.5, 0.5, 0.5));
    cairo_pattern_add_color_stop_rgba(light.get(), 0, 1, 1, 1, 0.95);
    cairo_pattern_add_color_stop_rgba(light.get(), 0.6, 1, 1, 1, 0.45);
    cairo_pattern_add_color_stop_rgba(light.get(), 1, 1, 1, 1, 0);
    for (int i = 0; i < kBeams; ++i)
    {
        // Each beam takes half of its 30 degree step and leaves the other half open: beam 1 goes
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

void DrawLoading(cairo_t* cr)
{
    constexpr int kDots = 8;
    for (int i = 0; i < kDots; ++i)
    {
        // The share grows from 1/8 to 1 around the ring, so the first dot is small and faint
        // (radius about 0.051, alpha about 0.34) and the last is large and opaque (0.095 and 1).
        // At 0.36 from the middle even that one stays inside the unit square.
        const double angle = 2 * std::numbers::pi * i / kDots, share = double(i + 1) / kDots;
        cairo_arc(cr, 0.5 + 0.36 * std::cos(angle), 0.5 + 0.36 * std::sin(angle), 0.045 + 0.05 * share, 0, 2 * std::numbers::pi);
        cairo_set_source_rgba(cr, 1, 1, 1, 0.25 + 0.75 * share);
        cairo_fill(cr);
    }
}

Node Turning(const char* icon, float size, Colour colour, float secondsForTurn)
{
    Ref<Image> image;
    // This fills `image`, so the colour and the tween have to come after it.
    Node thing = Icon{.icon = icon, .size = size, .as = &image};
    image->SetColour(colour);
    Tween::Turn(image.Get(), {0, 0, -360}, secondsForTurn, {.ease = Ease::Linear, .repeat = TweenSettings::kForever, .realTime = true});
    return thing;
}
}

void Burst::Play(const glm::vec2& screen, std::vector<std::string> pictures, int pieces, float speed)
{
    // The speed scales the launch and the drift but not the gravity, so a faster burst also flies
    // higher. With 900 the pieces start at 315 to 900.
    PlayAt(screen, {.pictures = std::move(pictures), .count = pieces, .life = {1.3f, 1.3f}, .size = {30, 68},
                    .speed = {0.35f * speed, speed}, .drift = {0, 0.4f * speed, 0}, .gravity = 1900, .spin = 170});
}

Node Rays(float size, Colour colour)
{
    if (!Icons::Find("rays")) Icons::Add("rays", DrawRays);
    return Turning("rays", size, colour, 24);
}

Node Spinner(float size, Colour colour)
{
    if (!Icons::Find("loading")) Icons::Add("loading", DrawLoading);
    return Turning("loading", size, colour, 1.1f);
}

Node Floating(Node thing, float way)
{
    // The present offset is one end of the movement, so the thing should be in its place before it
    // is passed in.
    Tween::Offset(thing.get(), thing->Offset() + glm::vec2(0, way), 1.3f,
                  {.ease = Ease::InOutSine, .repeat = TweenSettings::kForever, .backAndForth = true, .realTime = true});
    return thing;
}
}
