#pragma once
#include "engine/core/NotBuilt.h"
#include "game/store_world/FixtureTypes.h"
#include "game/store_world/fixtures/ShopAsset.h"

namespace Marrowby
{
/// Base of the counters at which customers pay.
class CashCounterBase : public FurnitureAsset
{
public:
    explicit CashCounterBase(CashCounterType cashCounterType);

    virtual bool CanPick() const; ///< may be moved now
    virtual void Activate() { NOT_BUILT("serving at the till"); }
    void SetLevel(int level) { NOT_BUILT("the level of the counters"); }
    bool HasItems() const { NOT_BUILT("items on the counter"); return false; }
    Engine::Object* FirstItem() const { NOT_BUILT("items on the counter"); return nullptr; }

    const CashCounterType cashCounterType;
    bool isMachineBuilding = false; ///< the press that set it down isn't over
};
}
