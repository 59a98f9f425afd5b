#pragma once
#include "engine/core/Event.h"
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
/// Fetches from outside which features this player gets.
class RemoteServicesManager : public AbstractSingleton<RemoteServicesManager>
{
public:
    Engine::Event<> onAbTestFetched;

protected:
    void OnAwake() override {}
};
}
