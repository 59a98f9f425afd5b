#pragma once
#include "game/foundation/Prefs.h"
#include <glm/vec3.hpp>

namespace Marrowby
{
enum class ProductLicenseCategory : int32_t;
}

/// Look and layout of the store.
namespace Marrowby::Prefs
{
PREF_AS("SHOP_NAME", std::string, ShopName, "MARROWBY")
PREF_AS("NameEditCount", int, ShopNameEditCount, 0)
PREF(bool, NameTextIsWhite, true)
/// Logo, banner, exterior top, exterior wall, floor, interior wall
PREF_AS("CUSTOMIZE_SELECT", std::string, CustomizationDataSelection, "0,0,0,0,0,0")
PREF(bool, DefaultWallDecors, false) ///< they have been placed
PREF(int, StorageRackSpawned, 0)
PREF(std::string, RacksCount, "")
PREF(bool, InitialRackCount, false)
glm::vec3 DefaultCashCounterPosition();
void SetDefaultCashCounterPosition(const glm::vec3& position);
glm::vec3 DefaultCashCounterRotation(); ///< degrees
void SetDefaultCashCounterRotation(const glm::vec3& degrees);
PREF(bool, SecondCashCounterTestRun, false) ///< the default counter was moved: its stored pose counts
PREF(float, SecondCashCounterCost, 0)
/// How many licences of a category the player has already seen.
int GetObservedSubLicenses(ProductLicenseCategory licenseCategory);
void SetObservedSubLicenses(ProductLicenseCategory licenseCategory, int count);
PREF_AS("NEW_LICENSE_AVAILABLE", bool, NewLicenseAvailable, false) ///< since the player last looked, like the next
PREF_AS("NEW_EXPANSION_AVAILABLE", bool, NewExpansionAvailable, false)
}
