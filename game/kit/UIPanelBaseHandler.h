#pragma once
#include "engine/core/Event.h"
#include "engine/ui/Call.h"
#include "game/foundation/types/FullScreenType.h"
#include "game/kit/UIPanelAnimatorBase.h"

namespace Marrowby
{
/// Base of nearly every panel over the store.
///
///     class TipPanel : public UIPanelBaseHandler
///     {
///     public:
///         TipPanel() : UIPanelBaseHandler(FullScreenType::ControlsUIDisable) {}   // else it hides the HUD as well
///         Engine::Node Layout();                       // engine/ui/Parts.h
///         void Show() { OpenPanel(); }
///         void Accept() { ClosePanel({this, &TipPanel::Pay}); }   // Pay() runs when it has closed
///     };
///     Engine::AddPanel<TipPanel>(canvas);              // it is switched off until it opens
///
/// It counts as open from the start of OpenPanel() to the start of ClosePanel(), and its buttons only work during that time. Whoever
/// overrides one of them calls the base and repeats the defaults.
///
/// It takes the full screen by itself and gives it back however it ends, even if it is switched off or destroyed. Until then the player
/// can't act on the store.
class UIPanelBaseHandler : public UIPanelAnimatorBase
{
public:
    /// What it hides while it is open; None: nothing.
    explicit UIPanelBaseHandler(FullScreenType fullScreenType = FullScreenType::AllUIDisable) : _fullScreenType(fullScreenType) {}

    /// `queuedUIPanelBaseHandler` opens as soon as this one begins to close.
    virtual void OpenPanel(Engine::Action onOpened = {}, UIPanelBaseHandler* queuedUIPanelBaseHandler = nullptr,
                           bool skipAnimations = false);
    /// `disablePanel` switches the object off at the end.
    virtual void ClosePanel(Engine::Action onClosed = {}, bool disablePanel = true, bool skipAnimations = false);

    void Interrupt(Engine::Action onOpened = {}); ///< opens it although nobody has asked for it: see Panels::MayInterrupt()

    bool IsPanelActive() const { return _isPanelActive; }
    void SetIsPanelActive(bool active);
    bool HasFullScreen() const { return bool(_storeBlock); }

    /// Makes the panel count among the open ones; opening it does so as well.
    void StackPanel();

    bool IgnoreActiveStatus = false; ///< never counts as open, so the store stays in reach

private:
    class Watch;
    void TakeFullScreen();
    void LeaveFullScreen();

    const FullScreenType _fullScreenType;
    bool _isPanelActive = false, _interrupts = false;
    Engine::Subscription _storeBlock; // while it has the full screen
    Engine::Ref<Engine::Component> _watch;
    Engine::Ref<UIPanelBaseHandler> _queuedUIPanelBaseHandler;
};
}
