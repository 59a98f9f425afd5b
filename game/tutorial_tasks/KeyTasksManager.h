#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
/// Tasks that are done once.
class KeyTasksManager : public AbstractSingleton<KeyTasksManager>
{
public:
    void LoadKeyTasksData(const std::string& json) { NOT_BUILT("restoring the key tasks"); }

protected:
    void OnAwake() override {}
};
}
