/*
 * Decides when a courier comes, gives him a saved or a new order, and books the reward when he has
 * his bag. Calls from the timer, a level-up, the end of the day or a claimed reward meet in a few
 * guarded methods, which share deliveryBoyHandler as the sign that a courier is here.
 * CreateCourier saves the record and sets that reference; OnCourierGone clears it and either
 * repeats a waiting call or lets CheckNextDelivery start the recall timer. The reward and the
 * count of deliveries are in the preferences, so they outlast the courier.
 */
#include "game/services/delivery/OnlineDeliveryManager.h"
#include "engine/storage/Preferences.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/StoreDay.h"
#include "game/economy/StoreLevel.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/foundation/StaticDataManager.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/OrderPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/SplashScreenManager.h"
#include "game/kit/Toasts.h"
#include "game/kit/hands/Hands.h"
#include "game/services/delivery/DeliveryBag.h"
#include "game/services/delivery/DeliveryOrderRules.h"
#include "game/services/delivery/OnlineDeliveryTimerHandler.h"
#include "game/services/delivery/courier/DeliveryBoyHandler.h"
#include "game/services/delivery/courier/DeliveryWaypointHandler.h"
#include "game/services/delivery/panels/DeliveryCompletedUIPanel.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"

namespace Marrowby
{
namespace
{
constexpr int kLeastDayForRecall = 2; // real seconds left of the day

/// The saved courier, without products that the store no longer sells: he would wait for them for ever.
std::optional<DeliveryData> SavedCourier()
{
    std::optional<DeliveryData> record = DeliveryDataManager::DeliveryData();
    if (!record) return std::nullopt;
    // This filters a copy. The stored record changes only when CreateCourier saves the result. An
    // order that loses all its lines counts as no courier.
    std::erase_if(record->deliveryOrder, [](const DeliveryOrder& line) {
        const Item& item = ShopDataManager::Get().GetItem(line.type);
        return item.itemType != line.type || item.deactivated; });
    return record->deliveryOrder.empty() ? std::nullopt : record;
}
}

void OnlineDeliveryManager::Start()
{
    using Self = OnlineDeliveryManager;
    JsonABTestManager& tests = JsonABTestManager::Get();
    // Subscribed before Initialize starts, because that waits for the pointer that
    // GetUpdatedTestValues sets.
    tests.onDefaultJsonInitialized.Add(this, &Self::GetUpdatedTestValues);
    tests.onJsonAbTestFetched.Add(this, &Self::GetUpdatedTestValues);
    Hands::Get().shopDayEnd.Add(this, &Self::SpawnDeliveryPerson);
    StoreLevel::PlayerLevelUp.Add(this, &Self::SpawnDeliveryPerson);
    if (onlineDeliveryTimerHandler) onlineDeliveryTimerHandler->OnTimerFinished.Add(this, &Self::SpawnDeliveryPerson);
    StartRoutine(Initialize());
}

void OnlineDeliveryManager::GetUpdatedTestValues()
{
    onlineDeliveryAbTest = JsonABTestManager::Get().GetFetchedTest<OnlineDeliveryAbTest>();
    ShopDataManager::Get().UpdateOnlineDeliveryIntroLevel();
}

Engine::Routine OnlineDeliveryManager::Initialize()
{
    // Without the wait for the tests, Rules() would report no service and ForgetCourier would
    // remove the bag of a running one.
    co_await Engine::Until([this] { return onlineDeliveryAbTest && StaticDataManager::AllDataLoaded() && !SplashScreenManager::isLoading; });
    if (!IsOnlineDeliveryActive()) co_return ForgetCourier();
    // A level-up, for example, may have brought a courier while this routine was waiting.
    if (!deliveryBoyHandler && !StoreDay::dayEnded)
    {
        // A saved courier is put straight at the kerb, while one whom SpawnDeliveryPerson calls
        // has to ride in first.
        if (const std::optional<DeliveryData> saved = SavedCourier()) CreateCourier(*saved, DeliveryState::WaitingForOrder);
        else CheckNextDelivery();
    }
    CheckForBag();
}

/// The service existed when the game was saved, but doesn't any more.
void OnlineDeliveryManager::ForgetCourier()
{
    auto* bag = Engine::World::Current().Find<DeliveryBag>(true);
    if (!bag) return;
    // RemoveBox takes the component, so it has to run before the object that owns it is destroyed.
    BoxDataManager::Get().RemoveBox(bag);
    bag->Owner()->Destroy();
    for (const char* key : {"CourierServiceData", "TotalDeliveryBoyInADay", "OnlineDeliveryReward", "CalculatedDeliveryReward"})
        Engine::Preferences::Delete(key);
}

void OnlineDeliveryManager::CheckForBag() const
{
    // The order drawn here is thrown away. It only tells whether the level and the shelves allow
    // one at all.
    if (Engine::World::Current().Find<DeliveryBag>(true) || !NewRecord()) return;
    Engine::Log::Info("Delivery Boy: Delivery Box is not in scene");
    // While a reward is unclaimed the bag is left to OnRewardClaimed, which puts one out unless
    // the daily limit is reached.
    if (Prefs::OnlineDeliveryReward() == 0) BoxDataManager::Get().SpawnDeliveryBox();
}

// Whether he comes

const OnlineDeliveryAbTest& OnlineDeliveryManager::Rules() const
{
    // Static, because a reference to it is returned.
    static const OnlineDeliveryAbTest none;
    return onlineDeliveryAbTest ? *onlineDeliveryAbTest : none;
}

bool OnlineDeliveryManager::IsOnlineDeliveryActive() const
{
    // The introductory level isn't part of this: NewRecord checks it, so an active service can
    // still be without couriers.
    switch (Rules().experienceType)
    {
    case OnlineDeliveryExpType::none: break;
    case OnlineDeliveryExpType::progression: return true;
    case OnlineDeliveryExpType::license: return Prefs::OnlineDeliveryServicePurchased();
    }
    return false;
}

/// Reaching the limit isn't being over it: one more courier comes.
bool OnlineDeliveryManager::IsOverDailyLimit() const
{
    // With a limit of 3, a count of 3 still passes and 4 doesn't. A limit of 0 means no limit.
    return Rules().dailyLimit != 0 && Prefs::TotalDeliveryBoyInADay() > Rules().dailyLimit;
}

/// None while the store's level is too low, or it has nothing to order.
std::optional<DeliveryData> OnlineDeliveryManager::NewRecord() const
{
    if (Prefs::UserLevel() < Rules().introLevel) return std::nullopt;
    std::vector<DeliveryOrder> order = GenerateOrder(ShopAssetManager::Get().FindOrderMenu());
    if (order.empty()) return std::nullopt;
    return DeliveryData{.hasCourier = true, .hasBag = true, .deliveryOrder = std::move(order),
                        .remainingDayTime = StoreDay::RemainingDayTime()};
}

void OnlineDeliveryManager::CheckNextDelivery()
{
    if (!IsOnlineDeliveryActive()) return;
    // The count rises with completed deliveries, not with visits. At 0 the courier is called
    // without a wait; after that the timer runs, unless less than 2 real seconds of the day
    // remain.
    if (Prefs::TotalDeliveryBoyInADay() <= 0) SpawnDeliveryPerson();
    else if (!IsOverDailyLimit() && StoreDay::RemainingDayRealTime() >= kLeastDayForRecall)
        onlineDeliveryTimerHandler->StartTimer(Rules().timeToReturn);
}

// Coming and going

void OnlineDeliveryManager::SpawnDeliveryPerson()
{
    if (StoreDay::dayEnded) return; // the morning calls one
    // An unclaimed reward overrides the limit, since the player needs a courier to claim it from.
    if (!IsOnlineDeliveryActive() || (IsOverDailyLimit() && Prefs::OnlineDeliveryReward() == 0)) return;
    if (deliveryBoyHandler)
    {
        // If he is done, the call is kept for OnCourierGone to repeat. If not, he is the courier
        // that was called for, and the call lapses.
        _isCallWaiting = deliveryBoyHandler->IsDone();
        return;
    }
    std::optional<DeliveryData> record = SavedCourier();
    // A saved order is resumed only if its bag had been put out, which is when hasBag is false.
    // Otherwise a new one is drawn and replaces it.
    if (!record || record->hasBag) record = NewRecord();
    // With the level high enough, a missing record means that there are no goods, so the shelves
    // are looked at again later. With too low a level nothing is scheduled, because PlayerLevelUp
    // calls this method anyway.
    if (record) CreateCourier(*record, DeliveryState::GoingForOrderPickup);
    else if (Prefs::UserLevel() >= Rules().introLevel) AwaitGoods();
}

/// The first order only asks for what is on the shelves.
void OnlineDeliveryManager::AwaitGoods()
{
    constexpr double kLooksEvery = 5; // seconds
    // Several calls in vain thus leave one look pending instead of one each.
    CancelDelayed("AwaitGoods");
    Delay("AwaitGoods", kLooksEvery, [this] {
        // If there is still nothing to order, this call ends in AwaitGoods again, which keeps the
        // looks going. The test stops a late look from leaving a call waiting behind a courier who
        // has come meanwhile.
        if (!deliveryBoyHandler) SpawnDeliveryPerson();
    });
}

void OnlineDeliveryManager::CreateCourier(const DeliveryData& deliveryData, DeliveryState deliveryState)
{
    // He may have been called by something other than the timer, which would then go on counting
    // towards a second courier.
    onlineDeliveryTimerHandler->StopTimer();
    // Saved before he is built, so that whatever reads the record during his set-up finds this
    // order.
    DeliveryDataManager::SetDeliveryData(deliveryData);
    deliveryBoyHandler = Owner()->Attach(DeliveryBoyHandler::Build(*_routes))->Get<DeliveryBoyHandler>();
    deliveryBoyHandler->OnSpawn(deliveryData, deliveryState);
}

bool OnlineDeliveryManager::IsPlayerInFrontOfShop() const
{
    return deliveryBoyHandler && deliveryBoyHandler->State() == DeliveryState::WaitingForOrder;
}

void OnlineDeliveryManager::SendCourierAway()
{
    if (StoreDay::dayEnded)
    {
        if (onlineDeliveryTimerHandler) onlineDeliveryTimerHandler->StopTimer(); // nor can he be called with energy
        const auto* bag = Engine::World::Current().Find<DeliveryBag>();
        if (bag && bag->ContainAnyItem()) Toasts::ShowNews(LocalizationType::DeliveryBagTomorrow);
    }
    if (deliveryBoyHandler) deliveryBoyHandler->ExitShop();
}

void OnlineDeliveryManager::OnCourierGone(bool hasDelivered)
{
    // Has to come first: SpawnDeliveryPerson would otherwise take him for the present courier and
    // create nobody.
    deliveryBoyHandler = nullptr;
    // A waiting call goes before the recall timer, so the next courier then comes without the
    // wait.
    if (std::exchange(_isCallWaiting, false)) SpawnDeliveryPerson();
    else if (hasDelivered && !StoreDay::dayEnded) CheckNextDelivery();
}

// The reward

void OnlineDeliveryManager::CompleteDelivery()
{
    // What the order's card has promised, else what the units bring; on top of what the last courier still owes.
    float reward = Prefs::CalculatedDeliveryReward();
    if (reward == 0) reward = DeliveryRewardFor(DeliveryDataManager::Order(), float(Rules().minRewardValue));
    // Added rather than set: 4.00 unclaimed and 6.00 for this order make 10.00 to claim.
    Prefs::SetOnlineDeliveryReward(Prefs::OnlineDeliveryReward() + reward);
    Prefs::SetHasOnlineDeliveryTutorialPlayed(true); // at the same moment: without it no reward can be claimed
    Prefs::SetTotalDeliveryBoyInADay(Prefs::TotalDeliveryBoyInADay() + 1);
    Prefs::AddDayBaseStatsInt(DayBasedStatsType::DeliveryOrdersCompleted, 1);
    Prefs::AddLevelBaseStatsInt(LevelBasedStatsType::DeliveryOrdersCompleted, 1);
    // The order is needed above for DeliveryRewardFor, so it is dropped last. Listeners to
    // onChanged then find the reward and the count already updated.
    DeliveryDataManager::SetDeliveryData(std::nullopt);
}

void OnlineDeliveryManager::OpenDeliveryCompleteUIPanel() { deliveryCompletedUIPanel->CallOpenPanel(); }

void OnlineDeliveryManager::OnRewardClaimed()
{
    // Stricter than IsOverDailyLimit: at 3 of 3 no further bag is put out, although a courier may
    // still come for the reward.
    const bool isLimitReached = Rules().dailyLimit != 0 && Prefs::TotalDeliveryBoyInADay() >= Rules().dailyLimit;
    if (!isLimitReached) BoxDataManager::Get().SpawnDeliveryBox();
    // Also ensures that there is a handler for the next line to ask.
    if (!IsPlayerInFrontOfShop()) return;
    // The reward may stem from an earlier courier. The one at the kerb then stays for his own
    // order, unless no more can be filled today or he is done.
    if (isLimitReached || StoreDay::dayEnded || deliveryBoyHandler->IsDone()) SendCourierAway();
}
}
