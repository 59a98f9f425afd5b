#pragma once
#include "engine/objects/Object.h"
#include "game/customers/till/TillKeys.h"

namespace Marrowby
{
/// The dish on a till into which the change is counted. It sits on the counter's object. Its notes and coins are reused.
class ChangeTray : public Engine::Component
{
public:
    void ThrowCurrencyProp(CurrencyPanelButtonType type);
    void UndoLastThrownCurrencyProp();            ///< if there is any
    void RemoveCash(const glm::vec3& collectedAt); ///< all of it flies there
    int GetThrownCurrencyPropsCount() const { return int(_thrownCurrencyProps.size()); }
    float GivenCashChange() const;

    Engine::Event<> onChanged;

private:
    struct CurrencyProp
    {
        CurrencyPanelButtonType currencyType;
        Engine::Ref<Engine::Object> object;
    };

    CurrencyProp TakeFromPool(CurrencyPanelButtonType type);
    void FlyAway(const CurrencyProp& prop, const glm::vec3& to, float speed);

    std::vector<CurrencyProp> _thrownCurrencyProps, _pooledCurrencyProps;
};
}
