#pragma once
#include "engine/core/Enum.h"
#include "engine/core/Fields.h"
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
class Mop;
class TrashBag;
enum class LocalizationType : int32_t;

ENGINE_ENUM(ToolType, TrashBag, Mop);

// How good the player's tools are, from 0 up.
constexpr int kToolLevels = 4;
int LitterToolLevel();
int MopLevel();
LocalizationType AboutTools(); ///< where they are, and better ones while there are any

struct CleaningTool
{
    ToolType toolType{};
    std::string icon, name; ///< the second is a term
    int maxOrderLimit = 1;
    int maxDisplayCount = 1;        ///< copies for which the shelf has room
    std::vector<int> perMaxCharges; ///< of the litter tool: the pieces that it holds at each level
    ENGINE_FIELDS(toolType, icon, name, maxOrderLimit, maxDisplayCount, perMaxCharges)

    int CopiesOnShelf(int stock) const; ///< one stands for several when there isn't room for all
};

/// The catalogue of the tools for cleaning.
struct CleaningToolSO
{
    static CleaningToolSO Load(); ///< throws a JsonError if there is a mistake in the content

    const CleaningTool& GetTool(ToolType toolType) const { return cleaningTool[size_t(toolType)]; }
    int GetToolCountAvailable(ToolType toolType) const;
    bool IsToolAvailable(ToolType toolType) const { return GetToolCountAvailable(toolType) > 0; }

    std::vector<CleaningTool> cleaningTool; ///< by type
    ENGINE_FIELDS(cleaningTool)
};

/// Hands out the tools. It does so within the call, so that whatever the player has pressed is still there.
class CleaningToolManager : public AbstractSingleton<CleaningToolManager>
{
public:
    TrashBag& UseTrashBag(); ///< a new one each time
    Mop& UseMop();           ///< always the same

    int CurrentMaxLitterCapacity() const;
    bool IsSpaceInLitterBag() const;

    const CleaningToolSO cleaningToolSO = CleaningToolSO::Load();

protected:
    void OnAwake() override {}

private:
    Engine::Ref<Mop> _mopInstance;
};
}
