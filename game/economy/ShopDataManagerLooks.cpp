/*
 * Handles the shop's looks: logos, banners, exterior and interior parts, and tip jar skins, whose
 * marks live in _shopCustomizationSo. Buying one of the first six kinds goes through BuyOption,
 * which marks it, asks for a save and an upload, and reports task progress. Tip jar skins take
 * their own path, since they also carry a selected mark. RestoreLooks puts the saved marks back
 * without any of those side effects.
 */
#include "game/economy/ShopDataManager.h"
#include "game/foundation/saves/CloudFileStorageHandler.h"
#include "game/foundation/types/TableEntry.h"
#include "game/foundation/types/TaskReports.h"

namespace Marrowby
{
const CustomizationData& ShopDataManager::GetCustomizationLogo(int index) const
{
    return EntryOf(_shopCustomizationSo.logos, index, "logo");
}
const CustomizationColorData& ShopDataManager::GetCustomizationBanner(int index) const
{
    return EntryOf(_shopCustomizationSo.banners, index, "banner");
}

template <class Option> void ShopDataManager::BuyOption(std::vector<Option>& options, int index)
{
    // The mark must be set before the save and the upload are asked for, so that both can include
    // the purchase.
    EntryOf(options, index, "look").purchased = true;
    SaveData();
    CloudFileStorageHandler::Get().UploadProgressAsync();
    TaskReports::UpdateTaskProgress(KeyTaskType::SubMechanic, KeyTaskId::CustomizationEngagement, 1);
}

void ShopDataManager::LogoPurchased(int index) { BuyOption(_shopCustomizationSo.logos, index); }
void ShopDataManager::BannerPurchased(int index) { BuyOption(_shopCustomizationSo.banners, index); }
void ShopDataManager::ExteriorTopPurchased(int index) { BuyOption(_shopCustomizationSo.exteriorTop, index); }
void ShopDataManager::ExteriorWallPurchased(int index) { BuyOption(_shopCustomizationSo.exteriorWalls, index); }
void ShopDataManager::InteriorFloorPurchased(int index) { BuyOption(_shopCustomizationSo.interiorFloors, index); }
void ShopDataManager::InteriorWallPurchased(int index) { BuyOption(_shopCustomizationSo.interiorWalls, index); }

int ShopDataManager::GetTotalCustomizationPurchased() const
{
    // A generic lambda, because the lists hold different option types that share a purchased
    // field. Tip jar skins aren't part of the total.
    const auto owned = [](const auto& options)
    { return int(std::ranges::count_if(options, [](const auto& option) { return option.purchased; })); };
    const ShopCustomizationSO& looks = _shopCustomizationSo;
    return owned(looks.logos) + owned(looks.banners) + owned(looks.exteriorTop) + owned(looks.exteriorWalls) + owned(looks.interiorFloors) +
           owned(looks.interiorWalls);
}

// Tells whether the service at kCustomizationPlace has been purchased, not whether the player owns
// a look.
bool ShopDataManager::GetCustomizationPurchased() const { return GetService(int(kCustomizationPlace.index)).purchased; }

// Tip jars

const TipJarData& ShopDataManager::GetTipJar(int index) const { return EntryOf(_shopCustomizationSo.tipJarSkinsData, index, "tip jar"); }

int ShopDataManager::GetSelectedTipJarSkinIndex() const
{
    const std::vector<TipJarData>& skins = _shopCustomizationSo.tipJarSkinsData;
    // A skin must be both owned and selected to count. Without such a skin the answer is 0, which
    // an empty list gives as well, so 0 doesn't prove that a skin is selected.
    const auto selected = std::ranges::find_if(skins, [](const TipJarData& skin) { return skin.purchased && skin.selected; });
    return selected == skins.end() ? 0 : int(selected - skins.begin());
}

void ShopDataManager::SaveTipJarSkins(int selectedSkinIndex, bool purchased)
{
    std::vector<TipJarData>& skins = _shopCustomizationSo.tipJarSkinsData;
    for (size_t i = 0; i < skins.size(); ++i)
    {
        const bool isMeant = int(i) == selectedSkinIndex;
        // Buying and selecting are separate calls. With index 2 and purchased true, skin 2 becomes
        // owned and keeps its selected mark as it was, while the others lose theirs. With
        // purchased false, skin 2 becomes the selected one and no ownership changes.
        if (isMeant && purchased) skins[i].purchased = true;
        else skins[i].selected = isMeant;
    }
    SaveData();
}

void ShopDataManager::RestoreLooks(const ShopSaveData& saved)
{
    ShopCustomizationSO& looks = _shopCustomizationSo;
    const auto restore = [](const std::vector<bool>& owned, auto& options) {
        // Options are matched by position, so the order of the tables must stay the same between
        // versions. Options beyond the saved marks keep what they have.
        for (size_t i = 0; i < std::min(owned.size(), options.size()); ++i) options[i].purchased = owned[i]; };
    restore(saved.logoSC, looks.logos);
    restore(saved.bannerSC, looks.banners);
    restore(saved.extTopSC, looks.exteriorTop);
    restore(saved.extWallSC, looks.exteriorWalls);
    restore(saved.intFloorSC, looks.interiorFloors);
    restore(saved.intWallSC, looks.interiorWalls);
    // Both marks are restored together, because GetSelectedTipJarSkinIndex needs the two of them
    // on the same skin.
    for (size_t i = 0; i < std::min(saved.tipJarSkinsData.size(), looks.tipJarSkinsData.size()); ++i)
    {
        looks.tipJarSkinsData[i].purchased = saved.tipJarSkinsData[i].purchased;
        looks.tipJarSkinsData[i].selected = saved.tipJarSkinsData[i].selected;
    }
}
}
