/*
 * Takes one VIP at a time through the phases None, Arriving, Waiting, Activated and Leaving, and
 * back to None. AwaitData holds everything back until both the rules and the saved file are there;
 * from then on the game clock asks CanSpawn, while Update asks CanDespawn. SetPhase keeps the
 * arrow, popup, target and panel in step with the phase, so a phase should be changed through it.
 * A saved visit joins at Activated.
 */
#include "game/customers/vip/VipCustomerManager.h"
#include "engine/time/Time.h"
#include "engine/walking/WalkingGround.h"
#include "game/customers/CustomerAIManager.h"
#include "game/customers/CustomerFigure.h"
#include "game/customers/CustomerShoppingData.h"
#include "game/customers/vip/VipCustomer.h"
#include "game/customers/vip/VipCustomerInteraction.h"
#include "game/customers/vip/VipCustomerRewardedVideoPanel.h"
#include "game/customers/vip/VipTimerPopup.h"
#include "game/economy/StoreDay.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/prefs/RewardPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/types/Places.h"
#include "game/kit/hands/ScreenArrowHandler.h"
#include "game/kit/tutorial/AlertSystem.h"

namespace Marrowby
{
namespace
{
constexpr int kShopLvlReq = 5;
constexpr int kFirstSpawnHour = 9, kLastSpawnHour = 17; // the last one is never drawn: it is left for a VIP who is overdue
}

// The rules and the file

void VipCustomerManager::Start() { StartRoutine(AwaitData()); }

void VipCustomerManager::OnSmartConfigFetched(const VIP& config)
{
    if (!_remoteAbTestData) _remoteAbTestData = config;
}

void VipCustomerManager::FetchSavedData(const VipCustomerStateData& saved)
{
    if (saved.skinIndex >= 0 && saved.abTestData && saved.abTestData->ExperienceType() != VipCustomerExpType::none)
        _savedVipCustomerData = saved;
    // Set even when the record was not worth keeping, because AwaitData waits for this flag before
    // any VIP can come.
    _fileDataFetched = true;
}

const VIP& VipCustomerManager::VipCustomerAbTest() const
{
    // Static because the method returns a reference, which must outlive the call.
    static const VIP kNoVisits;
    if (_savedVipCustomerData) return *_savedVipCustomerData->abTestData;
    return _remoteAbTestData ? *_remoteAbTestData : kNoVisits;
}

VipCustomerStateData VipCustomerManager::DataToSave() const
{
    // Before SpawnSaved has run, the record from the file is handed back, so that an early save
    // doesn't erase the visit.
    if (!vipCustomer) return _savedVipCustomerData.value_or(VipCustomerStateData());
    const CustomerShoppingData& data = vipCustomer->ShoppingData();
    // Covers a VIP who is already leaving with unpaid goods. One who is still waiting for the
    // welcome is neither activated nor holding goods, so the empty record is saved for it.
    const bool hasToPay = data.AnyProductPurchased() && IsVipCustomerInShop() && !vipCustomer->isCheckoutCompleted;
    if (!IsActivated() && !hasToPay) return {};
    return {.skinIndex = vipCustomer->skinDataIndex, .itemsToBuy = data.itemCountToBuy, .purchasedItems = data.purchasedItems,
            .itemTypesPurchased = data.itemTypesPurchased, .abTestData = VipCustomerAbTest()};
}

Engine::Routine VipCustomerManager::AwaitData()
{
    co_await Engine::Until([this] { return _fileDataFetched && _remoteAbTestData; });
    _minutePassed = StoreDay::onGameClockOneSecondPassed.Add([this] { GameClockOneSecondPassed(); });
    _dayStarted = StoreDay::onNewDayStart.Add([this] { OnDayStart(); });
    // Draws the hour for the day that is already running. It also sets the count to 0, so the
    // stored count has to be read after it, or each start of the game would renew the day's limit.
    OnDayStart();
    _vipCustomerSpawnCountCurrentDay = Prefs::GetDayBaseStatsInt(DayBasedStatsType::VipSpawned); // before the game was closed
    if (_savedVipCustomerData) SpawnSaved();
}

// Coming

void VipCustomerManager::OnDayStart()
{
    _vipCustomerSpawnCountCurrentDay = 0;
    _spawnAtGameTimeInHours = isTest ? kFirstSpawnHour : Engine::Random::Int(kFirstSpawnHour, kLastSpawnHour);
}

void VipCustomerManager::GameClockOneSecondPassed()
{
    if (CanSpawn()) Spawn();
}

bool VipCustomerManager::CanSpawn() const
{
    const VIP& rules = VipCustomerAbTest();
    const int hour = StoreDay::clockHours;
    // The drawn hour is the earliest, not the exact one. With 11 drawn, a VIP can come at any tick
    // from 11:00 until the clock leaves hour 17, and with a limit of 2 the second can follow as
    // soon as the first is gone.
    return StoreDay::shopOpen && !vipCustomer && rules.ExperienceType() != VipCustomerExpType::none && Prefs::UserLevel() >= kShopLvlReq &&
           hour >= _spawnAtGameTimeInHours && hour <= kLastSpawnHour && _vipCustomerSpawnCountCurrentDay < rules.vipSpawnLimit;
}

void VipCustomerManager::CreateVipCustomer(CustomerStateType stateType, const VipCustomerStateData& data)
{
    Engine::Object* object = Owner()->AddChild("VIP");
    object->SetPosition(Places::kShopEntryPoint); // a new one is put on its path by its state
    vipCustomer = object->Add<VipCustomer>();
    vipCustomer->Initialize(stateType, data);
}

void VipCustomerManager::Spawn()
{
    CreateVipCustomer(CustomerStateType::VipGoingTowardShop, {.skinIndex = GetRandomIndex(VipSkins())});
    // This number limits the day's visits; the day's VipSpawned count below is what AwaitData
    // restores it from.
    ++_vipCustomerSpawnCountCurrentDay;
    SetPhase(Phase::Arriving);
    // Clears the answer left by the previous visit.
    Prefs::SetVipCustomerFulfilled(false);
    AlertSystem::Get().ActivateVipTutorial();
    Prefs::AddDayBaseStatsInt(DayBasedStatsType::VipSpawned, 1);
    Prefs::AddLevelBaseStatsInt(LevelBasedStatsType::VipSpawned, 1);
}

void VipCustomerManager::SpawnSaved()
{
    Engine::WalkingGround::Current()->Rescan(); // the racks have only just been placed
    CreateVipCustomer(CustomerStateType::VipEnteringShop, *_savedVipCustomerData);
    vipCustomer->ShoppingData().SetupDataAccordingToShopForVip(_savedVipCustomerData->itemsToBuy);
    // A resumed visit skips the waiting, so the player isn't asked for the welcome again.
    SetPhase(Phase::Activated);
}

bool VipCustomerManager::IsVipCustomerInShop() const { return vipCustomer && vipCustomer->isVipCustomerInShop; }

// The welcome

/// The arrow, sign, target and panel exist only while the VIP waits.
void VipCustomerManager::SetPhase(Phase phase)
{
    _phase = phase;
    const bool isWaiting = phase == Phase::Waiting;
    offScreenTracker->PointTowards(isWaiting ? vipCustomer->Interaction().Owner() : nullptr, "👑");
    timerPopup->ShowAt(isWaiting ? vipCustomer->Figure().focusPoint.Get() : nullptr);
    // There is no VIP when DestroyVipCustomer sets the phase to None. The lines above use the
    // pointer only while waiting, when there is one.
    if (vipCustomer) vipCustomer->Interaction().AllowInteraction(isWaiting);
    if (!isWaiting) rewardedVideoPanel->HidePanel();
    CustomerAIManager::Get().CustomersChanged();
}

void VipCustomerManager::StartTimer()
{
    _deSpawnTimerInSeconds = float(VipCustomerAbTest().vipTime);
    SetPhase(Phase::Waiting);
}

void VipCustomerManager::OnInteract()
{
    if (_phase != Phase::Waiting) return;
    vipCustomer->ChangeState(CustomerStateType::VipInteracted);
    rewardedVideoPanel->ShowPanel();
}

void VipCustomerManager::ActivateVipCustomer()
{
    if (_phase != Phase::Waiting) return;
    // Ends the waiting first, which closes the panel and stops the countdown. A second call is
    // then turned away by the check above.
    SetPhase(Phase::Activated);
    vipCustomer->ShoppingData().SetupDataAccordingToShopForVip(VipCustomerAbTest().maxProducts);
    vipCustomer->Figure().ShowHearts();
    vipCustomer->ChangeState(CustomerStateType::VipBrowsing);
}

void VipCustomerManager::ResumeWalking()
{
    // The VIP may have been sent off in the meantime; its leaving must not be turned back into a
    // stroll.
    if (_phase == Phase::Waiting) vipCustomer->ChangeState(CustomerStateType::VipWalkingAroundShop);
}

// Going

void VipCustomerManager::Update()
{
    if (_phase == Phase::Waiting) _deSpawnTimerInSeconds -= Engine::Time::Delta();
    if (CanDespawn()) Despawn();
}

bool VipCustomerManager::CanDespawn() const
{
    if (_phase != Phase::Waiting && _phase != Phase::Activated) return false;
    // A VIP of this type stays until the day ends, welcomed or not. With other types only a
    // waiting one runs out of time, and a welcomed one isn't sent away from here.
    if (VipCustomerAbTest().ExperienceType() == VipCustomerExpType::vipFullDay) return StoreDay::dayEnded;
    return _phase == Phase::Waiting && _deSpawnTimerInSeconds <= 0;
}

void VipCustomerManager::Despawn()
{
    // Makes repeated calls harmless: a VIP who is already leaving keeps its state.
    if (_phase == Phase::None || _phase == Phase::Leaving) return;
    SetPhase(Phase::Leaving);
    vipCustomer->ChangeState(CustomerStateType::VipGoingToCashCounter);
}

void VipCustomerManager::DestroyVipCustomer()
{
    // The pointer is cleared before the object is destroyed, so nothing that asks the manager
    // meanwhile finds a dying VIP.
    std::exchange(vipCustomer, nullptr)->Owner()->Destroy();
    // From here on the fetched rules apply again, and DataToSave no longer hands back the finished
    // visit.
    _savedVipCustomerData.reset();
    SetPhase(Phase::None);
}
}
