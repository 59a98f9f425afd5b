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
    bool opens = true;
    int opened = 0; ///< that covered the game
};

/// A network that invents its advertisements.
class LocalAds : public AdService
{
public:
    explicit LocalAds(AdScript& script) : _script(script) {}

    Task<bool> Start() override;
    void Load(AdFormat format, const std::string& unit, AdPosition position) override;
    bool IsReady(const std::string& unit) const override;
    void Show(const std::string& unit) override;
    void Hide(const std::string& unit) override;

private:
    struct Unit
    {
        AdFormat format{};
        AdPosition position{};
        bool isReady = false, isShown = false;
        Ref<Canvas> banner;
    };

    void ShowBanner(Unit& unit);
    void Open(AdFormat format, const std::string& unit);

    AdScript& _script;
    std::map<std::string, Unit> _units;
};
}
