/*
 * Holds the table of invented products and deals them out in turn. Banners, posters and
 * full-screen advertisements draw on the same counter, so each one shown moves the others on.
 */
#include "engine/services/AdProducts.h"
#include <iterator>

namespace Engine
{
namespace
{
constexpr AdProduct kProducts[] = {
    {.icon = "🐻", .colour = 0x6CC6F2, .name = "AdBubbleBear", .promise = "AdBubbleBearPromise",
     .reasons = {{"🍯", "AdBubbleBear1"}, {"🧼", "AdBubbleBear2"}, {"🛁", "AdBubbleBear3"}}},
    {.icon = "🍪", .colour = 0xFFB35C, .name = "AdCaptainCrumb", .promise = "AdCaptainCrumbPromise",
     .reasons = {{"🥛", "AdCaptainCrumb1"}, {"🍫", "AdCaptainCrumb2"}, {"🗺️", "AdCaptainCrumb3"}}},
    {.icon = "🧦", .colour = 0x8FD98A, .name = "AdSproutSocks", .promise = "AdSproutSocksPromise",
     .reasons = {{"🌱", "AdSproutSocks1"}, {"🐑", "AdSproutSocks2"}, {"🔍", "AdSproutSocks3"}}},
    {.icon = "😴", .colour = 0xB9A4F0, .name = "AdNapCloud", .promise = "AdNapCloudPromise",
     .reasons = {{"☁️", "AdNapCloud1"}, {"🌙", "AdNapCloud2"}, {"🐈", "AdNapCloud3"}}},
};
}

const AdProduct& NextAdProduct()
{
    // After the fourth product, index 4 % 4 leads back to the first. The counter is unguarded, so
    // calls belong on one thread.
    static size_t s_next = 0;
    return kProducts[s_next++ % std::size(kProducts)];
}
}
