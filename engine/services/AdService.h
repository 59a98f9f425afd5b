#pragma once
#include "engine/core/Enum.h"
#include "engine/core/Event.h"
#include "engine/services/Answer.h"
#include <glm/vec2.hpp>
#include <string>

namespace Engine
{
enum class AdFormat : uint8_t
{
    Banner, Rectangle,      ///< lie over a part of the game
    Interstitial, Rewarded, ///< cover all of it; a rewarded one tells whether it was watched
    AppOpen                 ///< the same, but short: for a player who comes back
};

/// Where a small one lies on the screen.
ENGINE_ENUM(AdPosition, Top, Bottom, TopLeft, TopRight, BottomLeft, BottomRight, Center);

/// How a small one is shown.
struct AdPlace
{
    AdPosition position = AdPosition::Bottom;
    std::optional<glm::vec2> point = {}; ///< in place of the position: its upper left corner, in points from that of the screen
    bool isFullWidth = false;
    bool isCollapsible = false; ///< a banner that is large at first

    static float PixelsPerPoint();
};

/// What a network pays for showing one.
struct AdRevenue
{
    double amount = 0;
    std::string currency;
    std::string network, format; ///< the network that served it, and what that calls the format
};

/// What happened to an advertisement.
struct AdReport
{
    enum class What : uint8_t
    {
        Loaded, NotLoaded,
        Earned,  ///< a rewarded one was watched; it may still be open
        Paid,
        Closed,
        NotShown ///< in place of closing: it couldn't open
    };
    What what;
    AdFormat format;
    std::string unit;
    AdRevenue revenue = {}; ///< when it was paid
};

/// A network that sells advertisements. Each unit, an identifier that the network gave out, holds one of them at a time: load it, show
/// it, then load the next. One that covers the game pauses the application meanwhile.
class AdService
{
public:
    virtual ~AdService() = default;

    struct Setup { std::string key; std::vector<std::string> testDevices; }; ///< never logged
    virtual Task<bool> Start(Setup setup) = 0;
    virtual void Load(AdFormat format, const std::string& unit, const AdPlace& place = {}) = 0;
    virtual void Show(AdFormat format, const std::string& unit) = 0; ///< a small one that is still loading appears once it is loaded
    virtual void Hide(AdFormat format, const std::string& unit) = 0; ///< a small one
    /// Raised on the main thread and never inside one of the calls above, wherever the network reports from.
    Event<const AdReport&> onReport;

protected:
    void Report(AdReport report)
    {
        MainThread::Post([this, report = std::move(report)] { onReport.Raise(report); });
    }
};
}
