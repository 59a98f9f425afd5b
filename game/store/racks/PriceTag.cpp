/*
 * Decides what a shelf's tag says, when it is visible and what a tap on it does. New wording
 * passes through Show, which copies the product from the shelf, stores the text, redraws and
 * switches the object on or off. The shelf's product must therefore be set before Show is called.
 * The card with the remaining refills is shared between tags, and each tag remembers whether it
 * has put it up.
 */
#include "game/store/racks/PriceTag.h"
#include "engine/text/Texts.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/remote/JsonABTestRecords.h"
#include "game/foundation/Amounts.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/ABTestData.h"
#include "game/foundation/types/ActionVerb.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/ItemType.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/hands/Hands.h"
#include "game/models/goods/RackModel.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/racks/AutoRefillInfo.h"
#include "game/store/racks/ProductRack.h"
#include "game/store/racks/ProductShelf.h"

namespace Marrowby
{
namespace
{
constexpr const char* kSoldOut = "ReFill";

bool OffersRefills() { return ABTestData::GetABTestBoolValue(ABTestType::AutoRefill); }
}

// Levels up to 1 always qualify. Above that, entry level - 2 of the criteria gives the store level
// needed: with criteria {5, 9}, a product at level 3 uses entry 1 and needs a store level of 9.
// The top level, or a level without an entry, doesn't qualify.
bool IsUpgradable(const Item& item, int userLevel)
{
    const int level = item.ProductLevel();
    if (level <= 1) return true;
    const auto step = size_t(level - 2);
    return level < kTopProductLevel && step < item.gemSellCriteriaLevels.size() && userLevel >= item.gemSellCriteriaLevels[step];
}

PriceTag::PriceTag(ProductShelf* productShelf) : Interactable(InteractionType::PriceTag), productShelf(productShelf) {}

void PriceTag::Awake() { _outline = Get<Engine::Outline>(); }

void PriceTag::ShowPrice(const Item& item, float price)
{
    const bool hasUpgrades = ShopDataManager::Get().PricingExperience() != ProductPricingExpType::slider;
    Show(MoneyWithCents(price), hasUpgrades && IsUpgradable(item, Prefs::UserLevel()));
}

std::string PriceTag::Text() const { return Engine::Worded(_text); }
void PriceTag::ShowSoldOut() { Show(OffersRefills() ? kSoldOut : "--", false); }

void PriceTag::Show(std::string text, bool shines)
{
    // Copied first, because both Redraw and the visibility below depend on it.
    itemType = productShelf->itemType;
    _text = std::move(text);
    _shines = shines;
    Redraw();
    Owner()->SetActive(itemType != ItemType::None && !productShelf->ParentRack()->isInPlacingMode);
}

void PriceTag::Redraw()
{
    if (itemType == ItemType::None) return;
    const bool refills = productShelf->isAutoRefill;
    // Only the drawing gets the symbol; the stored term stays, so Text still returns it in words.
    const std::string shown = _text == kSoldOut ? "↻" : _text; // the same in every language
    Get<Engine::Model>()->SetSolids(PriceTagSolids({shown, ShopDataManager::Get().GetItemIcon(itemType), refills, _shines}));
    if (!refills) HideInfo();
    else if (_hasInfo) ShowInfo();
}

void PriceTag::ShowEmpty()
{
    if (OffersRefills()) ShowSoldOut();
    else RemovePriceTag();
}

void PriceTag::RemovePriceTag()
{
    // Cleared before Show, which then copies None and hides the tag. Redraw returns early in that
    // case, so the hidden model keeps its old look.
    productShelf->itemType = ItemType::None;
    Show("--", false);
    ShopAssetManager::Get().SaveDataToLocal();
}

void PriceTag::CheckToRemovePriceTag()
{
    const bool isByShelver = productShelf->ProdPlacingType() == ShelfProdPlacingType::ByShelverAI;
    // The shelf is given up only if the product has another one; the sole shelf of a product keeps
    // its tag even if a shelver chose it.
    if (isByShelver && ShopAssetManager::Get().HasOtherShelfFor(*productShelf)) RemovePriceTag();
}

void PriceTag::ClearPriceTag()
{
    Engine::Log::Info("ClearPriceTag");
    if (productShelf->HaveItems()) return;
    RemovePriceTag();
    ShowSoldOut();
}

void PriceTag::OnPointerClick(const Engine::Pointer& pointer)
{
    Hands& hands = Hands::Get();
    if (!hands.CanInteract() || !IsTap(pointer)) return;
    // ShowEmpty may free the shelf and set the product to None. The check after it then keeps the
    // tap from being passed on for a shelf without a product.
    if (!productShelf->HaveItems()) ShowEmpty();
    if (itemType != ItemType::None) hands.Tapped(*this);
}

void PriceTag::BaseInteract(bool status)
{
    const Hands& hands = Hands::Get();
    Interactable::BaseInteract(status);
    if (!status || hands.IsTrolleyInHold() || hands.IsBoxInHold()) return;
    hands.ShowActionHandFor(AlertName::PriceAdjust);
    if (productShelf->isAutoRefill) ShowInfo();
}

void PriceTag::DeInteract()
{
    HideInfo();
    Interactable::DeInteract();
}

// Goes through the same cases in the same order as Verb: blocked rack, stocked shelf, empty shelf.
// Change the two together, or the hint and the action will disagree.
LocalizationType PriceTag::Hint() const
{
    if (!productShelf->GetRack()->isAccessible) return LocalizationType::FridgeBlock;
    if (productShelf->HaveItems()) return LocalizationType::AdjustPrice;
    return OffersRefills() ? LocalizationType::TapToRefill : LocalizationType::RemovePriceTag;
}

ActionVerb PriceTag::Verb() const
{
    if (!productShelf->GetRack()->isAccessible) return ActionVerb::None;
    if (productShelf->HaveItems()) return ActionVerb::Price;
    return OffersRefills() ? ActionVerb::Refill : ActionVerb::Remove;
}

void PriceTag::ShowInfo()
{
    AutoRefillInfo& info = *SceneRef<AutoRefillInfo>();
    info.AttachTo(Owner(), ShopDataManager::Get().GetItemIcon(itemType));
    info.SetRemainingCount(productShelf->totalAutoRefillAmount, productShelf->currentAutoRefillAmount);
    // The numbers are updated on each call, but the card grows only when this tag didn't show it
    // yet. Otherwise it would spring up from nothing at each refill.
    if (!std::exchange(_hasInfo, true)) info.ShowAutoRefillInfo(true);
}

void PriceTag::HideInfo()
{
    // A tag that didn't put the card up leaves it alone, so disabling one tag can't close the card
    // of another.
    if (!std::exchange(_hasInfo, false)) return;
    if (const SceneRef<AutoRefillInfo> info; info) info->ShowAutoRefillInfo(false); // none while the scene ends
}
}
