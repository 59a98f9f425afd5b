#pragma once
#include "engine/ui/Panel.h"

namespace Marrowby
{
/// The jar in the HUD's column, there while the tips are worth collecting. Its ring closes as the jars fill; it opens the panel.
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

    Engine::Ref<Engine::Button> _button;
    Engine::Ref<Engine::Image> _fillIconImage, _coinImage;
    Engine::Ref<Engine::Widget> _circle, _fullBadge;
};
}
