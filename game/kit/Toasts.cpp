/*
 * Passes messages from anywhere in the game to the scene's ToastPanel and ItemInfoPanel, and does
 * nothing if the panel is absent. A toast gets its text first and is then popped in, which also
 * starts the timer that hides it. What must be remembered between calls lives on the ToastPanel:
 * whether the last toast was positive, and whether the current one holds off hints.
 */
#include "game/kit/Toasts.h"
#include "game/economy/Item.h"
#include "game/economy/ShopData.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/ItemInfoPanel.h"
#include "game/kit/Panels.h"
#include "game/kit/SoundManager.h"
#include "game/kit/ToastPanel.h"

namespace Marrowby
{
namespace
{
// Names the pending hide on the panel, so that a later call can cancel it.
constexpr const char* kGo = "PopOutToastMsg";

/// Calls it on the scene's instance, if there is one: tests may have no interface.
template <class T, class F> void On(F&& call)
{
    if (T* panel = Engine::World::Current().Find<T>(true)) call(*panel);
}
}

void Toasts::ShowToast(LocalizationType type, bool isPositive)
{
    SetToastText(type);
    PopInToastMsg(isPositive);
}

void Toasts::ShowWarning(LocalizationType type)
{
    ShowToast(type, false);
    // Set after ShowToast(), because popping in clears the flag.
    On<ToastPanel>([](ToastPanel& toast) { toast.outlastsAim = true; });
}

void Toasts::ShowNews(LocalizationType type)
{
    ShowToast(type, true);
    On<ToastPanel>([](ToastPanel& toast) { toast.outlastsAim = true; });
}

void Toasts::ShowHint(LocalizationType type)
{
    // A warning or news still on show keeps its place, and so does a full-screen panel. The hint
    // is dropped, not queued.
    On<ToastPanel>([type](ToastPanel& toast) { if (!toast.outlastsAim && !Panels::FullScreenVisible()) ShowToast(type, true); });
}

void Toasts::HideHint()
{
    // Losing the aim takes away ordinary toasts too, but not a warning or news.
    On<ToastPanel>([](ToastPanel& toast) { if (!toast.outlastsAim) PopOutToastMsg(); });
}

void Toasts::SetToastText(LocalizationType type)
{
    // The enumerator's name serves as the term, so renaming one means renaming its text as well.
    On<ToastPanel>([type](ToastPanel& toast) { toast.ToastText->SetTerm(Engine::NameOf(type)); });
}

void Toasts::SetToastParameter(std::string_view name, std::string_view term)
{
    On<ToastPanel>([&](ToastPanel& toast) { toast.ToastText->SetParameterTerm(name, term); });
}

void Toasts::PopInToastMsg(bool isPositive)
{
    On<ToastPanel>([isPositive](ToastPanel& toast) {
        // Several refusals in a row are heard only once.
        if (!isPositive && toast.lastWasPositive) SoundManager::Get().PlaySound(SoundType::Prompt_Negative, hapticForce::Medium);
        // Stored after the check above, which needs the previous value. Hiding leaves it alone; a
        // positive toast makes the next refusal audible again.
        toast.lastWasPositive = isPositive;
        toast.outlastsAim = false;
        toast.Show(isPositive);
        // Restarts the countdown: a toast at 0 s followed by another at 2 s goes at 5 s, not at 3
        // s.
        toast.CancelDelayed(kGo);
        toast.Delay(kGo, 3, &Toasts::PopOutToastMsg); });
}

void Toasts::PopOutToastMsg()
{
    On<ToastPanel>([](ToastPanel& toast) {
        // Lets hints through again once a warning or news has gone.
        toast.outlastsAim = false;
        toast.Hide(); });
}

void Toasts::CancelToast()
{
    // PopOutToastMsg() alone leaves the countdown running, so it is cancelled here first.
    On<ToastPanel>([](ToastPanel& toast) { toast.CancelDelayed(kGo); });
    PopOutToastMsg();
}

void Toasts::ShowItemInBoxText(const Item& item, int count) { ShowItemInBoxText(item.name, item.icon, count); }
void Toasts::ShowMiscellaneousInBoxText(const Battery& battery, int count) { ShowItemInBoxText(battery.name, battery.icon, count); }
void Toasts::ShowFilmInBoxText(const Film& film, int count) { ShowItemInBoxText(film.name, film.icon, count); }

void Toasts::ShowItemInBoxText(const std::string& name, const std::string& picture, int count)
{
    On<ItemInfoPanel>([&](ItemInfoPanel& info) { info.Show(name, picture, count); });
}

void Toasts::ShowItemInBoxText(const std::string& name)
{
    On<ItemInfoPanel>([&](ItemInfoPanel& info) { info.ShowContent(name); });
}

void Toasts::HideIteminBoxText() { On<ItemInfoPanel>([](ItemInfoPanel& info) { info.Hide(); }); }
}
