/*
 * Opens and closes a panel while keeping its active flag, the hub's stack and the player's ability
 * to interact in step. One further panel can be queued at opening and follows when this one
 * closes. Callbacks run when the animations are done, by which time the panel may have changed
 * state again.
 */
#include "game/game_ui/UIPanelBaseHandler.h"
#include "engine/ui/Panel.h"
#include "game/game_ui/UIManager.h"
#include "game/player/InteractionSystem.h"

namespace Marrowby
{
namespace
{
void SetCanInteract(bool canInteract) { InteractionSystem::Get().canInteract = canInteract; }
}

void UIPanelBaseHandler::OpenPanel(Engine::Action onOpened, UIPanelBaseHandler* queuedUIPanelBaseHandler, bool skipAnimations)
{
    _queuedUIPanelBaseHandler = queuedUIPanelBaseHandler;
    StackPanel();
    UIManager::Get().CancelToast();
    _isPanelActive = true;
    Owner()->SetActive(true);
    Owner()->MoveToFront();
    if (Engine::Widget* widget = Engine::WidgetOf(this)) widget->SetTakesTouches(true);
    PlayOpenAnimations([this, onOpened = std::move(onOpened)] {
        // The panel may have been closed during its animation; blocking the player then would come
        // too late.
        if (_isPanelActive) SetCanInteract(false);
        onOpened(); }, skipAnimations);
}

void UIPanelBaseHandler::ClosePanel(Engine::Action onClosed, bool disablePanel, bool skipAnimations)
{
    _isPanelActive = false;
    // A second press on a button while the panel fades must not pay twice.
    if (Engine::Widget* widget = Engine::WidgetOf(this)) widget->SetTakesTouches(false);
    // The queue is emptied before the next panel opens, so it opens once. This comes before the
    // check below, which then finds the new panel active and leaves interaction blocked.
    if (UIPanelBaseHandler* next = std::exchange(_queuedUIPanelBaseHandler, nullptr).Get()) next->OpenPanel();
    if (!UIManager::Get().IsAnyPanelActive()) SetCanInteract(true);
    if (!Owner()->IsActive()) return onClosed(); // its closing would show it
    // Held through a Ref because the panel may be destroyed before the animation ends.
    PlayCloseAnimations([self = Engine::Ref(this), onClosed = std::move(onClosed), disablePanel] {
        onClosed(); // may open the panel again
        if (disablePanel && self && !self->_isPanelActive) self->Owner()->SetActive(false); }, skipAnimations);
}

void UIPanelBaseHandler::StackPanel() { UIManager::Get().AddToPanelsStack(this); }
}
