#pragma once
#include "engine/core/Event.h"
#include "engine/core/NotBuilt.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/remote_config/JsonABTestRecords.h"
#include "game/store_services/cleaning/SpillageEmitter.h"

namespace Marrowby
{
class ProductRack;
class TrashBin;

/// Litter, spills and the tools against them.
class TrashManager : public AbstractSingleton<TrashManager>
{
public:
    bool ShopIsCleaned() const { NOT_BUILT("whether the store is clean"); return true; }
    bool CanReactOnShopUnClean() const { NOT_BUILT("whether the store is clean"); return false; } ///< by chance, when it is very dirty
    int GetTotalLitterAndSpill() const { NOT_BUILT("litter and spills"); return 0; } ///< that nobody is at work on
    void DiscardAllLitterAndSpill() { NOT_BUILT("litter and spills"); }
    // By chance, where a customer takes something. True when it has left some.
    bool GenerateLitter(ProductRack& productRack, const glm::vec3& point) { NOT_BUILT("litter and spills"); return false; }
    bool GenerateSpill(ProductRack& productRack) { NOT_BUILT("litter and spills"); return false; }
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
