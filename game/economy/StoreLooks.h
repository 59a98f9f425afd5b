// The options for the store's look, alike for all six kinds: what they cost, which are chosen, how they are bought.
#pragma once
#include "game/foundation/types/CustomizationType.h"
#include "game/foundation/types/ShopCustomizationSO.h"

namespace Marrowby
{
/// An option as it was at the time of the call.
struct LookOption
{
    CustomizationType type = CustomizationType::Logo;
    int index = 0;
    PurchaseType purchaseType = PurchaseType::Cash;
    SeasonNameType season = SeasonNameType::None;
    float cost = 0;
    bool purchased = false;

    bool IsCovering() const { return type != CustomizationType::Logo && type != CustomizationType::Banner; }
    bool AwaitsSeasonPass() const { return IsCovering() && purchaseType == PurchaseType::SeasonPass && !purchased; }
    std::string NameTerm() const;
};

std::vector<LookOption> LookOptions(CustomizationType type);
const Material& CoveringOf(CustomizationType type, int index); ///< not of a logo or a banner
const char* TitleTermOf(CustomizationType type);

// The selection is a text of six numbers with commas between them, "0,2,0,0,0,0"; blanks around a number don't count.
/// 0 where the number is missing or isn't one of the `count` options.
int ReadSelection(std::string_view selection, CustomizationType type, int count);
std::string WithSelection(std::string_view selection, CustomizationType type, int index);

int SelectedLook(CustomizationType type);
void SelectLook(const LookOption& option);
void OwnLook(CustomizationType type, int index);
/// Pays for it, owns it and selects it. False if the balance is too low, which the player is told.
bool BuyLook(const LookOption& option);

/// What an option's card offers.
enum class CustomizationSetupType : uint8_t { Buy, Selection, Selected, Hide, Locked };
/// In the store's computer. Coverings that cash can't buy are shown from level 3 on, in their season.
CustomizationSetupType SetupInComputer(const LookOption& option, int selected, int level, SeasonNameType season);
/// On its own screen.
CustomizationSetupType SetupInLookOut(const LookOption& option, int selected, bool seasonRuns, SeasonNameType season);
}
