#pragma once
#include "engine/core/Fields.h"
#include "engine/storage/GraphRecord.h"
#include <memory>
#include <optional>
#include <vector>

namespace Marrowby
{
struct EmployeePlayerData;
struct MSPPlayerData;
struct NpsPlayerData;

struct CashierData
{
    std::string displayName;
    int32_t remainingShiftTime = 0;
    uint8_t gender = 0, skinIndex = 0, cashCounterAssigned = 0, cashierDatumIndex = 0;

    ENGINE_FIELDS(displayName, remainingShiftTime, gender, skinIndex, cashCounterAssigned, cashierDatumIndex)
    static constexpr auto kGraph = Engine::ValueRecord("Brisklow.Veltrano.CashierData");
};

struct ShelverData
{
    std::string displayName;
    int32_t remainingShiftTime = 0;
    uint8_t gender = 0, skinIndex = 0, shelverDatumIndex = 0;

    ENGINE_FIELDS(displayName, remainingShiftTime, gender, skinIndex, shelverDatumIndex)
    static constexpr auto kGraph = Engine::ValueRecord("Brisklow.Veltrano.ShelverData");
};

struct TipJarSkinData
{
    bool purchased = false, seasoned = false, selected = false;

    ENGINE_FIELDS(purchased, seasoned, selected)
    static constexpr auto kGraph = Engine::ValueRecord("Brisklow.Veltrano.TipJarSkinData");
};

/// The economy's part of the progress: the file `shop.dat`. A file without prices holds nothing.
///
/// Every version reads the members that it knows by their names, so new ones go last and none ever changes its type. Lists may be longer
/// than the tables: what a later version added to them is written back.
struct ShopSaveData
{
    std::vector<float> salePrices; ///< as the player set them; by ItemType - 1, like the other arrays of products
    std::vector<bool> licenses;    ///< owned; entry k is licence k + 1, the last one is always false
    std::vector<bool> expends, storages, cashCounters;
    std::vector<bool> services;
    bool cashierHire = false; ///< of older versions: the hiring service is owned
    bool shelverHire = false;
    std::vector<CashierData> hiredCashiers;
    std::vector<ShelverData> hiredShelvers;
    std::vector<std::shared_ptr<EmployeePlayerData>> employeesPlayerData;
    std::shared_ptr<NpsPlayerData> npsPlayerData;
    std::shared_ptr<MSPPlayerData> mspPlayerData;
    std::vector<bool> logoSC, bannerSC, extTopSC, extWallSC, intFloorSC, intWallSC; ///< owned looks of the store
    std::vector<TipJarSkinData> tipJarSkinsData;
    std::vector<int32_t> productLevels, productSoldCounts;
    float energyToCashMultiplier = 0;
    std::vector<int32_t> serviceUpgradeLevels;
    std::vector<float> marketPrices; ///< when the sale prices were set. Earlier versions wrote none

    bool HasData() const { return !salePrices.empty(); }

    ENGINE_FIELDS(salePrices, licenses, expends, storages, cashCounters, services, cashierHire, shelverHire, hiredCashiers, hiredShelvers,
                  employeesPlayerData, npsPlayerData, mspPlayerData, logoSC, bannerSC, extTopSC, extWallSC, intFloorSC, intWallSC,
                  tipJarSkinsData, productLevels, productSoldCounts, energyToCashMultiplier, serviceUpgradeLevels, marketPrices)
    static constexpr auto kGraph = Engine::ValueRecord("Brisklow.Veltrano.ShopSaveData");
};

std::optional<ShopSaveData> ReadShopFile(std::string_view content); ///< none if it holds nothing; throws if it is damaged
}
