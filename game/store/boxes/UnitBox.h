#pragma once
#include "engine/objects/Template.h"
#include "game/store/boxes/Box.h"

namespace Marrowby
{
class StorageShelf;

/// A box with a lid whose units are handed out one by one: products, batteries, films. The units are made when it is first opened.
class UnitBox : public Box
{
public:
    UnitBox(OrderType boxType, int capacity, bool isClosable = true)
        : Box(boxType), _items(size_t(capacity)), _isClosable(isClosable), _isOpen(!isClosable) {}

    int Capacity() const { return int(_items.size()); }
    int ItemsCount() const { return int(_items.size() - _index); }
    bool ItemsAvailable() const { return ItemsCount() > 0; }
    bool IsOpen() const { return _isOpen; }
    bool IsClosable() const { return _isClosable; } ///< crates aren't
    void OpenBox(bool isShelverOpening = false);
    void CloseBox();

    /// The next unit of an open box; none from an empty one. Call `ReturnObject` if nobody takes it. It may be smaller than it is on a
    /// shelf: whoever takes it lets it grow to a scale of 1.
    Engine::Object* GetNextItem();
    void ReturnObject();

    bool IsStoredInStorage() const { return bool(_storageShelf); }
    void AddShelf(StorageShelf* storageShelf);
    void ClearRackRef(); ///< leaves its storage shelf and is a loose box again

    void OnBoxPicked(bool isShelverPicking) override;
    void Describe(BoxData& record) const override;
    void TellButtons(InteractionProperties& properties) const override
    {
        properties.isOpen = _isOpen;
        properties.isCloseable = _isClosable;
    }

protected:
    void OnDisable() override;

    /// Sizes the box to fit that unit, and fills it.
    void Fill(BoxLook look, const Engine::Template& unit, int quantity, bool isOpen);
    void TakeBack(Engine::Object* unit); ///< it flies to the place that was emptied last
    void NoteFirstBox() const;           ///< the buttons for boxes show once the player has held one with a lid
    void ShowShelfInView(Interactable& shelf, bool fits); ///< green or red; not at all while the lid is shut

private:
    void CreateItems();
    void PutAtRest(size_t slot);
    Engine::Pose PoseOf(size_t slot) const;
    Engine::Routine FlyIn(Engine::Ref<Engine::Object> unit, Engine::Pose place);
    void SetOpen(bool isOpen);
    void SetLid(float share);

    std::vector<Engine::Ref<Engine::Object>> _items; // by slot
    size_t _index = 0;                               // of the next to go; the slots before it are empty
    const bool _isClosable;
    bool _isOpen, _haveItems = false;
    float _lid = 0; // 0 is shut, 1 wide open

    Engine::Template _unit;
    std::vector<glm::vec3> _itemPosition;
    float _unitScale = 1;
    Engine::Ref<StorageShelf> _storageShelf;
};
}
