/*
 * Draws a row of icons as one picture in a bubble and scales it by the distance to the camera.
 * Show rebuilds the picture when the icons change; LateUpdate then grows or shrinks it each frame,
 * depending on distance and on what IsCovered finds on the screen. The presence they share starts
 * again at 0 with new icons.
 */
#include "game/models/people/ThoughtBubble.h"
#include "engine/objects/Object.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "engine/visual/Camera.h"
#include "engine/visual/WorldText.h"
#include "game/models/people/InFrontOfPeople.h"

namespace Marrowby
{
using Engine::Colour;
using Engine::Picture;

void ThoughtBubble::Awake()
{
    _picture = Owner()->Add<Engine::WorldText>();
    _picture->SetFacesCamera(true);
    _picture->SetEnabled(false);
}

void ThoughtBubble::Show(std::vector<std::string> icons)
{
    // Callers may repeat the same icons freely: the picture is not drawn again and the bubble does
    // not pop up anew.
    if (icons == _icons) return;
    _icons = std::move(icons);
    _picture->SetEnabled(!_icons.empty());
    _presence = 0;
    if (_icons.empty()) return;

    constexpr float kIcon = 0.62f; // room for each, relative to the bubble's height
    constexpr float kMiddle = 0.385f;
    constexpr Colour kWhite = 0xFFFDF6;
    // The extra 0.45 leaves a margin at the ends: two icons give 0.62 * 2.45 = 1.52 heights.
    const float count = float(_icons.size()), width = kIcon * (count + 0.45f);
    _width = width;
    Picture::Face face{.ground = kWhite.WithAlpha(0), .width = width, .sharpness = int(_icons.size()), .marks = {
        Picture::Disc{.at = {0.5f, 0.95f}, .radius = 0.045f, .colour = kWhite},
        Picture::Disc{.at = {0.5f + 0.05f / width, 0.845f}, .radius = 0.07f, .colour = kWhite},
        Picture::Box{.at = {0.5f, kMiddle}, .size = {0.98f, 0.74f}, .colour = kWhite, .rounding = 0.3f}}};
    // Places are shares of the width, centred on 0.5. Two icons lie at about 0.3 and 0.7, a single
    // one exactly in the middle.
    for (size_t i = 0; i < _icons.size(); ++i)
        face.marks.push_back(Picture::Text{.text = _icons[i], .at = {0.5f + (float(i) - (count - 1) / 2) * kIcon / width, kMiddle},
                                           .size = {0.56f / width, 0.56f}});
    _picture->ShowPicture(Picture(std::move(face)));
    Owner()->SetLocalScale(0.3f);
    Engine::Tween::Scale(Owner(), 1, 0.2f, {.ease = Engine::Ease::OutBack});
}

// Takes the full height, not the momentary one. Otherwise a bubble that has shrunk away would find
// room, grow, be covered and shrink again.
bool ThoughtBubble::IsCovered(const Engine::Camera& eye, float height) const
{
    const glm::vec3 seen = eye.WorldToScreen(Owner()->Position());
    // Behind the camera there is no meaningful place on the screen to compare.
    if (seen.z <= 0) return false;
    const glm::vec2 at(seen), reach = eye.UnitsPerMetre(seen.z) * height / 2 * glm::vec2(_width, 1);
    return std::ranges::any_of(InFrontOfPeople::Areas(), [area = Engine::Rect{at - reach, at + reach}](const Engine::Rect& part) {
        return part.Overlaps(area); });
}

void ThoughtBubble::LateUpdate()
{
    constexpr float kHeight = 0.34f, kGrowsFrom = 4.4f, kNearest = 1.7f, kFarthest = 9; // metres
    constexpr float kPerSecond = 8;
    const Engine::Camera* eye = _icons.empty() ? nullptr : Engine::Camera::Live();
    if (!eye) return;
    const float away = glm::distance(eye->Owner()->Position(), Owner()->Position());
    // Up to 4.4 m the bubble has its real height; beyond that it grows with the distance and looks
    // equally large. At 8.8 m it is 0.68 m high.
    const float height = kHeight * std::max(1.0f, away / kGrowsFrom);
    const bool hasRoom = away > kNearest && away < kFarthest && !IsCovered(*eye, height);
    // Going from hidden to full size, or back, takes 1/8 s.
    _presence = std::clamp(_presence + (hasRoom ? 1.0f : -1.0f) * kPerSecond * Engine::Time::Delta(), 0.0f, 1.0f);
    _picture->SetHeight(height * _presence);
}
}
