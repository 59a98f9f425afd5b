#include "game/staff/shelvers/ShopShelverJob.h"
#include "game/economy/ShopDataManager.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/racks/ProductShelf.h"

namespace Marrowby
{
namespace
{
enum class From : uint8_t { Storage, Outside };
enum class Wants : uint8_t { ItsProduct, AnyOfItsRack };

struct SearchPass { From from; bool hasPriceTag; Wants wants; };

constexpr SearchPass kSearchPasses[] = {
    {.from = From::Storage, .hasPriceTag = true,  .wants = Wants::ItsProduct},
    {.from = From::Storage, .hasPriceTag = false, .wants = Wants::AnyOfItsRack},
    {.from = From::Storage, .hasPriceTag = true,  .wants = Wants::AnyOfItsRack},
    {.from = From::Outside, .hasPriceTag = true,  .wants = Wants::ItsProduct},
    {.from = From::Outside, .hasPriceTag = false, .wants = Wants::AnyOfItsRack},
};

/// Of a product, or for a type of rack.
ProductBox* FindBoxOf(auto kind, From from)
{
    if (from == From::Storage) return ShopAssetManager::Get().FindBoxForRackFromStorage(kind).second;
    return BoxDataManager::Get().FindBoxForRackFromOutside(kind);
}
}

std::optional<ShopShelverJob> FindBoxToStack()
{
    const ShopAssetManager& layout = ShopAssetManager::Get();
    const auto tagged = layout.FindEmptyShelves(true), untagged = layout.FindEmptyShelves(false);
    for (const auto& [from, hasPriceTag, wants] : kSearchPasses)
        for (const auto& [_, shelf] : hasPriceTag ? tagged : untagged)
            if (ProductBox* box = wants == Wants::ItsProduct ? FindBoxOf(shelf->itemType, from) : FindBoxOf(shelf->GetRackType(), from))
                return ShopShelverJob{.box = box, .shelf = shelf};

    if (!ShopDataManager::Get().SerivcesPurcashed(ServicesType::Storage)) return std::nullopt;
    ProductBox* box = BoxDataManager::Get().FindBoxForStorageRackFromOutside();
    return box ? std::optional(ShopShelverJob{.box = box, .shelf = nullptr}) : std::nullopt;
}
}
