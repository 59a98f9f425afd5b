#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
struct ChainGoods { std::string icon, amount; };
using ChainStep = std::vector<ChainGoods>; ///< one thing, or up to four products

/// Six steps of a chain of presents on a path. The first is free to take, then all move up.
class RollingChain : public Engine::Component
{
public:
    RollingChain(std::vector<ChainStep> steps, int taken, Engine::Action later)
        : _steps(std::move(steps)), _later(std::move(later)), _taken(taken)
    {
    }
    Engine::Node Layout();
    void Take();

protected:
    void Start() override { Show(); }

private:
    static constexpr int kCards = 6;
    Engine::Node StepCard(const ChainStep& step, int number, bool isNext);
    void Show();
    void ShowProgress();
    Engine::Routine Roll();

    const std::vector<ChainStep> _steps;
    const Engine::Action _later;
    int _taken;
    bool _isRolling = false;
    Engine::Ref<Engine::Widget> _slots[kCards];
    Engine::Ref<Engine::Image> _done;
    Engine::Ref<Engine::Text> _count;
};
}
