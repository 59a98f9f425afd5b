/*
 * Answers for a service of offers by script, and passes what it is told about the player to
 * analytics under a single taker. RequestConfigs alone may leave the machine: it picks between a
 * real HttpPost, a scripted failure, a given text and the shipped file.
 */
#include "engine/services/Offers.h"
#include "engine/storage/Json.h"

namespace Engine
{
namespace
{
constexpr const char* kOffersTaker = "Offers";
constexpr const char* kOutOfReach = "The service can't be reached";

// A file without "smartConfigs" still succeeds, with the text "{}". Exceptions end here and become
// a failed reply that carries their message.
HttpReply ShippedConfigs()
{
    try { return {true, LoadContentJson("remote.json").value("smartConfigs", Json::object()).dump()}; }
    catch (const std::exception& e) { return {false, e.what()}; }
}
}

Task<Offers::Status> LocalOffers::GetOffers()
{
    return Answer<Status>(script, [works = script.works] { return works ? Status{} : Status{1, kOutOfReach}; });
}

void LocalOffers::ReplaceUserAttributes(const EventData& attributes) { _events.LogEvent(kOffersTaker, "attributes", attributes); }
// Only the payload is written down; the revenue record itself is not.
void LocalOffers::LogAdRevenue(const AdRevenue&, const EventData& payload) { _events.LogEvent(kOffersTaker, "adRevenue", payload); }
void LocalOffers::LogCustomEvent(std::string_view type, const EventData& payload) { _events.LogEvent(kOffersTaker, type, payload); }

Task<HttpReply> LocalOffers::RequestConfigs(HttpRequest request)
{
    // Recorded before the request can be moved away below, and whatever the answer will be.
    requests.push_back(request);
    // `requestScript` has no say over a real request. Setting `configs` keeps even one with an
    // address from being sent.
    if (!configs && !request.url.empty()) return HttpPost(std::move(request));
    // A scripted failure wins over given `configs`, and these win over the file.
    return Answer<HttpReply>(requestScript, [works = requestScript.works, given = configs] {
        return !works ? HttpReply{false, kOutOfReach} : given ? HttpReply{true, *given} : ShippedConfigs(); });
}
}
