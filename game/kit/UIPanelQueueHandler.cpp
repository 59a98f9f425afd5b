/*
 * Keeps a line of weak references to panels and makes one of them current at a time; closing the
 * current one leads through AfterClosing to OnCurrentClosed, which opens the next.
 */
#include "game/kit/UIPanelQueueHandler.h"

namespace Marrowby
{
void UIPanelQueueHandler::EnqueueToOpen(UIPanelBaseHandler* panel, bool openImmediately)
{
    panel->Owner()->SetActive(false);
    if (const auto waiting = std::ranges::find(_panelQueue, Engine::Ref(panel)); waiting != _panelQueue.end())
    {
        Engine::Log::Error("Panel {0} is already enqueued", panel->Owner()->name);
        if (!openImmediately) return;
        _panelQueue.erase(waiting);
        Open(panel);
        return;
    }
    _panelQueue.push_back(panel);
    if (openImmediately) OpenNextQueuedPanel();
}

void UIPanelQueueHandler::OpenNextQueuedPanel()
{
    // Goes round again only when the front panel has been destroyed; otherwise Open sets
    // _currentPanel, which ends the loop.
    while (!_currentPanel && !_panelQueue.empty())
    {
        UIPanelBaseHandler* next = _panelQueue.front().Get();
        _panelQueue.pop_front();
        if (next) Open(next); // otherwise it was destroyed while it waited
    }
}

void UIPanelQueueHandler::Open(UIPanelBaseHandler* panel)
{
    _currentPanel = panel;
    panel->OpenPanel();
}

void UIPanelQueueHandler::CloseCurrent(bool disableOnClosing, bool destroyOnClosing, Engine::Action onClosed)
{
    if (!_currentPanel) return;
    // The panel travels along as an argument, because by the time AfterClosing gets to destroying
    // it, _currentPanel may already be the next one.
    _currentPanel->ClosePanel({this, &UIPanelQueueHandler::AfterClosing, _currentPanel, destroyOnClosing, onClosed}, disableOnClosing);
}

void UIPanelQueueHandler::AfterClosing(Engine::Ref<UIPanelBaseHandler> closed, bool destroy, Engine::Action onClosed)
{
    OnCurrentClosed();
    onClosed();
    if (destroy && closed) closed->Owner()->Destroy();
}

void UIPanelQueueHandler::OnCurrentClosed()
{
    _currentPanel = nullptr;
    OpenNextQueuedPanel();
}
}
