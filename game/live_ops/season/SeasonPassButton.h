#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
class SeasonPassPanelHandler;

/// The way into the season pass, in the HUD's row. Its ring closes once for each season level, and it shines while a reward waits.
/// It follows the season by itself.
class SeasonPassButton : public Engine::Component
{
public:
    explicit SeasonPassButton(SeasonPassPanelHandler* panel);
    Engine::Node Layout();

protected:
    void Start() override;
    void Update() override;

private:
    void Press();
    void ShowLockedBubble();
    void SetSeasonButton(bool isShown);
    void FillRing();
    void ActivateExclamationAndShine(bool isWaiting);

    Engine::Ref<SeasonPassPanelHandler> _panel;
    Engine::Ref<Engine::Widget> _whole, _shine, _badge, _bubble;
    Engine::Ref<Engine::Button> _button;
    Engine::Ref<Engine::Image> _ring;
    Engine::Ref<Engine::Text> _time;
    int _shownLevel = 0; // of the ring; 0 until the player takes part
};
}
