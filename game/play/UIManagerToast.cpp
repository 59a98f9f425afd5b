/*
 * Marks a toast panel found in the world as positive before passing the button's release on to
 * InteractionSystem, and forwards the tap sound.
 */
#include "game/kit/SoundManager.h"
#include "game/kit/ToastPanel.h"
#include "game/play/UIManager.h"
#include "game/play/hands/InteractionSystem.h"

namespace Marrowby
{
void UIManager::OnActionButtonUp(float timer)
{
    if (ToastPanel* toast = Engine::World::Current().Find<ToastPanel>(true)) toast->lastWasPositive = true;
    InteractionSystem::Get().ActionClickedUp(timer);
}

void UIManager::PlayTapSound() { SoundManager::Get().PlayTapSound(); }
}
