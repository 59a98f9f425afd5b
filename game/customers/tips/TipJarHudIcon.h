#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
class HudIcon;

/// The jar in the HUD's column, shown while the tips are worth collecting. It shows how full the jars are, and opens the panel.
class TipJarHudIcon : public Engine::Component
{
public:
    Engine::Node Layout();
    void SetShown(bool shown);

protected:
    void Awake() override;

private:
    void UpdateFillBarFill();
    void OnTipCollection();

    Engine::Ref<HudIcon> _icon;
    Engine::Ref<Engine::Image> _coinImage;
};
}
