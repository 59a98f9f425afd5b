/*
 * Answers questions about the device and the install, and formats text for advertising and
 * analytics logs and events. Two preferences carry state from one launch to the next: the install
 * date and a mark that the game has run before. Both are written by the first call that asks for
 * them. Log text passes through Write, which consults MonetizationSettings before anything is
 * shown.
 */
#include "game/foundation/types/MonetizationExtensions.h"
#include "engine/core/Dates.h"
#include "engine/core/Strings.h"
#include "engine/services/Services.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Time.h"
#include "game/foundation/types/MonetizationSettings.h"

namespace Marrowby
{
using Engine::Services::ThisDevice;

namespace
{
constexpr const char *kInstallDate = "InstallDate", *kLaunchedBefore = "ShowAppOpenAfterwards";
}

bool Monetization::InternetAvailable() { return ThisDevice().isNetworkReachable; }
bool Monetization::AndroidPlatform() { return ThisDevice().isAndroid; }
bool Monetization::IOSPlatform() { return !ThisDevice().isAndroid; }
bool Monetization::InEditor() { return ThisDevice().isEditor; }
// Works in whole tenths, adding 1023 so that the division rounds up: 3900 MB gives 40023 / 1024 =
// 39, so 3.9.
float Monetization::RamSize() { return float((ThisDevice().memoryMegabytes * 10 + 1023) / 1024) / 10; }

bool Monetization::ShowAppOpenAfterwards()
{
    // Only the key's presence counts, not its value.
    if (Engine::Preferences::Has(kLaunchedBefore)) return true;
    Engine::Preferences::SetInt(kLaunchedBefore, 1);
    return false;
}

std::string Monetization::InstallDateTimeStr()
{
    if (!Engine::Preferences::Has(kInstallDate)) Engine::Preferences::SetText(kInstallDate, CurrentDateTimeString());
    return Engine::Preferences::GetText(kInstallDate);
}

std::string Monetization::CurrentDateTimeString() { return Engine::UtcText(Engine::Time::Utc()); }

std::chrono::seconds Monetization::TimeSpanFromInstall()
{
    // The first call stores the present time, so the span starts at about zero. A stored date that
    // can't be parsed also gives zero, and a clock set back gives a negative span.
    const auto installed = Engine::ParseUtc(InstallDateTimeStr());
    return installed ? std::chrono::duration_cast<std::chrono::seconds>(Engine::Time::Utc() - *installed) : std::chrono::seconds(0);
}

std::string Monetization::GetDirectTestID(AdType type)
{
    switch (type)
    {
    case AdType::Banner: case AdType::Mrec: return "test-banner";
    case AdType::Interstitial: case AdType::Rewarded: case AdType::AppOpen: case AdType::NativeAd:
        // Derived from the enum's name: AppOpen becomes "test-appOpen". Renaming a value changes
        // its unit.
        return "test-" + FirstLetterSmall(std::string(Engine::NameOf(type)));
    case AdType::CollapsableBanner: case AdType::TabBanner: case AdType::Undefined: return {};
    }
    return {};
}

void Monetization::Write(Engine::LogLevel level, std::string_view text)
{
    const MonetizationSettings& settings = *MonetizationSettings::Instance();
    // This switch silences every level, errors included.
    if (!settings.showMonetizationLogs) return;
    const bool isDebug = level == Engine::LogLevel::Info;
    Engine::Log::Write(level, isDebug ? fmt::format("VT_Extension: DebugLog: {}", text) : std::string(text));
    // Only Info text reaches the toast, without the prefix. The toast's own logging stays off, or
    // the line would be logged twice.
    if (isDebug && settings.showLogsOnToast) ShowAndroidToast(std::string(text));
}

void Monetization::ShowAndroidToast(const std::string& message, bool logOnDebug)
{
    if (logOnDebug) Engine::Log::Info("{}", message);
    ThisDevice().ShowToast(message);
}

void Monetization::UpdateAttributionConsentOptions(const std::string& isEurArea, char isAdsPersonalized, char isAdUserData)
{
    // Any character other than '1' counts as a refusal.
    const auto flag = [](char agreed) { return std::string(agreed == '1' ? "1" : "0"); };
    Engine::Services::Events().LogEvent(Engine::NameOf(SDKType::Attribution), "sharing_options",
        {{"eea", isEurArea}, {"ad_personalization", flag(isAdsPersonalized)}, {"ad_user_data", flag(isAdUserData)}});
}

std::string Monetization::FirstLetterSmall(const std::string& input)
{
    return Engine::LowerCase(input.substr(0, 1)) + input.substr(1);
}

std::string Monetization::FirstLetterCapital(std::string input)
{
    const char first = input.front();
    // Only a to z change; any other first character stays as it is.
    if (first >= 'a' && first <= 'z') input.front() = char(first - 'a' + 'A');
    return input;
}

std::string Monetization::DictionaryToString(const Engine::EventData& dictionary)
{
    std::string text;
    // The separator depends on the text so far, so none precedes the first entry. An empty
    // dictionary gives "{}".
    for (const auto& entry : dictionary) text += (text.empty() ? "" : ", ") + entry.first + " : " + Engine::ValueText(entry.second);
    return "{" + text + "}";
}
}
