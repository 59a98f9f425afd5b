#pragma once
#include "engine/core/Event.h"
#include "engine/core/Ref.h"
#include "game/foundation/types/FullScreenType.h"
#include <optional>
#include <vector>

namespace Engine
{
class Canvas;
}

namespace Marrowby
{
class UIPanelBaseHandler;

/// Which panels are open, and what they cover.
struct Panels
{
    /// A request to uncover the store is ignored while a panel is open, unless its type is None.
    static void SetFullScreen(bool isVisible, FullScreenType type);
    /// Uncovers it unless a panel still has the full screen. Panels that hide nothing, like the build panel, don't prevent it.
    static void LeaveFullScreen();
    static bool FullScreenVisible() { return _fullScreenVisible; }
    static FullScreenType FullScreenMode() { return _fullScreenType; }
    static bool IsAnyPanelActive();
    static bool IsPlayerFree(); ///< no panel is open, and nobody is served at a till

    // Panels that open by themselves, and advertisements that nobody has asked for, mustn't pile up or disturb a busy player.
    static bool MayInterrupt();   ///< such a panel may open now, by Interrupt(); in the evening it needn't wait for the minute
    static bool IsLeftInPeace();  ///< the last of them ended at least a minute ago
    static bool IsMorning();      ///< the store hasn't been opened yet: the time for panels that can wait
    static void InterruptionEnded();
    static void AddToPanelsStack(UIPanelBaseHandler* panel);
    static void GetAutoPanelBaseRefs(); ///< adds every panel of the scene, and forgets those of the last one
    static void KeepBannerOffWhatIsPressed(); ///< hides it while a panel has the full screen, and at a till, where it would cover the coins

    static inline Engine::Event<bool, FullScreenType> PanelOverlaysStatusChange;
    static inline Engine::Ref<Engine::Canvas> mainCanvas; ///< of the panels
    static inline bool hasSettingsOpened = false;

private:
    static inline std::vector<Engine::Ref<UIPanelBaseHandler>> _uiPanelsStack;
    static inline std::optional<double> _interruptedAt; // game time; none: not since the game started
    static inline bool _fullScreenVisible = false;
    static inline FullScreenType _fullScreenType = FullScreenType::None;
};
}
