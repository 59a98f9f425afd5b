#pragma once
#include "engine/visual/Solid.h"
#include "game/foundation/types/FixtureTypes.h"
#include "game/foundation/types/PlacementResult.h"
#include "game/kit/hands/Interactable.h"
#include <optional>

namespace Marrowby
{
class Box;
class Rack;
struct ShelfRoom;
enum class ItemType : int32_t;

/// Base of the shelves of racks. With a box in the hands, the player aims at it; with empty hands, at its rack. The rack shows the
/// outline and the hint, the shelf shows where the next thing will go.
class Shelf : public Interactable
{
public:
    Shelf(Rack* rack, const ShelfRoom* room);

    Rack* GetRack() const;
    RackType GetRackType() const;
    VariationType GetRackVariationType() const;
    DesignType GetRackDesignTypeType() const;
    const ShelfRoom& Room() const { return _room; }
    /// The index of the place for what the player holds, or for the next unit out of that.
    virtual std::optional<size_t> NextPlaceFor(const Interactable& held) const = 0;
    virtual bool IsRightFor(const Box& held) const = 0; ///< something could go from one into the other, once the box is open

    void Interact(bool isRightInteraction) override;
    void DeInteract() override;

    ItemType itemType{}; ///< what it is meant for; a shelf of products keeps it when it runs empty
    bool isShelverPlacing = false;

protected:
    struct Preview
    {
        std::vector<glm::vec3> freePlaces; ///< the next one first
        std::vector<Engine::Solid> next;   ///< what will stand there
    };
    virtual Preview PreviewOf(const Interactable& held, size_t nextPlace) const = 0;
    void StartPreview(); ///< it follows the shelf and the hands until the shelf is out of view

    void OnPointerDown(const Engine::Pointer& pointer) override;
    void OnPointerUp(const Engine::Pointer& pointer) override;

private:
    Engine::Routine KeepPreview();
    void RemovePreview();

    const Engine::Ref<Rack> _interactableRack;
    const ShelfRoom& _room;
    Engine::Ref<Engine::Object> _preview;
    Engine::RoutineHandle _previewing;
};
}
