/*
 * Brings the saved roster and the remote test together and makes one usable list of staff records
 * from them. The two arrive in either order, each setting a flag, and AwaitData goes on once both
 * are set. It then completes the roster, allows saving, converts staff from older saves, calls EMS
 * back and finally handles a change of hiring mode since the last run. The records are shared
 * pointers that EMS alters in place, so SaveRoster writes whatever they hold at that moment.
 */
#include "game/staff/EMSDataManager.h"
#include "engine/storage/Preferences.h"
#include "game/customers/AIManager.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/foundation/prefs/RemotePrefs.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/StaffKind.h"
#include "game/kit/SplashScreenManager.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/staff/EMS.h"

namespace Marrowby
{
namespace
{
constexpr int kGivenContractHours = 12; // for somebody hired before there were contracts

bool OwnsService(ServicesType service) { return ShopDataManager::Get().SerivcesPurcashed(service); }

// Sets the length and the time left together, so the contract starts full: 12 hours make 720
// minutes.
void GiveContract(EmployeePlayerData& data)
{
    data.streetExpWorkingHours = kGivenContractHours;
    data.remainingWorkMins = kGivenContractHours * 60;
}

// The order of the checks matters: the type must be a declared one before it selects a table, and
// a negative index must be refused before the cast to size_t turns it into a huge number.
bool IsKnownPlace(const EmployeePlayerData& data)
{
    return Engine::IsDeclared(data.employeeType) && Engine::IsDeclared(data.gender) && data.indexId >= 0 &&
           size_t(data.indexId) < ShopDataManager::Get().GetTheCurrentStaffSO(data.employeeType).size();
}

/// A damaged file may hold any numbers.
void MendSavedValues(EmployeePlayerData& data)
{
    constexpr int kBeyondAnyTable = 1000;
    if (!Engine::IsDeclared(data.employeeCommonState)) data.employeeCommonState = EmployeeCommonState::Fired;
    data.statsLevel = std::clamp(data.statsLevel, 0, kBeyondAnyTable);
    data.remainingWorkMins = std::max(data.remainingWorkMins, 0);
    // The inner max keeps the upper bound from falling below 0, since clamp needs its bounds in
    // order. With rvCount -3, remainingRv becomes 0.
    data.remainingRv = std::clamp(data.remainingRv, 0, std::max(data.rvCount, 0));
    float& slider = data.currentSliderExpSliderValue;
    // The condition is negated so that NaN, which fails both comparisons, is replaced by the
    // default too.
    if (!(slider >= 0 && slider <= 1)) slider = EmployeePlayerData().currentSliderExpSliderValue;
}
}

void EMSDataManager::OnAwake() { ShopDataManager::onProgressLoaded.Add(this, &EMSDataManager::FetchRoster); }

// The fetched test and the end of the splash share one handler, so whichever comes first settles
// the hiring mode. The routine starts last and also copes with a roster that came before this
// call.
void EMSDataManager::Initialize(std::function<void()> onDataInitialized)
{
    JsonABTestManager& tests = JsonABTestManager::Get();
    tests.onDefaultJsonInitialized.Add(this, &EMSDataManager::GetUpdatedTestValues);
    tests.onJsonAbTestFetched.Add(this, &EMSDataManager::OnABTestFetched);
    if (SplashScreenManager* splash = SplashScreenManager::Instance()) // the remote test gets no longer than this
        splash->onSplashScreenLoadingCompleted.Add(this, &EMSDataManager::OnABTestFetched);
    StartRoutine(AwaitData(std::move(onDataInitialized)));
}

void EMSDataManager::GetUpdatedTestValues() { emsAbTest = JsonABTestManager::Get().GetFetchedTest<EmployeeManagementAbTest>(); }

void EMSDataManager::OnABTestFetched()
{
    // Only the first call counts. A test that arrives after the splash can't change the hiring
    // mode under a running game.
    if (std::exchange(_remoteDataFetched, true)) return;
    GetUpdatedTestValues();
    EMS::Get().experienceType = emsAbTest->StaffExperience();
}

void EMSDataManager::FetchRoster()
{
    const ShopDataSO& saved = ShopDataManager::Get().mainShopDataSo;
    FetchSavedEmployees(saved.employeesPlayerData, saved.hiredCashiers, saved.hiredShelvers);
}

void EMSDataManager::FetchSavedEmployees(const std::vector<std::shared_ptr<EmployeePlayerData>>& employeesData,
                                         const std::vector<CashierData>& cashiersData, const std::vector<ShelverData>& shelversData)
{
    // Progress loaded a second time is ignored, as it would replace records that the cards and
    // people already share.
    if (std::exchange(_fileDataFetched, true)) return;
    _previouslyCashierHired = !cashiersData.empty();
    _previouslyShelverHired = !shelversData.empty();
    employeesPlayerData = employeesData;
    if (_previouslyCashierHired) AlertSystem::Get().MarkCompleted(AlertName::EmsTutorialHire);
}

// The order of the steps is fixed. The roster is completed before _isReady lets SaveRoster write,
// and ConvertOlderStaff needs that permission for its own save. The callback follows, so EMS
// spawns the converted staff as well, and the switch of hiring mode comes after it because it asks
// EMS for licences and may dismiss people.
Engine::Routine EMSDataManager::AwaitData(std::function<void()> onDataInitialized)
{
    co_await Engine::Until([this] { return _fileDataFetched && _remoteDataFetched; });
    CompleteRoster();
    _isReady = true;
    ConvertOlderStaff();
    onDataInitialized();
    CheckExperienceSwitchingRegression();
    AlertSystem::Get().UpdateEmsFtue();
}

// Rebuilds the list in two passes: saved records that have a place are mended and kept, then each
// position still without one gets a new record with a random name. If a table has three positions
// and only index 1 was saved, with the table's gender, indexes 0 and 2 are added.
void EMSDataManager::CompleteRoster()
{
    const auto saved = std::exchange(employeesPlayerData, {});
    // Searches the list being rebuilt, not the saved one, so of two saved records for the same
    // place the first stays and the second is dropped.
    const auto has = [this](EmployeeType type, int indexId, GenderType gender) {
        return std::ranges::any_of(employeesPlayerData, [&](const auto& data) {
            return data->employeeType == type && data->indexId == indexId && data->gender == gender; }); };
    for (const auto& data : saved)
    {
        if (!IsKnownPlace(*data) || has(data->employeeType, data->indexId, data->gender))
        {
            Engine::Log::Warning("The saved employee {} {} has no place on the staff and is left out", data->employeeType, data->indexId);
            continue;
        }
        MendSavedValues(*data);
        // The flag may have been saved as true in the last session, but EMS spawns the saved staff
        // only after this.
        data->isSpawned = false;
        employeesPlayerData.push_back(data);
    }

    for (const EmployeeType type : Engine::ValuesOf<EmployeeType>())
        for (int index = 0; index < int(ShopDataManager::Get().GetTheCurrentStaffSO(type).size()); ++index)
        {
            const GenderType gender = GetBasicStats(index, type).genderType;
            if (has(type, index, gender)) continue;
            employeesPlayerData.push_back(std::make_shared<EmployeePlayerData>(EmployeePlayerData{
                .name = AIManager::GetRandomFullName(gender), .indexId = index, .gender = gender, .employeeType = type}));
        }
}

/// The old lists go in the same save as the roster, so that a killed game neither loses their people nor hires them twice.
void EMSDataManager::ConvertOlderStaff()
{
    if (!_previouslyCashierHired && !_previouslyShelverHired) return;
    // Older shelvers are kept only if the player owns the hiring service; older cashiers are kept
    // regardless.
    const bool keepsShelvers = _previouslyShelverHired && OwnsService(ServicesType::HiringEmployeeOrCashier);
    for (const auto& data : employeesPlayerData)
    {
        const EmployeeType type = data->employeeType;
        if (!(type == EmployeeType::Cashier && _previouslyCashierHired) && !(type == EmployeeType::ShopShelver && keepsShelvers)) continue;
        data->employeeCommonState = EmployeeCommonState::HiredPrev;
        // Lets them work through their first payday free of charge, as DeductDailySalaries skips a
        // paid record once.
        data->isPaid = true;
        // Everybody of a type gets the same salary, taken from the middle of the range at position
        // 0.
        data->currentStreetExpSalary = GetBasicStats(0, type).sliderHiringSalary.Lerped(0.5f);
        GiveContract(*data);
    }
    ShopDataManager::Get().SaveNullCashiers();
    ShopDataManager::Get().SaveNullShelvers();
    SaveRoster();
}

// Compares the stored mode with the one decided in this run, and stores the new one only
// afterwards. With nothing stored there is no earlier mode to leave, so no switch is made.
void EMSDataManager::CheckExperienceSwitchingRegression()
{
    const EMS& staff = EMS::Get();
    const bool wasCentral = Prefs::EMSExperienceType() != EMSExperienceType::StreetHiring;
    if (Engine::Preferences::Has("EMSExperienceType") && wasCentral != staff.HiresCentrally())
    {
        wasCentral ? SwitchToStreetHiring() : SwitchToCentralHiring();
        SaveRoster();
    }
    Prefs::SetEMSExperienceType(staff.experienceType);
}

/// Everybody gets a contract, and the player gets the services for hiring such people in the street.
void EMSDataManager::SwitchToStreetHiring()
{
    for (const auto& data : employeesPlayerData)
        if (data->IsHiredOrWorking()) GiveContract(*data);
    EMS& staff = EMS::Get();
    // The contracts above are given in any case, but without the cashier licence no further
    // services are granted.
    if (!staff.GetEmployeeLicenseStatus(EmployeeType::Cashier)) return;
    for (const StaffKind& kind : kStaffKinds)
    {
        if (kind.hiringService == ServicesType::None || !staff.IsEmployeeHired(kind.type)) continue;
        ShopDataManager::Get().SetServiceLicensePurchased(kind.hiringService, true);
        // EMS keeps its own copy of the licences, so it has to be told besides the shop data. The
        // last argument makes it look for vacancies at once.
        staff.SetEmployeeLicenseStatus(kind.type, true, true);
    }
}

/// Without the hiring service there is no page to manage them on. Cashiers stay: an old save may have one.
void EMSDataManager::SwitchToCentralHiring()
{
    if (OwnsService(ServicesType::HiringEmployeeOrCashier)) return;
    // Dismissing marks the record as Fired but leaves it in the list, so the loop stays valid and
    // the position can be filled again.
    for (const auto& data : employeesPlayerData)
        if (data->IsHiredOrWorking() && data->employeeType != EmployeeType::Cashier) EMS::Get().DismissAtOnce(data);
}

void EMSDataManager::SaveRoster() const
{
    // Until the roster is complete nothing is written. Otherwise a pause during loading could
    // replace the saved staff with an empty or partial list.
    if (_isReady) ShopDataManager::Get().SaveEmployeesData(employeesPlayerData);
}

void EMSDataManager::OnApplicationPause(bool paused)
{
    if (paused) SaveRoster();
}

// Gender isn't compared here, unlike in CompleteRoster: the first record with this type and index
// is returned.
std::shared_ptr<EmployeePlayerData> EMSDataManager::GetEmployeePlayerData(EmployeeType type, int indexId) const
{
    for (const auto& data : employeesPlayerData)
        if (data->employeeType == type && data->indexId == indexId) return data;
    Engine::Log::Error("Couldn't find employee of type {} with indexId {}", type, indexId);
    return nullptr;
}

const EmployeeStats& EMSDataManager::GetStats(int indexId, EmployeeType type) const
{
    // An index outside the table throws, and so does a negative one, which the cast makes huge.
    return ShopDataManager::Get().GetTheCurrentStaffSO(type).at(size_t(indexId));
}
}
