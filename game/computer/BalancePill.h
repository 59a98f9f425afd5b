#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// Cash or energy in the computer's top bar. It follows the balance and shows each change beside it: "-$230".
class BalancePill : public Engine::Component
{
public:
    enum class Of { Cash, Energy };
    explicit BalancePill(Of currency) : _currency(currency) {}

    Engine::Node Layout();

protected:
    void Awake() override;
    void OnEnable() override;
    void LateUpdate() override;

private:
    void NoteCash(float change, bool) { _paid += change; }
    void NoteEnergy(int change) { _paid += float(change); }
    float Balance() const;
    std::string Amount(float value) const;
    void Indicate(float change);

    const Of _currency;
    float _shown = 0;
    float _paid = 0; ///< or earned, since the last frame; the balance also changes by rounding, which isn't shown
    Engine::Ref<Engine::Widget> _pill;
    Engine::Ref<Engine::Text> _amount, _change;
};
}
