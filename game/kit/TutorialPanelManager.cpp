/*
 * Makes a card for each requested type with the function given at construction and hands it to
 * UIPanelQueueHandler, which holds the queue. Enqueue the cards first, then start the opening.
 */
#include "game/kit/TutorialPanelManager.h"
#include "game/foundation/Extensions.h"
#include "game/kit/UIPanelQueueHandler.h"

namespace Marrowby
{
void TutorialPanelManager::EnqueueToOpenTutorialPanel(TutorialPanelType type)
{
    UIPanelQueueHandler::Get().EnqueueToOpen(_makePanel(type), false);
}

void TutorialPanelManager::InitiateEnqueuedPanelsOpening() { UIPanelQueueHandler::Get().OpenNextQueuedPanel(); }

void TutorialPanelManager::CloseTutorialPanel() { UIPanelQueueHandler::Get().CloseCurrent(true, true); }

void TutorialPanelManager::TestEnqueue()
{
    // The enum needs at least eight values, or this would read past its end.
    std::vector<TutorialPanelType> types(Engine::ValuesOf<TutorialPanelType>().begin(), Engine::ValuesOf<TutorialPanelType>().begin() + 8);
    for (const TutorialPanelType type : Shuffle(types)) EnqueueToOpenTutorialPanel(type);
    InitiateEnqueuedPanelsOpening();
}
}
