/*
 * Shows a reward on its way into a balance. Feast throws sparks and seven icons that fly to a
 * counter, while PanelBalances watches the saved balances each frame and counts a gain up. The two
 * don't call each other: they keep in step through the shared timing constants, so a change to the
 * flight has to go through these.
 */
#include "game/kit/Feast.h"
#include "engine/tween/Tween.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/kit/Burst.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr int kFeastPieces = 7;
constexpr float kPiecesSpread = 0.26f, kPiecesFly = 0.42f, kBetweenPieces = 0.045f; // seconds
}

Node PanelBalances::Layout()
{
    return Row{.gap = 14}(Counter{.icon = "💵", .as = &_cash.text, .whole = &_cash.whole},
                          Counter{.icon = "⚡", .as = &_energy.text, .whole = &_energy.whole});
}

void PanelBalances::OnEnable()
{
    _cash.Set(Prefs::UserCash());
    _energy.Set(float(Prefs::UserEnergy()));
}

void PanelBalances::Update()
{
    _cash.CountTo(Prefs::UserCash());
    _energy.CountTo(float(Prefs::UserEnergy()));
}

void PanelBalances::Balance::Show(float amount)
{
    shown = amount;
    // Amounts on the way are rounded down, and only the goal is written exactly: from 10 to 12.5
    // it may show 11 and 12, then 12.5.
    text->SetText(written(amount == goal ? amount : std::floor(amount)));
}

void PanelBalances::Balance::Set(float amount)
{
    Tween::StopAll(text.Get());
    Show(goal = amount);
}

// Called every frame, so an unchanged goal returns early and lets a running count go on. A loss is
// shown at once through Set, which also moves the goal and so ends here.
void PanelBalances::Balance::CountTo(float amount)
{
    if (amount < goal) Set(amount);
    if (std::exchange(goal, amount) == amount) return;
    Tween::StopAll(text.Get());
    // The delay of 0.68 seconds is when the first icon lands; the last lands at 0.95, and the
    // count ends at 0.995. It starts from what is shown, so a second gain during a count doesn't
    // jump.
    Tween::Value(text.Get(), shown, amount, kFeastPieces * kBetweenPieces, [this](float value) { Show(value); },
                 {.delay = kPiecesSpread + kPiecesFly, .ease = Ease::Linear});
}

Node Feast::Layout()
{
    auto burst = std::make_unique<Burst>();
    // Taken before the move below hands the burst over to the overlay.
    _burst = burst.get();
    Node stage = Overlay{.width = kFill, .height = kFill, .as = &_stage}(Node(std::move(burst)));
    stage->SetTakesTouches(false);
    WidgetOf(this)->SetSize({kFill, kFill});
    return stage;
}

void Feast::Celebrate(const std::string& icon, const glm::vec2& from, Widget* counter)
{
    // Steps of 2.4 radians, about 137.5 degrees, spread the icons around the circle without two
    // meeting. Icon 1 goes to about (-88, 81) from the start.
    constexpr float kSpread = 120, kGoldenAngle = 2.4f;
    _burst->Play(from, _sparks);
    if (!counter) return;
    const glm::vec2 start = _stage->ToLocal(from), end = _stage->ToLocal(counter->Centre());
    for (int i = 0; i < kFeastPieces; ++i)
    {
        Widget* piece = _stage->Put(Icon{.icon = icon, .size = 76});
        // The counter may be gone by the time an icon lands, so it is held as a Ref and tested
        // again; the icon is removed either way.
        const auto land = [piece, counter = Ref(counter)] {
            piece->Destroy();
            if (!counter) return;
            Tween::StopAll(counter.Get());
            Tween::PunchScale(counter.Get(), glm::vec3(0.12f), 0.2f); };
        const float angle = kGoldenAngle * float(i);
        piece->SetOffset(start);
        Tween::Offset(piece, start + kSpread * glm::vec2(std::cos(angle), std::sin(angle)), kPiecesSpread).Then([=] {
            Tween::Offset(piece, end, kPiecesFly, {.delay = kBetweenPieces * float(i), .ease = Ease::InBack}).Then(land); });
    }
}
}
