#pragma once
#include "engine/core/Event.h"
#include "engine/core/NotBuilt.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/remote_config/JsonABTestRecords.h"

namespace Marrowby
{
/// Litter, spills and the tools against them.
class TrashManager : public AbstractSingleton<TrashManager>
{
public:
    const CleaningGameplayAbTest* cleaningGameplayAbTest = nullptr; ///< none until the tests are initialised
    Engine::Event<> OnLitterLevelUpgrade, OnSpillLevelUpgrade;      ///< the tools got better
    bool ShopIsCleaned() const { NOT_BUILT("whether the store is clean"); return true; }

protected:
    void OnAwake() override {}
};
}
