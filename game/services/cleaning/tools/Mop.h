#pragma once
#include "game/kit/hands/Interactable.h"

namespace Marrowby
{
/// Wipes spills away while the player holds it and keeps the button down. Its head follows the view along the floor.
class Mop : public Interactable
{
public:
    Mop() : Interactable(InteractionType::Mop) {}

    void OnMopEquipped();       ///< it is already a child of the hand
    void CleanMop(bool status); ///< it scrubs, or rests

    // Degrees of pitch. The view goes no lower while it is held, and no higher while it scrubs.
    static constexpr float cameraBottomClampValue = 65, cameraTopClampValue = 25;

protected:
    void Awake() override;
    void FixedUpdate() override;
    void LateUpdate() override;

private:
    void SelectMopBasedOnLevel();
    void Swing();

    Engine::Ref<Engine::Object> _art;
    bool _isCleaning = false;
    float _scrub = 0; // radians: half a turn is a stroke
};
}
