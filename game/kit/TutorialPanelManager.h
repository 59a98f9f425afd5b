#pragma once
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/types/TutorialPanelType.h"

namespace Marrowby
{
class UIPanelBaseHandler;

/// Shows the cards that explain new parts of the game, one after another.
///
///     cards->EnqueueToOpenTutorialPanel(TutorialPanelType::StorageUnlocked);
///     cards->EnqueueToOpenTutorialPanel(TutorialPanelType::CashierUnlocked);
///     cards->InitiateEnqueuedPanelsOpening();
class TutorialPanelManager : public AbstractSingleton<TutorialPanelManager>
{
public:
    using MakePanel = UIPanelBaseHandler* (*)(TutorialPanelType);
    explicit TutorialPanelManager(MakePanel makePanel) : _makePanel(makePanel) {}

    void EnqueueToOpenTutorialPanel(TutorialPanelType type);
    void InitiateEnqueuedPanelsOpening();
    void CloseTutorialPanel(); ///< the one that is shown; the next one opens
    void TestEnqueue();        ///< for testers: the first eight in any order

protected:
    void OnAwake() override {}

private:
    const MakePanel _makePanel;
};
}
