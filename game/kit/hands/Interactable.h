#pragma once
#include "engine/core/Event.h"
#include "engine/objects/Component.h"
#include "engine/visual/Outline.h"
#include "game/kit/hands/InteractionProperties.h"

namespace Marrowby
{
enum class ActionVerb : int32_t;
enum class LocalizationType : int32_t;

/// Base of everything that the player can aim at. What is in view has a coloured outline, and a toast says what a press does.
class Interactable : public Engine::Component
{
public:
    explicit Interactable(InteractionType interactionType) : interactionType(interactionType) {}

    /// Comes into view or leaves it, with empty hands. Kinds override it to say whether a press would do something.
    virtual void BaseInteract(bool status);
    /// Comes into view while the player holds something.
    virtual void BaseInteract(Interactable* interactionPicked) { Interact(true); }
    void BaseInteract(bool status, bool isRightInteraction);
    virtual void Interact(bool isRightInteraction); ///< shows the outline and the hint
    virtual void DeInteract();
    virtual void ShowOutOfReach(bool status); ///< a pale outline: a press would do something from a little closer
    /// What the action button would do with it now, with empty hands. Asked in each frame while it is in view.
    virtual ActionVerb Verb() const;
    /// Whether it can be aimed at from this many metres away. Not asked while a box or litter is held.
    virtual bool CanBeAimedAt(float distance) const { return true; }
    virtual void TellButtons(InteractionProperties& properties) const {} ///< what they need to know besides its kind
    bool IsAimedAt() const;
    /// Whether a finger that is being lifted was down briefly enough to mean a tap.
    static bool IsTap(const Engine::Pointer& pointer);

    const InteractionType interactionType;
    bool isPickable = false;
    bool canHighlight = true;
    bool inMovingState = false; ///< on its way somewhere: nothing can be done with it

protected:
    /// What a press does; None: no toast.
    virtual LocalizationType Hint() const;

    Engine::Ref<Engine::Outline> _outline; ///< may be none
};
}
