#pragma once
#include "engine/ui/Panel.h"
#include "game/foundation/types/TutorialPanelType.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
/// A card that explains something new. Its texts are the terms "Tutorial_StorageUnlocked", "Tutorial_StorageUnlocked_1" and so on.
class TutorialPanel : public UIPanelBaseHandler
{
public:
    explicit TutorialPanel(TutorialPanelType type) : _tutorialPanelType(type) {}
    Engine::Node Layout();

    void ClosePanelClicked();

private:
    const TutorialPanelType _tutorialPanelType;
};
}
