/*
 * Builds the small advertisements that lie over a part of the game, each showing one invented
 * product. The constructor does the whole job: it chooses the canvas order by format, turns the
 * place into an anchor with an offset, takes the next product and puts a strip or a rectangle
 * there. A collapsible place also gets a larger rectangle, which goes away by itself and leaves
 * the first widget standing.
 */
#include "engine/services/AdBanner.h"
#include "engine/services/AdProducts.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Parts.h"
#include "engine/visual/Screen.h"

namespace Engine
{
namespace
{
constexpr int kOverHudBelowPanels = 5;
constexpr int kOverLoadingScreens = 40;
constexpr float kUnitsPerPoint = 2;
constexpr glm::vec2 kRectangleSize{600, 500};
constexpr float kStripWidth = 640;
constexpr float kLargeFor = 3; // seconds, of a banner that collapses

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

Node AdTag()
{
    return Row{.look = Surface::Offer, .height = 44, .padX = 14}(Label{.term = "AdShort", .role = TextRole::Small, .tint = Tint::Ink});
}

Node Strip(const AdProduct& product, bool isFullWidth)
{
    return Row{.look = Surface::Card, .width = isFullWidth ? kFill : kStripWidth, .height = 100, .gap = 18, .padX = 28, .pack = Align::Start}(
        Icon{.icon = product.icon, .size = 68},
        Column{.width = kFill, .align = Align::Start}(
            Label{.term = product.name, .role = TextRole::Chip, .align = Align::Start},
            Label{.term = product.promise, .role = TextRole::Small, .align = Align::Start}),
        AdTag());
}

Node Rectangle(const AdProduct& product, float width)
{
    return Overlay{.look = Surface::Card, .width = width, .height = kRectangleSize.y, .padX = 32, .padY = 32}(
        Column{.width = kFill, .gap = 14}(
            Icon{.icon = product.icon, .size = 210},
            Label{.term = product.name, .role = TextRole::Figure},
            Label{.term = product.promise, .wrap = true}),
        At{kTopRight}(AdTag()));
}
}

// Goes through interface units, of which a point has two: at 1.5 pixels per unit, a point is 3
// pixels.
float AdPlace::PixelsPerPoint() { return Screen::PixelsPerUnit() * kUnitsPerPoint; }

AdBanner::AdBanner(AdFormat format, const AdPlace& place)
    : Canvas(format == AdFormat::Rectangle ? kOverLoadingScreens : kOverHudBelowPanels)
{
    constexpr float kEdge = 12;
    // The offset points inwards from whichever edge the anchor is on: an anchor of (0.5, 0) gives
    // (0, 12), one of (1, 1) gives (-12, -12), and the middle gives none.
    At at{AnchorOf(place.position), (0.5f - AnchorOf(place.position)) * 2.0f * kEdge};
    // The point counts downwards, hence the flipped sign of y. For a rectangle on 1920 by 1080
    // units, the point (700, 100) becomes (1400, 200), is limited to (1320, 200) and ends as the
    // offset (1320, -200).
    if (place.point) // it stays on the screen
        at = {kTopLeft, glm::clamp(*place.point * kUnitsPerPoint, glm::vec2(0), Screen::Units() - kRectangleSize) * glm::vec2(1, -1)};

    // Taken once, so that the large and the small form advertise the same product.
    const AdProduct& product = NextAdProduct();
    Put(at(format == AdFormat::Banner ? Strip(product, place.isFullWidth) : Rectangle(product, kRectangleSize.x)));
    if (!place.isCollapsible) return;
    Widget* large = Put(at(Rectangle(product, kStripWidth)));
    // Runs in real time, so a paused game doesn't hold the large form open.
    Tween::Alpha(large, 0, 0.2f, {.delay = kLargeFor, .realTime = true}).Then([large] { large->Destroy(); });
}
}
