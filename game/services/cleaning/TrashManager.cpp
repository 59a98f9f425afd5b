/*
 * Decides when dirt may appear and applies the rules of the cleaning service, while the two
 * emitters make and list the dirt. GetUpdatedTestValues takes over the default rules and later the
 * fetched ones, then clears or hides what they switch off. A request for litter or a spill passes
 * a chain of checks before it reaches its emitter. Discarding the dirt also keeps tasks and
 * lessons in step.
 */
#include "game/services/cleaning/TrashManager.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/foundation/BinomialProbability.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/SplashScreenManager.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/services/cleaning/CleaningReward.h"
#include "game/services/cleaning/CleaningTutorial.h"
#include "game/services/cleaning/TrashBin.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/racks/ProductRack.h"

namespace Marrowby
{
namespace
{
constexpr uint8_t kCustomerReactionPercent = 50;

bool CanLitter(const ProductRack& rack) { return rack.GetRackType() == RackType::VegetableRack || rack.GetRackType() == RackType::DryRack; }

/// All customers stand at the same two points of a rack; what they drop rolls a little, or it would end up in a heap.
glm::vec3 RolledFrom(const glm::vec3& point, const ProductRack& rack)
{
    constexpr float kSideways = 0.25f, kIntoAisle = 0.5f; // metres
    const float sideways = Engine::Random::Float(-kSideways, kSideways), out = Engine::Random::Float(0, kIntoAisle);
    // The offset is turned with the rack, so it points into the aisle whichever way the rack
    // faces. With the rack turned by 180 degrees, 0.4 m out is +0.4 along the world's z instead of
    // -0.4.
    return point + rack.Owner()->Rotation() * glm::vec3(sideways, 0, -out);
}
}

void TrashManager::OnAwake()
{
    JsonABTestManager& tests = JsonABTestManager::Get();
    tests.onDefaultJsonInitialized.Add(this, &TrashManager::GetUpdatedTestValues);
    tests.onJsonAbTestFetched.Add(this, &TrashManager::OnABTestFetched);
    ShopDataManager::onServiceUpgraded.Add(this, &TrashManager::OnServiceUpgraded);
}

void TrashManager::Start()
{
    // The end of loading counts like a finished fetch, so the service gets going even when no
    // fetched values arrive.
    if (const SceneRef<SplashScreenManager> splash; splash) splash->onSplashScreenLoadingCompleted.Add(this, &TrashManager::OnABTestFetched);
}

void TrashManager::OnServiceUpgraded(ServicesType service)
{
    if (service == ServicesType::LitterUpgrade) OnLitterLevelUpgrade.Raise();
    if (service == ServicesType::SpillUpgrade) OnSpillLevelUpgrade.Raise();
}

void TrashManager::OnABTestFetched()
{
    // The fetch and the splash screen both lead here, and the first one wins. A fetch that comes
    // in after the splash screen has finished is ignored, so it doesn't change the rules in the
    // middle of play.
    if (std::exchange(_remoteDataFetched, true)) return;
    GetUpdatedTestValues();
    AlertSystem::Get().UpdateCleaningFtue();
}

void TrashManager::GetUpdatedTestValues()
{
    if (const auto* test = JsonABTestManager::Get().GetFetchedTest<CleaningGameplayAbTest>())
    {
        // Having a value here also lets TrashFileManager go on to restore the saved dirt.
        cleaningGameplayAbTest = *test;
        ShopDataManager::Get().toolsCostEnergy = test->toolCurrencyType == "energy";
    }
    // These switches run even if no test was found, and then go by the rules already held. Without
    // any rules the cleaning service counts as off.
    if (!isCleaningServiceActive()) litterEmitter.RemoveAllLitters();
    if (!isSpillServiceActive()) spillageEmitter.RemoveAllSpillages();
    if (recycleBin) recycleBin->Owner()->SetActive(IsRecyclingEnabled());
    if (toolShelf) toolShelf->SetActive(isCleaningServiceActive());
}

bool TrashManager::isCleaningServiceActive() const
{
    return cleaningGameplayAbTest && cleaningGameplayAbTest->experienceType == CleaningGameplayExpType::newGameplay;
}

bool TrashManager::GenerateLitter(const ProductRack& productRack, const glm::vec3& point)
{
    // The chance comes last, so it is drawn only for a rack that can drop litter and isn't being
    // placed.
    if (productRack.isInPlacingMode || !CanLitter(productRack) || !litterEmitter.CheckLitterProbability()) return false;
    litterEmitter.GenerateLitter(RolledFrom(point, productRack));
    return true;
}

bool TrashManager::GenerateSpill(ProductRack& productRack)
{
    if (productRack.isInPlacingMode || !SpillageEmitter::CanSpill(productRack)) return false;
    if (!CleaningTutorial::IsLitterPick() || !spillageEmitter.CheckSpillageProbability()) return false; // one lesson at a time
    // The emitter's GenerateSpill doesn't look for this itself, and would put a second puddle on
    // top of the first.
    if (spillageEmitter.AlreadyHadSpillageAtPoint(productRack.SpillPoint().Position())) return false;
    spillageEmitter.GenerateSpill(productRack);
    return true;
}

bool TrashManager::CanReactOnShopUnClean() const
{
    // Both kinds of dirt must have reached their limit before the 50 percent chance is drawn.
    return litterEmitter.ReachedCustomerReactionLimit() && spillageEmitter.ReachedCustomerReactionLimit() &&
           BinomialProbability(kCustomerReactionPercent).IsFirstCaseTrue();
}

void TrashManager::DiscardAllLitterAndSpill()
{
    // The counts leave out claimed dirt, which stays. If 4 pieces of litter go after the lesson, 4
    // are counted for the tasks; if they go before it is done, the lesson is skipped and the tasks
    // get nothing.
    const int litter = litterEmitter.RemoveAllLitters(), spills = spillageEmitter.RemoveAllSpillages();
    // A lesson whose dirt is gone can't be finished by hand; one whose dirt is still to come waits for that.
    if (CleaningTutorial::IsLitterPick()) CountLitterForTasks(litter);
    else if (litter > 0) CleaningTutorial::SkipLitterLesson();
    if (CleaningTutorial::IsSpillClean()) CountSpillsForTasks(spills);
    else if (spills > 0) CleaningTutorial::SkipSpillLesson();
}

void TrashManager::AllowOpeningWhenClean() const
{
    if (Prefs::ShopUnCleanForOpen() != 1 || !ShopIsCleaned()) return;
    // Cleared before the message, so that it appears once and not after each later cleaning.
    Prefs::SetShopUnCleanForOpen(0);
    AlertSystem::Get().ShowUrgentZadozAlert(LocalizationType::Onboarding30);
}

// Goes straight to the emitters, past level and chance, and gives each suitable rack its dirt.
void TrashManager::GenerateGlobalTrashTest(bool onlyLitter)
{
    for (const auto& rack : ShopAssetManager::Get().GetAvailableRackProduction())
        if (CanLitter(*rack)) litterEmitter.GenerateLitter(RolledFrom(rack->GetShelverStandPoint().Position(), *rack));
    if (!onlyLitter) GenerateGlobalSpillageTest();
}

void TrashManager::GenerateGlobalSpillageTest()
{
    // Existing spills aren't looked for, so a repeated call adds another one to each cooled rack.
    for (const auto& rack : ShopAssetManager::Get().GetAvailableRackProduction())
        if (SpillageEmitter::CanSpill(*rack)) spillageEmitter.GenerateSpill(*rack);
}
}
