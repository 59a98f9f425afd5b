/*
 * Applies remotely tuned rules and reports revenue, custom events and player attributes to the
 * tuning service. Start first applies a base, kept in the preferences or shipped with the game,
 * then contacts the service; once the attributes have been sent, the player's own rules are
 * requested and laid over the base. All JSON goes through InitializeSmartConfigs, whether it is
 * the base, an answer or a tester's text. Work that outlives an await holds a Ref to the service
 * and checks it afterwards, since the scene may have been reloaded.
 */
#include "game/kit/ads/SmartConfigService.h"
#include "engine/core/Content.h"
#include "engine/core/Numbers.h"
#include "engine/services/Services.h"
#include "engine/services/Settings.h"
#include "engine/storage/Files.h"
#include "game/foundation/prefs/AnalyticsPrefs.h"
#include "game/foundation/prefs/RemotePrefs.h"
#include "game/foundation/types/MonetizationExtensions.h"
#include "game/foundation/types/MonetizationSettings.h"
#include "game/kit/ads/EventsTracker.h"

namespace Marrowby
{
using Engine::EventData;
using Engine::Json;

namespace
{
constexpr double kBeforeAttributes = 6, kAfterAttributes = 4; // seconds for the attribution to arrive; for the service to take it in
constexpr float kRevenueEventInterval = 300, kRevenueStep = 10; // seconds
constexpr size_t kLoggedOfResponse = 1000;                      // characters

Json ParseConfigs(const std::string& text)
{
    // Valid JSON that isn't an object, such as [1], is refused too, so callers can look up members
    // at once and need to catch only JsonError.
    Json json = Engine::ParseJson(text, "smart configurations");
    if (!json.is_object()) throw Engine::JsonError("smart configurations: no record");
    return json;
}

EventData UserProperties()
{
    // A missing preference is sent as an empty value, which differs from an empty text.
    const auto text = [](const std::optional<std::string>& value) { return value ? Engine::EventValue(*value) : Engine::EventValue(); };
    // Divides the revenue below; before the first interstitial the average is sent as 0 instead of
    // dividing by zero.
    const int impressions = Prefs::GetAdImpressionsCount(AdType::Interstitial);
    return {{"userId", Prefs::UserId()},
            {"region", text(Prefs::UserCountryCode())},
            {"deviceMemory", Engine::Services::ThisDevice().memoryMegabytes / 1024},
            {"deviceType", std::string(Monetization::AndroidPlatform() ? "Android" : "iOS")},
            {"revenuePerInterstitial", impressions > 0 ? Prefs::GetCumulativeAdRev(AdType::Interstitial) / float(impressions) : 0.0f},
            {"accountAge", Engine::Truncate(double(Monetization::TimeSpanFromInstall().count()))},
            {"playtime", EventsTracker::Get().totalPlayTime},
            {"appOpens", EventsTracker::Get().sessionCount},
            {"uaTrackerToken", text(Prefs::UserUaChannelTrackerToken())},
            {"uaTrackerName", text(Prefs::UserUaChannelTrackerName())},
            {"uaNetwork", text(Prefs::UserUaChannelNetwork())},
            {"uaCampaign", text(Prefs::UserUaChannelCampaign())},
            {"uaAdgroup", text(Prefs::UserUaChannelAdgroup())},
            {"uaCreative", text(Prefs::UserUaChannelCreative())},
            {"uaClickLabel", text(Prefs::UserUaChannelClickLabel())},
            {"uaCostType", text(Prefs::UserUaChannelCostType())},
            {"uaCostAmount", text(Prefs::UserUaChannelCostAmount())},
            {"uaCostCurrency", text(Prefs::UserUaChannelCostCurrency())}};
}

Engine::Task<> KeepAttribution()
{
    const std::optional<Engine::Attribution> found = co_await Engine::Services::Events().GetAttribution();
    // The flag stays unset here, so the next call of SetUserUaChannel asks again.
    if (!found) co_return;
    Prefs::SetUserUaChannelTrackerToken(found->trackerToken);
    Prefs::SetUserUaChannelTrackerName(found->trackerName);
    Prefs::SetUserUaChannelNetwork(found->network);
    Prefs::SetUserUaChannelCampaign(found->campaign);
    Prefs::SetUserUaChannelAdgroup(found->adgroup);
    Prefs::SetUserUaChannelCreative(found->creative);
    Prefs::SetUserUaChannelClickLabel(found->clickLabel);
    Prefs::SetUserUaChannelCostType(found->costType);
    Prefs::SetUserUaChannelCostAmount(Engine::NumberText::Exact(found->costAmount));
    Prefs::SetUserUaChannelCostCurrency(found->costCurrency);
    // Set last, because SetUserUaChannel takes it to mean that the fields above are stored.
    Prefs::SetUserUaChannel(true);
}

void ShowDebugLine(const std::string& text)
{
    const MonetizationSettings& settings = *MonetizationSettings::Instance();
    const std::string line = fmt::format("{} {}", kSmartConfigTag, text);
    if (settings.showLogsOnDevice) Engine::Log::Info("{}", line);
    if (settings.showLogsOnAndroidToast) Monetization::ShowAndroidToast(line);
}

void DebugLogUserEvent(std::string_view type, const EventData& payload)
{
    ShowDebugLine(fmt::format("[Event Type: {}] [{}]", type, Engine::ToSingleString(payload)));
}

// Takes a copy, so that removing the id leaves the caller's attributes whole.
void DebugLogUserAttributes(EventData attributes)
{
    std::erase_if(attributes, [](const auto& attribute) { return attribute.first == "userId"; }); // logs are passed around
    ShowDebugLine(fmt::format("[{}]", Engine::ToSingleString(attributes)));
}
}

// The start

void SmartConfigService::Start()
{
    // The base comes first, so that rules are in force while the service is still being asked, or
    // if it never answers.
    InitializeDefault();
    GetServiceResponse(this);
}

void SmartConfigService::InitializeDefault()
{
    // An unset and an empty preference both lead to the shipped file; ForgetTestedConfig stores an
    // empty text for just that.
    _baseJson = Prefs::BaseJson().value_or("");
    if (_baseJson.empty()) _baseJson = Engine::ReadFile(Engine::ContentPath("smart_configs.json")).value_or("");
    if (_baseJson.empty()) return;
    // Raised below in either case: the catch replaces it when the base can't be used.
    std::string status = "Initialized configs from baseJson (fallback)";
    try
    {
        InitializeSmartConfigs(ParseConfigs(_baseJson));
        Engine::Log::Info("{} {}", kSmartConfigTag, status);
    }
    catch (const Engine::JsonError& e)
    {
        status = fmt::format("Failed to parse baseJson fallback: {}", e.what());
        Engine::Log::Warning("{} {}", kSmartConfigTag, status);
    }
    onStatusChanged.Raise(status);
}

// Static, with a Ref in place of `this`, so that it can still tell after the await whether the
// service exists.
Engine::Task<> SmartConfigService::GetServiceResponse(Engine::Ref<SmartConfigService> self)
{
    const Engine::Offers::Status status = co_await Engine::Services::Tuning().GetOffers();
    if (!self) co_return; // the scene was reloaded
    // On failure none of the steps below begins, and the rules from the base stay in force.
    if (status.code != 0)
    {
        Engine::Log::Warning("{} API failed to initialize: {}", kSmartConfigTag, status.error);
        co_return;
    }
    Engine::Log::Info("{} API is initialized", kSmartConfigTag);
    // This routine sets the flag that the request on the next line waits for; without it no
    // request would ever be sent.
    self->StartRoutine(self->TrackUserAttributes());
    self->RequestSmartConfig();
    self->StartBannerRevenueEventTimer();
}

Engine::Routine SmartConfigService::TrackUserAttributes()
{
    co_await Engine::Seconds(kBeforeAttributes);
    // Gathered only after the wait, so that an attribution stored in the meantime is included.
    const EventData attributes = UserProperties();
    Engine::Services::Tuning().ReplaceUserAttributes(attributes);
    DebugLogUserAttributes(attributes);
    co_await Engine::Seconds(kAfterAttributes);
    // Lets PostRequestSmartConfig go on. It is never cleared, so later requests don't wait.
    _userPropertiesLogged = true;
}

// Configurations

void SmartConfigService::RequestSmartConfig() { StartRoutine(PostRequestSmartConfig()); }

Engine::Routine SmartConfigService::PostRequestSmartConfig()
{
    co_await Engine::Until([this] { return _userPropertiesLogged; });
    Post(this);
}

Engine::Task<> SmartConfigService::Post(Engine::Ref<SmartConfigService> self)
{
    Engine::HttpRequest request{.url = Engine::Settings::Text("ConfigApiUrl"),
                                .headers = {{"x-api-key", Engine::Settings::Text("ApiKey")}, {"Content-Type", "application/json"}},
                                .body = fmt::format(R"({{"userId": {}}})", Engine::ToJsonText(Prefs::UserId()))};
    const Engine::HttpReply reply = co_await Engine::Services::Tuning().RequestConfigs(std::move(request));
    if (!self) co_return;
    if (reply.succeeded) co_return self->ApplyResponse(reply.text);
    Engine::Log::Error("Error: {}", reply.text);
    self->onStatusChanged.Raise("Error: " + reply.text);
}

void SmartConfigService::ApplyResponse(const std::string& body)
{
    // The log gets only the beginning, while listeners get the whole answer.
    Engine::Log::Info("Response: {}", body.substr(0, kLoggedOfResponse));
    onStatusChanged.Raise("Response: " + body);
    try { InitializeSmartConfigs(ParseConfigs(body)); }
    catch (const Engine::JsonError& e) { Engine::Log::Warning("{} Smart Config Response! :: {}", kSmartConfigTag, e.what()); }
}

/// Throws a JsonError at the first one that isn't a record. Those before it are in force then, but testers still see the previous list.
void SmartConfigService::InitializeSmartConfigs(const Json& configs)
{
    // Filled on the side and swapped in at the end, so that an exception leaves the previous list
    // intact.
    std::vector<std::unique_ptr<SmartConfig>> applied;
    for (const auto& [key, member, read] : _kinds)
    {
        // A kind needs its bit in the mask and its member in the JSON. With a mask of 5, which is
        // 1 + 4, only AdDisplayInterval and InterstitialAd are considered.
        if ((int32_t(key) & int32_t(smartConfigKeys)) == 0 || !configs.contains(member)) continue;
        if (const Json& json = configs[member]; !json.is_null())
        {
            std::unique_ptr<SmartConfig> config = read(json, member, Engine::Origin::Outside);
            config->SetKey(key);
            // A refused configuration has changed nothing in its feature and isn't listed, which
            // is how TestSmartConfigs notices the refusal.
            if (config->InitializeSettings()) applied.push_back(std::move(config));
            else Engine::Log::Warning("{} Config [{}] failed to set!", kSmartConfigTag, key);
        }
        // Raised for a null or refused member as well: it tells that the member was found, not
        // that it was applied.
        onConfigFound.Raise(key, configs[member]);
    }
    // Destroys the previous configurations. A kind that this JSON lacks drops off the list, though
    // its rule still holds.
    _smartConfigs = std::move(applied);
}

// The pointer is good only until the next JSON is applied, since the service owns the object and
// replaces the whole list.
const SmartConfig* SmartConfigService::GetSmartConfig(int index) const
{
    return index >= 0 && size_t(index) < _smartConfigs.size() ? _smartConfigs[size_t(index)].get() : nullptr;
}

std::optional<std::string> SmartConfigService::TestSmartConfigs(const std::string& keyToParse, const std::string& jsonString)
{
    try
    {
        // The text joins the whole base, so that the other members stay as they are and the result
        // can be stored as the new base.
        Json merged = _baseJson.empty() ? Json::object() : ParseConfigs(_baseJson);
        merged[keyToParse] = ParseConfigs(jsonString);
        // Otherwise a kind that is masked out would be skipped and then reported as making no
        // sense. The mask stays full afterwards.
        smartConfigKeys = kAllSmartConfigKeys;
        const auto kind = std::ranges::find(_kinds, keyToParse, &SmartConfigKind::member);
        // Read only for its exceptions: authored text is held to stricter rules than the outside
        // origin that InitializeSmartConfigs uses. The result is dropped.
        if (kind != _kinds.end()) kind->read(merged[keyToParse], keyToParse, Engine::Origin::Authored);
        InitializeSmartConfigs(merged);
        // Catches a member that no kind has, and values that InitializeSettings refused.
        if (kind == _kinds.end() || std::ranges::count(_smartConfigs, kind->key, &SmartConfig::Key) == 0)
            throw Engine::JsonError("its values make no sense");
        _baseJson = merged.dump(2);
        Prefs::SetBaseJson(_baseJson); // only now: a base that fails here would fail at every launch
        for (const auto& config : _smartConfigs) Engine::Log::Info("{}", config->LogSettings());
        // An empty optional means success.
        return {};
    }
    catch (const Engine::JsonError& e)
    {
        Engine::Log::Warning("{} {} is not applied: {}", kSmartConfigTag, keyToParse, e.what());
        return e.what();
    }
}

void SmartConfigService::ForgetTestedConfig(const std::string& member)
{
    const Json shipped = Engine::LoadContentJson("smart_configs.json");
    // With false as the last argument a broken text gives a discarded value instead of an
    // exception; that isn't an object, so the shipped base takes its place.
    Json base = Json::parse(_baseJson, nullptr, false);
    if (!base.is_object()) base = shipped;
    // A shipped member gets its shipped values back; one that came only from a test disappears.
    if (shipped.contains(member)) base[member] = shipped[member];
    else base.erase(member);
    _baseJson = base.dump(2);
    Prefs::SetBaseJson(base == shipped ? "" : _baseJson); // so that it follows what later versions ship
}

void SmartConfigService::TestSmartConfigAdsFrequency()
{
    // Takes the same way as a real answer. The interval is written as text, and the second member
    // shows that names no kind asks for are passed over.
    ApplyResponse(R"({"ad_display_interval": {"adInterval": "60"}, "unknown_member": {}})");
}

// Events

void SmartConfigService::TrackAdEvent(const std::string& placement, const std::string& type, const std::string& source,
                                      const std::string& currencyCode, double totalAmount)
{
    const EventData payload{
        {"placement", placement}, {"type", type}, {"source", source}, {"currencyCode", currencyCode}, {"totalAmount", totalAmount}};
    Engine::Services::Tuning().LogAdRevenue({placement, type, source, currencyCode, totalAmount}, payload);
    DebugLogUserEvent("SmartConfigAdRevenue", payload);
}

void SmartConfigService::TrackCustomEvent(std::string_view eventType, const EventData& payload)
{
    if (eventType.empty()) return;
    Engine::Services::Tuning().LogCustomEvent(eventType, payload);
    DebugLogUserEvent(eventType, payload);
}

void SmartConfigService::SetUserUaChannel()
{
    // The answer isn't awaited; until it is stored, each further call asks again.
    if (!Prefs::UserUaChannel()) KeepAttribution();
}

void SmartConfigService::StartBannerRevenueEventTimer()
{
    canLogBannerRevenueEvent = false;
    // Two countdowns at once would both write the same preference.
    _bannerCountdown.Stop();
    _bannerCountdown = StartRoutine(LogBannerRevenueEvent());
}

/// Goes on where the last launch left off.
Engine::Routine SmartConfigService::LogBannerRevenueEvent()
{
    // Nothing kept, or 0 after a finished countdown, means a full 300 seconds; larger values are
    // cut to that. A kept 25 goes on as 15, 5 and 0, in three steps.
    const float kept = Prefs::OffersBannerRevenueEventTimer();
    for (float left = kept > 0 ? std::min(kept, kRevenueEventInterval) : kRevenueEventInterval; left > 0;)
    {
        co_await Engine::RealSeconds(kRevenueStep);
        left = std::max(left - kRevenueStep, 0.0f);
        // Stored at each step, so closing the game loses no more than about ten seconds of the
        // countdown.
        Prefs::SetOffersBannerRevenueEventTimer(left);
    }
    canLogBannerRevenueEvent = true;
}
}
