/*
 * Builds a barrier in Awake(): two posts, a plain belt between them and a row of letter plates on
 * it. Update() then slides the plates along, so that the message seems to run out of one post and
 * into the other, again and again. The plates are spaced evenly over _width, and _moved is the one
 * value that drives them.
 */
#include "game/services/cleaning/WallPosterAnim.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "game/models/street/Solids.h"

namespace Marrowby
{
namespace
{
constexpr Colour kYellow = 0xFFC93D;
constexpr float kMiddle = 0.95f, kHigh = 0.24f, kStep = 0.155f;
constexpr const char* kMessage[] = {"O", "O", "P", "S", "!", "", "🧽", ""};
}

void WallPosterAnim::Awake()
{
    constexpr float kPost = 0.17f;
    Solids still{Block({0, kMiddle, 0}, {_width, kHigh, 0.012f}, 0.004f, kYellow, 0.3f)};
    for (const float side : {-1.0f, 1.0f})
    {
        const float x = side * _width / 2;
        // Here side picks the lower or the upper edge of the belt, not a post.
        still.push_back(Block({0, kMiddle + side * (kHigh / 2 - 0.016f), 0}, {_width, 0.032f, 0.018f}, 0.004f, Palette::kInk));
        still.push_back(Pill({x, 0.05f, 0}, {x, 1, 0}, 0.035f, Palette::kCream));
        still.push_back(Block({x, kMiddle, 0}, {kPost, kHigh + 0.07f, kPost}, 0.05f, Palette::kOrange, 0.4f));
        still.push_back(Part(Shape::Dome, {x, 0.045f, 0}, {0.34f, 0.09f, 0.34f}, Palette::kOrange, 0.4f));
    }
    Owner()->Attach(Thing("Posts", std::move(still)));
    // Each letter is a plate of its own, narrower than a post, so that it vanishes inside. Only whole messages.
    constexpr size_t kLetters = std::size(kMessage);
    // At least one whole message, otherwise the nearest number of them: a width of 2 gives round(2
    // / 1.24) = 2 messages, so 16 plates, and the next line shrinks them to 2 / 2.48, about 0.81.
    const size_t count = kLetters * size_t(std::max(1.0f, std::round(_width / (kStep * kLetters))));
    const float size = std::min(_width / (kStep * float(count)), 1.0f); // on a narrow belt they would overlap
    for (size_t i = 0; i < count; ++i)
    {
        const Picture letter({.ground = kYellow.WithAlpha(0), .width = 0.85f, .marks = {
            Picture::Text{.text = kMessage[i % kLetters], .size = {1, 0.96f}, .colour = Palette::kInk}}});
        _plates.push_back(Owner()->Attach(Thing("Plate", {Sticker({}, size * glm::vec2(0.145f, 0.17f), letter)})));
    }
}

void WallPosterAnim::EnableFading()
{
    constexpr float kMinAlpha = 0.2f, kFadeSpeed = 3; // a second
    const auto show = [this](float alpha) {
        for (auto* model : Owner()->GetAllInChildren<Engine::Model>()) model->SetOpacity(alpha); };
    // One way takes 0.8 / 3, about 0.27 seconds.
    Engine::Tween::Value(this, 1, kMinAlpha, (1 - kMinAlpha) / kFadeSpeed, show,
                         {.ease = Engine::Ease::Linear, .repeat = Engine::TweenSettings::kForever, .backAndForth = true});
}

void WallPosterAnim::Update()
{
    _moved += animationSpeed * Engine::Time::Delta();
    const float step = _width / float(_plates.size());
    // The remainder brings a plate that has reached the far post back to the first one.
    for (size_t i = 0; i < _plates.size(); ++i) // seen from the front, x runs to the left
        _plates[i]->SetLocalPosition({_width / 2 - std::fmod(float(i) * step + _moved, _width), kMiddle, 0.005f});
}
}
