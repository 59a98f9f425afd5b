#pragma once
#include "engine/services/AdService.h"
#include "engine/ui/Canvas.h"
#include <map>
#include <set>

namespace Engine
{
/// How the invented advertisements behave. Left alone, one that covers the game is shown to the player, who closes it.
///
///     LocalServices::Current().ads.closedAfter = 2;      // in a test: nobody watches to the end
struct AdScript
{
    Script network;                    ///< how starting and loading go
    std::set<std::string> emptyUnits;  ///< have nothing to show
    double length = 5;                 ///< seconds to watch
    std::optional<double> closedAfter; ///< seconds; then nothing is shown and the game is only covered for that time
    bool hasAppOpens = false;          ///< they come unasked at each start, and few tests expect one
    bool opens = true;
    int opened = 0; ///< how many have covered the game
};

/// A network that invents its advertisements.
class LocalAds : public AdService
{
public:
    explicit LocalAds(AdScript& script) : _script(script) {}

    Task<bool> Start(Setup setup) override;
    void Load(AdFormat format, const std::string& unit, const AdPlace& place) override;
    void Show(AdFormat format, const std::string& unit) override;
    void Hide(AdFormat format, const std::string& unit) override;

private:
    struct Unit
    {
        AdPlace place;
        bool isReady = false, isShown = false;
        Ref<Canvas> banner;
    };

    void ShowBanner(AdFormat format, const std::string& unit);
    void Pay(AdFormat format, const std::string& unit);
    void Open(AdFormat format, const std::string& unit);

    AdScript& _script;
    std::map<std::pair<AdFormat, std::string>, Unit> _units;
};
}
