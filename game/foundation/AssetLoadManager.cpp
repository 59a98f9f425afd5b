#include "game/foundation/AssetLoadManager.h"
#include "engine/core/Log.h"
#include "engine/text/Icons.h"

namespace Marrowby
{
namespace
{
std::map<std::string, std::string>& Sprites()
{
    static std::map<std::string, std::string> sprites;
    return sprites;
}
}

void AssetLoadManager::AddSprite(std::string key, std::string picture) { Sprites()[std::move(key)] = std::move(picture); }

Engine::Task<Engine::Template> AssetLoadManager::FetchAsync(std::string refer)
{
    co_await Engine::Milliseconds(0); // the next frame
    const Engine::Template found = Engine::Template::Find(refer);
    if (!found) Engine::Log::Error("Failed to Load {}", refer);
    co_return found;
}

Engine::Task<std::string> AssetLoadManager::FetchSpriteAsync(std::string refer)
{
    co_await Engine::Milliseconds(0);
    const auto found = Sprites().find(refer);
    const std::string picture = found != Sprites().end() ? found->second : Engine::Icons::Find(refer) ? refer : "";
    if (picture.empty()) Engine::Log::Error("Failed to Load {}", refer);
    else Engine::Log::Info("Loaded Succeeded");
    co_return picture;
}
}
