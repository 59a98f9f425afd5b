/*
 * Lists, buys and selects the looks of the store, and decides what each option's card offers.
 * kLookKinds maps a CustomizationType to its title, purchase method and list of coverings, so the
 * functions need few cases of their own. Options are copies taken from the customization data;
 * ownership is changed through ShopDataManager, while the selection is one text in the preferences
 * with an entry for each type.
 */
#include "game/economy/StoreLooks.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/StorePrefs.h"
#include "game/foundation/types/CurrencyTypes.h"

namespace Marrowby
{
namespace
{
constexpr int kSeasonLooksLevel = 3;

struct LookKind
{
    const char* titleTerm;
    void (ShopDataManager::*purchased)(int);
    // Null for logos and banners, whose records are of other lists; code that follows this pointer
    // must rule them out first.
    std::vector<CustomizationMaterialData> ShopCustomizationSO::*coverings = nullptr;
};

// In the order of CustomizationType.
constexpr LookKind kLookKinds[] = {
    {"CusLogo", &ShopDataManager::LogoPurchased},
    {"CusBanner", &ShopDataManager::BannerPurchased},
    {"CusExtTop", &ShopDataManager::ExteriorTopPurchased, &ShopCustomizationSO::exteriorTop},
    {"CusExtWall", &ShopDataManager::ExteriorWallPurchased, &ShopCustomizationSO::exteriorWalls},
    {"CusIntFloor", &ShopDataManager::InteriorFloorPurchased, &ShopCustomizationSO::interiorFloors},
    {"CusIntWall", &ShopDataManager::InteriorWallPurchased, &ShopCustomizationSO::interiorWalls},
};
// A new CustomizationType without a row here stops the build instead of reading past the table.
static_assert(std::size(kLookKinds) == Engine::kCountOf<CustomizationType>);

template <class Record> std::vector<LookOption> AsLookOptions(CustomizationType type, const std::vector<Record>& records)
{
    std::vector<LookOption> options;
    for (const Record& record : records)
    {
        // The index is the number of options so far, which is the record's position and what
        // purchase and selection refer to.
        options.push_back({.type = type, .index = int(options.size()), .purchaseType = record.purchaseType, .cost = record.cost,
                           .purchased = record.purchased});
        // Records without a season leave the option's default, None.
        if constexpr (requires { record.SeasonNameType; }) options.back().season = record.SeasonNameType;
    }
    return options;
}

void PayForLook(const LookOption& option)
{
    // A free look returns before anything is deducted or recorded.
    if (option.cost == 0) return;
    const int whole = Engine::Truncate(option.cost);
    if (option.purchaseType == PurchaseType::Energy) return Purse::DeductEnergy(whole, EnergySinkType::Customization);
    // Only payments that aren't in energy count towards the non-product purchases.
    Prefs::AddNonProductPurchased(option.cost);
    Purse::DeductCash(float(whole), CashSinkType::Customization);
}

CustomizationSetupType SetupOfOwnedLook(const LookOption& option, int selected)
{
    return option.index == selected ? CustomizationSetupType::Selected : CustomizationSetupType::Selection;
}
}

std::string LookOption::NameTerm() const { return "Look" + std::string(Engine::NameOf(type)) + std::to_string(index); }

std::vector<LookOption> LookOptions(CustomizationType type)
{
    const ShopCustomizationSO& looks = ShopDataManager::Get().GetCustomizations();
    // Logos and banners are handled first because their `coverings` is null.
    if (type == CustomizationType::Logo) return AsLookOptions(type, looks.logos);
    if (type == CustomizationType::Banner) return AsLookOptions(type, looks.banners);
    return AsLookOptions(type, looks.*kLookKinds[size_t(type)].coverings);
}

const Material& CoveringOf(CustomizationType type, int index)
{
    return (ShopDataManager::Get().GetCustomizations().*kLookKinds[size_t(type)].coverings).at(size_t(index)).material;
}

const char* TitleTermOf(CustomizationType type) { return kLookKinds[size_t(type)].titleTerm; }

int ReadSelection(std::string_view selection, CustomizationType type, int count)
{
    const std::vector<std::string_view> entries = Engine::Split(selection, ',');
    // With "0,2,0,0,0,0" the banner, second in order, gives 2. If there are only two banners, 2 is
    // out of range and the result is 0.
    const int index = size_t(type) < entries.size() ? Engine::ParseInt(entries[size_t(type)]).value_or(0) : 0;
    return index >= 0 && index < count ? index : 0;
}

std::string WithSelection(std::string_view selection, CustomizationType type, int index)
{
    std::vector<std::string_view> entries = Engine::Split(selection, ',');
    // Brings the text to one entry for each kind, so a short or empty one can be written to as
    // well: "0,2" with exterior top 4 becomes "0,2,4,0,0,0".
    entries.resize(std::size(kLookKinds), "0");
    // The entries are views, so the number needs a named string that lives until they are joined.
    const std::string chosen = std::to_string(index);
    entries[size_t(type)] = chosen;
    std::string joined;
    for (const std::string_view entry : entries) joined.append(entry).push_back(',');
    joined.pop_back();
    return joined;
}

int SelectedLook(CustomizationType type) { return ReadSelection(Prefs::CustomizationDataSelection(), type, int(LookOptions(type).size())); }

void SelectLook(const LookOption& option)
{
    Prefs::SetCustomizationDataSelection(WithSelection(Prefs::CustomizationDataSelection(), option.type, option.index));
}

void OwnLook(CustomizationType type, int index) { (ShopDataManager::Get().*kLookKinds[size_t(type)].purchased)(index); }

bool BuyLook(const LookOption& option)
{
    // Nothing has changed yet at this point, so a refused purchase leaves balance, selection and
    // ownership alone.
    if (!Purse::HasEnoughDynamicCurrency(option.cost, option.purchaseType)) return false;
    PayForLook(option);
    SelectLook(option);
    OwnLook(option.type, option.index); // last: it sends balances and selection to the cloud
    return true;
}

CustomizationSetupType SetupInComputer(const LookOption& option, int selected, int level, SeasonNameType season)
{
    using enum CustomizationSetupType;
    if (option.purchased) return SetupOfOwnedLook(option, selected);
    // Logos and banners can be bought whatever their purchase type; only coverings go on to the
    // level and season test.
    if (!option.IsCovering() || option.purchaseType == PurchaseType::Cash) return Buy;
    // A season pass covering is hidden at level 2, and from level 3 on is offered if its season is
    // the given one.
    return level >= kSeasonLooksLevel && option.season == season ? Selection : Hide;
}

CustomizationSetupType SetupInLookOut(const LookOption& option, int selected, bool seasonRuns, SeasonNameType season)
{
    using enum CustomizationSetupType;
    // Tested before ownership, so a Vip option is Locked here even when it is marked as purchased.
    if (option.purchaseType == PurchaseType::Vip) return Locked;
    if (option.purchased) return SetupOfOwnedLook(option, selected);
    if (!option.AwaitsSeasonPass()) return Buy;
    // Unlike in the computer, the level plays no part, but the season must be running.
    return seasonRuns && option.season == season ? Selection : Hide;
}
}
