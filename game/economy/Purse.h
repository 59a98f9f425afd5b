#pragma once
#include "engine/core/Event.h"

namespace Marrowby
{
enum class CashSinkType : int32_t;
enum class CashSourceType : int32_t;
enum class EnergySinkType : int32_t;
enum class EnergySourceType : int32_t;
enum class LocalizationType : int32_t;
enum class PurchaseType : int32_t;

/// What the player owns: cash, energy and experience. All earning and paying happens here; the HUD and the toasts listen.
///
///     if (Purse::HasEnoughCash(price, true)) Purse::DeductCash(price, CashSinkType::License);
struct Purse
{
    // These only check, and leave the balances alone. Cash is compared to the cent.
    static bool CanAfford(float cost);
    static bool CanAfford(float cost, PurchaseType currency); ///< cash or energy
    static bool HasEnoughCash(float cost, bool showToast);
    static bool HasEnoughEnergy(int cost, bool showToast);
    static bool HasEnoughDynamicCurrency(float dynamicCost, PurchaseType purchaseSourceType); ///< cash or energy

    // These never refuse: ask first. No balance falls below 0.
    static void AddCash(float value, CashSourceType cashSourceType, bool logSourceEvent = true, bool playAnimation = true);
    static void DeductCash(float value, CashSinkType cashSinkType, bool playDeductionAnimation = true);
    static void AddEnergy(int value, EnergySourceType energySourceType);
    static void DeductEnergy(int value, EnergySinkType energySinkType);
    static void AddUpdate_UserXp(int count, bool playSound = true, bool playStarsAnimation = true);
    static void AddUpdate_CustomerProcessCount(int count);
    // Without an entry in the statistics
    static void ChangeCash(float change, bool playAnimation);
    static void ChangeEnergy(int change);

    /// Energy that a sale price costs above the market price.
    static int EnergyCalculations(float salePriceTemp, float marketPrice);
    static int CalculateEnegy(float salePriceTemp, float salePricePrevious, float marketPrice); ///< for replacing a price
    static float EnergyToCashFactor(); ///< cash for one energy, rounded to halves
    static float PresentAtThisLevel(float cashAtFirst); ///< after the first levels it grows with what energy is worth
    /// Cash that the energy is worth; 0 if `considerCurrentEnergy` is set and the player has less.
    static int ConvertCashFromEnergy(int energyToConvert, int roundOffValue, bool considerCurrentEnergy);
    static bool IsWorthEnergy(float cash, int energy); ///< otherwise the shop gives more for it, and an offer has no energy button

    static inline Engine::Event<> OnLicensePurchased;
    // The new balance has already been stored.
    static inline Engine::Event<float, bool> onCashChanged;   ///< by how much, and whether to animate it
    static inline Engine::Event<float> onPaidBefore;          ///< a sum that was paid before, to be shown now
    static inline Engine::Event<int> onEnergyChanged;
    static inline Engine::Event<int, bool, bool> onXpGained;  ///< how much, and whether with a sound and with stars
    static inline Engine::Event<LocalizationType> onRefused;  ///< the player asked for more than there is
    static inline Engine::Event<int> onEnergyMissing;         ///< for that price
};
}
