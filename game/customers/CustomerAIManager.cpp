#include "game/customers/CustomerAIManager.h"
#include "engine/core/Log.h"
#include "engine/storage/Storage.h"
#include "engine/time/Time.h"
#include "engine/walking/WalkingGround.h"
#include "game/customers/CustomerShoppingData.h"
#include "game/customers/CustomerSkin.h"
#include "game/customers/NormalCustomer.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/vip/VipCustomerManager.h"
#include "game/economy/StoreDay.h"
#include "game/economy/UnlockingManager.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/StaticDataManager.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/saves/CloudFileStorageHandler.h"
#include "game/foundation/saves/PrefsSnapshotData.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/Places.h"
#include "game/kit/SplashScreenManager.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/store/ShopAssetManager.h"
#include <numeric>

namespace Marrowby
{
namespace
{
// Seconds
constexpr double kFirstSpawn = 1, kBetweenSpawns = 3;
constexpr float kBetweenReturns = 5;

constexpr int kEmptyStoreDivisor = 4; // a store without goods admits a quarter of its capacity

template <class Test> CustomerBase* FirstWho(const std::vector<Engine::Ref<CustomerBase>>& customers, Test test)
{
    const auto found = std::ranges::find_if(customers, [&](const Engine::Ref<CustomerBase>& customer) { return test(*customer); });
    return found == customers.end() ? nullptr : found->Get();
}
}

void CustomerAIManager::OnAwake()
{
    _skinIndexes.resize(CustomerSkins().size());
    std::iota(_skinIndexes.begin(), _skinIndexes.end(), 0);
    _copied = CloudFileStorageHandler::onSnapshotTaken.Add([this](PrefsSnapshotData& data) {
        const Engine::SaveFile::Snapshot customers = SaveCustomerData();
        if (const auto* encode = std::get_if<Engine::SaveFile::Encoder>(&customers)) data.Customers = (*encode)(); });
}

void CustomerAIManager::Start() { StartRoutine(Populate()); }

// The street

Engine::Routine CustomerAIManager::Populate()
{
    const bool restores = SplashScreenManager::isLoading; // any later, they would pop up before the player's eyes
    co_await Engine::Until([] { return StaticDataManager::AllDataLoaded(); });
    const std::optional<std::string> text = restores ? Engine::SaveFile::Read(kCustomersFile) : std::nullopt;
    RestoreCustomers(DecodeCustomerData(text.value_or("")).value_or(CustomerData()));

    co_await Engine::Seconds(kFirstSpawn);
    for (int spawned = 0; spawned < maxPopulation; ++spawned)
    {
        SpawnRoamingCustomer();
        co_await Engine::Seconds(kBetweenSpawns);
    }
}

NormalCustomer& CustomerAIManager::SpawnCustomer(CustomerStateType stateType, const CustomerStateData& stateData, const glm::vec3& position)
{
    std::erase(_skinIndexes, stateData.skinIndex);
    Engine::Object* object = Owner()->AddChild(fmt::format("Customer {}", _customers.size() + 1));
    object->SetPosition(position);
    auto* customer = object->Add<NormalCustomer>();
    _customers.push_back(customer);
    if (stateType != CustomerStateType::Roaming)
    {
        customer->roamingType = RoamingType::TowardsShop;
        AddCustomerInShop(*customer);
    }
    customer->Initialize(stateType, CustomerSkins()[size_t(stateData.skinIndex)], stateData);
    return *customer;
}

NormalCustomer* CustomerAIManager::SpawnRoamingCustomer()
{
    if (_skinIndexes.empty()) return nullptr;
    return &SpawnCustomer(CustomerStateType::Roaming, {.skinIndex = GetRandomElement(_skinIndexes)}, {}); // the state puts it on its path
}

void CustomerAIManager::Pool(CustomerBase& customer)
{
    customer.DisableCustomer();
    _pooledCustomers.push_back(&customer);
}

void CustomerAIManager::Update()
{
    if (_pooledCustomers.empty() || (_respawnDelay -= Engine::Time::Delta()) >= 0) return;
    _respawnDelay = kBetweenReturns;
    _pooledCustomers.front()->EnableCustomer();
    _pooledCustomers.pop_front();
}

void CustomerAIManager::SendCustomerImmediately()
{
    CustomerBase* customer = FirstWho(_customers, [](const CustomerBase& one) {
        return one.StateType() == CustomerStateType::Roaming && one.Owner()->IsActive(); });
    if (!customer) return;
    customer->Owner()->SetPosition(Places::kShopEntryPoint);
    customer->roamingType = RoamingType::TowardsShop; // one on its way home would vanish instead
    customer->OnDestinationReached();
}

// The store

void CustomerAIManager::AddCustomerInShop(CustomerBase& customer)
{
    if (std::ranges::count(_customerInShopList, &customer, &Engine::Ref<CustomerBase>::Get) == 0) _customerInShopList.push_back(&customer);
}

void CustomerAIManager::RemoveCustomerFromShop(CustomerBase& customer)
{
    std::erase_if(_customerInShopList, [&](const Engine::Ref<CustomerBase>& one) { return one.Get() == &customer; });
    CustomersChanged();
}

bool CustomerAIManager::HaveCustomersInShop() const
{
    return !_customerInShopList.empty() || VipCustomerManager::Get().IsVipCustomerInShop();
}

CustomerBase* CustomerAIManager::FirstCustomerBase() const
{
    return FirstWho(_customerInShopList, [](const CustomerBase& one) { return one.StateType() == CustomerStateType::Checkout; });
}

CustomerBase* CustomerAIManager::InteractiveCustomerBase() const
{
    return FirstWho(_customerInShopList, std::mem_fn(&CustomerBase::IsCustomerInInteractionState));
}

bool CustomerAIManager::NeedBuyers() const
{
    if (!StoreDay::shopOpen || !AlertSystem::Get().IsStepCompleted(AlertName::StartCheckOut)) return false;
    const int capacity = CashCounterManager::Get().MaxCustomerCapacity();
    return std::ssize(_customerInShopList) < (ShopAssetManager::Get().IsShopEmpty() ? capacity / kEmptyStoreDivisor : capacity);
}

bool CustomerAIManager::CanCustomerReact() const
{
    const auto looking = std::ranges::count_if(_customerInShopList, [](const Engine::Ref<CustomerBase>& one) {
        return one->ShoppingData().IsLookingForMissingProduct(); });
    const int allowed = productNotFoundProbability * CashCounterManager::Get().MaxCustomerCapacity() / 100;
    return looking < allowed && Engine::Random::Int(0, 101) <= productNotFoundProbability;
}

bool CustomerAIManager::EligibleForProductNotFoundReaction() const { return Prefs::DayCount() >= startDayProdNotFound; }

bool CustomerAIManager::IsAwaited(ItemType product) const
{
    return std::ranges::any_of(_customerInShopList, [product](const Engine::Ref<CustomerBase>& one) {
        return one->StateType() == CustomerStateType::WaitingForProduct && one->ShoppingData().itemToFound == product; });
}

std::optional<CustomerStateType> CustomerAIManager::CanShowInteractions() const
{
    const int callsFrom = UnlockingManager::Get().GetMechanicUnlockLevel(MechanicsType::CustomerInteractionPhone);
    const int napsFrom = UnlockingManager::Get().GetMechanicUnlockLevel(MechanicsType::CustomerInteractionSleeping);
    // If only one kind has an unlock level, it stays available once the player has learnt it.
    bool calls = callsFrom > 0 && (Prefs::UserLevel() >= callsFrom || (napsFrom == 0 && Prefs::CustomerCallingInteractionTutorial()));
    bool naps = napsFrom > 0 && (Prefs::UserLevel() >= napsFrom || (callsFrom == 0 && Prefs::CustomerSleepingInteractionTutorial()));
    if (callsFrom == 0 && napsFrom == 0) calls = naps = Prefs::DayCount() >= startDayInteractions;

    if (!enableInteractions || (!calls && !naps) || Engine::Random::Int(0, 100) >= interactionsProbability) return std::nullopt;
    return naps && (!calls || Engine::Random::Int(0, 2) == 0) ? CustomerStateType::Sleeping : CustomerStateType::Calling;
}

// The file

void CustomerAIManager::RestoreCustomers(const CustomerData& saved)
{
    _isRestored = true;
    if (!saved.customerStateDatas.empty()) Engine::WalkingGround::Current()->Rescan(); // the racks have only just been placed
    for (const CustomerStateData& customer : saved.customerStateDatas) SpawnSavedCustomer(customer);
    VipCustomerManager::Get().FetchSavedData(saved.vipCustomerStateData);
}

NormalCustomer& CustomerAIManager::SpawnSavedCustomer(const CustomerStateData& saved)
{
    CustomerStateData data = saved;
    if (data.skinIndex < 0 || data.skinIndex >= std::ssize(CustomerSkins())) data.skinIndex = GetRandomElement(_skinIndexes);
    CustomersChanged();
    return SpawnCustomer(CustomerStateType::WaitingForCashCounter, data, Places::kShopEntryPoint);
}

void CustomerAIManager::OnApplicationPause(bool paused)
{
    if (!paused || !_isRestored) return;
    CustomersChanged();
    Engine::Log::Info("Customer data saved to: {}", (Engine::Storage::Folder() / kCustomersFile).string());
}

Engine::SaveFile::Snapshot CustomerAIManager::SaveCustomerData() const
{
    if (!_isRestored) return Engine::SaveFile::NoContent::KeepFile;
    CustomerData data{.vipCustomerStateData = VipCustomerManager::Get().DataToSave()};
    for (const Engine::Ref<CustomerBase>& customer : _customerInShopList)
    {
        const CustomerShoppingData& shopping = customer->ShoppingData();
        if (!shopping.purchasedItems.empty())
            data.customerStateDatas.push_back({shopping.purchasedItems, customer->skinDataIndex, shopping.itemTypesPurchased});
    }
    return [data = std::move(data)] { return EncodeCustomerData(data); };
}
}
