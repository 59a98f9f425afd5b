#pragma once
#include "game/store_world/racks/Rack.h"

namespace Marrowby
{
class StorageShelf;

/// A rack for whole boxes. Also a double one is a single rack, on its main transform.
class StorageRack : public Rack
{
public:
    using Rack::Rack;

    StorageVariationType GetStorageVariation() const;
    const std::vector<Engine::Ref<StorageShelf>>& GetShelves() const { return _shelves; }

private:
    std::vector<Engine::Ref<StorageShelf>> _shelves;
};
}
