#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
class HudIcon;
class SeasonPassPanelHandler;

/// The way into the season pass, in the HUD's row from the level on that opens the pass. It fills once for each season level and has
/// news while a reward waits. It follows the season by itself.
class SeasonPassButton : public Engine::Component
{
public:
    explicit SeasonPassButton(SeasonPassPanelHandler* panel);
    Engine::Node Layout();

protected:
    void Update() override;

private:
    void Press();
    void SetSeasonButton(bool isShown);
    void FillRing();

    Engine::Ref<SeasonPassPanelHandler> _panel;
    Engine::Ref<HudIcon> _icon;
    int _shownLevel = 0; // 0 until the player takes part
    float _shownProgress = 0;
};
}
