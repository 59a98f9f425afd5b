#pragma once
#include "game/store_world/boxes/Box.h"

namespace Marrowby
{
class StorageShelf;

/// A box with a lid whose units are handed out one by one: products, batteries, films. The units are made when it is first opened.
class UnitBox : public Box
{
public:
    using Box::Box;

    int ItemsCount() const;
    bool ItemsAvailable() const { return ItemsCount() > 0; }
    bool IsOpen() const;
    bool IsClosable() const; ///< crates aren't
    void OpenBox(bool isShelverOpening = false);
    void CloseBox();

    /// The next unit of an open box; none from an empty one. Call `ReturnObject` when nobody takes it.
    Engine::Object* GetNextItem();
    void ReturnObject();

    bool IsStoredInStorage() const { return bool(_storageShelf); }
    void AddShelf(StorageShelf* storageShelf);
    void ClearRackRef(); ///< leaves its storage shelf and is a loose box again

private:
    Engine::Ref<StorageShelf> _storageShelf;
};
}
