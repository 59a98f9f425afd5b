#include "engine/services/AdBanner.h"
#include "engine/services/AdProducts.h"
#include "engine/ui/Parts.h"

namespace Engine
{
namespace
{
constexpr int kOverHudBelowPanels = 5;

glm::vec2 AnchorOf(AdPosition position)
{
    switch (position)
    {
    case AdPosition::Top: return kTop;
    case AdPosition::Bottom: return kBottom;
    case AdPosition::TopLeft: return kTopLeft;
    case AdPosition::TopRight: return kTopRight;
    case AdPosition::BottomLeft: return kBottomLeft;
    case AdPosition::BottomRight: return kBottomRight;
    case AdPosition::Center: return kMiddle;
    }
    return kBottom;
}

Node Strip(const AdProduct& product)
{
    return Row{.look = Surface::Card, .width = 640, .height = 100, .gap = 18, .padX = 28, .pack = Align::Start}(
        Icon{.icon = product.icon, .size = 68},
        Column{.width = kFill, .align = Align::Start}(
            Label{.term = product.name, .role = TextRole::Chip, .align = Align::Start},
            Label{.term = product.promise, .role = TextRole::Small, .align = Align::Start}),
        Row{.look = Surface::Offer, .height = 44, .padX = 14}(Label{.term = "AdShort", .role = TextRole::Small, .tint = Tint::Ink}));
}

Node Rectangle(const AdProduct& product)
{
    return Column{.look = Surface::Card, .width = 600, .height = 500, .gap = 14, .padX = 36}(
        Icon{.icon = product.icon, .size = 210},
        Label{.term = product.name, .role = TextRole::Figure},
        Label{.term = product.promise, .wrap = true});
}
}

AdBanner::AdBanner(AdFormat format, AdPosition position) : Canvas(kOverHudBelowPanels)
{
    constexpr float kEdge = 12;
    const glm::vec2 anchor = AnchorOf(position);
    Node small = format == AdFormat::Banner ? Strip(NextAdProduct()) : Rectangle(NextAdProduct());
    Put(At{anchor, (0.5f - anchor) * 2.0f * kEdge}(std::move(small)));
}
}
