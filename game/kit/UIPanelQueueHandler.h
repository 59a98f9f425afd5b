#pragma once
#include "game/foundation/AbstractSingleton.h"
#include "game/kit/UIPanelBaseHandler.h"
#include <deque>

namespace Marrowby
{
/// Shows panels one after another, each over the whole screen.
class UIPanelQueueHandler : public AbstractSingleton<UIPanelQueueHandler>
{
public:
    /// Last in the line; with `openImmediately` it opens if no other is open. A panel that is already waiting is reported, and with
    /// `openImmediately` it opens at once.
    void EnqueueToOpen(UIPanelBaseHandler* panel, bool openImmediately);
    void OpenNextQueuedPanel(); ///< if none is open
    /// The next one opens when this one has closed, then `onClosed` is called.
    void CloseCurrent(bool disableOnClosing, bool destroyOnClosing, Engine::Action onClosed = {});
    void OnCurrentClosed(); ///< it closed by itself: the next one opens

protected:
    void OnAwake() override {}

private:
    void Open(UIPanelBaseHandler* panel);
    void AfterClosing(Engine::Ref<UIPanelBaseHandler> closed, bool destroy, Engine::Action onClosed);

    std::deque<Engine::Ref<UIPanelBaseHandler>> _panelQueue;
    Engine::Ref<UIPanelBaseHandler> _currentPanel;
};
}
