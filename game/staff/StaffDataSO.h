#pragma once

namespace Marrowby
{
/// A table of the staff of one kind: the places that can be filled and what each level brings.
struct StaffDataSO
{
    virtual ~StaffDataSO() = default;
};
struct CashierDataSO : StaffDataSO {};
struct ShopShelverDataSO : StaffDataSO {};
struct StorageShelverDataSO : StaffDataSO {};
struct CleanerDataSO : StaffDataSO {};
struct ShopAssistantDataSO : StaffDataSO {};
}
