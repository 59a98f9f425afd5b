/*
 * Checks the store's name each time it is read and decides what changing it costs.
 */
#include "game/foundation/types/StoreName.h"
#include "engine/text/TypedText.h"
#include "game/foundation/prefs/StorePrefs.h"

namespace Marrowby
{
std::string AsStoreName(std::string_view text)
{
    const std::string name = Engine::PlainLine(text, kStoreNameLength);
    return name.empty() ? "MARROWBY" : name;
}

std::string StoreName() { return AsStoreName(Prefs::ShopName()); }

int PriceOfRenaming(int editCount, bool isEditedInThisVisit)
{
    constexpr int kEnergy = 20;
    return editCount == 0 || isEditedInThisVisit ? 0 : kEnergy;
}

void EndRenamingVisit(bool wasEdited)
{
    // Only a count of 0 is replaced, so a higher one survives. From then on PriceOfRenaming asks
    // 20 energy for a visit's first change.
    if (wasEdited && Prefs::ShopNameEditCount() == 0) Prefs::SetShopNameEditCount(1);
}
}
