/*
 * Holds one constant row for each type of employee and finds the row that belongs to a service.
 * KindOf in the header takes a type's number as the index, while KindHiredBy searches the rows by
 * their hiring service. Fields that a row leaves out keep the defaults from the header, which is
 * how ShopAssistant comes to have no hiring service. The header's extern declaration has to be
 * seen before the table, or the constexpr array would be private to this file.
 */
#include "game/foundation/types/StaffKind.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/foundation/types/EconomyTypes.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/foundation/types/Places.h"
#include "game/foundation/types/TaskTypes.h"
#include "game/foundation/types/TutorialPanelType.h"
#include <algorithm>

namespace Marrowby
{
// They idle along the stage's edge, where the player seldom builds, with a view of the store.
constexpr std::array<StaffKind, Engine::kCountOf<EmployeeType>> kStaffKinds{{
    {.type = EmployeeType::Cashier,
     .emoji = "🧾", .colour = 0xF5712C, .deep = 0xC94F16,
     .tableName = "Cashier",
     .idlePlace = {3.4f, 0, 10.2f}, .idleYaw = -30,
     .hiringService = ServicesType::HiringEmployeeOrCashier,
     .sink = EnergySinkType::CashierLicense,
     .levelUpTerm = "CashierLicenseLevelUp",
     .goal = KeyTaskId::CashierLicense,
     .card = TutorialPanelType::CashierUnlocked,
     .hireHint = LocalizationType::HireACashier, .fireHint = LocalizationType::TapToFireCashier},
    {.type = EmployeeType::ShopShelver,
     .emoji = "🥫", .colour = 0x47A93E, .deep = 0x2F7F2A,
     .tableName = "ShopShelver",
     .idlePlace = {5.6f, 0, 8.5f}, .idleYaw = -20,
     .hiringService = ServicesType::ShopShelver,
     .sink = EnergySinkType::ShelverLicense,
     .levelUpTerm = "ShelverLicenseLevelUp",
     .goal = KeyTaskId::ShopShelverLicense,
     .card = TutorialPanelType::ShelverUnlocked,
     .hireHint = LocalizationType::HireAShopShelver, .fireHint = LocalizationType::TapToFireShopShelver},
    {.type = EmployeeType::StorageShelver,
     .emoji = "📦", .colour = 0xFFC22E, .deep = 0xD08A10,
     .tableName = "StorageShelver",
     .idlePlace = {3.2f, 0, Places::kStorageRoom.front + 0.8f}, .idleYaw = 70,
     .workplace = ServicesType::Storage, .workplaceTerm = "UnlockStorageFirst",
     .hiringService = ServicesType::StorageShelver,
     .sink = EnergySinkType::StorageShelverLicense,
     .levelUpTerm = "StorageShelverLT",
     .goal = KeyTaskId::HireStorageShelverEMS,
     .card = TutorialPanelType::StorageShelverUnlocked,
     .hireHint = LocalizationType::HireAStorageShelver, .fireHint = LocalizationType::TapToFireStorageShelver},
    {.type = EmployeeType::Cleaner,
     .emoji = "🧽", .colour = 0x2F9BEF, .deep = 0x1C72BD,
     .tableName = "Cleaner",
     .idlePlace = {6.8f, 0, 8.5f}, .idleYaw = -30,
     .hiringService = ServicesType::Cleaner,
     .sink = EnergySinkType::CleanerLicense,
     .levelUpTerm = "CleanerLicenseLevelUp",
     .card = TutorialPanelType::CleanerUnlocked,
     .hireHint = LocalizationType::HireACleaner, .fireHint = LocalizationType::TapToFireCleaner},
    {.type = EmployeeType::ShopAssistant,
     .emoji = "🛎️", .colour = 0x8E5BD0, .deep = 0x6A3CAB,
     .tableName = "StoreManager",
     .idlePlace = {8, 0, 8.5f}, .idleYaw = -40,
     .workplace = ServicesType::SelfCheckout, .workplaceTerm = "UnlockSelfCheckoutFirst"},
}};
// KindOf trusts that row i describes type i, so two swapped rows must not compile. A forgotten row
// is caught too: with a sixth type and only five rows, the array's last element is filled with
// zeros, and its type 0 isn't 5.
static_assert([] {
    for (size_t i = 0; i < kStaffKinds.size(); ++i)
        if (kStaffKinds[i].type != EmployeeType(i)) return false;
    return true; }());

const StaffKind* KindHiredBy(ServicesType service)
{
    // Compares the hiringService of each row and stops at the first match, so no two rows should
    // name the same service.
    const auto kind = std::ranges::find(kStaffKinds, service, &StaffKind::hiringService);
    // ShopAssistant has the default service, so a search for None could end at that row; the test
    // for None comes first to give null instead. The pointer leads into the constant table: it
    // stays valid, and nobody has to free it.
    return service == ServicesType::None || kind == kStaffKinds.end() ? nullptr : &*kind;
}
}
