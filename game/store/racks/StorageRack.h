#pragma once
#include "game/store/racks/Rack.h"
#include <optional>

namespace Marrowby
{
class StorageShelf;
enum class ItemType : int32_t;

/// A rack for whole boxes. Even a double one is a single `Rack`, on its main transform.
class StorageRack : public Rack
{
public:
    using Rack::Rack;

    StorageVariationType GetStorageVariation() const;
    const std::vector<Engine::Ref<StorageShelf>>& GetShelves() const { return _shelves; }
    StandPoint GetStandPoint(); ///< each in turn; behind the rack when its front is blocked
    /// One that already holds that product and has room, else an empty one, else none. Never one that the player is aiming at.
    StorageShelf* GetAvailableShelfForBox(ItemType boxItemType) const;

    bool IsOpenToStaff() const override;
    void ToggleItems(bool show) override;

protected:
    void Awake() override;

private:
    std::optional<StandPoint> OnOpenSide(float across) const;

    std::vector<Engine::Ref<StorageShelf>> _shelves;
    int _indexStandPoint = 0;
};
}
