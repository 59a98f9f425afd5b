/*
 * Sends one HTTPS request per call and waits for it on the thread that runs it. Both public
 * functions move their request into a lambda for OnWorker, so it no longer depends on the caller's
 * data. SendAndWait then sets up a fresh curl handle, gathers the body through CollectBody and
 * turns each outcome into an HttpReply.
 */
#include "engine/services/Http.h"
#include <curl/curl.h>
#include <fmt/format.h>

namespace Engine
{
namespace
{
constexpr long kHttpSeconds = 15;
constexpr size_t kLongestBody = 4 << 20; // bytes

// curl passes a size of 1, so `count` is the number of bytes. Returning less than that makes curl
// fail with a write error, and the part collected so far is dropped.
size_t CollectBody(char* bytes, size_t, size_t count, void* into)
{
    std::string& body = *static_cast<std::string*>(into);
    if (body.size() + count > kLongestBody) return 0; // ends the transfer
    body.append(bytes, count);
    return count;
}

HttpReply SendAndWait(const HttpRequest& request, bool isPost)
{
    const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> transfer(curl_easy_init(), curl_easy_cleanup);
    CURL* curl = transfer.get();
    if (!curl) return {false, curl_easy_strerror(CURLE_FAILED_INIT)};
    curl_slist* lines = nullptr;
    for (const auto& [name, value] : request.headers) lines = curl_slist_append(lines, fmt::format("{}: {}", name, value).c_str());
    // curl keeps only a pointer to this list, so it has to live until the transfer is over.
    const std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> headers(lines, curl_slist_free_all);

    std::string body;
    curl_easy_setopt(curl, CURLOPT_URL, request.url.c_str());
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "https");
    curl_easy_setopt(curl, CURLOPT_HTTPHEADER, headers.get());
    // The body isn't copied either, and it is measured up to its first zero byte, so it has to be
    // text.
    if (isPost) curl_easy_setopt(curl, CURLOPT_POSTFIELDS, request.body.c_str());
    curl_easy_setopt(curl, CURLOPT_TIMEOUT, kHttpSeconds);
    // Without this, curl may use signals for timeouts, which doesn't go with several threads.
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, CollectBody);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &body);
    if (const CURLcode result = curl_easy_perform(curl); result != CURLE_OK) return {false, curl_easy_strerror(result)};

    long status = 0;
    curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
    // Redirects aren't followed, so a 301 fails here as "HTTP 301", while 204 / 100 is 2 and
    // passes.
    if (status / 100 != 2) return {false, fmt::format("HTTP {}", status)};
    return {true, std::move(body)};
}
}

Task<HttpReply> HttpPost(HttpRequest request)
{
    return OnWorker([request = std::move(request)] { return SendAndWait(request, true); });
}

Task<HttpReply> HttpGet(std::string url)
{
    return OnWorker([request = HttpRequest{.url = std::move(url)}] { return SendAndWait(request, false); });
}
}
