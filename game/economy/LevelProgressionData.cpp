/*
 * Turns the JSON of a level progression into checked rows and writes them over the shop's tables
 * in place. Reading drops rows whose values are out of range, but remembers the identifiers of
 * dropped upgrades, so that applying can tell a rejected row from one that was never there.
 * Applying sets experience first, then furniture, then unlock levels. For the last, each
 * identifier in a level row is matched to a table by its prefix or by the enum that recognises it,
 * and upgrade rows supply price and experience for the steps found that way.
 */
#include "game/economy/LevelProgressionData.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"

namespace Marrowby
{
namespace
{
constexpr int kHighestUnlockLevel = 255;  // a licence keeps its level in a byte
constexpr int kHighestFigure = 10'000'000; // of experience and cash: a float still holds every whole number
constexpr int kTunedServiceEnergy = 50;

bool IsFigure(int value) { return value >= 0 && value <= kHighestFigure; }

bool MakesSense(const LevelData& row)
{
    // The upper limit matters because TuneStep later casts the level to the type of the step's own
    // field, which may be as narrow as a byte.
    return row.Shop_Level >= 1 && row.Shop_Level <= kHighestUnlockLevel && IsFigure(row.Experience_Cost);
}

bool MakesSense(const UpgradeDataJson& row) { return IsFigure(row.Cost) && IsFigure(row.XP); }

bool MakesSense(const FurnitureData& row) // a refund above the price would print money
{
    return IsFigure(row.unitPrice) && IsFigure(row.refundPrice) && row.refundPrice <= row.unitPrice && IsFigure(row.xp);
}

template <class Row> std::vector<Row> SoundRows(const Engine::Json& list, std::string_view name)
{
    std::vector<Row> rows = Engine::ReadEntries<Row>(list, name);
    std::erase_if(rows, [&](const Row& row) {
        if (MakesSense(row)) return false;
        Engine::Log::Warning("{}: left out, because a value is out of range: {}", name, Engine::ToJsonText(row));
        return true; });
    return rows;
}

/// None if the part or its list is missing.
const Engine::Json* ListOfPart(const Engine::Json& json, const char* part, const char* list)
{
    // A list that is present but null counts as missing too, so its part stays unset.
    if (!json.contains(part) || !json[part].contains(list)) return nullptr;
    return json[part][list].is_null() ? nullptr : &json[part][list];
}

UpgradesData ReadUpgrades(const Engine::Json& list)
{
    UpgradesData upgrades{.upgradesShopDataJsons = SoundRows<UpgradeDataJson>(list, "upgradesShopDataJsons"), .leftOut = {}};
    // Walks the raw list, since the rejected rows are no longer among the sound ones. An
    // identifier with both a sound and a rejected row isn't left out.
    for (const Engine::Json& row : list)
    {
        if (!row.contains("Unlock_ID") || !row["Unlock_ID"].is_string()) continue;
        const auto id = row["Unlock_ID"].get<std::string>();
        if (std::ranges::count(upgrades.upgradesShopDataJsons, id, &UpgradeDataJson::Unlock_ID) == 0) upgrades.leftOut.push_back(id);
    }
    return upgrades;
}

// Gives the first match or null. The pointer leads into the vector itself, so it holds only while
// no entries are added or removed.
template <class Entry, class Key> Entry* FirstWith(std::vector<Entry>& entries, Key Entry::* member, const Key& key)
{
    const auto found = std::ranges::find(entries, key, member);
    return found == entries.end() ? nullptr : &*found;
}

/// A row ends the level before its own. Whatever the rows leave out or get wrong, each level begins where the previous one ends, and a
/// level that would end before it begins keeps its length.
void TuneExperience(const std::vector<LevelData>& rows, std::vector<Level>& levels)
{
    float begin = 0;
    for (size_t i = 0; i < levels.size(); ++i)
    {
        glm::vec2& xps = levels[i].xps;
        // Index 0 is level 1, which ends where the row for level 2 says; hence the 2. A row for
        // level 1 is never looked up.
        const auto next = std::ranges::find(rows, int(i) + 2, &LevelData::Shop_Level);
        const float end = next == rows.end() ? xps.y : float(next->Experience_Cost);
        // Shipped levels of 0 to 100 and 100 to 250, with a row of 300 for level 2 and none for
        // level 3, become 0 to 300 and 300 to 450: the old end of 250 lies before the new
        // beginning, so the length of 150 is kept.
        xps = {begin, end > begin ? end : begin + (xps.y - xps.x)};
        begin = xps.y;
    }
}

void TuneFurniture(const FurnitureData& row, std::vector<Furniture>& furnitures)
{
    for (Furniture& furniture : furnitures)
    {
        // All three types must agree. The loop doesn't stop at a match, so duplicates in the
        // catalogue get the same figures.
        if (furniture.rackType != row.rackType || furniture.variationType != row.variationType || furniture.designType != row.designType)
            continue;
        furniture.unitPrice = float(row.unitPrice);
        furniture.refundPrice = float(row.refundPrice);
        furniture.xp = row.xp;
    }
}

template <class Step> void TuneStep(std::vector<Step>& steps, const std::string& id, int level, const std::optional<UpgradesData>& upgrades)
{
    Step* step = FirstWith(steps, &Step::name, id);
    if (!step) return;
    step->level = decltype(step->level)(level);
    // The unlock level is already set here. The price and experience stay as they were if there is
    // no upgrade list or this step's row was rejected, because a bad value must not make the step
    // free.
    if (!upgrades || std::ranges::count(upgrades->leftOut, id) > 0) return;
    const auto row = std::ranges::find(upgrades->upgradesShopDataJsons, id, &UpgradeDataJson::Unlock_ID);
    const bool hasRow = row != upgrades->upgradesShopDataJsons.end();
    // With a list that simply has no row for this step, it costs nothing and gives no experience.
    step->price = hasRow ? float(row->Cost) : 0;
    step->xp = hasRow ? row->XP : 0;
}

/// False if the text names nothing of that kind.
template <class Entry, class Kind> bool TuneLevelOf(std::vector<Entry>& entries, Kind Entry::* kind, std::string_view text, int level)
{
    const std::optional<Kind> named = Engine::ParseEnum<Kind>(text);
    if (Entry* entry = named ? FirstWith(entries, kind, *named) : nullptr) entry->level = level;
    // True even if the table has no entry of that kind, which ends the search in TuneUnlock.
    return named.has_value();
}

/// The first kind that recognises the identifier takes it: "Storage" and all numbers are services. Names of staff are ignored.
void TuneUnlock(const std::string& id, int level, const std::optional<UpgradesData>& upgrades, ShopData& shop)
{
    // Each prefix settles the matter, even if no step bears the name; the identifier is then not
    // tried as anything else.
    if (id.starts_with("ProductLicense")) return TuneStep(shop.oldLicenses, id, level, upgrades);
    if (id.starts_with("ShopSection")) return TuneStep(shop.expansions, id, level, upgrades);
    if (id.starts_with("StorageSection")) return TuneStep(shop.storage, id, level, upgrades);
    if (id.starts_with("CounterLevel")) return TuneStep(shop.cashCounter, id, level, upgrades);

    if (const auto type = Engine::ParseEnum<ServicesType>(id); type || Engine::ParseInt(id))
    {
        // None is a valid name of the enum but no service, so it is consumed without changing
        // anything.
        Service* service = type && type != ServicesType::None ? FirstWith(shop.services, &Service::service, *type) : nullptr;
        if (!service) return;
        service->level = level;
        service->energy = kTunedServiceEnergy;
        return;
    }
    if (TuneLevelOf(shop.mechanics, &MechanicsWrapper::mechanicType, id, level)) return;
    if (TuneLevelOf(shop.furnituresBase, &FurnitureWrapper::furnitureType, id, level)) return;
    // One identifier may hold several customers, separated by commas; each gets the level, and
    // names that aren't recognised are skipped.
    for (const std::string_view name : Engine::Split(id, ',')) TuneLevelOf(shop.customers, &CustomersWrapper::customersType, name, level);
}
}

LevelProgressionData ReadLevelProgression(const Engine::Json& json)
{
    if (!json.is_object()) throw Engine::JsonError("the level progression isn't a record");
    LevelProgressionData data;
    if (const Engine::Json* list = ListOfPart(json, "levelManagementData", "levelsData"))
        data.levelManagementData = {SoundRows<LevelData>(*list, "levelsData")};
    // An absent list leaves this unset and prices untouched, while an empty one is set and makes
    // every step that a level row names free.
    if (const Engine::Json* list = ListOfPart(json, "upgradesData", "upgradesShopDataJsons")) data.upgradesData = ReadUpgrades(*list);
    if (const Engine::Json* list = ListOfPart(json, "furnitureManagementData", "furnituresData"))
        data.furnitureManagementData = {SoundRows<FurnitureData>(*list, "furnituresData")};
    return data;
}

void ApplyLevelProgression(const LevelProgressionData& data, ShopData& shop)
{
    const std::optional<LevelManagementData>& table = data.levelManagementData;
    // A single row is too little to tune experience, yet it still counts for the unlocks below.
    if (table && table->levelsData.size() >= 2) TuneExperience(table->levelsData, shop.levels);
    else Engine::Log::Warning("Level data is missing or insufficient.");

    if (data.furnitureManagementData)
        for (const FurnitureData& row : data.furnitureManagementData->furnituresData) TuneFurniture(row, shop.furnitures);

    if (!table || table->levelsData.empty()) return; // otherwise everything would be unlocked
    // These three tables start from 0, so whatever no row names is left at 0. It has to happen
    // before the rows are applied, or it would wipe their levels. Steps and services aren't reset
    // and keep their level unless named.
    for (MechanicsWrapper& mechanic : shop.mechanics) mechanic.level = 0;
    for (FurnitureWrapper& rack : shop.furnituresBase) rack.level = 0;
    for (CustomersWrapper& character : shop.customers) character.level = 0;
    // Rows apply in list order, so if the rows for levels 3 and 7 name the same thing in that
    // order, it ends up at 7.
    for (const LevelData& row : table->levelsData)
    {
        for (const std::string& id :
             {row.Unlock_ID_1, row.Unlock_ID_2, row.Unlock_ID_3, row.Unlock_ID_4, row.Unlock_ID_5, row.Character_Unlocks})
            TuneUnlock(id, row.Shop_Level, data.upgradesData, shop);
    }
}
}
