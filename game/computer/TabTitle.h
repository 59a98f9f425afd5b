/*
 * Pairs each tab type with its icon and the term of its title.
 */
#pragma once
#include "game/foundation/types/ShopPanelType.h"

namespace Marrowby
{
struct TabTitle { const char *icon, *term; };

/// The name and icon by which players know a tab of the store's computer.
constexpr TabTitle TitleOf(ShopPanelType type)
{
    switch (type)
    {
    // Leaves the switch for the return at the end, which also serves a value outside the
    // enumeration. Without a default label, the compiler can warn about a tab type that has no
    // case.
    case ShopPanelType::MainMenu: break;
    case ShopPanelType::Market: return {"🛒", "TabMarket"};
    case ShopPanelType::Licenses: return {"📜", "TabLicenses"};
    case ShopPanelType::Expansion: return {"🏗️", "TabExpansion"};
    case ShopPanelType::Services: return {"🛎️", "TabServices"};
    case ShopPanelType::Customize: return {"🎨", "TabLooks"};
    case ShopPanelType::Shop: return {"💰", "TabTopUp"};
    case ShopPanelType::Employee: return {"🧑‍💼", "TabStaff"};
    case ShopPanelType::Upgrades: return {"🚀", "TabUpgrades"};
    }
    return {"back", "TabMenu"};
}
}
