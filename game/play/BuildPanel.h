#pragma once
#include "engine/ui/Panel.h"
#include "game/foundation/types/BuildPanelType.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
/// The buttons below the view while the player places a box or furniture. The store stays in reach.
class BuildPanel : public UIPanelBaseHandler
{
public:
    BuildPanel() : UIPanelBaseHandler(FullScreenType::None) {}
    Engine::Node Layout();

    void ShowButtonsFor(BuildPanelType type, bool isSellAble);
    bool IsPlacingBox() const { return IsPanelActive() && _type == BuildPanelType::Box; }

protected:
    void LateUpdate() override;

private:
    void Cancel();

    BuildPanelType _type = BuildPanelType::Box;
    Engine::Ref<Engine::Widget> _buttons;
    Engine::Ref<Engine::Button> _leftRot, _rightRot, _sell, _place;
};
}
