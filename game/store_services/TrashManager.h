#pragma once
#include "engine/core/Event.h"
#include "engine/core/NotBuilt.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/remote_config/JsonABTestRecords.h"
#include "game/store_services/SpillageEmitter.h"

namespace Marrowby
{
class TrashBin;

/// Litter, spills and the tools against them.
class TrashManager : public AbstractSingleton<TrashManager>
{
public:
    bool ShopIsCleaned() const { NOT_BUILT("whether the store is clean"); return true; }
    int GetTotalLitterAndSpill() const { NOT_BUILT("litter and spills"); return 0; } ///< that nobody is at work on
    void DiscardAllLitterAndSpill() { NOT_BUILT("litter and spills"); }
    bool isCleaningServiceActive() const;
    bool IsRecyclingEnabled() const { return cleaningGameplayAbTest && cleaningGameplayAbTest->recyclingBinEnabled; }

    Engine::Event<> OnLitterLevelUpgrade, OnSpillLevelUpgrade; ///< the tools got better

    const CleaningGameplayAbTest* cleaningGameplayAbTest = nullptr; ///< none until the tests are initialised
    SpillageEmitter spillageEmitter;
    Engine::Ref<TrashBin> trashBin, recycleBin; ///< the second is there while recycling is enabled

protected:
    void OnAwake() override;

private:
    void GetUpdatedTestValues();
};
}
