#pragma once
#include "engine/core/Event.h"
#include "game/economy/remote/JsonABTestRecords.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/services/cleaning/LitterEmitter.h"
#include "game/services/cleaning/SpillageEmitter.h"

namespace Marrowby
{
class TrashBin;
enum class ServicesType : int32_t;

/// Knows whether there is dirt in the game at all, where customers leave some, and how dirty the store is.
class TrashManager : public AbstractSingleton<TrashManager>
{
public:
    bool isCleaningServiceActive() const;
    bool isSpillServiceActive() const { return isCleaningServiceActive() && cleaningGameplayAbTest->spillGameplayEnabled; }
    bool IsRecyclingEnabled() const { return cleaningGameplayAbTest && cleaningGameplayAbTest->recyclingBinEnabled; }

    // At random, where a customer takes something. True when some was left behind.
    bool GenerateLitter(const ProductRack& productRack, const glm::vec3& point);
    bool GenerateSpill(ProductRack& productRack);

    bool ShopIsCleaned() const { return litterEmitter.NoLitters() && spillageEmitter.NoSpillage(); }
    bool CanReactOnShopUnClean() const; ///< at random, when it is very dirty
    int GetTotalLitterAndSpill() const { return litterEmitter.litterCount() + spillageEmitter.spillCount(); } ///< that nobody has claimed
    void DiscardAllLitterAndSpill();    ///< the service that the computer sells
    void AllowOpeningWhenClean() const; ///< for a store that was too dirty to open

    // For developers: at every stocked rack that can have some, whatever level and limits say.
    void GenerateGlobalTrashTest(bool onlyLitter);
    void GenerateGlobalSpillageTest();

    Engine::Event<> OnLitterLevelUpgrade, OnSpillLevelUpgrade; ///< the tools got better

    std::optional<CleaningGameplayAbTest> cleaningGameplayAbTest; ///< none until the tests are initialised; later fetches don't count
    LitterEmitter litterEmitter;
    SpillageEmitter spillageEmitter;
    Engine::Ref<TrashBin> trashBin, recycleBin; ///< the second is there while recycling is enabled
    Engine::Ref<Engine::Object> toolShelf;      ///< there while cleaning is

protected:
    void OnAwake() override;
    void Start() override;

private:
    void GetUpdatedTestValues();
    void OnABTestFetched();
    void OnServiceUpgraded(ServicesType service);

    bool _remoteDataFetched = false;
};
}
