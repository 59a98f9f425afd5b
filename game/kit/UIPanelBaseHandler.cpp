#include "game/kit/UIPanelBaseHandler.h"
#include "engine/ui/Panel.h"
#include "game/kit/Panels.h"
#include "game/kit/Toasts.h"
#include "game/kit/ads/AdsCaller.h"
#include "game/kit/hands/Hands.h"

namespace Marrowby
{
/// Notices when an open panel is switched off or on. A separate component, so that panels are free to override these hooks.
class UIPanelBaseHandler::Watch : public Engine::Component
{
public:
    explicit Watch(UIPanelBaseHandler* panel) : _panel(panel) {}

protected:
    void OnEnable() override
    {
        if (_panel && _panel->_isPanelActive && !_panel->HasFullScreen()) _panel->TakeFullScreen();
    }
    void OnDisable() override
    {
        const Hands* hands = Hands::Instance();
        const bool isSceneEnding = !hands || !hands->IsActiveAndEnabled(); // the managers go first
        if (_panel && !isSceneEnding) _panel->LeaveFullScreen();
    }

private:
    Engine::Ref<UIPanelBaseHandler> _panel;
};

void UIPanelBaseHandler::OpenPanel(Engine::Action onOpened, UIPanelBaseHandler* queuedUIPanelBaseHandler, bool skipAnimations)
{
    _queuedUIPanelBaseHandler = queuedUIPanelBaseHandler;
    StackPanel();
    Toasts::CancelToast();
    if (_fullScreenType != FullScreenType::None) AdsCaller::Get().CancelInvokedAutoAd();
    SetIsPanelActive(true);
    Owner()->SetActive(true);
    Owner()->MoveToFront();
    SetWithinReach(true);
    PlayOpenAnimations(std::move(onOpened), skipAnimations);
}

void UIPanelBaseHandler::ClosePanel(Engine::Action onClosed, bool disablePanel, bool skipAnimations)
{
    _isPanelActive = false;
    if (std::exchange(_interrupts, false)) Panels::InterruptionEnded();
    SetWithinReach(false);
    if (UIPanelBaseHandler* next = std::exchange(_queuedUIPanelBaseHandler, nullptr).Get()) next->OpenPanel();
    LeaveFullScreen(); // after the next panel has taken it, so that the HUD doesn't flash up between the two
    if (!Owner()->IsActive()) return onClosed(); // the closing animation would show it
    PlayCloseAnimations([self = Engine::Ref(this), onClosed = std::move(onClosed), disablePanel] {
        onClosed(); // may open the panel again
        if (disablePanel && self && !self->_isPanelActive) self->Owner()->SetActive(false); }, skipAnimations);
}

void UIPanelBaseHandler::Interrupt(Engine::Action onOpened)
{
    _interrupts = true;
    OpenPanel(std::move(onOpened));
}

void UIPanelBaseHandler::SetIsPanelActive(bool active)
{
    _isPanelActive = active;
    if (active) TakeFullScreen();
    else LeaveFullScreen();
}

void UIPanelBaseHandler::TakeFullScreen()
{
    if (_fullScreenType == FullScreenType::None) return;
    _storeBlock = Hands::Get().BlockInteraction();
    if (!_watch) _watch = Owner()->Add<Watch>(this);
    Panels::SetFullScreen(true, _fullScreenType);
}

void UIPanelBaseHandler::LeaveFullScreen()
{
    if (!HasFullScreen()) return;
    _storeBlock.End();
    Panels::LeaveFullScreen();
}

void UIPanelBaseHandler::StackPanel() { Panels::AddToPanelsStack(this); }
}
