#pragma once
#include "engine/ui/Panel.h"
#include "game/foundation/SceneRef.h"

namespace Marrowby
{
class AssistantView;
class ToastPanel;

/// A HUD element that stays above the head of the employee on whose object this sits.
/// Walls, nearer signs and the assistant hide it, and it gives way to what a tip jar says. The hint about the employee gives way to it.
class OverheadSign : public Engine::Component
{
public:
    void Put(Engine::Node sign); ///< once; hidden at first
    void Toggle(bool isShown);   ///< it grows or shrinks
    bool IsShown() const { return _isShown; }

protected:
    void LateUpdate() override;
    void OnDestroy() override;

private:
    bool IsBehindAWall() const;
    void KeepInView();
    bool CoversTips() const;
    void GiveWay();

    Engine::Ref<Engine::WorldPin> _pin;
    Engine::Ref<Engine::Widget> _sign;
    SceneRef<AssistantView> _assistant;
    SceneRef<ToastPanel> _toast;
    bool _isShown = false, _isCovered = false;
};
}
