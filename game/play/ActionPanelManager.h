#pragma once
#include "game/foundation/SceneRef.h"
#include "game/kit/FollowsControls.h"
#include "game/kit/hands/InteractionProperties.h"

namespace Marrowby
{
class CupidBuffUI;
class VirtualControlsInput;

/// The buttons for what the player holds and aims at, and the reticle. With a keyboard, key names replace the buttons.
class ActionPanelManager : public FollowsControls
{
public:
    Engine::Node Layout();

    void EnableGameplayPanel(bool enable);
    void OnInteractionInView(const InteractionProperties& properties); ///< chooses the buttons
    void OnUITrolleyClickedAction(bool status);                        ///< the trolley was taken or let go
    void SetColour(const Engine::Colour& colour);                      ///< of the reticle

    void SetThrowButton(bool shown) { _throwButton->SetActive(shown); }
    void SetMopExitButton(bool shown) { _mopExitButton->SetActive(shown); }
    void SetLitterExitButton(bool shown) { _litterExitButton->SetActive(shown); }

    Engine::Ref<Engine::Widget> ActionButton; ///< the large button is put here

protected:
    void Awake() override;
    void LateUpdate() override;
    void ArrangeFor(ControlScheme scheme) override;

private:
    using Button = Engine::Ref<Engine::Button>;
    struct Deed { Button button; glm::vec2 thumbPlace; };

    void DoJump();
    void ChooseForHeld(InteractionType held);
    void RepeatPacking();

    SceneRef<CupidBuffUI> _cupidBuffUI;
    SceneRef<VirtualControlsInput> _virtualControls;
    Engine::Ref<Engine::Widget> _gameplayPanel;
    Engine::Ref<Engine::Image> _crossHair, _actionOutLine, _holdTrack, _holdFill;
    Button _putBackButton, _packButton, _boxPlaceButton, _throwButton, _openButton, _closeButton, _jumpButton;
    Button _trolleyExitButton, _mopExitButton, _litterExitButton;
    std::vector<Deed> _deeds;
    bool _hasTrolley = false;
    float _untilPacking = 0; // seconds
};
}
