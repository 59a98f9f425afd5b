/*
 * Throws seven glowing stars out from a point, in a ring that faces the camera. Each star has its
 * own tween, which moves and scales it and destroys it at the end. Variation takes the index, so
 * the stars differ in angle, reach, size and duration.
 */
#include "game/store_services/models/Sparkles.h"
#include "engine/tween/Tween.h"
#include "engine/visual/Camera.h"
#include <numbers>

namespace Marrowby
{
namespace
{
Engine::Tree BuildStar(float size, Colour colour)
{
    Solids star;
    for (const glm::vec3& ray : {glm::vec3(0.14f, 1, 0.1f), glm::vec3(1, 0.14f, 0.1f), glm::vec3(0.32f, 0.32f, 0.2f)})
        star.push_back(Glowing(Ball({}, ray * size, colour), 1.2f));
    return Thing("Star", WithoutShadow(std::move(star)));
}
}

void Sparkle(Engine::Object& top, const glm::vec3& at, Colour colour, float size)
{
    constexpr int kStars = 7;
    constexpr float kPi = std::numbers::pi_v<float>;
    const Engine::Camera* eye = Engine::Camera::Live();
    // Without a live camera the ring lies in the world's xy plane.
    const glm::quat turn = eye ? eye->Owner()->Rotation() : glm::quat(1, 0, 0, 0);
    for (int i = 0; i < kStars; ++i)
    {
        const float angle = kFullTurn * (float(i) + 0.3f * Variation(i)) / kStars, far = size * (0.2f + 0.16f * Variation(i + 20));
        const glm::vec3 to = at + turn * glm::vec3(std::cos(angle) * far, std::sin(angle) * far * 0.8f + 0.12f * size, 0);
        Engine::Object* star = top.Attach(BuildStar(size * (0.09f + 0.07f * Variation(i + 5)), i % 2 ? Colour(0xFFFFFF) : colour));
        star->SetPose(at, turn);
        Engine::Tween::Value(star, 0, 1, 0.55f + 0.2f * Variation(i), [=](float share) {
            // Fast at first, then slower: at a share of 0.5 the star has gone 0.75 of the way.
            star->SetPosition(glm::mix(at, to, 1 - (1 - share) * (1 - share)));
            // Starts at about 0.37, peaks near a share of 0.35 and stays at the floor of 0.01 from
            // 0.8 on.
            star->SetLocalScale(std::max(0.01f, std::sin(std::min(1.0f, share * 1.1f + 0.12f) * kPi))); }, {.ease = Engine::Ease::Linear})
            .Then([star] { star->Destroy(); });
    }
}
}
