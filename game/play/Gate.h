#pragma once
#include "game/kit/hands/Interactable.h"

namespace Marrowby
{
/// The store's entrance. Opening it starts the day's clock and lets customers in.
class Gate : public Interactable
{
public:
    /// Both models are children of the gate's object, which has a box collider around the sign for the finger and the reticle.
    Gate(Engine::Object* openMesh, Engine::Object* closeMesh);

    /// The one place that opens or closes the store. After the day has ended it stays closed until the next begins.
    void ShopOpenClose(bool open, bool disableOutline);
    void ShopOpenCloseClicked();
    bool IsOpen() const { return _isOpen; }

    using Interactable::BaseInteract;
    bool CanBeAimedAt(float distance) const override;
    void BaseInteract(bool status) override;
    void Interact(bool isRightInteraction) override; ///< ignores the argument: only opening it is right
    ActionVerb Verb() const override;

protected:
    void Awake() override;
    void Start() override;
    void OnPointerClick(const Engine::Pointer& pointer) override;
    LocalizationType Hint() const override;

private:
    void Show();
    void OnNewDay();

    bool _isOpen = false;
    Engine::Ref<Engine::Object> _openMesh, _closeMesh;
    Engine::Ref<Engine::Outline> _openOutline, _closeOutline;
    Engine::Ref<Engine::Collider> _closedDoorway;
};
}
