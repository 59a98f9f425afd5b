#pragma once
#include "engine/services/Answer.h"
#include "engine/services/Http.h"

namespace Engine
{
/// In which country the device is.
class Whereabouts
{
public:
    virtual ~Whereabouts() = default;
    /// Its two letters as plain text, if all goes well: whatever answers in the service's place may send anything.
    virtual Task<HttpReply> Country(std::string url) = 0;
};

/// Without an address it asks nobody.
class LocalWhereabouts : public Whereabouts
{
public:
    Script script;
    std::string country = "US";

    Task<HttpReply> Country(std::string url) override
    {
        if (!url.empty()) return HttpGet(std::move(url));
        return Answer<HttpReply>(script, [works = script.works, text = country] {
            return works ? HttpReply{true, text} : HttpReply{false, "the service can't be reached"}; });
    }
};
}
