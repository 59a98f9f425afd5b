/*
 * Answers questions about the listed boxes and clears some of them away. The staff's searches walk
 * _boxesWeHave directly and stop at the first match, while counts and clearings go through
 * BoxesOfKind, which picks one class of box into a separate vector. Whatever is cleared passes
 * through Discard. The two amount methods do both jobs: they add up what matching boxes are worth
 * and discard them only on request.
 */
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/ItemType.h"
#include "game/kit/Toasts.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/FixtureBoxes.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/fixtures/FloorPlan.h"
#include <set>

namespace Marrowby
{
namespace
{
// The result is a vector of its own, so callers can Discard boxes while looping over it. A null
// entry fails the cast and is left out, and the order of the list is kept.
template <class Kind> std::vector<Kind*> BoxesOfKind(const std::vector<Engine::Ref<Box>>& boxes)
{
    std::vector<Kind*> found;
    for (const Engine::Ref<Box>& box : boxes) if (auto* ofKind = dynamic_cast<Kind*>(box.Get())) found.push_back(ofKind);
    return found;
}

bool IsEmptyOffTrolley(const UnitBox& box) { return !box.ItemsAvailable() && !box.trolley; }

/// Only product boxes are stacked in the hands, and carried by the staff.
bool IsCarried(const UnitBox& box)
{
    return Hands::Get().interactionPicked == &box || (box.BoxType() == OrderType::Product && box.Owner()->Parent());
}
}

// For the staff

ProductBox* BoxDataManager::FindBoxOutside(const std::function<bool(const ProductBox&)>& isWanted) const
{
    // The list runs from oldest to newest, so the first box that passes is the oldest. One that
    // lies outside the pickup areas doesn't end the search.
    for (const Engine::Ref<Box>& listed : _boxesWeHave)
    {
        auto* box = dynamic_cast<ProductBox*>(listed.Get());
        if (!box || !box->IsFreeForStaff() || box->IsStoredInStorage() || !isWanted(*box)) continue;
        if (FloorPlan::PickupAreaAt(box->Owner()->Position())) return box;
    }
    return nullptr;
}

ProductBox* BoxDataManager::FindBoxForRackFromOutside(ItemType itemType) const
{
    return FindBoxOutside([&](const ProductBox& box) { return box.GetItemType() == itemType; });
}

ProductBox* BoxDataManager::FindBoxForRackFromOutside(RackType rackType) const
{
    return FindBoxOutside([&](const ProductBox& box) { return ShopDataManager::Get().GetItemRackType(box.GetItemType()) == rackType; });
}

// Clearing away

void BoxDataManager::Discard(Box& box)
{
    // Unlisting comes first: GetBoxDataArrayToSave reports an error for boxes destroyed while
    // still listed.
    RemoveBox(&box);
    box.Owner()->Destroy();
}

int BoxDataManager::GetEmptyBoxesCount() const
{
    return int(std::ranges::count_if(BoxesOfKind<UnitBox>(_boxesWeHave),
                                     [](const UnitBox* box) { return IsEmptyOffTrolley(*box) && !IsCarried(*box); }));
}

void BoxDataManager::ClearEmptyBoxes()
{
    for (UnitBox* box : BoxesOfKind<UnitBox>(_boxesWeHave))
    {
        if (!IsEmptyOffTrolley(*box)) continue;
        if (IsCarried(*box))
        {
            Engine::Log::Info("item.name: {}", box->Owner()->name);
            continue;
        }
        // Reached only by a box that is about to go, so an empty one that is still carried doesn't
        // complete the tutorial step.
        if (AlertSystem& tutorial = AlertSystem::Get(); tutorial.IsActiveAndNotCompleted(AlertName::DumpEmptyBox))
        {
            Prefs::SetDumpEmptyBox(1);
            tutorial.OnAlertStepCompleted();
        }
        Toasts::HideIteminBoxText();
        Discard(*box);
    }
}

void BoxDataManager::ClearBoxes()
{
    for (Box* box : BoxesOfKind<Box>(_boxesWeHave)) if (box->BoxType() != OrderType::DeliveryBag) Discard(*box);
}

float BoxDataManager::GetAndClearSeasonPassItemsAmount(bool clearSeasonPassItems)
{
    const ShopDataManager& catalogue = ShopDataManager::Get();
    float amount = 0;
    for (ProductBox* box : BoxesOfKind<ProductBox>(_boxesWeHave))
    {
        const ItemType type = box->GetItemType();
        // Licence index 0 marks the season's products. ItemType::None is ruled out before the
        // catalogue is asked.
        if (type == ItemType::None || catalogue.GetProductLicenseIndex(type) != 0) continue;
        // The units are counted before the box is discarded: 12 units at a price of 2.5 add 30.
        amount += catalogue.GetCurrentSalePrice(type) * float(box->ItemsCount());
        if (clearSeasonPassItems) Discard(*box);
    }
    return amount;
}

float BoxDataManager::GetAndClearDeprecatedItemsAmount(bool clearDeprecatedItems)
{
    constexpr std::string_view kHere = "Economy-phase-2: BoxDataManager.GetAndClearDeprecatedItemsAmount()";
    const ShopDataManager& catalogue = ShopDataManager::Get();
    float amount = 0;
    for (ProductBox* box : BoxesOfKind<ProductBox>(_boxesWeHave))
    {
        const ItemType type = box->GetItemType();
        // Both must hold, licence index 1 and an item marked as deactivated; other boxes stay and
        // add nothing.
        if (catalogue.GetProductLicenseIndex(type) != 1 || !catalogue.GetItem(type).deactivated) continue;
        const float price = catalogue.GetCurrentSalePrice(type);
        Engine::Log::Info("{} {}", kHere, type);
        Engine::Log::Info("{} item count is {}", kHere, box->ItemsCount());
        Engine::Log::Info("{} sale price is {}", kHere, price);
        amount += price * float(box->ItemsCount());
        if (clearDeprecatedItems) Discard(*box);
    }
    return amount;
}

// Racks in boxes

void BoxDataManager::GetAllFurnitureBoxesCount()
{
    std::set<std::tuple<RackType, VariationType, DesignType>> counted;
    for (const RackBox* box : BoxesOfKind<RackBox>(_boxesWeHave))
    {
        // GetFurnitureCount already covers all boxes of a combination, so each is reported once:
        // three boxes alike give one call with 3, not three such calls.
        if (!counted.emplace(box->rackType, box->variation, box->designType).second) continue;
        const int count = GetFurnitureCount(box->rackType, box->variation, box->designType);
        Engine::Log::Info("FPS BoxDataManager GetAllFurnitureBoxesCount RackType: {}, VariationType: {}, DesignType {} Count: {}",
                          box->rackType, box->variation, box->designType, count);
        ShopAssetManager::Get().UpdateRacksList(box->rackType, box->variation, box->designType, count);
    }
}

int BoxDataManager::GetCashCounterCount(CashCounterType type) const
{
    // The record comes from SetUnpacked and is empty once the fixture is set down, sold or packed
    // again. With two counters boxed and one in the hands, the result is 3.
    const bool isInHands = _unpacked && _unpacked->orderType == OrderType::CashCounter && _unpacked->itemIndex == int32_t(type);
    return int(std::ranges::count(BoxesOfKind<CashCounterBox>(_boxesWeHave), type, &CashCounterBox::cashCounterType)) + (isInHands ? 1 : 0);
}

int BoxDataManager::GetFurnitureCount(RackType rackType, VariationType variationType, DesignType designType) const
{
    return int(std::ranges::count_if(BoxesOfKind<RackBox>(_boxesWeHave), [&](const RackBox* box) {
        return box->rackType == rackType && box->variation == variationType && box->designType == designType; }));
}
}
