#include "game/game_ui/SettingsPanel.h"
#include "game/foundation/Prefs.h"
#include "game/game_ui/SoundManager.h"

namespace Marrowby
{
void SettingsPanel::Start()
{
    constexpr double kSettle = 0.2; // seconds until those who take the values have started
    Delay("SetSavedValues", kSettle, [this] { SetSavedValues(); });
}

void SettingsPanel::SetSavedValues()
{
    hapticsEnabled = Prefs::HapticsEnabled();
    SoundManager* sounds = SoundManager::Instance();
    if (!sounds) return;
    sounds->SetSfxVolume(Prefs::SoundVolLevel());
    sounds->SetMusicSoundsVolume(Prefs::MusicVolLevel());
}
}
