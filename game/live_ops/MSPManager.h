#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/live_ops/MSPPlayerData.h"
#include <memory>

namespace Marrowby
{
/// The managers' pass: rewards for each level of the store.
class MSPManager : public AbstractSingleton<MSPManager>
{
public:
    void FetchSavedMSPData(std::shared_ptr<MSPPlayerData> data) { NOT_BUILT("the saved claims of the managers' pass"); } ///< none: a new player

protected:
    void OnAwake() override {}
};
}
