#include "game/models/people/ThoughtBubble.h"
#include "engine/objects/Object.h"
#include "engine/tween/Tween.h"
#include "engine/visual/Camera.h"
#include "engine/visual/WorldText.h"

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
    if (icons == _icons) return;
    _icons = std::move(icons);
    _picture->SetEnabled(!_icons.empty());
    if (_icons.empty()) return;

    constexpr float kIcon = 0.62f; // room for each, relative to the bubble's height
    constexpr float kMiddle = 0.385f;
    constexpr Colour kWhite = 0xFFFDF6;
    const float count = float(_icons.size()), width = kIcon * (count + 0.45f);
    Picture::Face face{.ground = kWhite.WithAlpha(0), .width = width, .sharpness = int(_icons.size()), .marks = {
        Picture::Disc{.at = {0.5f, 0.95f}, .radius = 0.045f, .colour = kWhite},
        Picture::Disc{.at = {0.5f + 0.05f / width, 0.845f}, .radius = 0.07f, .colour = kWhite},
        Picture::Box{.at = {0.5f, kMiddle}, .size = {0.98f, 0.74f}, .colour = kWhite, .rounding = 0.3f}}};
    for (size_t i = 0; i < _icons.size(); ++i)
        face.marks.push_back(Picture::Text{.text = _icons[i], .at = {0.5f + (float(i) - (count - 1) / 2) * kIcon / width, kMiddle},
                                           .size = {0.56f / width, 0.56f}});
    _picture->ShowPicture(Picture(std::move(face)));
    Owner()->SetLocalScale(0.3f);
    Engine::Tween::Scale(Owner(), 1, 0.2f, {.ease = Engine::Ease::OutBack});
}

void ThoughtBubble::LateUpdate()
{
    constexpr float kHeight = 0.34f, kGrowsFrom = 4.4f, kNearest = 1.7f, kFarthest = 9; // metres
    const Engine::Camera* eye = _icons.empty() ? nullptr : Engine::Camera::Live();
    if (!eye) return;
    const float away = glm::distance(eye->Owner()->Position(), Owner()->Position());
    const bool isShown = away > kNearest && away < kFarthest;
    _picture->SetHeight(isShown ? kHeight * std::max(1.0f, away / kGrowsFrom) : 0);
}
}
