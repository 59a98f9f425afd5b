/*
 * Slides the HUD's two rows of icons past each other and has the assistant move along with them.
 */
#include "game/game_ui/GameplayPanelHandler.h"
#include "engine/tween/Tween.h"
#include "game/game_ui/HUDButtonHolder.h"
#include "game/tutorial_tasks/AlertSystem.h"

namespace Marrowby
{
using namespace Engine;

void GameplayPanelHandler::SwapTransformsWRTY(bool Up)
{
    constexpr float kSeconds = 0.3f;
    if (AlertSystem::Get().IsAllStepCompleted_FTUE()) StartSmoothSwapAnimation(kSeconds, Up);
}

void GameplayPanelHandler::StartSmoothSwapAnimation(float duration, bool Up)
{
    const HUDButtonHolder* rows = HUDButtonHolder::Instance();
    const TweenSettings settings{.ease = Ease::OutCubic};
    // The two always get opposite targets: with `Up` the first row goes to -340 and the second to
    // -160.
    Tween::Offset(rows->gridHorizontalHolder1.Get(), Axis::Y, Up ? kLowerRow : kUpperRow, duration, settings);
    Tween::Offset(rows->gridHorizontalHolder2.Get(), Axis::Y, Up ? kUpperRow : kLowerRow, duration, settings);
    AlertSystem::Get().MoveAssistant(!Up);
}
}
