#pragma once
#include "engine/objects/Object.h"
#include "game/player/Interactable.h"
#include "game/store_world/boxes/BoxData.h"

namespace Engine
{
class BoxCollider;
class RigidBody;
}

namespace Marrowby
{
class Trolley;

/// Base of everything that is carried. A box stands on its object: that is the middle of its bottom.
class Box : public Interactable
{
public:
    explicit Box(OrderType boxType);

    OrderType BoxType() const { return _boxType; }
    Engine::RigidBody* Rigidbody() const;
    Engine::BoxCollider* Collider() const;

    virtual void OnBoxOpenClose() {}                                ///< opened in the hands; that of a fixture unpacks
    virtual void OnBoxOpenClose(Interactable* interactionInView) {} ///< opened or closed while the player aims at something
    virtual void OnBoxPicked(bool isShelverPicking);                ///< it hangs below the hand already; it leaves its trolley or shelf
    virtual void OnBoxDroped(const glm::vec3& throwForce);
    virtual void ApplyHoldingLayer(int layer) = 0;
    void ApplyLayerWithDelay(int layer);       ///< a second later
    virtual void OnBoxPlacement(bool placing); ///< while the player sets it down with care, it only notices what it touches
    virtual void ChangeMaterial(Engine::Colour tint); ///< `kNoTint` gives it its own look back

    /// Writes what it holds into a record: all but the pose and the trolley.
    virtual void Describe(BoxData& record) const = 0;
    /// Takes what it holds from a record. False when that names something unknown; numbers out of range are put right.
    virtual bool Restore(const BoxData& record) = 0;

    bool isDumping = false; ///< is being thrown away
    bool hasThrown = false; ///< and hasn't landed yet
    bool canDump = true;
    Engine::Ref<Trolley> trolley; ///< that it rides on
    int trolleyStackIndex = 0;    ///< as it was saved

private:
    const OrderType _boxType;
};
}
