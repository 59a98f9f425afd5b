#pragma once
#include "engine/ui/Panel.h"
#include "game/foundation/Amounts.h"

namespace Marrowby
{
class Burst;

/// Both balances, for a panel that hides the HUD's. A gain is counted up as the icons thrown by a `Feast` arrive.
class PanelBalances : public Engine::Component
{
public:
    Engine::Node Layout();
    Engine::Widget* Cash() const { return _cash.whole.Get(); }
    Engine::Widget* Energy() const { return _energy.whole.Get(); }

protected:
    void OnEnable() override;
    void Update() override;

private:
    struct Balance
    {
        std::string (*written)(float);
        Engine::Ref<Engine::Widget> whole = {};
        Engine::Ref<Engine::Text> text = {};
        float shown = 0, goal = 0;

        void Show(float amount);
        void Set(float amount);
        void CountTo(float amount);
    };
    Balance _cash{Money}, _energy{Amount};
};

/// What bursts and flies over a panel when a reward is taken. Put it last into an overlay that fills the panel; it catches no input.
class Feast : public Engine::Component
{
public:
    explicit Feast(std::vector<std::string> sparks) : _sparks(std::move(sparks)) {}
    Engine::Node Layout();

    /// From a point on the screen; a handful of icons fly on into the counter, if there is one.
    void Celebrate(const std::string& icon, const glm::vec2& from, Engine::Widget* counter);

private:
    const std::vector<std::string> _sparks;
    Engine::Ref<Engine::Widget> _stage;
    Engine::Ref<Burst> _burst;
};
}
