/*
 * Looks up a template one frame after the request and logs an error if there is none.
 */
#include "game/foundation/AssetLoadManager.h"
#include "engine/core/Log.h"

namespace Marrowby
{
// The key is taken by value because it is still read after the wait, when the caller's text may be
// gone.
Engine::Task<Engine::Template> AssetLoadManager::FetchAsync(std::string refer)
{
    co_await Engine::Milliseconds(0); // the next frame
    const Engine::Template found = Engine::Template::Find(refer);
    if (!found) Engine::Log::Error("Failed to Load {}", refer);
    co_return found;
}
}
