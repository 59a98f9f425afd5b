#pragma once
#include "engine/core/NotBuilt.h"
#include "engine/core/Enum.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/Prefs.h"

namespace Marrowby
{
class Mop;
class TrashBag;

ENGINE_ENUM(ToolType, TrashBag, Mop);

/// The catalogue of the tools for cleaning.
class CleaningToolSO
{
public:
    bool IsToolAvailable(ToolType toolType) const { return (toolType == ToolType::Mop ? Prefs::Mop() : Prefs::TrashBags()) > 0; }
};

/// Hands the tools out. It does so within the call, so that what the player has pressed is still there; none when one can't be made.
class CleaningToolManager : public AbstractSingleton<CleaningToolManager>
{
public:
    TrashBag* UseTrashBag() { NOT_BUILT("the litter tool"); return nullptr; } ///< a new one each time
    Mop* UseMop() { NOT_BUILT("the mop"); return nullptr; }                   ///< always the same

    CleaningToolSO cleaningToolSO;

protected:
    void OnAwake() override {}
};
}
