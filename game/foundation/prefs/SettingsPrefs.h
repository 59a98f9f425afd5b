#pragma once
#include "game/foundation/Prefs.h"

namespace Marrowby
{
enum class DeviceTier : int32_t;
enum class LanguageType : int32_t;
enum class SocialMediaType : int32_t;
}

/// What the player set, and the state of the program.
namespace Marrowby::Prefs
{
float SoundVolLevel(); ///< these three: 0 to 1
void SetSoundVolLevel(float value);
float MusicVolLevel();
void SetMusicVolLevel(float value);
float CamSensitivityLevel();
void SetCamSensitivityLevel(float value);
PREF(bool, HapticsEnabled, true)
PREF(bool, ShadowsEnabled, false)
PREF(int, ResolutionLevel, 2)
PREF(int, FPS_LimitLevel, 1)
PREF(bool, FullScreen, false)
LanguageType SelectedLanguage();
void SetSelectedLanguage(LanguageType value);
Marrowby::DeviceTier DeviceTier(); ///< high if it was never judged
void SetDeviceTier(Marrowby::DeviceTier value);
bool IsFollowingOnSocialMedia(SocialMediaType socialMediaType);
void FollowOnSocialMedia(SocialMediaType socialMediaType, bool follow);
std::string SocialMediaLink(SocialMediaType socialMediaType); ///< from the settings file
PREF(bool, UserRatedUs, false)
PREF_AS("VERSION", std::string, ApplicationVersion, "0") ///< the version that ran last
PREF(std::string, ChangeLogVersion, "0") ///< the version whose news was shown last
}
