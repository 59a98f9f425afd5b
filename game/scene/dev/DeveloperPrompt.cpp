/*
 * Counts taps on an invisible button and shows a password card when enough of them follow each
 * other quickly. A matching password closes the settings and the card, then calls the operation
 * given to the constructor.
 */
#include "game/scene/dev/DeveloperPrompt.h"
#include "engine/services/Settings.h"
#include "engine/time/Time.h"
#include "game/play/SettingsPanel.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
std::string DeveloperPassword() { return Settings::Text("developerPassword"); }
}

Node DeveloperPrompt::Layout()
{
    auto hiddenArea = std::make_unique<Button>(Action(this, &DeveloperPrompt::EnableCheatPanel));
    hiddenArea->name = "Clock";
    hiddenArea->SetCatchesTouches(true);
    hiddenArea->SetArrangement({.width = 420, .height = 80});
    return Overlay{.width = kFill, .height = kFill}(
        At{kTop}(std::move(hiddenArea)),
        Overlay{.shown = false, .as = &_cheatPanel}(
            Card{.title = "Developers", .icon = "🛠️", .close = {this, &DeveloperPrompt::CloseCheatPanel}, .width = 760}(
                Entry{.hint = "Password", .name = "Password", .as = &_passwordInputField},
                PushButton{.term = "OpenTools", .press = {this, &DeveloperPrompt::CheckCheatPassword}})));
}

bool DeveloperPrompt::IsOffered() { return !DeveloperPassword().empty(); }

void DeveloperPrompt::EnableCheatPanel()
{
    constexpr double clickDelayDur = 1; // seconds
    constexpr int kClicks = 10;         // after the first
    // The first tap counts 0, and each one less than a second after the last adds 1, so the
    // eleventh reaches 10. A longer pause makes the next tap a first one again.
    _clickCount = Time::Now() - _lastClickTime < clickDelayDur ? _clickCount + 1 : 0;
    _lastClickTime = Time::Now();
    if (_clickCount < kClicks) return;
    // Without this the twelfth quick tap would count 11 and open the card once more.
    _clickCount = 0;
    _cheatPanel->SetActive(true);
    Log::Info("Action performed!");
}

void DeveloperPrompt::CheckCheatPassword()
{
    // A wrong password leaves the card open with the text still in it.
    if (_passwordInputField->Value() != DeveloperPassword()) return;
    SettingsPanel::Instance()->ClosePanel();
    _passwordInputField->SetValue("");
    CloseCheatPanel();
    _openTools();
}

void DeveloperPrompt::CloseCheatPanel() { _cheatPanel->SetActive(false); }
}
