/*
 * Keeps a number in step with the stored cash or energy and pops up what was gained or spent. The
 * two come by different ways: LateUpdate reads the balance itself, while the Purse events add up
 * in `_paid` until the same LateUpdate shows and clears the sum.
 */
#include "game/computer/BalancePill.h"
#include "engine/tween/Tween.h"
#include "game/economy/Purse.h"
#include "game/foundation/Amounts.h"
#include "game/foundation/prefs/PlayerPrefs.h"

namespace Marrowby
{
using namespace Engine;

Node BalancePill::Layout()
{
    return Row{.gap = 14}(
        Label{.term = "", .role = TextRole::Hud, .shown = false, .as = &_change},
        Counter{.icon = _currency == Of::Cash ? "💵" : "⚡", .as = &_amount, .whole = &_pill});
}

float BalancePill::Balance() const { return _currency == Of::Cash ? Prefs::UserCash() : float(Prefs::UserEnergy()); }
std::string BalancePill::Amount(float value) const { return _currency == Of::Cash ? Money(value) : Marrowby::Amount(value); }

void BalancePill::Awake()
{
    if (_currency == Of::Cash) Purse::onCashChanged.Add(this, &BalancePill::NoteCash);
    else Purse::onEnergyChanged.Add(this, &BalancePill::NoteEnergy);
}

void BalancePill::OnEnable()
{
    _shown = Balance();
    // Drops what was noted before the pill was shown, so no stale change pops up.
    _paid = 0;
    _amount->SetText(Amount(_shown));
    _change->SetActive(false);
}

void BalancePill::LateUpdate()
{
    // Changes within one frame are shown as one: +50 and -20 appear as +30, and a sum of 0 isn't
    // shown.
    if (const float change = std::exchange(_paid, 0.0f); change != 0) Indicate(change);
    if (const float balance = Balance(); std::exchange(_shown, balance) != balance) _amount->SetText(Amount(balance));
}

void BalancePill::Indicate(float change)
{
    constexpr float kPop = 0.25f, kStay = 1.1f, kGo = 0.35f;
    constexpr Colour kGain = 0x9BEA6E, kLoss = 0xFF8A7A;
    _change->SetText((change < 0 ? "-" : "+") + Amount(std::abs(change)));
    _change->SetColour(change < 0 ? kLoss : kGain);
    _change->SetActive(true);
    _change->SetAlpha(1);
    _change->SetLocalScale(0.5f);
    // This also cancels the hiding planned by an earlier change, which would cut the new one
    // short.
    Tween::StopAll(_change.Get());
    Tween::Scale(_change.Get(), 1, kPop, {.ease = Ease::OutBack});
    Tween::Alpha(_change.Get(), 0, kGo, {.delay = kStay}).Then([this] { _change->SetActive(false); });
    Tween::StopAll(_pill.Get());
    _pill->SetLocalScale(1);
    Tween::PunchScale(_pill.Get(), glm::vec3(change < 0 ? -0.08f : 0.1f), kPop);
}
}
