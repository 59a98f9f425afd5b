#pragma once
#include "engine/ui/Text.h"

namespace Marrowby
{
/// Shows a store's name as it was typed, fitted into its place however wide its letters are.
class StoreNameText : public Engine::Text
{
public:
    explicit StoreNameText(Engine::TextRole role) : Text(role) { SetLiteral(true); }

protected:
    void Arrange(const glm::vec2& size) override
    {
        constexpr float kSmallestSetting = 0.65f; // text shrinks to this by itself; the rest is scaled
        Text::Arrange(size);
        SetLocalScale(std::min(1.0f, size.x / (Measure(size.x).x * kSmallestSetting)));
    }
};
}
