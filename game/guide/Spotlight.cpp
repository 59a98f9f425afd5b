/*
 * Dims the screen except for a rounded hole around a target widget, and puts a caption beside it.
 * Highlight stores the target and fades the layer in, and Hide fades it out. Draw works out the
 * hole from the target's present area, so the hole follows a moving target, and it places the
 * caption too. A fade starts only on the switch between lit and unlit, which lets both calls come
 * in every frame.
 */
#include "game/guide/Spotlight.h"
#include "engine/tween/Tween.h"
#include "engine/ui/DrawList.h"
#include "engine/ui/Interface.h"
#include "engine/visual/Screen.h"
#include <array>

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kDark = 0.588f, kFade = 0.3f;  // opacity, seconds
constexpr float kMargin = 14, kRound = 34;     // room around the target, its corners
constexpr float kHigh = 260;                   // taller targets have the text beside them
}

Spotlight::Spotlight() : Widget({.flow = Flow::Overlay, .width = kFill, .height = kFill})
{
    Put(Row{.look = Surface::Speech, .height = 128, .gap = 14, .padX = 30, .as = &_caption}(
        Icon{.icon = "zadoz happy", .size = 116}, Label{.term = "", .as = &_text}));
    SetTakesTouches(false); // the steps' rules decide what may be pressed
    // Clear and inactive agrees with _isLit being false, so the first Highlight starts the fade.
    SetAlpha(0);
    SetActive(false);
}

void Spotlight::Highlight(Widget* target, const std::string& term, bool isHandAbove)
{
    _target = target;
    _isHandAbove = isHandAbove;
    if (_text->TermName() != term) _text->SetTerm(term);
    _caption->SetActive(!term.empty());
    // A new target or text takes effect even while lit; only the fade must not start again.
    if (std::exchange(_isLit, true)) return;
    SetActive(true);
    // A fade-out from Hide may still be running, and would end by switching the widget off.
    Tween::StopAll(this);
    Tween::Alpha(this, 1, kFade);
}

void Spotlight::Hide()
{
    if (!std::exchange(_isLit, false)) return;
    Tween::StopAll(this);
    // The target stays set, so the hole remains while the dark fades.
    Tween::Alpha(this, 0, kFade).Then([this] { SetActive(false); });
}

void Spotlight::Draw(DrawList& list) const
{
    if (!_target) return;
    const glm::vec2 size = PlacedSize(), half = size * 0.5f;
    const Rect area = _target->Area();
    // Whole pixels; otherwise the parts overlap or leave a gap.
    const float pixel = 1 / Screen::PixelsPerUnit();
    const auto snap = [pixel](const glm::vec2& p) { return glm::round(p / pixel) * pixel; };
    // ToLocal counts from the centre and the boxes from the low corner, hence the added half.
    const Rect hole{snap(ToLocal(area.low) + half - kMargin), snap(ToLocal(area.high) + half + kMargin)};
    PlaceCaption(hole);

    const Colour dark = Theme::Of(Surface::Dim).top.WithAlpha(kDark);
    const auto box = [&](const glm::vec2& low, const glm::vec2& high) { list.Box({low, high}, dark, dark, 0); };
    // The side strips take the full height and the other two just the hole's width, so nothing is
    // darkened twice.
    box({0, 0}, {hole.low.x, size.y});
    box({hole.high.x, 0}, size);
    box({hole.low.x, 0}, {hole.high.x, hole.low.y});
    box({hole.low.x, hole.high.y}, {hole.high.x, size.y});
    // Each corner is a quarter of a thick ring, cut off at the hole.
    const float radius = snap({kRound, 0}).x;
    const DrawList::State before = list.state;
    for (const glm::vec2 side : {glm::vec2(0, 0), {1, 0}, {0, 1}, {1, 1}})
    {
        // The ring reaches from one to two radii, and the hole's corner is about 1.41 radii from
        // the centre, so the quarter covers it.
        const glm::vec2 corner = glm::mix(hole.low, hole.high, side), centre = corner + (1.0f - 2.0f * side) * radius;
        list.CutOff({glm::min(corner, centre), glm::max(corner, centre)});
        list.Dial({centre - 2 * radius, centre + 2 * radius}, dark, 1, radius);
        list.state = before;
    }
}

/// At the first side with room for it. Above or below it leaves room for the hand.
void Spotlight::PlaceCaption(const Rect& hole) const
{
    constexpr float kGap = 30, kHandGap = 90;
    const glm::vec2 half = PlacedSize() * 0.5f, caption = _caption->PlacedSize() * 0.5f, middle = hole.Centre() - half;
    const glm::vec2 most = half - caption - glm::vec2(Interface::Current().Margin(), Theme::kScreenMargin),
                    away = hole.Size() * 0.5f + caption + kGap;
    const glm::vec2 right(away.x, hole.Size().y * 0.2f), left(-away.x, right.y);
    // For a hole 100 high and a caption 128 high, the distance is 50 + 64 + 30 = 144, or 234 on
    // the hand's side.
    const glm::vec2 above(0, away.y + (_isHandAbove ? kHandGap : 0)), below(0, -away.y - (_isHandAbove ? 0 : kHandGap));
    const std::array sides = hole.Size().y > kHigh ? std::array{right, left, above, below} : std::array{above, below, right, left};
    const auto* fitting = std::ranges::find_if(sides, [&](const glm::vec2& side) {
        const glm::vec2 at = glm::abs(middle + side);
        return side.x == 0 ? at.y <= most.y : at.x <= most.x; });
    // If no side fits, it goes below, and the clamp brings it back within the margins.
    _caption->SetOffset(glm::clamp(middle + (fitting == sides.end() ? below : *fitting), -most, most));
}
}
