#pragma once
#include "engine/services/Analytics.h"
#include "engine/services/Http.h"
#include <optional>

namespace Engine
{
/// Learns what a player does, and answers with offers and rules that are tuned for that player.
class Offers
{
public:
    struct Status
    {
        int code = 0; ///< 0: success
        std::string error;
    };
    struct AdRevenue
    {
        std::string placement, type, source, currencyCode;
        double totalAmount = 0;
    };

    virtual ~Offers() = default;
    virtual Task<Status> GetOffers() = 0;
    virtual void ReplaceUserAttributes(const EventData& attributes) = 0;
    virtual void LogAdRevenue(const AdRevenue& revenue, const EventData& payload) = 0;
    virtual void LogCustomEvent(std::string_view type, const EventData& payload) = 0;
    virtual Task<HttpReply> RequestConfigs(HttpRequest request) = 0;
};

/// Writes what it is told among the events of analytics. A request without an address stays on this machine: it is answered with the
/// member "smartConfigs" of `remote.json` in the folder `content`.
class LocalOffers : public Offers
{
public:
    explicit LocalOffers(Analytics& events) : _events(events) {}

    Script script, requestScript;       ///< of the offers; of the configurations
    std::optional<std::string> configs; ///< answers every request, in place of the file or the address
    std::vector<HttpRequest> requests;

    Task<Status> GetOffers() override;
    void ReplaceUserAttributes(const EventData& attributes) override;
    void LogAdRevenue(const AdRevenue& revenue, const EventData& payload) override;
    void LogCustomEvent(std::string_view type, const EventData& payload) override;
    Task<HttpReply> RequestConfigs(HttpRequest request) override;

private:
    Analytics& _events;
};
}
