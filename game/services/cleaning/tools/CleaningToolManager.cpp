/*
 * Loads the catalogue of tools, checks it, and answers how many tools there are, how good they are
 * and how much litter fits. Amounts come from Prefs and levels from ShopDataManager. Neither is
 * kept here, so an answer is worked out afresh at the call.
 */
#include "game/services/cleaning/tools/CleaningToolManager.h"
#include "engine/storage/Json.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/services/cleaning/tools/Mop.h"
#include "game/services/cleaning/tools/TrashBag.h"

namespace Marrowby
{
int LitterToolLevel() { return ShopDataManager::Get().GetServiceUpgradeLevel(ServicesType::LitterUpgrade); }
int MopLevel() { return ShopDataManager::Get().GetServiceUpgradeLevel(ServicesType::SpillUpgrade); }

LocalizationType AboutTools()
{
    const ShopDataManager& economy = ShopDataManager::Get();
    const bool areBest = economy.SerivcesPurcashed(ServicesType::LitterUpgrade) && economy.SerivcesPurcashed(ServicesType::SpillUpgrade);
    return areBest ? LocalizationType::UseBestTools : LocalizationType::UseCleaningShelf;
}

int CleaningTool::CopiesOnShelf(int stock) const
{
    // Rounded up, so that a full stock fits: with a limit of 10 and room for 4, a copy stands for
    // 3. A stock of 7 then shows 6 / 3 + 1 = 3 copies, and a single tool still shows one.
    const int perCopy = (maxOrderLimit + maxDisplayCount - 1) / maxDisplayCount;
    return stock < 1 ? 0 : std::min((stock - 1) / perCopy + 1, maxDisplayCount);
}

CleaningToolSO CleaningToolSO::Load()
{
    constexpr std::string_view kFile = "cleaning_tools.json";
    const auto require = [kFile](bool holds, std::string_view what) {
        if (!holds) throw Engine::JsonError(fmt::format("{}: {}", kFile, what)); };
    const auto catalogue = Engine::LoadContent<CleaningToolSO>(kFile);
    // GetTool() uses the type as an index, so the order in the content matters.
    require(std::ranges::equal(catalogue.cleaningTool, Engine::ValuesOf<ToolType>(), {}, &CleaningTool::toolType),
            "cleaningTool must list TrashBag, then Mop");
    for (const CleaningTool& tool : catalogue.cleaningTool)
        require(tool.maxOrderLimit > 0 && tool.maxDisplayCount > 0,
                fmt::format("maxOrderLimit and maxDisplayCount of {} must be 1 or more", tool.toolType));
    const std::vector<int>& capacities = catalogue.GetTool(ToolType::TrashBag).perMaxCharges;
    // The size is compared first, because the minimum of an empty list is undefined.
    require(capacities.size() == kToolLevels && std::ranges::min(capacities) > 0, "perMaxCharges of TrashBag must be four counts above 0");
    return catalogue;
}

int CleaningToolSO::GetToolCountAvailable(ToolType toolType) const { return toolType == ToolType::Mop ? Prefs::Mop() : Prefs::TrashBags(); }

TrashBag& CleaningToolManager::UseTrashBag() { return *Owner()->AddChild("Litter tool")->Add<TrashBag>(); }

Mop& CleaningToolManager::UseMop()
{
    if (!_mopInstance) _mopInstance = Owner()->AddChild("Mop")->Add<Mop>();
    return *_mopInstance;
}

int CleaningToolManager::CurrentMaxLitterCapacity() const
{
    // A level beyond the four counts that Load() has checked makes at() throw.
    return cleaningToolSO.GetTool(ToolType::TrashBag).perMaxCharges.at(size_t(LitterToolLevel()));
}

bool CleaningToolManager::IsSpaceInLitterBag() const { return Prefs::LitterCount() < CurrentMaxLitterCapacity(); }
}
