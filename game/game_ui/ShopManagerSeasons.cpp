/*
 * Turns goods that can no longer be sold into cash, and switches the licence for the season's
 * products with the season. Values are gathered from the shelves through ShopAssetManager and from
 * boxes through BoxDataManager; the same calls can clear the goods they count. The proceeds go to
 * UIManager as customers' cash, and a panel, where there is one, tells the player the amount.
 */
#include "engine/core/Numbers.h"
#include "game/foundation/Prefs.h"
#include "game/foundation/economy/ShopDataManager.h"
#include "game/game_ui/SeasonEndPanel.h"
#include "game/game_ui/ShopManager.h"
#include "game/game_ui/UIManager.h"
#include "game/live_ops/SeasonPassManager.h"
#include "game/ordering/ProductsSoldPanel.h"
#include "game/store_world/BoxDataManager.h"
#include "game/store_world/ShopAssetManager.h"

namespace Marrowby
{
namespace
{
/// On shelves, in stored boxes and in loose ones.
float ValueOfSeasonItems(bool clear)
{
    return ShopAssetManager::Get().GetAndClearSeasonPassItemsAmount(clear) + BoxDataManager::Get().GetAndClearSeasonPassItemsAmount(clear);
}

bool HasEndNotice(SeasonNameType season) { return season == SeasonNameType::Love2025 || season == SeasonNameType::ChineseNewYear25; }

float InCents(float amount) { return float(Engine::RoundHalfAwayFromZero(amount, 2)); }
}

// The end of a season always withdraws the licence, whereas its start grants it only if the player
// is within the pass's levels.
void ShopManager::UpdateSeasonPassProducts(bool status)
{
    SeasonPassManager& season = SeasonPassManager::Get();
    ShopDataManager& economy = ShopDataManager::Get();
    if (!status)
    {
        economy.DeActivateSeasonPassProductLicense();
        season.ShowSeasonEndPanel();
    }
    else if (season.IsInSeasonPassLevel()) economy.ActivateSeasonPassProductLicense();
}

// A look at the value without clearing; EndPass asks the same question with clearing.
float ShopManager::GetSeasonItemsAmount() { return ValueOfSeasonItems(false); }

void ShopManager::EndPass()
{
    // Valuing and clearing happen in one call, so the amount must be kept here: asking again
    // afterwards would no longer count the cleared goods.
    if (const float amount = ValueOfSeasonItems(true); amount != 0)
    {
        ShowSeasonEndPanel(amount);
        UIManager::Get().AddCash(amount, CashSourceType::Customers);
    }
    // Outside the condition, because the licence has to go even when nothing was left to pay for.
    ShopDataManager::Get().DeActivateSeasonPassProductLicense();
}

void ShopManager::ShowSeasonEndPanel(float amount)
{
    // Only two seasons have a notice. For the others EndPass still pays, without showing anything.
    if (_seasonEndPanel && HasEndNotice(Prefs::CurrentSeasonNameType())) _seasonEndPanel->Show(amount);
}

void ShopManager::HideSeasonEndPanel(SeasonNameType seasonNameType)
{
    if (_seasonEndPanel && HasEndNotice(seasonNameType)) _seasonEndPanel->Hide();
}

// Not a mere query: it passes true to both managers, so a caller has to pay out the result or hand
// it on.
float ShopManager::GetDeprecatedItemsAmount()
{
    return ShopAssetManager::Get().GetAndClearDeprecatedItemsAmount(true) + BoxDataManager::Get().GetAndClearDeprecatedItemsAmount(true);
}

float ShopManager::SellDeprecatedItems(float price)
{
    const float total = GetDeprecatedItemsAmount() + price;
    if (total == 0) return 0;
    if (productsSoldPanel)
    {
        // Only the displayed figure is rounded, for example 0.125 to 0.13; the balance is credited
        // with the unrounded total.
        productsSoldPanel->UpdateProductsSoldData(InCents(total));
        productsSoldPanel->OpenProductsSoldPanel();
    }
    UIManager::Get().AddCash(total, CashSourceType::Customers);
    return total;
}

void ShopManager::CloseProductSoldPanel()
{
    if (productsSoldPanel) productsSoldPanel->CloseProductsSoldPanel();
}

void ShopManager::CustomizationDataLoaded(bool status)
{
    customizationXmasStatus = status;
    constexpr int kCustomizationService = 3; // its place in the table of services
    ShopDataManager& economy = ShopDataManager::Get();
    // Grants the licence once, and a later false status doesn't take it back.
    if (status && !economy.GetCustomizationPurchased()) economy.ServicesLicensePurchased(kCustomizationService);
}
}
