/*
 * Slides the second icon row up or down and sends the assistant the other way. Swaps asked for
 * before the tutorial is complete are dropped, not kept for later.
 */
#include "game/kit/GameplayPanelHandler.h"
#include "engine/tween/Tween.h"
#include "game/kit/HUDButtonHolder.h"
#include "game/kit/tutorial/AlertSystem.h"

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
    // Set before the slide ends, so AreIconsUp tells where the row is heading.
    _areIconsUp = Up;
    const HUDButtonHolder& icons = *HUDButtonHolder::Instance();
    Tween::Offset(icons.gridHorizontalHolder2.Get(), Axis::Y, Up ? icons.UpperRow() : icons.LowerRow(), duration, {.ease = Ease::OutCubic});
    AlertSystem::Get().MoveAssistant(!Up);
}
}
