/*
 * Works out the members of the remotely tuned records that their JSON doesn't give directly, and
 * answers simple questions about them. UpdateEmployeeUnlockLevels, SetQuestionIndexes and
 * ReadLevelRewards parse raw fields into derived members, so each has to run again after its
 * source field changes. The other methods change nothing: they choose among the fields or compare
 * them with the player's level. Bad input is logged or skipped, and a fallback value or the
 * earlier one stands in for it.
 */
#include "game/economy/remote/JsonABTestRecords.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "game/foundation/prefs/PlayerPrefs.h"

namespace Marrowby
{
using Engine::Log::Error;
using Engine::Log::Info;
using Engine::Log::Warning;

void EmployeeManagementAbTest::UpdateEmployeeUnlockLevels()
{
    // Strips the outer brackets and spaces, so "[1:3, 2:5]" becomes "1:3, 2:5". A text with
    // nothing else in it leaves all three levels alone.
    const size_t first = employeesUnlockLevels.find_first_not_of("[] ");
    if (first == std::string::npos)
    {
        Warning("employeesUnlockLevels string is empty.");
        return;
    }
    const size_t last = employeesUnlockLevels.find_last_not_of("[] ");
    for (const std::string_view pair : Engine::Split(std::string_view(employeesUnlockLevels).substr(first, last + 1 - first), ','))
    {
        const std::vector<std::string_view> parts = Engine::Split(pair, ':');
        const std::optional<int> id = Engine::ParseInt(parts.front()), level = Engine::ParseInt(parts.back());
        // Without a colon, front and back are the same part, and "1:2:3" would pass as 1 and 3.
        // The size check drops both.
        if (parts.size() != 2 || !id || !level || *level < 0) continue;
        switch (*id)
        {
        case 1: cashierUnlockLevel = *level; break;
        case 2: shelverUnlockLevel = *level; break;
        case 3: cleanerUnlockLevel = *level; break;
        default: Warning("Unknown employee id: {}", *id); break;
        }
    }
    Info("Updated Unlock Levels => Cashier:{}, Shelver:{}, Cleaner:{}", cashierUnlockLevel, shelverUnlockLevel, cleanerUnlockLevel);
}

EMSExperienceType EmployeeManagementAbTest::StaffExperience() const
{
    switch (experienceType)
    {
    case EmployeeManagementExpType::streetHiring: return EMSExperienceType::StreetHiring;
    case EmployeeManagementExpType::centralWithSlider: return EMSExperienceType::CentralWithSlider;
    case EmployeeManagementExpType::centralWithUpgrades: return EMSExperienceType::CentralWithUpgrades;
    }
    // Reached only by a value outside the enumerators.
    return EMSExperienceType::StreetHiring;
}

int ProductPriceSystemAbTest::GetGemsAtLevel(int gemLevel) const
{
    const int gems[] = {gemsLevel1, gemsLevel2, gemsLevel3, gemsLevel4};
    if (gemLevel >= 1 && gemLevel <= 4) return gems[gemLevel - 1];
    Error("Invalid gem level: {}. Valid range is 1-4.", gemLevel);
    return 0;
}

void NpsAbTest::SetQuestionIndexes()
{
    // Cleared first, so a repeated call replaces the indexes instead of adding to them.
    questionIndexes.clear();
    if (questions.empty()) return;
    for (const std::string_view number : Engine::Split(questions, '_'))
    {
        const std::optional<int> parsed = Engine::ParseInt(number);
        if (!parsed) Error("Invalid integer: {}", number);
        // An empty optional compares as less than 0, so "1_x_0" gives 0, -1, -1. Each part keeps
        // its place in the list.
        questionIndexes.push_back(parsed > 0 ? *parsed - 1 : -1);
    }
}

bool NpsAbTest::IsLevelReached() const { return Prefs::UserLevel() >= introLevel; }

void MSPAbTest::ReadLevelRewards()
{
    const auto decor = [](const std::string& name) {
        if (name.empty()) return DecorType::None;
        const std::optional<DecorType> known = Engine::ParseEnum<DecorType>("MSP_" + name, Engine::Letters::AnyCase);
        if (!known) Error("Couldn't convert value 'MSP_{}' to enum DecorType", name);
        return known.value_or(DecorType::None); };
    levelRewards.clear();
    for (const MSPLevelRewardDataJsonWrapper& row : rewardsDataJson)
    {
        // The row's position decides the level. A third row that says Shop_Level 5 is logged but
        // still stored as level 3.
        const int level = int(levelRewards.size()) + 1;
        if (row.Shop_Level != level) Error("Mismatch between shop level {} and json level {}", level, row.Shop_Level);
        // The tiers are told apart by position alone: Free, Pro, Elite.
        levelRewards.push_back({.level = level, .subBasedRewards = {{
            {row.Free_Cash, row.Free_Energy, decor(row.Free_Decor)},
            {row.Pro_Cash, row.Pro_Energy, decor(row.Pro_Decor)},
            {row.Elite_Cash, row.Elite_Energy, decor(row.Elite_Decor)}}}});
    }
}

bool MSPAbTest::IsPassActive() const { return Prefs::UserLevel() >= introLevel && experienceType != MSPExpType::deactivated; }
}
