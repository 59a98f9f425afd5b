#pragma once
#include "engine/objects/Template.h"
#include "engine/time/Task.h"
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
/// Finds templates and pictures by their keys. The answer always comes in a later frame, so keep a template that is needed at once.
class AssetLoadManager : public AbstractSingleton<AssetLoadManager>
{
public:
    Engine::Task<Engine::Template> FetchAsync(std::string refer);    ///< none when nothing has that key
    Engine::Task<std::string> FetchSpriteAsync(std::string refer); ///< a picture; empty when nothing has that key

    /// Gives a picture a key. Drawings (engine/text/Icons.h) are found by their own names, too.
    static void AddSprite(std::string key, std::string picture);

protected:
    void OnAwake() override {}
};
}
