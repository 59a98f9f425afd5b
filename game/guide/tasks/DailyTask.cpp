/*
 * Turns remote rows into daily tasks and decides which of them can be offered. CheckWords rejects
 * rows with unknown words, and DailyTasksOf makes tasks from the active rows with a range of
 * levels for each. Offer then tests the level and the conditions and draws a subject, such as a
 * rack or a product. Status and progress live in the preferences under the task's id, so copies of
 * a task share them. View gathers all this for display.
 */
#include "game/guide/tasks/DailyTask.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/storage/Json.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/prefs/TaskPrefs.h"
#include "game/foundation/types/ItemType.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/store/ShopAssetManager.h"

namespace Marrowby
{
namespace
{
// Tells how the plain number in a task's subject is to be read: as a rack type, as an item type or
// not at all.
enum class DailySubject : uint8_t { None, Rack, LicensedProduct, StockedProduct };
struct DailyTaskKind { const char* icon; DailySubject subject = DailySubject::None; };

// In the order of DailyTaskId. A task about a product shows the product's icon.
constexpr DailyTaskKind kDailyKinds[] = {
    {"📋"}, {"🧾"}, {"🥫", DailySubject::Rack}, {"🧽"}, {"🗑️"}, {"", DailySubject::LicensedProduct}, {"💰"}, {"", DailySubject::StockedProduct},
};
// The table is indexed by the id, so a new id without a row would read past its end.
static_assert(std::size(kDailyKinds) == Engine::kCountOf<DailyTaskId>);

DailySubject SubjectOf(DailyTaskId id) { return kDailyKinds[size_t(id)].subject; }

std::vector<ItemType> LicensedProducts(bool needsRack)
{
    const ShopDataManager& economy = ShopDataManager::Get();
    std::vector<ItemType> products;
    // Goes licence by licence. The result is empty without licences, or if a rack is needed and
    // none of the products has one.
    for (const int licence : economy.GetPurchasedLicenses())
        for (const ItemType product : economy.GetLicenseItems(licence))
            if (!needsRack || ShopAssetManager::Get().RackAvailableForItem(economy.GetItemRackType(product))) products.push_back(product);
    return products;
}

bool Passes(DailyTaskCheck check, const BigFlag<DailyTaskCheck>& all)
{
    switch (check)
    {
    // No condition, so it passes.
    case DailyTaskCheck::None: break;
    case DailyTaskCheck::ProductLicense: return !ShopDataManager::Get().GetPurchasedLicenses().empty();
    // Depends on the whole set: without ProductLicense beside it, this check fails whatever the
    // player owns.
    case DailyTaskCheck::ProductType: return all.HasFlag(DailyTaskCheck::ProductLicense) && !LicensedProducts(false).empty();
    case DailyTaskCheck::RacksAvailable: return !LicensedProducts(true).empty();
    case DailyTaskCheck::SpillsUnlocked: return TrashManager::Get().spillageEmitter.IsSpillUnlocked();
    case DailyTaskCheck::LitterUnlocked: return TrashManager::Get().litterEmitter.IsLitterUnlocked();
    // Tests the pricing experience, not the stock. Whether a stocked product exists comes out
    // later, when DrawSubject looks for one.
    case DailyTaskCheck::ProductInStock: return ShopDataManager::Get().PricingExperience() == ProductPricingExpType::productUpgrade;
    }
    return true;
}

int DrawSubject(const DailyTask& task)
{
    const ShopDataManager& economy = ShopDataManager::Get();
    switch (SubjectOf(task.id))
    {
    case DailySubject::None: break;
    case DailySubject::Rack:
        // The rack is found through a random product, so racks that suit more licensed products
        // come up more often. If the draw yields None, the vegetable rack stands in.
        if (const ItemType product = GetRandomElement(LicensedProducts(true)); product != ItemType::None)
            return int(economy.GetItemRackType(product));
        return int(RackType::VegetableRack);
    // The same check that admits the task also narrows the draw, so a task that requires racks
    // names a product that has one.
    case DailySubject::LicensedProduct: return int(GetRandomElement(LicensedProducts(task.check.HasFlag(DailyTaskCheck::RacksAvailable))));
    case DailySubject::StockedProduct:
        // A product already at the top level is not replaced by another draw. None is returned,
        // and Offer then drops the task for this time.
        if (const ItemType product = ShopAssetManager::Get().GetRandomUnlockedStockedItemType();
            economy.GetItem(product).ProductLevel() < kTopProductLevel)
            return int(product);
        return int(ItemType::None);
    }
    return 0;
}

std::string TermOfRack(RackType rack)
{
    // The two common racks have names of their own here; the rest show the enumerator's name.
    return rack == RackType::VegetableRack ? "Fruit Rack" : rack == RackType::DryRack ? "Dry Rack" : std::string(Engine::NameOf(rack));
}

TaskReward DailyRewardOf(const DailyTaskDataJson& row, const DailyTasksAbTest& record)
{
    using enum TaskReward::Currency;
    // Fractions are cut off and negatives become 0: a multiplier of 1.5 on 25 gives 37.
    const auto times = [](float multiplier, int amount) { return std::max(0, Engine::Truncate(multiplier * float(amount))); };
    // A row pays in one currency. The first positive amount counts, in the order cash, energy, XP,
    // and a row without any gives an empty reward.
    if (row.Cash > 0) return {Cash, times(record.cashMultiplier, row.Cash)};
    if (row.Energy > 0) return {Energy, times(record.energyMultiplier, row.Energy)};
    return row.XP > 0 ? TaskReward{Xp, times(record.xpMultiplier, row.XP)} : TaskReward{};
}

DailyTaskCategory ParseDailyCategory(const std::string& text)
{
    const std::optional<DailyTaskCategory> category = Engine::ParseEnum<DailyTaskCategory>(text);
    if (!category) Engine::Log::Info("Daily category type {} could not be parsed!", text);
    // Rows with unknown categories all end up under None, and so share one sequence of levels in
    // DailyTasksOf.
    return category.value_or(DailyTaskCategory::None);
}

BigFlag<DailyTaskCheck> ParseDailyCheck(const std::string& text)
{
    const auto check = BigFlag<DailyTaskCheck>::ParseFlags(text);
    // The word None sets a flag of its own and causes no warning. An empty set has nothing to
    // test, so Offer lets it pass.
    if (check.ToFlagList().empty()) Engine::Log::Warning("Daily Task Checks '{}' could not be parsed. Setting to None.", text);
    return check;
}
}

bool DailyTask::IsLevelInRange() const
{
    // The level comes from the saved daily-task value rather than the player's present one. Both
    // ends of the range belong to it.
    const int level = Prefs::LastDailyTaskUserLevel();
    return minLevel <= level && level <= maxLevel;
}

std::optional<DailyTask> DailyTask::Offer() const
{
    // Conditions come before the draw, which relies on them to have something to choose from.
    if (!IsLevelInRange() || !std::ranges::all_of(check.ToFlagList(), [this](DailyTaskCheck one) { return Passes(one, check); })) return {};
    // The subject goes into a copy, so the task itself can be offered again with another one.
    DailyTask task = *this;
    task.subject = DrawSubject(task);
    return task.IsSubjectSound() ? std::optional(task) : std::nullopt;
}

bool DailyTask::IsSubjectSound() const
{
    if (SubjectOf(id) == DailySubject::None) return true;
    if (SubjectOf(id) == DailySubject::Rack) return Engine::IsDeclared(RackType(subject));
    // The looked-up item must carry the same type, which rules out numbers that stand for no item
    // in the catalogue.
    return ItemType(subject) != ItemType::None && ShopDataManager::Get().GetItem(ItemType(subject)).itemType == ItemType(subject);
}

DailyTaskStatus DailyTask::Status() const { return Prefs::GetDailyTaskEnum(id); }
void DailyTask::SetStatus(DailyTaskStatus status) const { Prefs::SetDailyTaskEnum(id, status); }
float DailyTask::Progress() const { return Prefs::GetDailTaskProgressFloat(id); }
// Keeps progress between 0 and the target: with a target of 5, 7 is stored as 5 and -1 as 0. The
// target must not be negative, which DailyTasksOf ensures.
void DailyTask::SetProgress(float value) const { Prefs::SetDailTaskProgressFloat(id, std::clamp(value, 0.0f, target)); }

TaskView DailyTask::View(int number) const
{
    using enum DailyTaskStatus;
    TaskView view{.number = number, .icon = kDailyKinds[size_t(id)].icon, .name = fmt::format("DTN_{}", category),
                  .description = fmt::format("DTD_{}", category), .target = target, .progress = Progress(), .progressMaxValue = target,
                  .reward = reward,
                  .state = Status() == Completed ? TaskState::Completed : Status() == Claimed ? TaskState::Claimed : TaskState::InProgress};
    // A rack task keeps the icon from the table, while a product task has an empty one there and
    // gets the product's below.
    if (SubjectOf(id) == DailySubject::Rack) view.subject = TermOfRack(RackType(subject));
    else if (SubjectOf(id) != DailySubject::None)
    {
        view.subject = ShopDataManager::Get().GetItemName(ItemType(subject));
        view.icon = ShopDataManager::Get().GetItemIcon(ItemType(subject));
    }
    return view;
}

void CheckWords(std::span<const DailyTaskDataJson> rows, std::string_view source)
{
    for (size_t i = 0; i < rows.size(); ++i)
    {
        const DailyTaskDataJson& row = rows[i];
        const auto check = [&](bool isKnown, std::string_view field, std::string_view text) {
            // Throws at the first bad word, naming the source, row and field, so later rows remain
            // unchecked.
            if (!isKnown) throw Engine::JsonError(fmt::format("{}[{}].{} is \"{}\", not one of the known values", source, i, field, text)); };
        // An unknown word and a literal None are both refused, since a task needs a real id.
        check(Engine::ParseEnum<DailyTaskId>(row.TaskID).value_or(DailyTaskId::None) != DailyTaskId::None, "TaskID", row.TaskID);
        check(Engine::ParseEnum<DailyTaskCategory>(row.Category).has_value(), "Category", row.Category);
        check(row.State == "ACTIVE" || row.State == "INACTIVE", "State", row.State);
        // Knows accepts an empty text, so emptiness is tested separately.
        check(!row.Check.empty() && BigFlag<DailyTaskCheck>::Knows(row.Check), "Check", row.Check);
    }
}

std::vector<DailyTask> DailyTasksOf(const DailyTasksAbTest& record)
{
    std::vector<DailyTask> tasks;
    std::map<DailyTaskCategory, int> highestLevels;
    for (const DailyTaskDataJson& row : record.dailyTasksJson)
    {
        // An inactive row takes up no levels: with rows for 5, 10 and 15 in one category and the
        // middle one inactive, the last covers 6 to 15.
        if (row.State != "ACTIVE") continue;
        const DailyTaskCategory category = ParseDailyCategory(row.Category);
        // A category seen for the first time starts at 0, so its first task begins at level 1. The
        // reference lets the end of the loop update the map.
        int& highest = highestLevels[category];
        if (row.Level <= highest) continue; // no level is left for it
        // Rows must come in rising order within a category. Levels 5 and 10 give the ranges 1 to 5
        // and 6 to 10, and a later row for 8 is skipped.
        tasks.push_back({.id = Engine::ParseEnum<DailyTaskId>(row.TaskID).value_or(DailyTaskId::None), .category = category,
                         .minLevel = highest + 1, .maxLevel = row.Level, .check = ParseDailyCheck(row.Check),
                         .target = float(std::max(row.Count, 0)), .reward = DailyRewardOf(row, record)});
        highest = row.Level;
    }
    return tasks;
}
}
