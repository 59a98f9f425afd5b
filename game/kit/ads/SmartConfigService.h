#pragma once
#include "engine/core/Event.h"
#include "engine/services/Analytics.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/kit/ads/SmartConfig.h"
#include <span>

namespace Marrowby
{
/// The game's side of the service for offers and for rules that are tuned for each player.
///
/// It starts with `smart_configs.json` from the folder `content`; about ten seconds later it asks for this player's rules, at the address
/// "ConfigApiUrl" with the key "ApiKey" from the settings. A rule holds until another of its kind comes.
class SmartConfigService : public AbstractSingleton<SmartConfigService>
{
public:
    explicit SmartConfigService(std::span<const SmartConfigKind> kinds) : _kinds(kinds) {}

    void TrackAdEvent(const std::string& placement, const std::string& type, const std::string& source, const std::string& currencyCode,
                      double totalAmount);
    void TrackCustomEvent(std::string_view eventType, const Engine::EventData& payload = {}); ///< does nothing without a type
    void SetUserUaChannel(); ///< stores how the player found the game, once

    /// Banner earnings are summed up and reported every five minutes: when this is set, report them and start the timer.
    bool canLogBannerRevenueEvent = false;
    void StartBannerRevenueEventTimer();

    SmartConfigKeys smartConfigKeys = kAllSmartConfigKeys; ///< all others are ignored

    // For testers
    const SmartConfig* GetSmartConfig(int index) const; ///< of the JSON that was applied last, in the order of the keys; may be none
    void RequestSmartConfig();
    /// Replaces one member of the base, for later launches as well. A text that can't be read or makes no sense isn't kept; the answer then
    /// says what is wrong.
    std::optional<std::string> TestSmartConfigs(const std::string& keyToParse, const std::string& jsonString);
    void ForgetTestedConfig(const std::string& member); ///< the next launch begins with the shipped one
    void TestSmartConfigAdsFrequency();
    Engine::Event<const std::string&> onStatusChanged;
    Engine::Event<SmartConfigKeys, const Engine::Json&> onConfigFound; ///< with its member of the JSON

protected:
    void OnAwake() override {}
    void Start() override;

private:
    void InitializeDefault();
    static Engine::Task<> GetServiceResponse(Engine::Ref<SmartConfigService> self);
    Engine::Routine TrackUserAttributes();
    Engine::Routine PostRequestSmartConfig();
    static Engine::Task<> Post(Engine::Ref<SmartConfigService> self);
    void ApplyResponse(const std::string& body);
    void InitializeSmartConfigs(const Engine::Json& configs);
    Engine::Routine LogBannerRevenueEvent();

    const std::span<const SmartConfigKind> _kinds;
    std::string _baseJson;
    std::vector<std::unique_ptr<SmartConfig>> _smartConfigs;
    bool _userPropertiesLogged = false;
    Engine::RoutineHandle _bannerCountdown;
};
}
