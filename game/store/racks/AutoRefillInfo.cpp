/*
 * Builds one card, moves it from tag to tag and animates it in and out. Layout binds the widgets
 * that the other methods use, so it has to run first.
 */
#include "game/store/racks/AutoRefillInfo.h"
#include "engine/tween/Tween.h"

namespace Marrowby
{
Engine::Node AutoRefillInfo::Layout()
{
    using namespace Engine;
    Node card = Pinned{.to = nullptr, .shown = false, .as = &_pin}(
        Row{.look = Surface::Well, .gap = 20, .padX = 28, .padY = 18}(
            Icon{.icon = "📦", .size = 84, .as = &_itemIcon},
            Column{.gap = 8}(
                Row{.width = 325}(Label{.term = "RefillsLeft", .role = TextRole::Label}, Space{.size = 20},
                                  Label{.term = "", .role = TextRole::Heading, .as = &_remainingCount}),
                Bar{.width = 325, .look = Surface::FillGood, .track = Surface::TrackLight, .height = 26, .as = &_remainingFill})));
    card->SetTakesTouches(false);
    return card;
}

void AutoRefillInfo::AttachTo(Engine::Object* tag, const std::string& itemIcon)
{
    _pin->PinTo(tag, {0, 0.11f, 0});
    _itemIcon->SetPicture(itemIcon);
}

// A total of 5 with 2 used reads "3/5" and fills 0.6 of the bar. A total of 0 fills the bar
// without dividing by it, and the fill is capped at 1.
void AutoRefillInfo::SetRemainingCount(int totalCount, int usedCount)
{
    const int left = std::abs(totalCount - usedCount);
    _remainingCount->SetText(fmt::format("{}/{}", left, totalCount));
    _remainingFill->SetFill(totalCount == 0 ? 1 : std::min(float(left) / float(totalCount), 1.0f));
}

void AutoRefillInfo::ShowAutoRefillInfo(bool show)
{
    constexpr float kSeconds = 0.2f;
    // An earlier animation must not compete for the same scale. The card is made active before it
    // grows but inactive only after it has shrunk, or the shrinking wouldn't be seen.
    Engine::Tween::StopAll(_pin.Get());
    _pin->SetLocalScale(show ? 0.0f : 1.0f);
    if (show) _pin->SetActive(true);
    Engine::Tween::Scale(_pin.Get(), show ? 1.0f : 0.0f, kSeconds).Then([pin = _pin, show] { pin->SetActive(show); });
}
}
