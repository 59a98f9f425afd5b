#pragma once
#include "engine/objects/Template.h"
#include "engine/time/Task.h"
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
/// Finds templates by their keys. The answer always comes in a later frame, so hold on to a template that you will need at once.
class AssetLoadManager : public AbstractSingleton<AssetLoadManager>
{
public:
    Engine::Task<Engine::Template> FetchAsync(std::string refer); ///< none if nothing has that key

protected:
    void OnAwake() override {}
};
}
