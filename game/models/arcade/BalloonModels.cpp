/*
 * Makes the small things shown around the balloon game. The legend's captions and the points share
 * one glowing sticker, BalloonCaption, so a change to it shows in both.
 */
#include "game/models/arcade/BalloonModels.h"
#include "game/models/arcade/ToyModels.h"

namespace Marrowby
{
namespace
{
Solid BalloonCaption(std::string text, const glm::vec3& at)
{
    const Picture face({.ground = Palette::kClear, .width = 1.5f, .marks = {
        Picture::Box{.size = {0.96f, 0.94f}, .colour = 0x3A3350, .rounding = 0.45f},
        Picture::Text{.text = std::move(text), .size = {0.74f, 0.72f}}}});
    return Glowing(Sticker(at, {0.054f, 0.036f}, face), 1);
}
}

Solids BalloonSpikes()
{
    Solids spikes;
    // 27 cones, 0.027 apart, reach from -0.351 to 0.351, a little past the edges of a screen 0.68
    // wide. Each is 0.032 high, centred at 0.016 and turned over, which puts its tip at height 0.
    for (int i = -13; i <= 13; ++i)
        spikes.push_back(Turned(Part(Shape::Cone, {0.027f * float(i), 0.016f, 0}, {0.026f, 0.032f, 0.02f}, 0x8A6F9E), {0, 0, 180}));
    return Toy(std::move(spikes));
}

Solids EmptyHeart(float size) { return {Emoji("🤍", 1.25f * size, {0, -0.03f * size, 0.1f * size})}; }

Solids RedFlash() { return {Glowing(Block({}, {0.76f, 0.56f, 0.002f}, 0, {0xFF1E2D, 0.45f}, 0), 1)}; }

Solid BalloonPoints(int points) { return BalloonCaption(fmt::format("+{}", points), {}); }

Engine::Tree BuildBalloonLegend()
{
    // The columns are 0.16 apart and each caption stands 0.06 beside its balloon, so the row runs
    // from -0.19 to 0.19 and is centred.
    constexpr struct { BalloonKind kind; const char* brings; float x; } kKinds[] = {
        {BalloonKind::Normal, "+1", -0.19f}, {BalloonKind::Bonus, "+2", -0.03f}, {BalloonKind::Penalty, "💔", 0.13f}};
    auto legend = std::make_unique<Engine::Object>("Legend");
    for (const auto& [kind, brings, x] : kKinds)
    {
        Place(*legend, BuildBalloon(kind, 2), {x, 0, 0})->SetLocalScale(0.7f);
        legend->Attach(Thing("Caption", {BalloonCaption(brings, {x + 0.06f, 0, 0})}));
    }
    return legend;
}
}
