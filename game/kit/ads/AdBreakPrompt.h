#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// Counts down to an automatic advertisement, while the game goes on. The cup's ring empties.
class AdBreakPrompt : public Engine::Component
{
public:
    Engine::Node Layout();

    void Show(int secondsLeft, int seconds, const std::string& reward); ///< once a second; the reward may be empty
    void Hide(bool atOnce);

private:
    Engine::Ref<Engine::Widget> _promptRt, _reward;
    Engine::Ref<Engine::Text> _promptText, _rewardValue;
    Engine::Ref<Engine::Image> _ring;
    bool _isShown = false;
};
}
