/*
 * Shows short messages in one shared toast, which hides itself after three seconds. Hints use the
 * same toast as warnings and news but give way to them: _toastOutlastsAim marks a message that a
 * hint may neither replace nor hide.
 */
#include "game/game_ui/SoundManager.h"
#include "game/game_ui/ToastPanel.h"
#include "game/game_ui/UIManager.h"
#include "game/player/InteractionSystem.h"

namespace Marrowby
{
void UIManager::ShowToast(LocalizationType type, bool isPositive)
{
    SetToastText(type);
    PopInToastMsg(isPositive);
}

void UIManager::ShowWarning(LocalizationType type)
{
    ShowToast(type, false);
    // Must follow ShowToast, because PopInToastMsg clears this flag.
    _toastOutlastsAim = true;
}

void UIManager::ShowNews(LocalizationType type)
{
    ShowToast(type, true);
    _toastOutlastsAim = true;
}

void UIManager::ShowHint(LocalizationType type)
{
    // Hints are also held back during full screen.
    if (!_toastOutlastsAim && !FullScreenVisible()) ShowToast(type, true);
}

void UIManager::HideHint()
{
    if (!_toastOutlastsAim) PopOutToastMsg();
}

void UIManager::SetToastText(LocalizationType type)
{
    if (_toast) _toast->ToastText->SetTerm(Engine::NameOf(type));
}

void UIManager::SetToastParameter(std::string_view name, std::string_view term)
{
    if (_toast) _toast->ToastText->SetParameterTerm(name, term);
}

void UIManager::PopInToastMsg(bool isPositive)
{
    // One refusal after another is heard once.
    if (!isPositive && _lastPromptWasPositive) SoundManager::Get().PlaySound(SoundType::Prompt_Negative, hapticForce::Medium);
    _lastPromptWasPositive = isPositive;
    _toastOutlastsAim = false;
    if (_toast) _toast->Show(isPositive);
    // Drops the timer of the message before. Otherwise a toast shown at second 0 and another at
    // second 2 would both vanish at second 3, not at 5.
    CancelDelayed("PopOutToastMsg");
    Delay("PopOutToastMsg", 3, [this] { PopOutToastMsg(); });
}

void UIManager::PopOutToastMsg()
{
    _toastOutlastsAim = false;
    if (_toast) _toast->Hide();
}

void UIManager::CancelToast()
{
    CancelDelayed("PopOutToastMsg");
    PopOutToastMsg();
}

void UIManager::OnActionButtonUp(float timer)
{
    // Letting go of the button ends a run of refusals, so the next one is heard again.
    _lastPromptWasPositive = true;
    InteractionSystem::Get().ActionClickedUp(timer);
}

void UIManager::PlayTapSound() { SoundManager::Get().PlaySound(SoundType::Tap, hapticForce::Light); }
}
