#pragma once
#include "engine/ui/Panel.h"
#include <functional>

namespace Marrowby
{
/// An icon that flies from the middle of the screen into a counter.
class CurrencyUnit : public Engine::Component
{
public:
    Engine::Node Layout();

    /// Scatters, hovers and flies there; then it is switched off and `onLanded` is called.
    void InitiateMovement(const Engine::Widget& endingPoint, std::function<void()> onLanded);
};

/// Shows a gain as a handful of stars that fly to the level. The icons are reused.
class CurrencyCollector : public Engine::Component
{
public:
    static CurrencyCollector* Instance() { return s_instance.Get(); }
    Engine::Node Layout();

    /// Calls back once, when all of them have landed.
    void Collect(int count, Engine::Action onMovementCompleted = {});

    Engine::Ref<Engine::Widget> endingPoint;
    Engine::Event<int> onOneCurrencyMoved; ///< how many had landed before it

protected:
    void Awake() override { s_instance = this; }
    void Start() override;

private:
    CurrencyUnit* AddUnit();

    static inline Engine::Ref<CurrencyCollector> s_instance;
    Engine::Ref<Engine::Widget> _poolContainer;
    std::vector<CurrencyUnit*> _availableUnits; // they live as long as this
    int _movedCurrencyUnits = 0;
};
}
