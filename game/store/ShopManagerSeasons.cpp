/*
 * Turns goods that can't stay in the store into cash, and switches what a season brings: its
 * product licence and the customization service. Each amount is the sum of what the asset manager
 * and the box manager report, and asking for it also clears those goods, so a caller has to use
 * the result at once. The panels only tell the player about the money; the purse is filled whether
 * or not they exist.
 */
#include "engine/core/Numbers.h"
#include "game/economy/Purse.h"
#include "game/economy/Season.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/StaticDataManager.h"
#include "game/foundation/saves/CloudFileStorageHandler.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ProductsSoldPanel.h"
#include "game/store/SeasonEndPanel.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/ShopManager.h"

namespace Marrowby
{
namespace
{
// Rounds for display, so 12.346 becomes 12.35; the purse gets the amount unrounded.
float InCents(float amount) { return float(Engine::RoundHalfAwayFromZero(amount, 2)); }
}

void ShopManager::UpdateSeasonPassProducts(bool status)
{
    ShopDataManager& economy = ShopDataManager::Get();
    // A season that runs while the player isn't at the pass level changes nothing: the licence is
    // neither given nor taken.
    if (!status) economy.DeActivateSeasonPassProductLicense();
    else if (Season::IsInSeasonPassLevel()) economy.ActivateSeasonPassProductLicense();
}

void ShopManager::EndPass()
{
    const float amount =
        ShopAssetManager::Get().GetAndClearSeasonPassItemsAmount(true) + BoxDataManager::Get().GetAndClearSeasonPassItemsAmount(true);
    if (amount != 0)
    {
        ShowSeasonEndPanel(amount);
        Purse::AddCash(amount, CashSourceType::Customers);
    }
    // The licence ends even when no goods were left to pay for.
    ShopDataManager::Get().DeActivateSeasonPassProductLicense();
}

void ShopManager::ShowSeasonEndPanel(float amount)
{
    if (_seasonEndPanel) _seasonEndPanel->Show(amount);
}

float ShopManager::GetDeprecatedItemsAmount()
{
    return ShopAssetManager::Get().GetAndClearDeprecatedItemsAmount(true) + BoxDataManager::Get().GetAndClearDeprecatedItemsAmount(true);
}

float ShopManager::SellDeprecatedItems(float price)
{
    // With no goods left and a price of 5, the panel still opens and 5 is paid.
    const float total = GetDeprecatedItemsAmount() + price;
    if (total == 0) return 0;
    if (productsSoldPanel)
    {
        productsSoldPanel->UpdateProductsSoldData(InCents(total));
        productsSoldPanel->OpenProductsSoldPanel();
    }
    Purse::AddCash(total, CashSourceType::Customers);
    return total;
}

Engine::Routine ShopManager::SellWithdrawnProducts()
{
    co_await Engine::Until([] { return StaticDataManager::AllDataLoaded(); });
    // Progress is uploaded only when the sale paid something, so an ordinary start causes no
    // upload here.
    if (SellDeprecatedItems(0) > 0) CloudFileStorageHandler::Get().UploadProgressAsync();
}

void ShopManager::LoadCustomizationData(bool status)
{
    // The status is kept even when the shop's data isn't loaded yet and can't be applied here.
    _isSeasonOn = status;
    if (StaticDataManager::shopDatalLoaded) CustomizationDataLoaded(status);
}

void ShopManager::CustomizationDataLoaded(bool status)
{
    customizationXmasStatus = status;
    constexpr int kCustomizationService = 3; // its place in the table of services
    ShopDataManager& economy = ShopDataManager::Get();
    // The service is bought once at most, and a season that ends doesn't take it back.
    if (status && !economy.GetCustomizationPurchased()) economy.ServicesLicensePurchased(kCustomizationService);
}
}
