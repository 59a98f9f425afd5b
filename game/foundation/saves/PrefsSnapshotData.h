#pragma once
#include "engine/core/Fields.h"
#include <glm/vec3.hpp>
#include <map>
#include <optional>
#include <string>

namespace Marrowby
{
/// What the preferences hold of a player's progress, as the cloud keeps it in "prefs.json". The names are those of the file.
///
/// To include another preference, list its key in the source file: `Numbers`, `Amounts` and `Texts` carry it.
struct PrefsSnapshotData
{
    // Marks of the tutorial and of prompts; the preferences keep them as 1 under the same names.
    bool Welcome3 = false, Instruction = false, LookAround = false, MoveAround = false, BoxPick = false, ProductPlace = false,
         DumpEmptyBox = false, PriceAdjust = false, SliderPriceChange = false, StoreOpen = false, StartCheckOut = false,
         Complete2Checkouts = false, LaptopInteractToOpenShop = false, AddProductToCart = false, BuyProduct = false,
         DeliveryWaiting = false, PickUpDelivery = false, Complete5Checkouts = false, NewLicencePurchase = false, NewFurniturePurchase = false,
         NewShopSectionPurchase = false, NewLicencePurchaseShown = false, NewShopSectionPurchaseShown = false,
         NewFurniturePurchaseShown = false, FirstOrangeBox = false, CloseProductUpgradePanel = false, DeliveryWaiting2 = false,
         NewFurniturePlace = false, Order3Product = false, Complete10Checkouts = false, Earn200 = false, NewLicence2Purchase = false,
         Earn250 = false, PlaceFridge = false, SellProducts = false, Upgrade3Products = false, Earn600 = false,
         EmsTutorialHire = false, EmsTutorialUpgrade = false, KeyTaskTut = false;

    // Balances and progress
    float UserCash = 40;
    int UserEnergy = 40, UserXP = 0, UserLevel = 1, CustomerProcessed = 0, DayCount = 1;
    std::string KeyTasksData, DailyTasksData; ///< empty: none

    // The store
    std::string SHOP_NAME = "MARROWBY", customizeString = "0,0,0,0,0,0", currentEconomySOFile, racksCount;
    int NameEditCount = 0, SelectedLanguage = 0, EMSExperienceType = 0;
    bool InitialRackCount = false; ///< no longer used
    glm::vec3 DefaultCashCounterPos{0}, DefaultCashCounterRotation{0};
    bool SecondCashCounterTestRun = false;

    // Orders and season
    std::string ORDERED_DATA, ORDERED_DATA_KEY, ORDER_TIME;
    std::string seasonEndDate, seasonData;
    int seasonPassActive = 0, seasonPassName = 1, currentSeasonPassName = 0;

    // The current day, and what is waiting to be claimed. Earlier versions don't know these: a store sent by one starts in the morning.
    static constexpr int kMorning = -1;
    int RemainingDayTime = kMorning;
    bool ShopIsOpened = false, ShopDayEnd = false;
    float InDayCustomerIncome = 0, ProductPurchased = 0, NonProductPurchased = 0;
    int CustomersSatisfied = 0, CustomersUnsatisfied = 0, VipSpawned = 0;
    float TipJarCollectedAmount = 0, OnlineDeliveryReward = 0;
    int CelebratedLevel = 0; ///< 0: the current one
    std::string Customers;   ///< those who carry goods, as in their own file
    std::string CourierServiceData; ///< his order, and how much of it is packed
    float CalculatedDeliveryReward = 0;
    int TotalDeliveryBoyInADay = 0;
    // Everything else that the player has learnt, won and taken, by key
    std::map<std::string, int> Numbers;
    std::map<std::string, float> Amounts;
    std::map<std::string, std::string> Texts;
    std::string GameVersion; ///< which wrote it. Earlier ones left it out

    ENGINE_FIELDS(Welcome3, Instruction, LookAround, MoveAround, BoxPick, ProductPlace, DumpEmptyBox, PriceAdjust, SliderPriceChange,
                  StoreOpen, StartCheckOut, Complete2Checkouts, LaptopInteractToOpenShop, AddProductToCart, BuyProduct,
                  DeliveryWaiting, PickUpDelivery, Complete5Checkouts, NewLicencePurchase, NewFurniturePurchase,
                  NewShopSectionPurchase, InitialRackCount, racksCount, UserCash, UserEnergy, UserXP, UserLevel, SHOP_NAME,
                  NameEditCount, SelectedLanguage, CustomerProcessed, DayCount, NewLicencePurchaseShown, NewShopSectionPurchaseShown,
                  NewFurniturePurchaseShown, FirstOrangeBox, ORDERED_DATA, ORDERED_DATA_KEY, ORDER_TIME, seasonEndDate, seasonData,
                  seasonPassActive, customizeString, seasonPassName, currentSeasonPassName, currentEconomySOFile,
                  CloseProductUpgradePanel, EMSExperienceType, DeliveryWaiting2, NewFurniturePlace, Order3Product,
                  Complete10Checkouts, Earn200, NewLicence2Purchase, Earn250, PlaceFridge, SellProducts, Upgrade3Products, Earn600,
                  EmsTutorialHire, EmsTutorialUpgrade, KeyTaskTut, KeyTasksData, DailyTasksData, DefaultCashCounterPos,
                  DefaultCashCounterRotation, SecondCashCounterTestRun, // the order of all up to here is fixed
                  RemainingDayTime, ShopIsOpened, ShopDayEnd, InDayCustomerIncome, ProductPurchased, NonProductPurchased,
                  CustomersSatisfied, CustomersUnsatisfied, VipSpawned, TipJarCollectedAmount, OnlineDeliveryReward, CelebratedLevel,
                  Customers, CourierServiceData, CalculatedDeliveryReward, TotalDeliveryBoyInADay, Numbers, Amounts, Texts,
                  GameVersion)
};

PrefsSnapshotData TakePrefsSnapshot(); ///< without the tasks and customers, which aren't preferences
void WriteToPrefs(const PrefsSnapshotData& data);
/// None, with a line in the log, if the text isn't a snapshot.
std::optional<PrefsSnapshotData> ReadPrefsSnapshot(std::string_view text);
/// Whether a newer version wrote it: such a copy may hold things that this version can't read, or would lose.
bool IsFromNewerGame(std::string_view snapshot);
}
