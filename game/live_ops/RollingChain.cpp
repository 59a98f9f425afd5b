/*
 * Shows a window of six cards on a longer chain and moves it along as steps are taken. The slots
 * stay the same widgets: Roll slides them aside, then Show puts them back and fills them with the
 * next steps, so the cards seem to have moved. `_taken` is the number of steps taken and also the
 * index of the next one. Layout fills the references that Show uses, so it has to come first.
 */
#include "game/live_ops/RollingChain.h"
#include "engine/time/Routine.h"
#include "engine/tween/Tween.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kWide = 196, kHigh = 452, kGap = 18;
}

Node RollingChain::Layout()
{
    Node path = Row{.gap = kGap};
    for (Ref<Widget>& slot : _slots) path->Put(Overlay{.width = kWide, .height = kHigh, .as = &slot});
    return Card{.title = "Gift path", .icon = "🎁", .width = 1360}(
        Overlay{.width = kFill, .height = kHigh}(Row{.look = Surface::Ribbon, .width = kFill, .height = 30}, std::move(path)),
        Row{.width = kFill, .gap = 24}(
            Row{.look = Surface::Well, .width = 2 * kFill, .height = 110, .gap = 18, .padX = 28}(
                Label{.term = "", .role = TextRole::Heading, .as = &_count},
                Bar{.width = kFill, .look = Surface::FillGood, .track = Surface::TrackLight, .as = &_done}, Icon{.icon = "🏆", .size = 70},
                Space{8}, Icon{.icon = "⏳", .size = 44}, Label{.term = "23:41:07", .role = TextRole::Chip}),
            PushButton{.term = "Later", .press = _later, .look = Surface::Plain, .role = TextRole::Heading, .width = kFill, .height = 116,
                       .leaves = true}));
}

Node RollingChain::StepCard(const ChainStep& step, int number, bool isNext)
{
    Node goods;
    if (step.size() == 1)
        goods = Column{.gap = 2}(Icon{.icon = step[0].icon, .size = isNext ? 150.f : 126.f},
                                 Label{.term = step[0].amount, .role = TextRole::Heading});
    else
        goods = Grid{.columns = 2, .width = kWide - 26, .gap = 6}(Each(step, [](const ChainGoods& one) -> Node {
            return Column{}(Icon{.icon = one.icon, .size = 70}, Label{.term = one.amount, .role = TextRole::Chip}); }));
    // Numbers count from 1: with `_taken` at 3, cards 1 to 3 have a tick, 4 has the button and 5 a
    // lock.
    const bool isTaken = number <= _taken;
    Node below = isNext ? PushButton{.term = "Take", .press = {this, &RollingChain::Take}, .width = kFill, .height = 96}.Make()
                        : Row{.height = 96}(Icon{.icon = isTaken ? "tick" : "🔒", .size = 46});
    return Column{.look = isNext ? Surface::Offer : Surface::Well, .width = kWide, .height = isNext ? kHigh : kHigh - 56, .padX = 12,
                  .padY = 14}(
        Label{.term = std::to_string(number), .role = TextRole::Chip, .tint = isNext ? Tint::Accent : Tint::Soft},
        Column{.height = kFill}(std::move(goods)), std::move(below));
}

void RollingChain::Show()
{
    // The window stops at the end of the chain: of 10 steps, 3 taken show cards 4 to 9, and 7
    // taken show 5 to 10. The chain needs at least six steps, or `first` would be negative.
    const int all = int(_steps.size()), first = std::min(_taken, all - kCards);
    for (int i = 0; i < kCards; ++i)
    {
        Widget& slot = *_slots[i];
        slot.Clear();
        slot.SetOffset({0, 0});
        slot.Put(StepCard(_steps[size_t(first + i)], first + i + 1, first + i == _taken));
    }
    ShowProgress();
}

void RollingChain::ShowProgress()
{
    _count->SetText(fmt::format("{}/{}", _taken, _steps.size()));
    Tween::Fill(_done.Get(), float(_taken) / float(_steps.size()), 0.4f);
}

void RollingChain::Take()
{
    // Presses during the movement are ignored, also while the new last card grows and the next
    // button is already there.
    if (!_isRolling) StartRoutine(Roll());
}

Routine RollingChain::Roll()
{
    constexpr float kVanish = 0.25f, kMove = 0.45f, kNext = 0.2f; // seconds
    ++_taken;
    // Near the end the window stays put and only the cards change: of 10 steps, the fourth taken
    // still slides, the fifth does not.
    if (_taken > int(_steps.size()) - kCards) { Show(); co_return; }
    _isRolling = true;
    ShowProgress();
    co_await Tween::Scale(_slots[0].Get(), 0, kVanish, {.ease = Ease::OutSine});
    for (int i = 1; i < kCards; ++i)
    {
        Tween::Offset(_slots[i].Get(), {-kWide - kGap, 0}, kMove, {.ease = Ease::InOutSine});
        co_await Seconds(kNext);
    }
    // The cards start 0.2 s apart but need 0.45 s each. The last starts at 0.8 s, the loop ends at
    // 1 s, and the remaining 0.25 s lets it arrive.
    co_await Seconds(kMove - kNext);
    // Puts the slots back and refills them in one go. The first slot was shrunk to nothing and
    // needs its scale again; the last holds a card that is new to the window, so it grows from
    // almost nothing.
    Show();
    _slots[0]->SetLocalScale(1);
    _slots[kCards - 1]->SetLocalScale(0.01f);
    co_await Tween::Scale(_slots[kCards - 1].Get(), 1, kVanish, {.ease = Ease::OutSine});
    _isRolling = false;
}
}
