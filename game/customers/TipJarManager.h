#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
/// The rules of all tip jars: they share one amount.
class TipJarManager : public AbstractSingleton<TipJarManager>
{
public:
    int tipJarUnlockAtLevel = 2; ///< store level
    bool isImprovedTipJarActive = false; ///< which of the two panels shows the tips
    std::string tipJarIcon = "🫙";
    bool IsUnlocked() const { NOT_BUILT("tip jars"); return false; }
    void UnlockTipJars(int playerLevel) { NOT_BUILT("tip jars"); }
    float TipJarFillPercentage() const { NOT_BUILT("tip jars"); return 0; }

protected:
    void OnAwake() override {}
};
}
