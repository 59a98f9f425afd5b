#pragma once
#include "engine/visual/Solid.h"
#include "game/foundation/saves/RackFile.h"
#include "game/foundation/types/BoxTypes.h"
#include "game/foundation/types/FixtureTypes.h"
#include "game/store/fixtures/ShopAsset.h"

namespace Marrowby
{
class Shelf;

/// A place on the floor in front of a rack, which moves with it.
struct StandPoint
{
    Engine::Ref<Engine::Object> rack;
    glm::vec3 local{0};

    glm::vec3 Position() const { return rack->ToWorld(local); }
    bool operator==(const StandPoint&) const = default;
};

/// Base of the racks that hold stock. A compound rack is several of them under one main transform, named "Left", "Right", "Front" or
/// "Back".
class Rack : public FurnitureAsset
{
public:
    Rack(RackType rackType, VariationType variationType, DesignType design);

    RackType GetRackType() const { return _rackType; }
    VariationType GetVariationType() const { return _variationType; }
    DesignType GetDesignType() const { return _design; }
    virtual DesignType SavedDesign() const { return _design; } ///< a film counts as soon as it leaves its box

    // On any side of a compound rack.
    bool IsCustomerOnRack() const;
    bool IsShelverPlacing() const;

    virtual bool IsOpenToStaff() const = 0; ///< it isn't being moved, and can be reached

    void BaseInteract(bool status) override;
    using FurnitureAsset::BaseInteract;
    void Interact(bool isRightInteraction) override;
    ActionVerb Verb() const override;

    void PickAsset() override;
    void PlaceAsset() override;
    Box* CancelAsset(bool isNewAsset, const glm::vec3& startPos, const glm::vec3& startRot) override;
    void ApplyHoldingLayer(int layer) override;
    void AddData() override;
    virtual void ToggleItems(bool show) {}

    /// What the player means by looking at any part of it with a box: the shelf nearest to that point, if possible one that suits the box.
    Shelf* ShelfFor(const Interactable& held, const glm::vec3& point) const;

    void ApplyFilm(FilmType filmType); ///< shows how it would look
    void ResetFilm();

    int customersOnRack = 0;
    bool isShelverPlacing = false;
    bool isAccessible = true; ///< not while there is a spill in front of it

protected:
    void Awake() override;
    LocalizationType Hint() const override;
    /// `across` is a share of the width from its middle, `ahead` metres from its front.
    StandPoint PointBefore(float across, float ahead) const;

private:
    const RackType _rackType;
    const VariationType _variationType;
    const DesignType _design;
    std::vector<Engine::Solid> _mainMesh; // its own look, while it shows a film's
};

std::string RackTerm(RackType type); ///< what hints call it

/// What is left of the player's step: facing a rack, he stops where he can still see its shelves. Along an aisle, sideways and backwards
/// he gets as close as his body lets him.
glm::vec3 KeptOffShelves(const Engine::Object& player, const glm::vec3& step);

/// Where its shelves are saved: the left list for a rack of one piece; for a side of a compound one, the list that its name gives, if any.
ObjectData::Side SavedSideOf(const Rack& rack);
}
