#pragma once
#include "engine/objects/Object.h"
#include "game/foundation/saves/BoxData.h"
#include "game/kit/hands/Interactable.h"

namespace Engine
{
class BoxCollider;
class RigidBody;
}

namespace Marrowby
{
class Trolley;
struct BoxLook;
enum class ItemType : int32_t;

/// Base of everything that is carried. The object's position is the middle of the box's bottom. A box gets its look and its size
/// when it is told what it holds.
class Box : public Interactable
{
public:
    explicit Box(OrderType boxType);

    OrderType BoxType() const { return _boxType; }
    Engine::RigidBody* Rigidbody() const;
    Engine::BoxCollider* Collider() const;

    using Interactable::BaseInteract;
    void BaseInteract(bool status) override;
    void Interact(bool isRightInteraction) override; ///< also tells what is inside
    void DeInteract() override;

    virtual void OnBoxOpenClose() {}                                ///< opened in the hands; a fixture's box unpacks it
    virtual void OnBoxOpenClose(Interactable* interactionInView) {} ///< opened or closed while the player aims at something
    virtual void OnBoxPicked(bool isShelverPicking);                ///< it is already a child of the hand; it leaves its trolley or shelf
    virtual void OnBoxDroped(const glm::vec3& throwForce);
    /// On its way into the hands, it passes through other boxes: at that speed, it would knock them across the street.
    void SetGliding(bool isGliding);
    virtual void ApplyHoldingLayer(int layer);
    void ApplyLayerWithDelay(int layer);              ///< a second later
    virtual void OnBoxPlacement(bool placing);        ///< while the player is placing it carefully, it only senses what it touches
    virtual bool TakesFromShelf(ItemType product) const { return false; } ///< units go from the shelf into it
    virtual LocalizationType HintAtRack() const;                           ///< what racks say while it is carried; None: nothing
    virtual void ChangeMaterial(Engine::Colour tint); ///< `kNoTint` gives it its own look back
    void DropFrom(const glm::vec3& position);         ///< upright and from rest; it lands with a thud

    /// Writes what it holds into a record: all but the pose and the trolley.
    virtual void Describe(BoxData& record) const = 0;
    /// Takes what it holds from a record. False when that names something unknown; numbers out of range are corrected.
    virtual bool Restore(const BoxData& record) = 0;

    // Bins
    /// Why no bin takes it: its contents couldn't be replaced. None if it may be thrown away.
    virtual LocalizationType ReasonToKeep() const;
    virtual float ResaleValue() const { return 0; } ///< what a bin pays for its contents

    bool isDumping = false; ///< is being thrown away
    bool hasThrown = false; ///< thrown, and hasn't landed yet
    bool canDump = true; ///< there are more like it
    Engine::Ref<Trolley> trolley; ///< that it rides on
    int trolleyStackIndex = 0;    ///< as it was saved

protected:
    static constexpr float kPickSeconds = 0.36f;

    void Awake() override;
    void OnDisable() override;
    void OnCollisionEnter(Engine::Collider& other) override;
    void OnTriggerStay(Engine::Collider& other) override;
    void OnTriggerExit(Engine::Collider& other) override;
    void OnPointerDown(const Engine::Pointer& pointer) override;
    LocalizationType Hint() const override;

    virtual void ShowContents() const {} ///< in the panel for what is aimed at
    virtual void SlideIntoHand(bool isShelverPicking);
    void Arrive() { inMovingState = false; }
    void Dress(const BoxLook& look);

    Engine::Ref<Engine::Object> _body; ///< its model

private:
    Engine::Routine Fall();

    const OrderType _boxType;
    bool _isInPlacement = false;
    bool _isFalling = false;
};
}
