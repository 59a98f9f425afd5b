#pragma once
#include "engine/services/Analytics.h"
#include "game/foundation/types/AnalyticsTypes.h"
#include <chrono>

namespace Marrowby
{
/// Small helpers for advertising and analytics: `Monetization::InternetAvailable()`.
namespace Monetization
{
bool InternetAvailable(); ///< false only if the device knows that there is no network
bool AndroidPlatform();
bool IOSPlatform();
bool InEditor();
float RamSize(); ///< GB, rounded up to a tenth

/// False once, at the first call of the first launch.
bool ShowAppOpenAfterwards();
std::string InstallDateTimeStr(); ///< of the first call, which is stored
std::string CurrentDateTimeString();
std::chrono::seconds TimeSpanFromInstall();

/// The unit that the direct network offers for testing; empty for formats without one.
std::string GetDirectTestID(AdType type);

void Write(Engine::LogLevel level, std::string_view text);
/// Logs only if the settings ask for it.
template <class... A> void LogDebug(fmt::format_string<A...> text, A&&... values)
{
    Write(Engine::LogLevel::Info, fmt::format(text, std::forward<A>(values)...));
}
void ShowAndroidToast(const std::string& message, bool logOnDebug = false);

/// What the player agreed to, for the attribution service: '1' is yes.
void UpdateAttributionConsentOptions(const std::string& isEurArea, char isAdsPersonalized, char isAdUserData);

std::string FirstLetterSmall(const std::string& input); ///< "AppUnpause" becomes "appUnpause"
std::string FirstLetterCapital(std::string input);
std::string DictionaryToString(const Engine::EventData& dictionary); ///< "{level : 3, type : banner}"
template <Engine::NamedEnum E> int EnumIndex(E value) ///< position among the declared values; -1 if it isn't one
{
    const std::vector<E>& values = Engine::ValuesOf<E>();
    const auto found = std::ranges::find(values, value);
    return found == values.end() ? -1 : int(found - values.begin());
}
}
}
