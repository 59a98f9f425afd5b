#pragma once
#include "game/kit/hands/Interactable.h"

namespace Engine
{
class BoxCollider;
}

namespace Marrowby
{
class BatteryHandler;
class Box;
class TrolleyStand;

enum class TrolleyState { Parked, Pushed, Standing };

/// The cart that carries a stack of boxes. It runs on a battery and is kept in its stand.
///
/// For a moment after it was taken or let go it is `inMovingState`, and can't be let go or taken again.
class Trolley : public Interactable
{
public:
    Trolley();

    float maxHeight = 1.2f; ///< of the stack, in metres: three tall boxes, the most that the player can see over
    Engine::Ref<TrolleyStand> stand;
    Engine::Ref<Engine::Object> boxPoint;             ///< the stack stands on it
    Engine::Ref<Engine::Object> playersHands;         ///< at the handle, while it is pushed
    Engine::Ref<Engine::BoxCollider> dynamicCollider; ///< the room left above the stack: what the player aims at with a box in the hands
    std::vector<Engine::Ref<Engine::Object>> frontWheel, backWheel;

    BatteryHandler* GetBatteryHandler() const;
    TrolleyState State() const { return _state; }
    void Take(Engine::Object& holder, float seconds);
    void Park(float seconds);               ///< rolls into its stand, from wherever it is
    void Leave(float roll, float seconds); ///< rolls on by that many metres
    void ApplyHoldingLayer(int layer);      ///< of its stand in build mode: carried along, it doesn't show its boxes
    void TurnWheels(float metres, float steeringDegrees);

    int BoxCount() const { return int(Stack().size()); }
    bool HasBoxes() const { return BoxCount() > 0; }
    float StackHeight() const;
    bool HasRoomFor(const Box& box) const;
    bool AddBoxes(Box& box, float seconds); ///< it hops on top, closed. False, with nothing changed, when it doesn't fit
    Box* TopBox() const { return HasBoxes() ? Stack().back() : nullptr; }
    Box* GetBoxFromStack();                 ///< takes the top one off; none from an empty trolley
    void RemoveFromStack(Box* box);         ///< any one; the others close the gap. Both end the box's link to the trolley
    int GetTrolleyBoxIndex(const Box* box) const; ///< from the bottom; -1 when it isn't there

    /// What the player means by aiming at it: with batteries in the hands, its empty slot, from whichever side; else the trolley.
    Interactable* TargetFor(const Interactable* held);
    using Interactable::BaseInteract;
    void BaseInteract(bool status) override;
    void BaseInteract(Interactable* interactionPicked) override;
    ActionVerb Verb() const override;
    void TellButtons(InteractionProperties& properties) const override { properties.trolleyHasBoxes = HasBoxes(); }

protected:
    void Awake() override;
    void LateUpdate() override; ///< fades the boxes while they hide what the player is looking at
    void OnPointerDown(const Engine::Pointer& pointer) override;
    LocalizationType Hint() const override;

private:
    std::vector<Box*> Stack() const; // without those that were destroyed on it
    bool HidesAim() const;
    void ResetStack();
    void SetDynamicCollider();
    void SetState(TrolleyState state, Engine::Object* parent, float seconds);
    void SetSolid(bool isSolid);

    TrolleyState _state = TrolleyState::Parked;
    std::vector<Engine::Ref<Box>> _boxes; // the lowest first
    float _wheelRoll = 0;                 // degrees
    float _stackOpacity = 1;
};
}
