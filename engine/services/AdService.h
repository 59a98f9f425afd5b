#pragma once
#include "engine/core/Enum.h"
#include "engine/core/Event.h"
#include "engine/services/Answer.h"
#include <string>

namespace Engine
{
enum class AdFormat : uint8_t
{
    Banner, Rectangle,     ///< lie over a part of the game
    Interstitial, Rewarded ///< cover all of it; a rewarded one tells whether it was watched
};

/// Where a small one lies on the screen.
ENGINE_ENUM(AdPosition, Top, Bottom, TopLeft, TopRight, BottomLeft, BottomRight, Center);

/// What happened to an advertisement.
struct AdReport
{
    enum class What : uint8_t
    {
        Loaded, NotLoaded,
        Earned,  ///< a rewarded one was watched; it may still be open
        Closed,
        NotShown ///< in place of closing: it couldn't open
    };
    What what;
    AdFormat format;
    std::string unit;
};

/// A network that sells advertisements. Each unit, an identifier that the network gave out, holds one of them at a time: load it, show
/// it, then load the next. One that covers the game pauses the application meanwhile.
class AdService
{
public:
    virtual ~AdService() = default;

    virtual Task<bool> Start() = 0;
    virtual void Load(AdFormat format, const std::string& unit, AdPosition position = AdPosition::Bottom) = 0;
    virtual bool IsReady(const std::string& unit) const = 0;
    virtual void Show(const std::string& unit) = 0; ///< a small one that is still loading appears then
    virtual void Hide(const std::string& unit) = 0; ///< a small one
    /// On the main thread and never inside one of the calls above, wherever the network tells it.
    Event<const AdReport&> onReport;

protected:
    void Report(AdReport report)
    {
        MainThread::Post([this, report = std::move(report)] { onReport.Raise(report); });
    }
};
}
