#pragma once
#include "engine/time/Task.h"
#include <string>
#include <vector>

namespace Engine
{
struct HttpRequest
{
    std::string url;
    std::vector<std::pair<std::string, std::string>> headers;
    std::string body;
};

struct HttpReply
{
    bool succeeded = false;
    std::string text; ///< the body, else what went wrong: never with the address or a header
};

/// Only over HTTPS, to a host that proves its name. Always ends within 15 seconds.
Task<HttpReply> HttpPost(HttpRequest request);
Task<HttpReply> HttpGet(std::string url); ///< the same
}
