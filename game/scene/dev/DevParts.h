// What the panels of developers and testers are built from.
#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// A card as large as the narrowest screen allows, clear of the banner.
struct ToolCard
{
    std::string title, icon;
    Engine::Action close;

    template <class... C> Engine::Node operator()(C&&... children) const
    {
        using namespace Engine;
        constexpr float kWidth = 1330, kBannerRoom = 56;
        return Column{.height = kFill}(
            Card{.title = title, .icon = icon, .close = close, .width = kWidth, .height = kFill, .gap = 14}(std::forward<C>(children)...),
            Space{kBannerRoom});
    }
};

/// A plain button that shares its row with others; `icon` may be empty.
inline Engine::Node ToolButton(std::string term, Engine::Action press, std::string icon = {})
{
    using namespace Engine;
    return PushButton{.term = std::move(term), .press = std::move(press), .look = Surface::Plain, .role = TextRole::Chip,
                      .icon = std::move(icon), .width = kFill, .height = Theme::kTouch};
}
}
