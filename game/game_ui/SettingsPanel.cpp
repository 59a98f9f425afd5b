#include "game/game_ui/SettingsPanel.h"
#include "engine/storage/Preferences.h"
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
    hapticsEnabled = Engine::Preferences::GetInt("HapticsEnabled", 1) == 1;
    SoundManager* sounds = SoundManager::Instance();
    if (!sounds) return;
    sounds->SetSfxVolume(Engine::Preferences::GetFloat("SoundVolLevel", 0.75f));
    sounds->SetMusicSoundsVolume(Engine::Preferences::GetFloat("MusicVolLevel", 0.5f));
}
}
